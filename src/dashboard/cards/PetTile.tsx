/*
 * Draws the companion tile with the pet's picture, name, mood and level. The active pet's spec and
 * its emotional state decide the picture, texts and frame colours. When no pet is active, a fixed
 * cat, the happy mood and theme colours take their place, though the level still comes from
 * petState.
 */
import { Image, View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { usePetCompanion } from '@/pet/PetCompanionProvider';
import { EMOTIONAL_STATE_META } from '@/pet/petCatalog';
import { getPetPoseSource } from '@/pet/petPoses';
import { useTheme } from '@/theme/ThemeProvider';
import { Badge } from '@/ui/display/Badge';
import { FittedLine } from '@/ui/text/FittedLine';
import { Tile } from './pieces';

/** `isWide` lays it out as a row of its own. */
export function PetTile({ isWide, onPress }: { isWide: boolean; onPress: () => void }) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const { petState, activePetSpec: pet } = usePetCompanion();
  const { level, emotionalState } = petState;
  // Falls back to happy in two cases: no active pet, or a state without an entry in the table.
  const mood = (pet && EMOTIONAL_STATE_META[emotionalState]) ?? EMOTIONAL_STATE_META.happy;
  // A pet may lack a pose for the current emotion, in which case its default pose is used.
  const picture = pet
    ? getPetPoseSource(pet.id, pet.emotionPoseMap[emotionalState] ?? pet.defaultPose)
    : getPetPoseSource('ziru', 'front');
  const frame = {
    backgroundColor: pet?.palette.softBg ?? colors.primaryLight,
    borderColor: pet?.palette.primary ?? colors.border,
  };

  // In the wide row the badge follows the text in normal flow. Otherwise it is pinned to the top
  // right corner and takes no room from the name. The 54-point picture in a 60-point frame leaves
  // 3 points on each side, border included.
  return (
    <Tile
      accessibilityLabel="Pet Companion"
      className={isWide ? 'flex-row items-center gap-3' : 'justify-between p-3'}
      onPress={onPress}
    >
      <View
        className="h-[60px] w-[60px] items-center justify-center overflow-hidden rounded-[20px] border"
        style={frame}
      >
        <Image source={picture} resizeMode="contain" resizeMethod="resize" style={{ width: 54, height: 54 }} />
      </View>
      <View className={isWide ? 'flex-1' : 'px-0.5'}>
        <FittedLine className="font-extrabold leading-[22px]">
          {pet
            ? pick(`${pet.name} · ${pet.species}`, `${pet.nameHi} · ${pet.speciesHi}`)
            : pick('Ziru · Cat', 'ज़ीरू · बिल्ली')}
        </FittedLine>
        <FittedLine className="text-xs font-medium leading-[18px]" style={{ color: colors.textSecondary }}>
          {pick(mood.labelEn, mood.labelHi)}
        </FittedLine>
      </View>
      <Badge label={`Lv ${level}`} size="sm" className={isWide ? '' : 'absolute right-3 top-3'} />
    </Tile>
  );
}
