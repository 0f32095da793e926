import { deferred } from '@test/deferred';
import { keyValueStore } from '@/platform/keyValueStore';
import { vibration } from '@/platform/vibration';
import { HapticsService } from './haptics';

let felt: unknown[];

async function startWith(stored: string | null) {
  jest.spyOn(keyValueStore, 'getItem').mockResolvedValueOnce(stored);
  const haptics = new HapticsService();
  await jest.runAllTimersAsync();
  return haptics;
}

beforeEach(() => {
  jest.useFakeTimers();
  felt = [];
  const feel = async (feedback: unknown) => void felt.push(feedback);
  jest.spyOn(vibration, 'selection').mockImplementation(() => feel('tick'));
  jest.spyOn(vibration, 'impact').mockImplementation(feel);
  jest.spyOn(vibration, 'notification').mockImplementation(feel);
  jest.spyOn(vibration, 'vibrate').mockImplementation(feel);
});

it.each([
  [null, ['tick']],
  ['true', ['tick']],
  ['false', []],
  ['TRUE', []],
])('with %j stored a tap gives %j', async (stored, feedback) => {
  (await startWith(stored)).selection();
  expect(felt).toEqual(feedback);
});

it('keeps a choice made before the stored switch was read', async () => {
  const slowRead = deferred<string>();
  jest.spyOn(keyValueStore, 'getItem').mockReturnValueOnce(slowRead.promise);
  const haptics = new HapticsService();

  await haptics.setEnabled(false);
  slowRead.resolve('true');
  await jest.runAllTimersAsync();
  expect([haptics.isEnabled(), felt]).toEqual([false, []]);
  expect(await keyValueStore.getItem('@miravel_haptics_enabled')).toBe('false');
});

it('confirms switching on with a tick, even when the write fails', async () => {
  const haptics = await startWith('false');
  jest.spyOn(keyValueStore, 'setItem').mockRejectedValue(new Error('disk full'));
  await haptics.setEnabled(true);
  expect(felt).toEqual(['tick']);
});

it('vibrates a pattern, without an echo, where the device refuses', async () => {
  const haptics = await startWith(null);
  jest.spyOn(vibration, 'notification').mockRejectedValue(new Error('unsupported'));
  haptics.celebrate();
  await jest.runAllTimersAsync();
  expect(felt).toEqual([[0, 18, 45, 22]]);
});

it.each([
  [true, ['success', 'soft']],
  [false, ['success']],
])('celebrates, with the switch at %s after 119 ms, by %j', async (staysOn, feedback) => {
  const haptics = await startWith(null);
  haptics.celebrate();
  await jest.advanceTimersByTimeAsync(119);
  expect(felt).toEqual(['success']);

  if (!staysOn) await haptics.setEnabled(false);
  await jest.advanceTimersByTimeAsync(1);
  expect(felt).toEqual(feedback);
});
