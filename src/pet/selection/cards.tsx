import { Check } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { hexWithAlpha } from '@/theme/themes';
import { Touchable } from '@/ui/controls/Touchable';
import { Badge } from '@/ui/display/Badge';
import { useLegible } from '@/ui/look/legible';
import { Caption } from '@/ui/text/Caption';
import { Label } from '@/ui/text/Label';
import { Text } from '@/ui/text/Text';
import { PetPortrait } from '../PetPortrait';
import type { PetSpec } from '../petCatalog';
import { SectionHead } from '../pieces';
import { usePetWords } from '../usePetWords';

type CardProps = { pet: PetSpec; isCurrent: boolean };

export function PickerCard({
  pet,
  isCurrent,
  isPreviewed,
  onPress,
}: CardProps & { isPreviewed: boolean; onPress: () => void }) {
  const { colors, isDark } = useTheme();
  const legible = useLegible();
  const { name, species, personality } = usePetWords(pet);
  const { primary, softBg } = pet.palette;
  const tint = isDark ? hexWithAlpha(primary, 0.18) : softBg;
  // The padding makes up for the wider ring, so that nothing moves.
  const look = isPreviewed
    ? { borderWidth: 1.5, padding: 8, borderColor: primary, backgroundColor: tint }
    : { borderWidth: 1, padding: 8.5, borderColor: colors.border, backgroundColor: colors.card };

  return (
    <Touchable
      accessibilityLabel={`${name}, ${species}, ${personality}`}
      aria-selected={isPreviewed}
      className="flex-1 items-center rounded-3xl"
      style={look}
      onPress={onPress}
    >
      <View
        className="mb-1 h-14 w-14 items-center justify-center rounded-full"
        style={{ backgroundColor: isPreviewed ? colors.card : tint }}
      >
        <PetPortrait petId={pet.id} pose={pet.defaultPose} size={46} />
      </View>
      <Label className="font-extrabold">{name}</Label>
      <Caption className="font-semibold" style={{ color: legible(primary) }}>
        {species}
      </Caption>
      {isCurrent && (
        <View
          className="absolute right-2 top-2 h-5 w-5 items-center justify-center rounded-full"
          style={{ backgroundColor: primary }}
        >
          <Check size={12} strokeWidth={3} color="#FFFFFF" />
        </View>
      )}
    </Touchable>
  );
}

export function Bio({ pet, isCurrent }: CardProps) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const legible = useLegible();
  const { name, species, personality } = usePetWords(pet);
  return (
    <View className="gap-2">
      <SectionHead title={`${name} — ${species}`} caption={personality} captionColor={legible(pet.palette.primary)}>
        {isCurrent && <Badge label={pick('Active', 'सक्रिय')} tone="success" />}
      </SectionHead>
      <Text size="sm" className="px-1" style={{ color: colors.textSecondary }}>
        {pick(pet.bioEn, pet.bioHi)}
      </Text>
      <View className="flex-row flex-wrap gap-2 px-1">
        {pick(pet.traitsEn, pet.traitsHi).map((trait) => (
          <Badge key={trait} label={trait} variant="outline" tone="purple" />
        ))}
      </View>
    </View>
  );
}
