import { formatLitres, waterAmountMl } from './water';

it.each([
  [{ waterMl: 0, waterGlasses: 3 }, '0.0L'],
  [{ waterGlasses: 5 }, '1.25L'],
  [{ waterMl: 1500 }, '1.5L'],
  [undefined, '0.0L'],
])('shows %j as %s', (day, litres) => {
  expect(formatLitres(waterAmountMl(day))).toBe(litres);
});
