/*
 * Wraps the simulated phone in Node's test runner, with helpers that check texts and tap controls
 * in order. A test opens the app, runs its steps and then requires an empty list of faults.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { DateKey } from '@/base/dates';
import type { UserProfile } from '@/storage/types';
import { type ScenarioName, scenario } from '../../e2e/support/scenarios';
import type { DeviceOptions } from './device/device';
import { createPhone, type Phone } from './phone';

type Situation = DeviceOptions & { data: ScenarioName; profile?: Partial<UserProfile>; day?: DateKey };

/** Lives through something on a phone with the app open, and fails at anything thrown, logged or refused on the way. */
export function phoneTest(name: string, { data, profile, day, ...options }: Situation, live: (phone: Phone) => void) {
  test(name, () => {
    // The options come last, so they win over what the scenario sets.
    const phone = createPhone({ ...scenario(data, profile, day), ...options });
    phone.open();
    live(phone);
    // `takeFaults` empties the list, so a test that provokes a fault on purpose must take it
    // within `live`.
    assert.deepEqual(phone.takeFaults(), []);
  });
}

export function expectTexts(phone: Phone, ...wanted: string[]): void {
  const texts = phone.texts();
  // Compares with whole texts; a part of one doesn't count.
  for (const text of wanted) assert.ok(texts.includes(text), `"${text}" doesn't show, but: ${texts.join(' | ')}`);
}

export function tapEach(phone: Phone, ...names: (string | RegExp)[]): void {
  for (const name of names) phone.tap(name);
}
