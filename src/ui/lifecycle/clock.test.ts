import { fakeSystem, moveAppTo } from '@test/device/system';
import { wait } from '@test/render';
import { act, renderHook } from '@testing-library/react-native';
import { HOUR_MS, MINUTE_MS } from '@/base/dates';
import { setWindowsCovered } from '../overlays/windows';
import { useClock, useSeconds, useTimer } from './clock';
import { useKeepAwake } from './useKeepAwake';

beforeEach(() => jest.useFakeTimers());

describe.each([
  ['in the background', (isAway: boolean) => moveAppTo(isAway ? 'background' : 'active')],
  ['under the lock', setWindowsCovered],
])('%s', (_where, setAway) => {
  async function stayAway() {
    act(() => setAway(true));
    await wait(HOUR_MS);
    act(() => setAway(false));
  }

  it('the clock stands, and keeps its begun second', async () => {
    const { result } = renderHook(() => useSeconds(useClock()));
    await wait(1600);
    await stayAway();
    await wait(399);
    expect(result.current).toBe(1);
    await wait(1);
    expect(result.current).toBe(2);
  });

  it('a timer stands, then waits out its rest, once', async () => {
    const onDue = jest.fn();
    renderHook(() => useTimer(onDue, 1000));
    await wait(600);
    await stayAway();
    await wait(399);
    expect(onDue).not.toHaveBeenCalled();
    await wait(1);
    await stayAway();
    await wait(5000);
    expect(onDue).toHaveBeenCalledTimes(1);
  });

  it('the screen may sleep', async () => {
    renderHook(() => useKeepAwake(true));
    act(() => setAway(true));
    await wait();
    expect(fakeSystem.wakeLocks.size).toBe(0);
    act(() => setAway(false));
    await wait();
    expect(fakeSystem.wakeLocks.size).toBe(1);
  });
});

it('starts a timer afresh with a new key, and ends it with the screen', async () => {
  const onDue = jest.fn();
  const { rerender, unmount } = renderHook((key: number) => useTimer(onDue, 1000, { key }), { initialProps: 1 });
  await wait(900);
  rerender(2);
  await wait(900);
  unmount();
  await wait(900);
  expect(onDue).not.toHaveBeenCalled();
});

it('keeps the screen on until half an hour after her last touch, and again from the next', async () => {
  const { result } = renderHook(() => useKeepAwake(true));
  const touch = () => act(() => void result.current.onStartShouldSetResponderCapture());
  await wait(20 * MINUTE_MS);
  touch();
  await wait(29 * MINUTE_MS);
  expect(fakeSystem.wakeLocks.size).toBe(1);
  await wait(MINUTE_MS);
  expect(fakeSystem.wakeLocks.size).toBe(0);
  touch();
  await wait();
  expect(fakeSystem.wakeLocks.size).toBe(1);
});
