/*
 * Shows a pressable card that leads to the breathing exercise and reports the press to its parent,
 * which decides what opens. It keeps no state; pregnancy changes just the title.
 */
import { ChevronRight, Wind } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useAccent } from '@/theme/useAccent';
import { inkOn } from '@/ui/look/tones';
import { Animated3DPressCard } from '@/ui/motion/Animated3DPressCard';
import { Text } from '@/ui/text/Text';
import { CardSurface } from '../CardSurface';

export function BreathingCard({ isPregnant, onPress }: { isPregnant: boolean; onPress: () => void }) {
  const { t, pick } = useLanguage();
  const { accent } = useAccent();
  // Derived from the accent because the card is filled with it, so text and icons have to follow
  // when the accent changes.
  const ink = inkOn(accent);
  // Kept in a variable as it is both the visible title and the label read by a screen reader,
  // which must agree.
  const title = isPregnant ? pick('5-Min Calming Breathing', '5 मिनट सुकून श्वास') : t('wellness.breathingTitle');
  return (
    <Animated3DPressCard accessibilityLabel={title} onPress={onPress}>
      <CardSurface className="flex-row items-center gap-3" style={{ backgroundColor: accent, borderColor: accent }}>
        <View className="h-11 w-11 items-center justify-center rounded-full bg-white/20">
          <Wind size={22} color={ink} />
        </View>
        <View className="flex-1">
          <Text className="text-[15px] font-extrabold leading-[22px]" style={{ color: ink }}>
            {title}
          </Text>
          <Text className="text-xs font-medium leading-[18px]" style={{ color: ink }}>
            {t('wellness.breathingSubtitle')}
          </Text>
        </View>
        <ChevronRight size={20} color={ink} />
      </CardSurface>
    </Animated3DPressCard>
  );
}
