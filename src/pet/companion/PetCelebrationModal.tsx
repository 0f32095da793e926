import { Award, Sparkles } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { hexWithAlpha } from '@/theme/themes';
import { Button } from '@/ui/controls/Button';
import { Badge } from '@/ui/display/Badge';
import { Icon } from '@/ui/display/Icon';
import { ActionsheetScrollView } from '@/ui/overlays/Actionsheet';
import { PlainSheet } from '@/ui/overlays/PlainSheet';
import { Caption } from '@/ui/text/Caption';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import type { PetLevelUpEvent } from '../types';
import { AFFECTION_MILESTONES, COSMETIC_BY_ID } from '../wardrobe';

const ROSE = '#E11D48';
const VIOLET = '#7C3AED';

type PetCelebrationModalProps = {
  event: PetLevelUpEvent | null;
  petName: string;
  accentColor: string;
  onClose: () => void;
};

/** A new level, a milestone of affection, or new things to wear. */
export function PetCelebrationModal({ event, petName, accentColor, onClose }: PetCelebrationModalProps) {
  const { pick } = useLanguage();
  return (
    <PlainSheet comesUnasked isOpen={event !== null} onClose={onClose} maxHeightShare={0.82} className="px-5">
      <ActionsheetScrollView
        showsVerticalScrollIndicator={false}
        className="grow"
        contentContainerClassName="gap-3 pb-5 pt-3"
      >
        {event && <News event={event} petName={petName} accentColor={accentColor} />}
      </ActionsheetScrollView>
      <Button
        label={pick('Wonderful!', 'बहुत बढ़िया!')}
        size="lg"
        tone={accentColor}
        className="w-full"
        onPress={() => onClose()}
      />
    </PlainSheet>
  );
}

function News({ event, petName, accentColor }: { event: PetLevelUpEvent; petName: string; accentColor: string }) {
  const { pick } = useLanguage();
  const { isDark } = useTheme();
  const { newLevel, previousLevel, newlyReachedMilestones, newlyUnlockedCosmetics } = event;
  const hasRisen = newLevel > previousLevel;
  const milestones = newlyReachedMilestones.flatMap((reached) =>
    AFFECTION_MILESTONES.filter(({ points }) => points === reached),
  );
  const items = newlyUnlockedCosmetics.flatMap((id) => COSMETIC_BY_ID[id] ?? []);

  return (
    <>
      <View
        className="h-[72px] w-[72px] items-center justify-center self-center rounded-full border-2"
        style={{ borderColor: accentColor, backgroundColor: isDark ? hexWithAlpha(ROSE, 0.2) : '#FCE7F3' }}
      >
        <Icon icon={hasRisen ? Sparkles : Award} size={34} color={accentColor} />
      </View>
      <View className="gap-0.5">
        <Heading isTitle aria-level={2} className="text-center font-extrabold">
          {hasRisen
            ? pick(`Reached Level ${newLevel}!`, `स्तर ${newLevel} पर पहुँचे!`)
            : pick('New Bond Celebration!', 'नए बंधन का जश्न!')}
        </Heading>
        <Caption className="text-center text-sm">
          {pick(
            `${petName} celebrates this gentle moment with you.`,
            `${petName} आपके साथ इस प्यारे पल का जश्न मना रही है।`,
          )}
        </Caption>
      </View>
      {milestones.map(({ id, titleEn, titleHi, subtitleEn, subtitleHi }) => (
        <View key={id} className="gap-0.5 rounded-2xl p-3" style={{ backgroundColor: hexWithAlpha(accentColor, 0.1) }}>
          <Label className="text-center font-bold">{pick(titleEn, titleHi)}</Label>
          <Caption className="text-center">{pick(subtitleEn, subtitleHi)}</Caption>
        </View>
      ))}
      {items.length > 0 && (
        <View className="gap-2">
          <Caption className="text-center font-bold">{pick('Newly Unlocked Cosmetics:', 'नई अनलॉक हुई चीज़ें:')}</Caption>
          <View className="flex-row flex-wrap justify-center gap-2">
            {items.map(({ id, nameEn, nameHi }) => (
              <Badge
                key={id}
                label={pick(nameEn, nameHi)}
                tone={isDark ? '#C4B5FD' : VIOLET}
                style={{ backgroundColor: hexWithAlpha(VIOLET, isDark ? 0.22 : 0.12) }}
              />
            ))}
          </View>
        </View>
      )}
    </>
  );
}
