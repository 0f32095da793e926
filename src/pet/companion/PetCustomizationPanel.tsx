import { Check, Lock, Sparkles } from 'lucide-react-native';
import { useState } from 'react';
import { View } from 'react-native';
import type { Bilingual } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { hexWithAlpha } from '@/theme/themes';
import { Chip } from '@/ui/controls/Chip';
import { Touchable } from '@/ui/controls/Touchable';
import { Badge } from '@/ui/display/Badge';
import { Icon } from '@/ui/display/Icon';
import { cn } from '@/ui/look/cn';
import { useLegible } from '@/ui/look/legible';
import { SidewaysRow } from '@/ui/page/SidewaysRow';
import { Caption } from '@/ui/text/Caption';
import { Label } from '@/ui/text/Label';
import { SectionHead } from '../pieces';
import {
  COSMETIC_CATALOG,
  COSMETIC_CATEGORIES,
  type PetCosmetic,
  type PetCosmeticCategory,
  type PetCosmeticUnlockRule,
  type PetEquippedCosmetics,
} from '../wardrobe';

const STATES = {
  worn: { icon: Check, en: 'Equipped', hi: 'पहना है' },
  unlocked: { icon: Sparkles, en: 'Wear', hi: 'पहनें' },
  locked: { icon: Lock, en: 'Locked', hi: 'लॉक है' },
};

/** The swatches are pale in every theme, so the lock on them keeps the light themes' grey. */
const LOCK_COLOR = '#636366';

function unlockHint({ type, threshold }: PetCosmeticUnlockRule): Bilingual {
  if (type === 'level') return { en: `Unlock at Level ${threshold}`, hi: `स्तर ${threshold} पर अनलॉक होगा` };
  if (type === 'affection') return { en: `Unlock at ${threshold} Affection`, hi: `${threshold} स्नेह पर अनलॉक होगा` };
  return { en: 'Available', hi: 'उपलब्ध' };
}

type PetCustomizationPanelProps = {
  unlockedCosmetics: string[];
  equippedCosmetics: PetEquippedCosmetics;
  accentColor: string;
  onEquip: (category: PetCosmeticCategory, cosmeticId: string) => void;
};

/** The wardrobe, one shelf at a time. */
export function PetCustomizationPanel({
  unlockedCosmetics,
  equippedCosmetics,
  accentColor,
  onEquip,
}: PetCustomizationPanelProps) {
  const { pick } = useLanguage();
  const legible = useLegible();
  const [shelf, setShelf] = useState<PetCosmeticCategory>('bow');

  function stateOf({ id, category }: PetCosmetic) {
    if (!unlockedCosmetics.includes(id)) return 'locked';
    return equippedCosmetics[category] === id ? 'worn' : 'unlocked';
  }

  return (
    <View className="gap-3 pt-2">
      <SectionHead
        title={pick('Pet Customization', 'पालतू को सजाएं')}
        caption={pick(
          'Unlock bows, scarves, crowns & gentle themes as you bond',
          'दोस्ती बढ़ने के साथ बो, स्कार्फ़, मुकुट और प्यारी थीम अनलॉक करें',
        )}
      >
        <Badge label={`${unlockedCosmetics.length}/${COSMETIC_CATALOG.length}`} tone={legible(accentColor)} />
      </SectionHead>
      <SidewaysRow>
        {COSMETIC_CATEGORIES.map(({ id, labelEn, labelHi }) => (
          <Chip
            key={id}
            size="sm"
            label={pick(labelEn, labelHi)}
            tone={accentColor}
            selected={id === shelf}
            onPress={() => setShelf(id)}
          />
        ))}
      </SidewaysRow>
      <View className="gap-1">
        {COSMETIC_CATALOG.filter(({ category }) => category === shelf).map((item) => (
          <ItemRow key={item.id} item={item} state={stateOf(item)} accentColor={accentColor} onEquip={onEquip} />
        ))}
      </View>
    </View>
  );
}

type ItemRowProps = Pick<PetCustomizationPanelProps, 'accentColor' | 'onEquip'> & {
  item: PetCosmetic;
  state: keyof typeof STATES;
};

function ItemRow({ item, state, accentColor, onEquip }: ItemRowProps) {
  const { pick, language } = useLanguage();
  const { isDark } = useTheme();
  const legible = useLegible();
  const isLocked = state === 'locked';
  const wornLook = {
    borderColor: accentColor,
    backgroundColor: isDark ? hexWithAlpha('#F472B6', 0.14) : item.previewSecondary,
  };

  return (
    <Touchable
      haptic="none"
      aria-selected={state === 'worn'}
      disabled={isLocked}
      className={cn('flex-row items-center gap-3 rounded-2xl border-[1.5px] p-2.5', isLocked && 'opacity-[0.72]')}
      style={state === 'worn' ? wornLook : { borderColor: 'transparent' }}
      onPress={() => onEquip(item.category, item.id)}
    >
      <View
        className="h-10 w-10 items-center justify-center rounded-full border-2"
        style={{ backgroundColor: item.previewSecondary, borderColor: item.previewPrimary }}
      >
        <Icon icon={STATES[state].icon} size={17} color={isLocked ? LOCK_COLOR : item.previewPrimary} />
      </View>
      <View className="flex-1">
        <Label className="font-bold">{pick(item.nameEn, item.nameHi)}</Label>
        <Caption>{isLocked ? unlockHint(item.unlockRule)[language] : pick(item.descEn, item.descHi)}</Caption>
      </View>
      <Badge
        label={STATES[state][language]}
        tone={{ worn: legible(accentColor), unlocked: 'success', locked: 'neutral' }[state]}
      />
    </Touchable>
  );
}
