/*
 * Tells the user how many days late the period is, with a line of advice and tips that open on
 * request. The severity picks one tone, which colours the badge, title, border and background.
 * Whether the tips are open is local state that starts closed and is lost on unmount. The card
 * doesn't test whether the period is late, so that choice rests with its caller.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { countOf } from '@/base/text';
import { lateTone } from '@/cycle/cycleColors';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { CyclePrediction } from '@/prediction/types';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Badge } from '@/ui/display/Badge';
import { useTone } from '@/ui/look/tones';
import { FittedLine } from '@/ui/text/FittedLine';
import { Text } from '@/ui/text/Text';
import { TextLink } from './pieces';

export function LateCard({ prediction }: { prediction: CyclePrediction }) {
  const { daysLate, lateSeverity, delayRecommendation: advice } = prediction;
  const { pick } = useLanguage();
  const { colors, theme } = useTheme();
  const { isSmallPhone } = useResponsiveLayout();
  // Badge takes the tone itself while the card uses the colours useTone derives from it, so both
  // follow the same severity.
  const tone = lateTone(lateSeverity);
  const { strong, soft, border } = useTone(tone);
  const [isExpanded, setExpanded] = useState(false);
  // Collapsed gives false and missing advice gives undefined; both end as an empty array, so the
  // length test and the map below need no further checks.
  const tips = (isExpanded && advice?.actionableTips) || [];
  // Built once because it has two possible places: between badge and link, or on a line of its own
  // on small phones. The flex-1 View around the first place stays even when empty, which keeps the
  // link at the right edge.
  const title = (
    <FittedLine className="text-[15px] font-extrabold leading-6" style={{ color: strong }}>
      {pick(`Period ${countOf(daysLate, 'Day')} Late`, `${daysLate} दिन की देरी दर्ज`)}
    </FittedLine>
  );

  // Each tip's text is its React key, so the tips in one list need to differ. With no tips the
  // bordered block is left out, and no bare divider shows.
  return (
    <View className="gap-1.5 rounded-3xl border px-4 py-3" style={{ backgroundColor: soft, borderColor: border }}>
      <View className="flex-row items-center gap-2">
        <Badge label={pick('Late', 'विलंब')} tone={tone} variant="solid" size="sm" />
        <View className="flex-1">{!isSmallPhone && title}</View>
        <TextLink
          label={isExpanded ? pick('Hide', 'छुपाएं') : pick('View tips', 'सलाह देखें')}
          isExpanded={isExpanded}
          onPress={() => setExpanded(!isExpanded)}
        />
      </View>
      {isSmallPhone && title}
      <Text className="text-[13px] font-medium leading-5" style={{ color: colors.textSecondary }}>
        {advice?.subtitle ||
          pick(
            'Cycle variance is common due to stress, travel, or hormonal shifts.',
            'तनाव, दिनचर्या या हार्मोनल बदलाव से चक्र आगे बढ़ सकता है।',
          )}
      </Text>
      {tips.length > 0 && (
        <View className="mt-1.5 gap-2 border-t pb-1 pt-3" style={{ borderColor: border }}>
          {tips.map((tip) => (
            <View key={tip} className="flex-row gap-2.5">
              <View className="mt-2 h-1.5 w-1.5 rounded-full" style={{ backgroundColor: theme.semantics.success }} />
              <Text className="flex-1 text-[13px] font-medium leading-5">{tip}</Text>
            </View>
          ))}
        </View>
      )}
    </View>
  );
}
