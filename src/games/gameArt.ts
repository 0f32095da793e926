/*
 * Gathers the pictures of the games in tables, so that other code asks for one by key and not by
 * path. `FlowerKey` is derived from the flower table, and flowerCatalog.ts builds on that type.
 * The pictures of the 2048 tiles are borrowed from the token and lantern tables, which therefore
 * have to be declared before them. React Native's bundler finds pictures by reading the `require`
 * calls, so every path has to be written out and can't be put together from a key.
 */
import type { ImageSourcePropType } from 'react-native';
import type { PetId } from '@/pet/petCatalog';
import { getPetPoseSource } from '@/pet/petPoses';

/** Keeps a table's keys and gives its values a type, which `require` does not. */
const pictures = <Key extends string | number>(table: Record<Key, ImageSourcePropType>) => table;

/** Faint backdrops, by game id. */
export const GAME_SCENES = pictures({
  cycle_2048: require('../../assets/games/scene_cycle_2048.jpg'),
  lantern_matrix: require('../../assets/games/scene_lantern_matrix.jpg'),
  bubbles: require('../../assets/games/scene_bubbles.jpg'),
  flower_match: require('../../assets/games/scene_flower_match.jpg'),
  breathing: require('../../assets/games/scene_breathing.jpg'),
  memory_bloom: require('../../assets/games/scene_memory_bloom.jpg'),
});

/**
 * Adding a row here adds a key to `FlowerKey`. Taking one out breaks the build of a catalogue
 * entry that still uses it.
 */
export const FLOWER_CARD_IMAGES = pictures({
  lotus: require('../../assets/games/flower_lotus.jpg'),
  rose: require('../../assets/games/flower_rose.jpg'),
  sunflower: require('../../assets/games/flower_sunflower.jpg'),
  daisy: require('../../assets/games/flower_daisy.jpg'),
  lavender: require('../../assets/games/flower_lavender.jpg'),
  orchid: require('../../assets/games/flower_orchid.jpg'),
  hibiscus: require('../../assets/games/flower_hibiscus.jpg'),
  tulip: require('../../assets/games/flower_tulip.jpg'),
  cherry: require('../../assets/games/flower_cherry.jpg'),
  marigold: require('../../assets/games/flower_marigold.jpg'),
  peony: require('../../assets/games/flower_peony.jpg'),
  clover: require('../../assets/games/flower_clover.jpg'),
  jasmine: require('../../assets/games/flower_jasmine.jpg'),
  bellflower: require('../../assets/games/flower_bellflower.jpg'),
  dahlia: require('../../assets/games/flower_dahlia.jpg'),
  lily: require('../../assets/games/flower_lily.jpg'),
  poppy: require('../../assets/games/flower_poppy.jpg'),
  magnolia: require('../../assets/games/flower_magnolia.jpg'),
  iris: require('../../assets/games/flower_iris.jpg'),
  camellia: require('../../assets/games/flower_camellia.jpg'),
  plumeria: require('../../assets/games/flower_plumeria.jpg'),
});

export type FlowerKey = keyof typeof FLOWER_CARD_IMAGES;

export const FLOWER_CARD_BACK_IMAGE: ImageSourcePropType = require('../../assets/games/flower_card_back.jpg');

/**
 * 'lotus' here is another picture than the one in `FLOWER_CARD_IMAGES`, so the two tables can't
 * stand in for each other.
 */
export const INTERACTIVE_GAME_ASSETS = pictures({
  lotus: require('../../assets/games/interactive_lotus.jpg'),
  bubble: require('../../assets/games/interactive_bubble.jpg'),
  star: require('../../assets/games/interactive_star.jpg'),
  heart: require('../../assets/games/interactive_heart.jpg'),
  wheelDial: require('../../assets/games/interactive_wheel_dial.jpg'),
  zenStone: require('../../assets/games/interactive_zen_stone.jpg'),
});

export const LANTERN_TILE_IMAGES = pictures({
  on: require('../../assets/games/tile_lantern_on.jpg'),
  off: require('../../assets/games/tile_lantern_off.jpg'),
});

/**
 * These six pictures and the lit lantern serve eleven tile values: 8 and 64 share `vitc`, for one.
 * A new picture here changes the tiles as well.
 */
export const CIPHER_TOKEN_IMAGES = pictures({
  iron: require('../../assets/games/token_iron.jpg'),
  vitc: require('../../assets/games/token_vitc.jpg'),
  magnesium: require('../../assets/games/token_magnesium.jpg'),
  omega3: require('../../assets/games/token_omega3.jpg'),
  potassium: require('../../assets/games/token_potassium.jpg'),
  b6: require('../../assets/games/token_b6.jpg'),
});

/** By the value of a 2048 tile. */
export const CYCLE_TIER_IMAGES = pictures<number>({
  2: CIPHER_TOKEN_IMAGES.omega3,
  4: CIPHER_TOKEN_IMAGES.b6,
  8: CIPHER_TOKEN_IMAGES.vitc,
  16: CIPHER_TOKEN_IMAGES.iron,
  32: CIPHER_TOKEN_IMAGES.potassium,
  64: CIPHER_TOKEN_IMAGES.vitc,
  128: CIPHER_TOKEN_IMAGES.magnesium,
  256: CIPHER_TOKEN_IMAGES.iron,
  512: CIPHER_TOKEN_IMAGES.magnesium,
  1024: CIPHER_TOKEN_IMAGES.omega3,
  2048: LANTERN_TILE_IMAGES.on,
});

/**
 * Asks for own keys, since `in` would also accept inherited names such as 'constructor', and the
 * lookup would then give a function instead of a picture.
 */
const isFlowerKey = (key: string): key is FlowerKey => Object.hasOwn(FLOWER_CARD_IMAGES, key);

/**
 * Takes any string, so that a key from outside the catalogue still gets a face: 'thistle' and a
 * missing key both show the lotus.
 */
export function getFlowerCardImage(key = ''): ImageSourcePropType {
  return FLOWER_CARD_IMAGES[isFlowerKey(key) ? key : 'lotus'];
}

/**
 * Fixes the pose, so that a caller chooses only the pet.
 */
export function getStorytellerAvatar(petId: PetId): ImageSourcePropType {
  return getPetPoseSource(petId, 'front');
}
