/*
 * Ties each companion's poses to bundled pictures and finds the one to show. The table may leave a
 * pose out or point it at another pose's file, as Mimi's `standing` does with her front view. The
 * lookup falls back to the `master` picture, so a caller gets a picture for whatever pose it
 * names.
 */
import type { ImageSourcePropType } from 'react-native';
import { isOwnKey } from '@/base/guards';
import type { PetId, PetPose } from './petCatalog';

/**
 * Only `master` is required, because the lookup rests on it; a companion entered without one
 * doesn't compile.
 */
type PosePictures = Partial<Record<PetPose, ImageSourcePropType>> & { master: ImageSourcePropType };

/** A pose without a drawing of its own borrows the nearest one. */
export const PET_POSE_ASSETS: Record<PetId, PosePictures> = {
  ziru: {
    master: require('../../assets/mascots/ziru/ziru_isolated_1024.png'),
    front: require('../../assets/mascots/ziru/ziru_front_1024.png'),
    standing: require('../../assets/mascots/ziru/ziru_standing_1024.png'),
    sleeping: require('../../assets/mascots/ziru/ziru_curled_sleeping_1024.png'),
    side: require('../../assets/mascots/ziru/ziru_side_1024.png'),
  },
  mimi: {
    master: require('../../assets/mascots/mimi/mimi_isolated_1024.png'),
    open_eyes: require('../../assets/mascots/mimi/mimi_open_eyes_1024.png'),
    front: require('../../assets/mascots/mimi/mimi_front_1024.png'),
    side: require('../../assets/mascots/mimi/mimi_side_1024.png'),
    standing: require('../../assets/mascots/mimi/mimi_front_1024.png'),
    sleeping: require('../../assets/mascots/mimi/mimi_side_1024.png'),
  },
  rosie: {
    master: require('../../assets/mascots/rosie/rosie_isolated_1024.png'),
    front: require('../../assets/mascots/rosie/rosie_front_1024.png'),
    standing: require('../../assets/mascots/rosie/rosie_standing_1024.png'),
    side: require('../../assets/mascots/rosie/rosie_side_1024.png'),
    sleeping: require('../../assets/mascots/rosie/rosie_isolated_1024.png'),
  },
};

/**
 * Takes any string as the pose. Rosie has no `open_eyes` entry, for instance, so asking for it
 * gives her `master`.
 */
export function getPetPoseSource(petId: PetId, pose: string): ImageSourcePropType {
  const pictures = PET_POSE_ASSETS[petId];
  return (isOwnKey(pictures, pose) ? pictures[pose] : undefined) ?? pictures.master;
}
