/*
 * Tests `createTurns` with promises that are settled by hand, which fixes the order of events, and
 * its pauses with the clock. The last test checks that hashing passwords leaves room for other
 * work.
 */
import assert from 'node:assert/strict';
import { readFile } from 'node:fs/promises';
import { test } from 'node:test';
import { setTimeout as sleep } from 'node:timers/promises';
import { deferred } from '../../test/deferred';
import { isPassword } from '../accounts/secrets';
import { createTurns } from './turns';

test('costly tasks take turns, and one too many is told to come back', async () => {
  const inTurn = createTurns({ atOnce: 1, waiting: 1 });
  const [first, second] = [deferred(), deferred()];
  const started: string[] = [];
  const run = (name: string, task: Promise<void>) =>
    inTurn(() => {
      started.push(name);
      return task;
    });

  const failing = run('first', first.promise);
  const waiting = run('second', second.promise);
  // One task runs and one waits, so the third is refused at once. Its function is never called,
  // and "third" is missing from `started`.
  await assert.rejects(run('third', Promise.resolve()), { status: 503 });
  assert.deepEqual(started, ['first']);
  // A task that fails must pass its turn on as well, or "second" would wait forever.
  first.reject(new Error('no'));
  await assert.rejects(failing, /no/);
  second.resolve();
  await waiting;
  // The queue is empty by now, so this one starts only if the count of running tasks went back to
  // 0.
  await run('fourth', Promise.resolve());
  assert.deepEqual(started, ['first', 'second', 'fourth']);
});

test('after a task that holds up everybody else, the next one waits as long as that took', async () => {
  const inTurn = createTurns({ atOnce: 1, waiting: 1, hasPauses: true });
  const ended = inTurn(() => sleep(100)).then(() => performance.now());
  const started = inTurn(async () => performance.now());
  // The first task takes about 100 ms, so the second may start about 100 ms after its end. The 90
  // leaves room for imprecise timers.
  assert.ok((await started) - (await ended) > 90);
});

test('a file is read before the first of many passwords is hashed', async () => {
  // At the cost of a real one, which a test's own hashes are spared.
  const hash = `scrypt$32768$8$3$salt$${'0'.repeat(64)}`;
  const hashes = Array.from({ length: 6 }, () => isPassword('a guess', hash).then(() => 'a hash'));
  // Requested after all six hashes, the file must still win the race.
  const file = readFile(__filename).then(() => 'the file');
  assert.equal(await Promise.race([file, ...hashes]), 'the file');
  await Promise.all(hashes);
});
