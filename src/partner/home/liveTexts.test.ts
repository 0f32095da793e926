/*
 * Checks that symptoms stored in either language come out in the viewer's, with all three counted
 * and two named.
 */
import { statTilesOf } from './liveTexts';

it.each([
  ['en', 'Cramps, Back Pain'],
  ['hi', 'पेट ऐंठन, पीठ दर्द'],
] as const)('names her symptoms in his language, whichever hers is (%s)', (language, hint) => {
  const symptoms = ['Cramps', 'पीठ दर्द', 'Fatigue'];
  expect(statTilesOf({ sent: {}, symptoms }, language)).toMatchObject([{ id: 'symptoms', value: '3', hint }]);
});
