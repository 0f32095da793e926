import { act, renderHook } from '@testing-library/react-native';
import { DAY_MS } from '@/base/dates';
import { appState } from '@/platform/appState';
import { useToday } from './useToday';

beforeEach(() => jest.useFakeTimers({ now: new Date(2025, 0, 31, 23, 59) }));

it('turns at every midnight', () => {
  const { result } = renderHook(useToday);
  expect(result.current).toBe('2025-01-31');

  act(() => jest.advanceTimersByTime(60_000));
  expect(result.current).toBe('2025-02-01');
  act(() => jest.advanceTimersByTime(DAY_MS));
  expect(result.current).toBe('2025-02-02');
});

it('catches up when the app comes back after the phone has slept', () => {
  const subscribe = jest.spyOn(appState, 'subscribe');
  const { result } = renderHook(useToday);

  jest.setSystemTime(new Date(2025, 1, 3, 8));
  act(() => subscribe.mock.lastCall?.[0]('active'));
  expect(result.current).toBe('2025-02-03');
});
