import { settle } from '@test/render';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { AccessibilityInfo, Animated } from 'react-native';
import { accelerometer } from '@/platform/accelerometer';
import { createBurst } from '@/ui/sky/bursts';
import { FestivalSkyOverlay } from '@/ui/sky/FestivalSkyOverlay';
import { FestivalSkyEvents } from '@/ui/sky/festivalSkyEvents';
import { SnowCap } from '@/ui/sky/SnowCap';
import { firstFallMs } from '@/ui/sky/skyLayout';

const HIDDEN_TOO = { includeHiddenElements: true };
const count = (testID: string) => screen.queryAllByTestId(testID, HIDDEN_TOO).length;

async function show(element: ReactElement, { isCalm = false } = {}) {
  jest.spyOn(AccessibilityInfo, 'isReduceMotionEnabled').mockResolvedValue(isCalm);
  render(element);
  await settle();
}

beforeEach(() => jest.useFakeTimers());

it.each([
  ['snow_skyshoot', true, false, [28, 8, 3, 14]],
  ['fireworks', true, false, [28, 0, 3, 14]],
  ['petals', true, false, [28, 0, 0, 14]],
  ['none', true, false, [0, 0, 0, 0]],
  ['snow_skyshoot', false, false, [0, 0, 0, 0]],
  ['snow_skyshoot', true, true, [0, 0, 0, 0]],
] as const)('the sky of %s, enabled %s, reduced motion %s, holds %j', async (type, enabled, isCalm, counts) => {
  await show(<FestivalSkyOverlay enabled={enabled} animationType={type} />, { isCalm });
  act(() => FestivalSkyEvents.triggerBurst());
  expect(['sky-particle', 'twinkle-star', 'shooting-star', 'burst-spark'].map(count)).toEqual(counts);
});

it('keeps 30 older sparks at most, and lets each burst take away only its own', async () => {
  await show(<FestivalSkyOverlay enabled animationType="petals" />);
  act(() => FestivalSkyEvents.triggerBurst({ count: 40 }));
  act(() => jest.advanceTimersByTime(500));
  act(() => FestivalSkyEvents.triggerBurst({ count: 7 }));
  expect(count('burst-spark')).toBe(37);

  act(() => jest.advanceTimersByTime(400));
  expect(count('burst-spark')).toBe(7);
  act(() => jest.advanceTimersByTime(500));
  expect(count('burst-spark')).toBe(0);
});

it('follows the tilt by 26 points at most, and lets go of the sensor when switched off', async () => {
  const stop = jest.fn();
  const subscribe = jest.spyOn(accelerometer, 'subscribe').mockReturnValue(stop);
  const spring = jest.spyOn(Animated, 'spring');
  await show(<FestivalSkyOverlay enabled animationType="petals" />);

  for (const x of [0.5, -3, Number.NaN]) subscribe.mock.lastCall?.[1]({ x, y: 0, z: 0 });
  expect(spring.mock.calls.map(([, { toValue }]) => toValue)).toEqual([13, -26, 0]);

  screen.rerender(<FestivalSkyOverlay enabled={false} animationType="petals" />);
  expect(stop).toHaveBeenCalledTimes(1);
});

it.each([
  [8, 71.5],
  [9, 95.5],
])('a burst of %d throws a middling spark %d points, from the point asked for', (sparks, reach) => {
  jest.spyOn(Math, 'random').mockReturnValue(0.5);
  expect(createBurst(3, 'petals', { x: 0, y: 0, count: sparks })[0]).toMatchObject({
    id: 300,
    x: 0,
    y: 0,
    dx: reach,
    dy: -18,
  });
});

it('never hurries the first fall of a particle that starts low', () => {
  expect(firstFallMs({ duration: 6000, startOffsetY: 0.84 })).toBe(1200);
  expect(firstFallMs({ duration: 6000, startOffsetY: 0.14 })).toBe(5160);
});

it('settles a snow cap anew after a tap, which throws sparks, and after a shake by its holder', async () => {
  const burst = jest.spyOn(FestivalSkyEvents, 'triggerBurst');
  const timing = jest.spyOn(Animated, 'timing');
  await show(<SnowCap visible shakeNonce={0} />);

  fireEvent.press(screen.getByLabelText('Tap to shake off stored snow'));
  screen.rerender(<SnowCap visible shakeNonce={1} />);
  screen.rerender(<SnowCap visible shakeNonce={1} height={10} />);
  await settle();
  expect(burst).toHaveBeenCalledTimes(1);
  expect(timing).toHaveBeenCalledTimes(3);
});
