/*
 * Checks the water card as drawn, the tilt rule by itself, and that the sensor's listener goes
 * with the card.
 */
import { fakeAccelerometer } from '@test/device/sensors';
import { renderInApp } from '@test/render';
import { screen } from '@testing-library/react-native';
import { GravityWaterCard } from './GravityWaterCard';
import { nextTilt, TILE_HEIGHT } from './waterGauge';

const renderCard = (ml: number) =>
  renderInApp(<GravityWaterCard todayWaterMl={ml} onAddWater={jest.fn()} onResetWater={jest.fn()} />);

it.each([
  [0, '0.0L / 2.0L', '0% • 0 glasses'],
  [1150, '1.2L / 2.0L', '58% • 5 glasses'],
  [4000, '4.0L / 2.0L', '100% • 16 glasses'],
])('%i ml read as %s, %s, and fill that share of the tile', async (ml, amount, progress) => {
  await renderCard(ml);
  expect(screen.getByTestId('water-amount')).toHaveTextContent(amount);
  expect(screen.getByText(progress)).toBeTruthy();
  expect(screen.queryAllByText('Reset')).toHaveLength(ml > 0 ? 1 : 0);

  const [{ translateY }] = screen.getByTestId('water', { includeHiddenElements: true }).props.style.transform;
  // The surface stops short of both edges: 0 ml gives 126 / 140, so 0.1 of the tile is still
  // filled, which the 0.11 allows.
  expect(Math.abs(1 - translateY / TILE_HEIGHT - Math.min(1, ml / 2000))).toBeLessThan(0.11);
});

// Each x is multiplied by -14: 0.08 gives -1.12, within the 1.2 that is ignored, and -2 gives 28,
// held at 16.
it.each([
  [0.08, null],
  [1, -14],
  [-2, 16],
])('a reading of %d g tilts level water to %s', (x, tilt) => {
  expect(nextTilt(x, 0)).toBe(tilt);
});

it('reads the sensor only while it is shown', async () => {
  const { unmount } = await renderCard(500);
  expect(fakeAccelerometer.listeners.size).toBe(1);
  unmount();
  expect(fakeAccelerometer.listeners.size).toBe(0);
});
