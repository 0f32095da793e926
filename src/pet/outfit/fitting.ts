/*
 * Works out where an accessory sits on a pet: the catalogue's anchor for the slot plus up to three
 * small corrections. One correction holds for the pet in general, one for its pose and one for
 * when a crown is worn too. They add up and do not replace each other, so a change to a general
 * offset moves the accessory in every pose.
 */
import { sum } from '@/base/numbers';
import type { PetAccessoryAnchor, PetId, PetPose, PetSpec } from '../petCatalog';

export type AccessorySlot = keyof PetSpec['anchors'];

/** To the right and down in hundredths of the picture's side, and clockwise in degrees. */
type Offset = readonly [right: number, down: number, turn: number];
type Offsets = Partial<Record<AccessorySlot, Offset>>;

type Fitting = {
  always: Offsets;
  /** Moves the bow off the crown's right blossom. */
  withCrown: Offsets;
  byPose: Partial<Record<PetPose, Offsets>>;
};

/** From the catalogue's anchors to the drawings. The gallery's "Outfits" shows every case. */
const FITTINGS: Record<PetId, Fitting> = {
  ziru: {
    always: { scarf: [-4, -1, 0], seasonal: [-16, 6, 0] },
    withCrown: { bow: [9, 3, 26] },
    byPose: {
      master: { crown: [-2, 1, -2], bow: [-1.5, -1.5, -4], scarf: [0.5, 0, -4] },
      front: { crown: [0.5, 1, 3] },
      standing: { crown: [-0.5, 0.5, 0], bow: [-0.5, -1, -2], scarf: [0, -0.5, -3] },
      side: { crown: [-1, 1, 7], bow: [-1, 1, 3], scarf: [-3.5, 0, 2] },
    },
  },
  mimi: {
    always: { scarf: [-1, 1.5, 0], bow: [1, -1, 0], seasonal: [-6, 1, -6] },
    withCrown: { bow: [7, 2, 20] },
    byPose: {
      master: { crown: [1.5, 0, 4] },
      side: { crown: [-2, 0, -5], scarf: [-0.5, 0, -3] },
    },
  },
  rosie: {
    always: { crown: [3, 0.5, 10], bow: [1, -2, 0], seasonal: [-14, 25, 0] },
    withCrown: { bow: [10, 7, 34] },
    byPose: {
      master: { crown: [-1.5, 0, -5], bow: [-1.5, -1.5, -4], scarf: [-2, 0.5, -2] },
      standing: { crown: [-1.5, -0.5, -6], bow: [-1.5, -2, -4], scarf: [-1.5, 0, -2] },
      side: { scarf: [-2, 0, 2] },
    },
  },
};

export function fittedAnchor(
  pet: PetSpec,
  slot: AccessorySlot,
  pose: PetPose,
  wearsCrown: boolean,
): PetAccessoryAnchor {
  const { always, withCrown, byPose } = FITTINGS[pet.id];
  // A pose or slot without an entry gives undefined here and counts as 0 below, so the tables list
  // only what needs moving.
  const offsets = [always, byPose[pose], wearsCrown ? withCrown : undefined].map((table) => table?.[slot]);
  const total = (index: 0 | 1 | 2) => sum(offsets.map((offset) => offset?.[index] ?? 0));
  const { x, y, scale, rotationDeg } = pet.anchors[slot];
  // Ziru's bow in the master pose with a crown moves by -1.5 + 9 = 7.5 hundredths, so x goes from
  // 0.65 to 0.725, and its turn from 10 to 10 - 4 + 26 = 32 degrees. The result is a new object,
  // which leaves the shared catalogue as it was.
  return { x: x + total(0) / 100, y: y + total(1) / 100, scale, rotationDeg: rotationDeg + total(2) };
}
