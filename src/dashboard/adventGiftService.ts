/*
 * Keeps the claimed days and the coins they earned under two lasting keys. A claim reads, checks
 * and writes within one `changeRecords` turn, so two claims for the same day made together pay
 * only once. The helpers throw when the store fails, and the service catches that at its edge and
 * answers with a status instead.
 */
import { type DateKey, toDateKey } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import { wholeNumberIn } from '@/base/text';
import { LASTING_KEYS } from '@/storage/keys';
import { changeRecords, type StoreTurn } from '@/storage/records';
import { type AdventGift, giftOfDay } from './adventGifts';

export type AdventGiftStatus = {
  claimedToday: boolean;
  claimedCount: number;
  totalBonusCoins: number;
  todayGift: AdventGift;
};

/** A claim that failed is neither `alreadyClaimed` nor `claimedToday`. */
export type AdventClaimResult = { alreadyClaimed: boolean; gift: AdventGift; status: AdventGiftStatus };

/**
 * `coins` is a running total, not worked out from `dates`, so the two have to change together.
 */
type Claims = { dates: DateKey[]; coins: number };

const DATES_KEY = LASTING_KEYS.ADVENT_DATES;
const COINS_KEY = LASTING_KEYS.ADVENT_COINS;
const NO_CLAIMS: Claims = { dates: [], coins: 0 };

async function readClaims(turn: StoreTurn): Promise<Claims & { isDamaged: boolean }> {
  const [read, coins] = await Promise.all([
    turn.inspect<DateKey[]>(DATES_KEY, Array.isArray),
    turn.readText(COINS_KEY),
  ]);
  // Going on with an empty list would let the next claim write over the stored days.
  if (read.status === 'failed') throw read.error;
  const dates = read.status === 'value' ? read.value : [];
  return { dates, coins: wholeNumberIn(coins), isDamaged: read.status === 'unreadable' };
}

/**
 * The day is written before the coins, so stopping in between can cost a payment but never allow a
 * second one.
 */
async function addClaim(turn: StoreTurn, before: Claims, day: DateKey, coins: number): Promise<Claims> {
  const after = { dates: [...before.dates, day], coins: before.coins + coins };
  await turn.write(DATES_KEY, after.dates);
  try {
    await turn.writeText(COINS_KEY, String(after.coins));
  } catch (error) {
    // A day that paid nothing stays open for another try.
    await turn.write(DATES_KEY, before.dates).catch(ignoreFailure);
    // Thrown on, so that `claimTodayGift` does not report a claim that was undone.
    throw error;
  }
  return after;
}

const statusOf = ({ dates, coins }: Claims, date: Date): AdventGiftStatus => ({
  claimedToday: dates.includes(toDateKey(date)),
  claimedCount: dates.length,
  totalBonusCoins: coins,
  todayGift: AdventGiftService.getGiftForDate(date),
});

/** None of these fails. */
export const AdventGiftService = {
  getGiftForDate: (date = new Date()): AdventGift => giftOfDay(date.getDate()),

  async getStatus(date = new Date()): Promise<AdventGiftStatus> {
    // A failed read and a damaged list both end as no claims and 0 coins.
    const claims = await changeRecords(readClaims).catch(ignoreFailure);
    return statusOf(claims && !claims.isDamaged ? claims : NO_CLAIMS, date);
  },

  async claimTodayGift(date = new Date()): Promise<AdventClaimResult> {
    const gift = AdventGiftService.getGiftForDate(date);
    const day = toDateKey(date);
    try {
      return await changeRecords(async (turn) => {
        const before = await readClaims(turn);
        const alreadyClaimed = before.dates.includes(day);
        const after = alreadyClaimed ? before : await addClaim(turn, before, day, gift.coins);
        return { alreadyClaimed, gift, status: statusOf(after, date) };
      });
    } catch {
      // Read again in a turn of its own, so the answer shows what the store holds after the
      // failure, such as the 15 coins of an earlier day.
      return { alreadyClaimed: false, gift, status: await AdventGiftService.getStatus(date) };
    }
  },
};
