import { setTimeout as sleep } from 'node:timers/promises';

/** Longer than it takes to write a letter. */
const REPLY_MS = 100;

/** So that the time doesn't tell whether a letter was written: who has an account, or has declined the sender. */
export async function inEvenTime<Result>(work: Promise<Result>): Promise<Result> {
  const [result] = await Promise.all([work, sleep(REPLY_MS)]);
  return result;
}
