import { Image, type ImageProps } from 'react-native';
import type { PetId, PetPose } from './petCatalog';
import { getPetPoseSource } from './petPoses';

type PetPortraitProps = Omit<ImageProps, 'source'> & { petId: PetId; pose: PetPose; size: number };

export function PetPortrait({ petId, pose, size, style, ...rest }: PetPortraitProps) {
  // Without the resize, Android would keep all 1024 × 1024 pixels in memory for a thumbnail.
  return (
    <Image
      source={getPetPoseSource(petId, pose)}
      resizeMode="contain"
      resizeMethod="resize"
      {...rest}
      style={[{ width: size, height: size }, style]}
    />
  );
}
