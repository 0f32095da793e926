/*
 * Checks how handleUrl treats referral links and unreadable profiles. Each move is applied at once
 * to a local navigation value, in place of the app's state.
 */
import { SAMPLE_PROFILE } from '@test/sampleData';
import { STORE_FAILURE, storeRecords } from '@test/storeFaults';
import { keyValueStore } from '@/platform/keyValueStore';
import { getPendingReferralCode } from '@/rewards/referralCode';
import { STORAGE_KEYS } from '@/storage/keys';
import { handleUrl } from './incomingLinks';
import { followMode, START } from './navigation';

// The link also contains "calendar", yet no history shows that screen: a referral code rules out
// the keyword search. Without a finished profile, or for a partner, the code is merely stored.
it.each([
  ['a tracker', SAMPLE_PROFILE, ['Dashboard', 'ReferralCentre']],
  ['a partner', { ...SAMPLE_PROFILE, appMode: 'partner' }, ['Dashboard']],
  ['a first run', null, ['Dashboard']],
])('keeps the referral code of a link for %s, and looks for no keyword', async (_, profile, history) => {
  storeRecords({ [STORAGE_KEYS.PROFILE]: profile });
  let navigation = START;
  await handleUrl('https://miravel.example/calendar?ref=asha42', (step) => {
    navigation = step(navigation);
  });
  expect(await getPendingReferralCode()).toBe('ASHA42');
  expect(navigation.history).toEqual(history);
});

// For a tracker this link would open the log sheet, so a fall back to the default mode would show
// here.
it('keeps a partner in partner mode when the profile cannot be read', async () => {
  jest.spyOn(keyValueStore, 'getItem').mockRejectedValue(STORE_FAILURE);
  let navigation = followMode(START, 'partner');
  await handleUrl('miravel://log/period', (step) => {
    navigation = step(navigation);
  });
  expect(navigation).toMatchObject({ appMode: 'partner', logSheetOpen: false });
});
