/*
 * Tests when the rating prompt appears and what its button does, with a mocked clock and a fake
 * system that records alerts and opened links.
 */
import { fakeSystem } from '@test/device/system';
import { failNextRead, storedTexts } from '@test/storeFaults';
import { DAY_MS } from '@/base/dates';
import { recordLogAndMaybePromptReview } from './ratingService';

/**
 * Starts all the calls before the first has finished, as quick taps do.
 */
const tap = (times: number, language?: string) =>
  Promise.all(Array.from({ length: times }, () => recordLogAndMaybePromptReview(language)));

it('asks at the third log, however quick the taps, and again after 60 days', async () => {
  const now = jest.spyOn(Date, 'now').mockReturnValue(1000);
  await tap(2);
  // This would be the third log, but the failed read leaves the count at 2.
  failNextRead();
  await tap(1);
  expect(fakeSystem.alerts).toEqual([]);
  await tap(3);
  now.mockReturnValue(1000 + 60 * DAY_MS - 1);
  await tap(1);
  expect(fakeSystem.alerts).toHaveLength(1);
  // Exactly 60 days are enough; one millisecond less was not.
  now.mockReturnValue(1000 + 60 * DAY_MS);
  await tap(1, 'hi');
  expect(fakeSystem.alerts.map(({ buttons }) => buttons?.[0]?.text)).toEqual(['Later', 'बाद में']);
});

it.each([
  [[], /^market:\/\/details\?id=rav\./],
  [['market:'], /^https:.*\/store\/apps\/details\?id=rav\./],
])('rating opens the store and ends the counting, with no app for %j', async (unopenable, link) => {
  fakeSystem.unopenableLinks = unopenable;
  await tap(3);
  await fakeSystem.alerts[0]?.buttons?.[1]?.onPress?.();
  expect(fakeSystem.openedLinks).toEqual([expect.stringMatching(link)]);
  // The fourth log is no longer counted.
  await tap(1);
  expect(storedTexts()['@zididevoved_review_log_count']).toBe('3');
});
