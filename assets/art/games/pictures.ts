/*
 * Gathers the game drawings into one list of pictures, with file name, pixel size and size limit.
 * `family` turns a record of drawing functions into entries, building the file name from prefix
 * and key. The functions are stored and not called here, so loading the list draws nothing until
 * an entry's `draw` runs.
 */
import { type Drawing, move, type Picture } from '../kit/svg';
import { cherry, jasmine, magnolia, plumeria } from './flowers/boughs';
import { clover, daisy, lavender, poppy, sunflower } from './flowers/meadow';
import { lily, lotus } from './flowers/pond';
import { camellia, dahlia, marigold, peony, rose } from './flowers/rosettes';
import { hibiscus, iris, orchid } from './flowers/showy';
import { bellflower, tulip } from './flowers/spring';
import { lanternOff, lanternOn } from './lanterns';
import { bubble, cardBack, heart, lotusEmblem, star, wheelDial, zenStone } from './objects';
import { breathing, bubbles, cycle2048, flowerMatch, lanternMatrix, memoryBloom } from './scenes';
import { b6, iron, magnesium, omega3, potassium, vitc } from './tokens';

/** Game pictures are drawn around 0,0 and reach 500 units each way. */
const family = (prefix: string, size: number, drawings: Record<string, () => Drawing>): Picture[] =>
  Object.entries(drawings).map(([name, draw]) => ({
    file: `games/${prefix}_${name}.jpg`,
    size,
    maxKb: 60,
    // The canvas runs from 0 to 1000, so the shift takes a drawing's -500,-500 to the top left
    // corner.
    draw: () => move({ at: [500, 500] }, draw()),
  }));

/**
 * Keys become file names: `card_back` gives `games/flower_card_back.jpg`. Renaming a function
 * listed in shorthand therefore renames its file too. The prefix keeps the two `lotus` entries
 * apart.
 */
export const GAMES: Picture[] = [
  ...family('flower', 384, {
    lotus,
    rose,
    sunflower,
    daisy,
    lavender,
    orchid,
    hibiscus,
    tulip,
    cherry,
    marigold,
    peony,
    clover,
    jasmine,
    bellflower,
    dahlia,
    lily,
    poppy,
    magnolia,
    iris,
    camellia,
    plumeria,
    card_back: cardBack,
  }),
  ...family('interactive', 384, {
    lotus: lotusEmblem,
    bubble,
    star,
    heart,
    wheel_dial: wheelDial,
    zen_stone: zenStone,
  }),
  ...family('tile_lantern', 384, { on: lanternOn, off: lanternOff }),
  ...family('token', 256, { iron, vitc, magnesium, omega3, potassium, b6 }),
  ...family('scene', 512, {
    cycle_2048: cycle2048,
    lantern_matrix: lanternMatrix,
    bubbles,
    flower_match: flowerMatch,
    breathing,
    memory_bloom: memoryBloom,
  }),
];
