/*
 * Checks which gift a day gets, and that a day is paid once, even when claims run at the same time
 * or the store fails partway.
 */
import { fakeStores } from '@test/device/stores';
import { failNextRead, failNextWrite, STORE_FAILURE } from '@test/storeFaults';
import { keyValueStore } from '@/platform/keyValueStore';
import { AdventGiftService } from './adventGiftService';

/**
 * Five past midnight, local time: a date taken from UTC would already slip to the day before in
 * zones east of Greenwich.
 */
const march = (day: number) => new Date(2025, 2, day, 0, 5);
const claim = (day: number) => AdventGiftService.claimTodayGift(march(day));

/**
 * The first write reaches the fake store and the second is refused, which leaves the day saved but
 * its coins unpaid.
 */
const failSecondWrite = () =>
  jest
    .spyOn(keyValueStore, 'setItem')
    .mockImplementationOnce(async (key, text) => void fakeStores.values.set(key, text))
    .mockRejectedValueOnce(STORE_FAILURE);

it.each([
  [24, 24, 'Iron & Jaggery Boost'],
  [25, 25, 'Christmas Mega Care Gift 🎄'],
  [29, 25, 'Warm Start Bonus'],
  [1, 1, 'Warm Start Bonus'],
])('the gift of day %d carries day %d: %s', (date, day, titleEn) => {
  expect(AdventGiftService.getGiftForDate(march(date))).toMatchObject({ day, titleEn });
});

it('pays each day once', async () => {
  const claims = await Promise.all([claim(5), claim(5), claim(25)]);
  expect(claims.map(({ alreadyClaimed }) => alreadyClaimed)).toEqual([false, true, false]);
  // Day 5 pays 15 and day 25 pays 25, so a repeated payment would show as 55.
  expect(await AdventGiftService.getStatus(march(26))).toMatchObject({
    claimedToday: false,
    claimedCount: 2,
    totalBonusCoins: 40,
  });
});

it.each([failNextRead, failNextWrite, failSecondWrite])(
  'a failed claim says so, and can be repeated (%#)',
  async (fail) => {
    await claim(5);
    fail();
    expect(await claim(25)).toMatchObject({
      alreadyClaimed: false,
      status: { claimedToday: false, claimedCount: 1, totalBonusCoins: 15 },
    });
    expect((await claim(25)).status).toMatchObject({ claimedToday: true, totalBonusCoins: 40 });
  },
);
