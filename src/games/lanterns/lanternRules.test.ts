import { lanternScore, openChapter } from './lanternRules';

it.each([
  [1, 2, 150],
  [1, 4, 110],
  [1, 9, 90],
  [8, 5, 210],
  [9, 2, 150], // past the last chapter comes the first
])('chapter %d in %d taps scores %d', (chapter, taps, score) => {
  expect(lanternScore(openChapter(chapter - 1).chapter, taps)).toBe(score);
});
