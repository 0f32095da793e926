/*
 * Checks that callers share one running task, and that only the task holding the place can free
 * it.
 */
import { deferred } from '@test/deferred';
import { createSingleFlight } from './singleFlight';

it('shares the running task, and starts anew once it has ended, however it ended', async () => {
  const flight = createSingleFlight<string>();
  const first = flight.run(() => Promise.reject(new Error('first')));
  expect(flight.run(async () => 'second')).toBe(first);
  // `run` hands out the promise that follows its clean-up, so once this one has rejected the place
  // is free again.
  await expect(first).rejects.toThrow('first');
  expect(await flight.run(async () => 'third')).toBe('third');
});

it('keeps the newer task when a forgotten one ends', async () => {
  const flight = createSingleFlight<void>();
  const forgotten = flight.run(async () => {});
  flight.forget();
  const newer = flight.run(() => deferred().promise);
  await forgotten;
  expect(flight.pending()).toBe(newer);
});
