import { FLOWER_CARD_IMAGES, getFlowerCardImage } from './gameArt';

// Jest turns every picture into the same value; these two have to differ.
jest.mock('../../assets/games/flower_lotus.jpg', () => 101);
jest.mock('../../assets/games/flower_rose.jpg', () => 102);

it.each([
  ['rose', 'rose'],
  ['thistle', 'lotus'],
  ['constructor', 'lotus'], // every object has one, and it is no picture
  [undefined, 'lotus'],
] as const)('the card of the flower key %s shows the %s', (key, face) => {
  expect(getFlowerCardImage(key)).toBe(FLOWER_CARD_IMAGES[face]);
});
