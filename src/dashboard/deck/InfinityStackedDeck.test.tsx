/*
 * Tests the deck through what a user does: drags, the button and the dots. Fake timers drive the
 * flights, and the indexes reported to onCardChange tell which moves counted.
 */
import { drag } from '@test/gestures';
import { renderInApp, wait } from '@test/render';
import { fireEvent, screen } from '@testing-library/react-native';
import { isSwipe } from '@/ui/motion/useDragGesture';
import { InfinityStackedDeck } from './InfinityStackedDeck';

const CARDS = ['One', 'Two', 'Three'].map((title) => ({ title, description: '' }));

async function renderDeck() {
  const shown: number[] = [];
  await renderInApp(<InfinityStackedDeck cards={CARDS} onCardChange={(index) => shown.push(index)} />);
  return shown;
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

// A move of 12 is too short and 16 against 10 too steep, while 13 against 8 passes.
it.each([
  [12, 0, false],
  [-13, 8, true],
  [16, -10, false],
])('a move by %i, %i is a swipe: %s', (dx, dy, isClaimed) => {
  expect(isSwipe({ dx, dy })).toBe(isClaimed);
});

it('advances on a swipe to either side, comes round again, and stays after a short one', async () => {
  const shown = await renderDeck();
  // The moves of 50 spring back, as a fling must exceed 50; the other three advance.
  for (const dx of [51, 50, -51, -50, 200]) {
    drag(screen.getByTestId('insight-deck'), { dx, dy: 0 });
    await wait(400);
  }
  expect(shown).toEqual([1, 2, 0]);
});

it('ignores "Next" while a card flies, and jumps to any dot but the active one', async () => {
  const shown = await renderDeck();
  fireEvent.press(screen.getByLabelText('Next card'));
  await wait(20);
  // After 20 ms the first flight of 210 ms is still under way.
  fireEvent.press(screen.getByLabelText('Next card'));
  await wait(600);
  expect(screen.getByText('02 / 03')).toBeTruthy();

  // Card 2 is already active, so this press reports nothing.
  fireEvent.press(screen.getByLabelText('Card 2'));
  fireEvent.press(screen.getByLabelText('Card 1'));
  expect(shown).toEqual([1, 0]);
});
