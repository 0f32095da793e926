/*
 * Checks the house-ad service on fresh instances, with a mocked server reply and the fake device's
 * record of opened links. A second instance stands for a restarted app, which knows only what the
 * first one stored.
 */
import { fakeSystem } from '@test/device/system';
import { apiService } from '@/api/apiService';
import { links } from '@/platform/links';
import { BUILT_IN_CUSTOM_ADS, type CustomAd } from './builtInAds';
import { CustomAdsService } from './customAdsService';

const ad = (id: string, changes?: Partial<CustomAd>): CustomAd => ({ ...BUILT_IN_CUSTOM_ADS[0], id, ...changes });
const idsOf = (ads: CustomAd[]) => ads.map(({ id }) => id);
const BUILT_IN_IDS = idsOf(BUILT_IN_CUSTOM_ADS);

function serverSends(ads: unknown) {
  const reply = { success: true, status: true, data: { ads } };
  return jest.spyOn(apiService, 'callEndpoint').mockResolvedValue(reply);
}

it("serves the server's active ads from the store at the next start, without waiting for the server", async () => {
  const request = serverSends([ad('tea'), null, ad('old', { active: false })]);
  await new CustomAdsService().syncRemoteAdminAds();

  // This request never gets an answer, so initialize would hang here if it waited for the server.
  request.mockReturnValue(new Promise(() => {}));
  const restarted = new CustomAdsService();
  await restarted.initialize();
  await restarted.initialize();

  // The list is tea, games, wellness, and the counter moves before it is read: indexes 1, 2 and 0
  // put the server's ad last.
  expect(idsOf([1, 2, 3].map(() => restarted.getRotatedAd()))).toEqual([...BUILT_IN_IDS, 'tea']);
  // One request is the first service's sync, the other the restart's; the second initialize
  // returns early.
  expect(request).toHaveBeenCalledTimes(2);
});

it('keeps its ads when the server brings none or fails', async () => {
  const service = new CustomAdsService();
  await service.addAdminAd(ad('tea'));
  // An empty list, a list with only inactive ads and a value that is no list all count as bringing
  // none.
  for (const ads of [[], [ad('old', { active: false })], 'nonsense']) {
    serverSends(ads);
    expect(idsOf(await service.syncRemoteAdminAds())).toEqual(['tea']);
  }
  serverSends([]).mockRejectedValue(new Error('offline'));
  expect(idsOf(await service.syncRemoteAdminAds())).toEqual(['tea']);
});

it('puts a new ad first and replaces a known one in place', async () => {
  const service = new CustomAdsService();
  for (const one of [ad('tea'), ad('yoga'), ad('tea', { title: 'Chai' })]) await service.addAdminAd(one);
  expect(service.getAllActiveAds().slice(0, 2)).toMatchObject([{ id: 'yoga' }, { id: 'tea', title: 'Chai' }]);
});

it.each([
  [' https://tea.example ', ['https://tea.example']],
  ['  ', []],
  [' java\nscript:alert(1)', []],
])('opens the link %j only if it is safe, also on a phone that cannot be asked', async (actionUrl, opened) => {
  const open = () => new CustomAdsService().openAdUrl(ad('tea', { actionUrl }));
  expect(await open()).toBe(opened.length > 0);
  // Now openAdUrl falls back to openExternal, which must reach the same verdict; an accepted link
  // is therefore opened twice in all.
  jest.spyOn(links, 'canOpen').mockRejectedValue(new Error('No answer'));
  expect(await open()).toBe(opened.length > 0);
  expect(fakeSystem.openedLinks).toEqual([...opened, ...opened]);
});
