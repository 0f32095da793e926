import { countPress } from './gestures';

// A number is a tap at that moment; an "h" after it holds the press.
it.each([
  ['0 700 1400', '1 2 3'],
  ['0 700 1401', '1 2 2'], // the first tap has left the run
  ['0 1401', '1 1'],
  ['0 100 200 300 400 500', '1 2 3 1 2 3'],
  ['0 100 600h 700 800', '1 2 1 1 2'], // a hug is no third tap, and ends the run
])('presses at %s count as %s', (presses, counts) => {
  let history: number[] = [];
  const counted = presses.split(' ').map((press) => {
    const result = countPress(history, { atMs: Number.parseInt(press, 10), isLong: press.endsWith('h') });
    history = result.history;
    return result.count;
  });
  expect(counted.join(' ')).toBe(counts);
});
