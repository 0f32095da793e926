/*
 * Shows today's play minutes against the daily goal as a ring, with a message beside it and the
 * current and best streak in a box. It renders what it is given and stores nothing. The message
 * compares minutes with target directly and doesn't read the goal's isCompleted flag, so it always
 * agrees with the numbers in the ring.
 */
import { Flame } from 'lucide-react-native';
import { View } from 'react-native';
import { dayCount } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Card } from '@/ui/display/Card';
import { Glow } from '@/ui/display/Glow';
import { RingGauge } from '@/ui/display/RingGauge';
import { cn } from '@/ui/look/cn';
import { useTone } from '@/ui/look/tones';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { GOLD, useGameColors } from '../gameColors';
import type { HubData } from './hubData';

/**
 * The props are picked from HubData, so their types follow the hub's data while the card depends
 * on just these two parts.
 */
export function GoalCard({ goal, streak }: Pick<HubData, 'goal' | 'streak'>) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const { shade } = useGameColors();
  const { strong, text } = useTone();
  // On a small phone the streak box takes the full width, which makes the wrapping card push it
  // onto a line of its own and lay its labels in a row.
  const { isSmallPhone } = useResponsiveLayout();
  // The ring's share is minutes divided by the target, with the divisor held at 1 or more so that
  // a zero target can't divide by zero. 5 of 10 minutes gives 0.5, and 15 of 10 gives 1.5, as the
  // share isn't capped here. Reaching the target exactly already counts as completed.
  const { minutesPlayedToday: minutes, targetMinutes: target } = goal;
  // Used for both the current and the best streak, so the two are worded alike. The English
  // wording is left to dayCount, and the Hindi one uses the same word for any count.
  const days = (count: number) => pick(dayCount(count), `${count} दिन`);
  const muted = { color: colors.textSecondary };

  return (
    <Card className="flex-row flex-wrap items-center gap-3 rounded-[28px] p-3.5">
      <Glow color={strong} opacity={0.14} />
      <RingGauge
        size={64}
        stroke={6}
        share={minutes / Math.max(1, target)}
        trackColor={shade('#FFE4E6', '#3D2034')}
        colors={['#F472B6', strong]}
        label={pick(`${minutes} of ${target} minutes`, `${target} में से ${minutes} मिनट`)}
      >
        <Label className="text-center text-base font-extrabold leading-5" style={{ color: text }}>
          {minutes}
          <Label className="text-[11px] font-semibold" style={muted}>{`/${target}`}</Label>
        </Label>
        <Label className="text-center text-[10px] font-semibold leading-[14px]" style={muted}>
          {pick('min', 'मिनट')}
        </Label>
      </RingGauge>
      <View className="flex-1 gap-0.5">
        <Heading size="xs" aria-level={2} className="font-extrabold">
          {pick("Today's Calm Goal", 'आज का सुकून लक्ष्य')}
        </Heading>
        <Label className="text-xs leading-[18px]" style={muted}>
          {minutes >= target
            ? pick('Goal completed! You took great care today.', 'लक्ष्य पूरा! आज आपने अपना अच्छा ख्याल रखा।')
            : pick("Keep going! You're doing great.", 'जारी रखें! बहुत अच्छा चल रहा है।')}
        </Label>
      </View>
      <View
        accessible
        className={cn(
          'items-center rounded-2xl border px-2.5 py-2',
          isSmallPhone && 'w-full flex-row flex-wrap justify-between gap-x-2',
        )}
        style={{ backgroundColor: shade('#FFFBEB', '#382B14'), borderColor: shade('#FDE68A', '#5C441E') }}
      >
        <View className="flex-row items-center gap-1">
          <Flame size={15} color={GOLD} fill="#FCD34D" />
          <Label className="font-extrabold" style={{ color: GOLD }}>
            {days(streak.currentStreak)}
          </Label>
        </View>
        <Label className="text-[10px] font-bold leading-4">{pick('Current Streak', 'वर्तमान स्ट्रीक')}</Label>
        <Label className="text-[10px] leading-4" style={muted}>
          {`${pick('Best', 'सर्वश्रेष्ठ')}: ${days(streak.bestStreak)}`}
        </Label>
      </View>
    </Card>
  );
}
