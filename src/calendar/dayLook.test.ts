/*
 * Checks which fact wins when several hold for a day, and how the christmas theme mixes light
 * tints with its own number colour.
 */
import { type DayFacts, dayLook } from './dayLook';

const ACCENT = '#C21453';
/**
 * The period stroke #E11D48 at the light themes' opacity of 0.08: E1, 1D and 48 are 225, 29 and
 * 72.
 */
const PREDICTED = 'rgba(225, 29, 72, 0.08)';
/**
 * The base of each case; a row names only the facts it changes.
 */
const DAY: DayFacts = { status: 'period-predicted', isSelected: false, isToday: false, hasRecord: true };

it.each([
  [{ isSelected: true, isToday: true }, [ACCENT, 0, '#FFFFFF', false]],
  [{ isToday: true }, [PREDICTED, 2, ACCENT, true]],
  [{}, [PREDICTED, 1, '#0284C7', true]],
  [{ hasRecord: false }, [PREDICTED, 1, '#E11D48', true]],
])('on a predicted day with a record, %j decides background, border and dot', (facts, expected) => {
  const { background, borderWidth, dot, isDotHollow } = dayLook({ ...DAY, ...facts }, 'pink');
  expect([background, borderWidth, dot, isDotHollow]).toEqual(expected);
});

it('gives the christmas theme the light tints, with numbers that show on navy', () => {
  expect(dayLook(DAY, 'christmas')).toMatchObject({ background: PREDICTED, number: '#FECDD3' });
});
