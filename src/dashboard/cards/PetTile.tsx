import { Image, View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { usePetCompanion } from '@/pet/PetCompanionProvider';
import { EMOTIONAL_STATE_META } from '@/pet/petCatalog';
import { getPetPoseSource } from '@/pet/petPoses';
import { useTheme } from '@/theme/ThemeProvider';
import { Badge } from '@/ui/Badge';
import { FittedLine } from '../FittedLine';
import { Tile } from './pieces';

export function PetTile({ onPress }: { onPress: () => void }) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const { petState, activePetSpec: pet } = usePetCompanion();
  const { level, emotionalState } = petState;
  const mood = pet && EMOTIONAL_STATE_META[emotionalState];
  const picture = pet
    ? getPetPoseSource(pet.id, pet.emotionPoseMap[emotionalState] ?? pet.defaultPose)
    : getPetPoseSource('ziru', 'front');
  const frame = {
    backgroundColor: pet?.palette.softBg ?? colors.primaryLight,
    borderColor: pet?.palette.primary ?? colors.border,
  };

  return (
    <Tile accessibilityLabel="Pet Companion" className="justify-between gap-1.5 p-3" onPress={onPress}>
      <View className="flex-row items-start justify-between">
        <View
          className="h-[60px] w-[60px] items-center justify-center overflow-hidden rounded-[20px] border"
          style={frame}
        >
          <Image source={picture} resizeMode="contain" resizeMethod="resize" style={{ width: 54, height: 54 }} />
        </View>
        <Badge label={`Lv ${level}`} size="sm" />
      </View>
      <View className="px-0.5">
        <FittedLine className="font-extrabold leading-[22px]">
          {pet
            ? pick(`${pet.name} · ${pet.species}`, `${pet.nameHi} · ${pet.speciesHi}`)
            : pick('Ziru · Cat', 'ज़ीरू · बिल्ली')}
        </FittedLine>
        <FittedLine className="text-xs font-medium leading-[18px]" style={{ color: colors.textSecondary }}>
          {mood ? pick(mood.labelEn, mood.labelHi) : 'Cheerful'}
        </FittedLine>
      </View>
    </Tile>
  );
}
