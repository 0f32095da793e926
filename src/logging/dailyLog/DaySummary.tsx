import { View } from 'react-native';
import { addDays, type DateKey, formatDate, parseDateKey } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { phaseOf, type TrackedCycle } from '@/prediction/trackedCycle';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Badge } from '@/ui/display/Badge';
import { Dot } from '@/ui/display/Dot';
import { useToday } from '@/ui/lifecycle/useToday';
import { Heading } from '@/ui/text/Heading';
import { Text } from '@/ui/text/Text';
import { PHASE_LABELS, usePhaseColors } from './dayMarks';

/** The heading of all that follows: which day it is, where in the cycle, and how much it holds. */
export function DaySummary({ day, cycle, loggedCount }: { day: DateKey; cycle: TrackedCycle; loggedCount: number }) {
  const { language, pick } = useLanguage();
  const { colors } = useTheme();
  const phaseColors = usePhaseColors();
  const { isSmallPhone } = useResponsiveLayout();
  const today = useToday();
  const phase = phaseOf(parseDateKey(day), cycle);

  return (
    <View className="flex-row items-center gap-3 px-1 py-1">
      <View className="flex-1">
        <View className="flex-row flex-wrap items-center gap-x-2">
          <Heading size={isSmallPhone ? 'sm' : 'lg'} className="font-extrabold">
            {formatDate(day, 'EEE, d MMM', language)}
          </Heading>
          {day === today && <Badge label={pick('Today', 'आज')} />}
          {day === addDays(today, -1) && <Badge label={pick('Yesterday', 'कल')} tone="neutral" />}
        </View>
        <View className="flex-row items-center gap-2">
          <Dot color={phase === 'normal' || phase === 'unknown' ? colors.primary : phaseColors[phase]} />
          <Text className="shrink text-[13px] font-semibold leading-5" style={{ color: colors.textSecondary }}>
            {PHASE_LABELS[phase][language]}
          </Text>
        </View>
      </View>
      <Badge
        label={loggedCount > 0 ? `${loggedCount} ${pick('logged', 'दर्ज')}` : pick('Empty', 'खाली')}
        tone={loggedCount > 0 ? 'success' : 'neutral'}
        variant={loggedCount > 0 ? 'soft' : 'outline'}
        className="py-1"
      />
    </View>
  );
}
