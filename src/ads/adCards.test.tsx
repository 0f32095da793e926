/*
 * Renders the ad cards inside the app's providers and checks what the user sees and what the ad
 * services are asked to do. The rewarded card runs against a mocked ad layer with a fixed result.
 * The banner and house-ad tests drive the fake SDK's events or switch the network off, and then
 * look for the house ad that takes its place. Spies on shared services count the calls, so they
 * must be set before the step that they watch.
 */
import { deferred } from '@test/deferred';
import { fakeSystem } from '@test/device/system';
import { renderInApp, settle } from '@test/render';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { storeRecords } from '@test/storeFaults';
import { fireEvent, screen } from '@testing-library/react-native';
import { apiService } from '@/api/apiService';
import { STORAGE_KEYS } from '@/storage/keys';
import { AdMobBannerCard } from './AdMobBannerCard';
import * as network from './adNetwork';
import { BUILT_IN_CUSTOM_ADS, type CustomAd, GAMES_LINK } from './builtInAds';
import { customAdsService } from './customAdsService';
import { DirectPromoAdCard } from './DirectPromoAdCard';
import { RewardedAdCard } from './RewardedAdCard';
import * as rewardedAds from './rewardedAds';

const WATCH = 'Watch Short Ad for Free Bonus';
const [FIRST_AD] = BUILT_IN_CUSTOM_ADS;

// With the request failing, a sync brings no server ads, which leaves the built-in ones to choose
// from.
beforeEach(() => jest.spyOn(apiService, 'callEndpoint').mockRejectedValue(new Error('offline')));

describe('the rewarded ad card', () => {
  // Replaces only the show itself; whether the card appears still depends on the probe of the ad
  // network. The reward callback can be swapped for one that waits or fails.
  async function showCard(result: rewardedAds.RewardedAdResult, onRewardEarned = jest.fn()) {
    const showAd = jest.spyOn(rewardedAds, 'showRewardedInterstitialAd').mockResolvedValue(result);
    const onStatusMessage = jest.fn();
    const texts = {
      titleEn: 'Treat',
      titleHi: 'दावत',
      subtitleEn: '',
      subtitleHi: '',
      rewardBadgeEn: '+5',
      rewardBadgeHi: '+5',
    };
    await renderInApp(<RewardedAdCard {...texts} onRewardEarned={onRewardEarned} onStatusMessage={onStatusMessage} />);
    return { showAd, onStatusMessage, onRewardEarned };
  }

  // Settles after the press, so that the promises behind the button have moved on before anything
  // is checked.
  async function tap(text: string) {
    fireEvent.press(screen.getByText(text));
    await settle();
  }

  it('is not shown without the ad network', async () => {
    jest.spyOn(network, 'isAdMobNativeAvailable').mockReturnValue(false);
    await showCard({ rewarded: false, status: 'unavailable' });
    expect(screen.queryByText('Treat')).toBeNull();
  });

  it('runs one ad at a time and announces the bonus only once it is granted', async () => {
    // Keeps the reward callback pending, which opens a gap between the end of the ad and the end
    // of the grant.
    const grant = deferred();
    const { showAd, onStatusMessage } = await showCard(
      { rewarded: true, status: 'earned' },
      jest.fn(() => grant.promise),
    );
    await tap(WATCH);
    // The button carries its busy label while the grant is pending, and a second press in that
    // state must not start another ad.
    await tap('Loading Ad...');
    expect(showAd).toHaveBeenCalledTimes(1);
    expect(onStatusMessage).not.toHaveBeenCalled();

    grant.resolve();
    await settle();
    expect(onStatusMessage.mock.calls).toEqual([['Bonus reward unlocked!', 'success']]);
  });

  it('reports a failing reward, never a success, and is ready again', async () => {
    const { onStatusMessage } = await showCard(
      { rewarded: true, status: 'earned' },
      jest.fn().mockRejectedValue(new Error('Disk full')),
    );
    await tap(WATCH);
    // The button is found by its normal label, so the busy state has ended although the grant
    // failed.
    expect(screen.getByRole('button', { name: WATCH })).toBeEnabled();
    expect(onStatusMessage.mock.calls).toEqual([["Your bonus couldn't be saved. Please try again.", 'error']]);
  });

  // Each row holds the status, the network's own message and the text that the user is told
  // instead.
  it.each([
    ['closed_early', 'Closed', 'Watch the full ad to claim your bonus reward.'],
    ['error', 'No fill', 'Ad is currently unavailable. Please try again in a moment.'],
  ] as const)('grants nothing for %s, and spares her the network\'s own "%s"', async (status, message, told) => {
    const { onStatusMessage, onRewardEarned } = await showCard({ rewarded: false, status, message });
    await tap(WATCH);
    expect(onStatusMessage.mock.calls).toEqual([[told, 'info']]);
    expect(onRewardEarned).not.toHaveBeenCalled();
  });
});

describe('the ad slot', () => {
  it('labels the banner once it has loaded, and gives way to a house ad when it fails', async () => {
    await renderInApp(<AdMobBannerCard />);
    // The banner is found by its size prop, as it shows no label before it has loaded.
    const banner = screen.UNSAFE_getByProps({ size: 'ANCHORED_ADAPTIVE_BANNER' });
    expect(banner.props.requestOptions).toEqual({ requestNonPersonalizedAdsOnly: true });
    expect(screen.queryByText('Sponsored Ad')).toBeNull();
    fireEvent(banner, 'adLoaded');
    expect(screen.getByText('Sponsored Ad')).toBeOnTheScreen();

    // Spied on only after the banner has loaded, so the count covers just the picks that follow
    // the failure.
    const picks = jest.spyOn(customAdsService, 'getRotatedAd');
    fireEvent(banner, 'adFailedToLoad');
    await settle();
    // The counter moves before it is read: from 0, with two built-in ads, the first pick gives
    // index 1 and the second index 0, which is FIRST_AD.
    expect(picks).toHaveBeenCalledTimes(2);
    fireEvent.press(screen.getByLabelText(`${FIRST_AD.title} - ${FIRST_AD.callToAction}`));
    await settle();
    expect(fakeSystem.openedLinks).toEqual([FIRST_AD.actionUrl]);
  });

  it('shows a house ad when the network does not start', async () => {
    jest.spyOn(network, 'initializeAdMob').mockResolvedValue(false);
    await renderInApp(<AdMobBannerCard compact />);
    expect(screen.getByText('Ad')).toBeOnTheScreen();
  });

  it('says all of a house ad in Hindi', async () => {
    // The language comes from the stored profile, so the record has to be there before the app
    // renders.
    storeRecords({ [STORAGE_KEYS.PROFILE]: { ...SAMPLE_PROFILE, language: 'hi' } });
    await renderInApp(<DirectPromoAdCard preferredAdId={FIRST_AD.id} />);
    expect(screen.getByText('ऐप में • प्रायोजित')).toBeOnTheScreen();
  });

  it('shows a preferred ad without rotating, whatever fields it lacks', async () => {
    // Parsed from JSON because a literal without the required fields wouldn't compile. The title
    // is an empty object instead of a string.
    const sparse: CustomAd = JSON.parse('{"id":"tea","sponsorName":"chai co","description":"Warm","title":{}}');
    jest.spyOn(customAdsService, 'getAllActiveAds').mockReturnValue([FIRST_AD, sparse]);
    const picks = jest.spyOn(customAdsService, 'getRotatedAd');
    const onAdPress = jest.fn();
    await renderInApp(<DirectPromoAdCard compact preferredAdId="tea" onAdPress={onAdPress} />);

    // The ad has no iconText; "CH" matches the first two letters of its sponsor name, in capitals.
    fireEvent.press(screen.getByText('CH'));
    expect(screen.getByText('Warm')).toBeOnTheScreen();
    expect(onAdPress).toHaveBeenCalledWith(sparse);
    expect(picks).not.toHaveBeenCalled();
  });
});

it('never advertises the screen that it stands on', async () => {
  jest.spyOn(network, 'getAdsSdk').mockReturnValue(null);
  await renderInApp(
    <>
      <AdMobBannerCard compact ownLink={GAMES_LINK} />
      <AdMobBannerCard compact ownLink={GAMES_LINK} />
    </>,
  );
  await settle();
  // The taglines stand for the two built-in ads. Leaving out the games link leaves one candidate,
  // and (rotation + 1) % 1 is 0 on each pick, so both cards show the wellness ad.
  expect(['Six calm games', 'Plain answers'].map((text) => screen.queryAllByText(text).length)).toEqual([0, 2]);
});
