/*
 * Shows the next period and the fertility status as two tiles, both of which open the calendar.
 * The first tile's icon, colours and texts are built as one object, chosen by whether the period
 * is late, and spread onto DateCard. The second tile changes its value and text colour with the
 * current phase. DateCard holds the layout they share and makes no decisions about the cycle.
 */
import { Droplets, Egg, Flame, type LucideIcon } from 'lucide-react-native';
import { View } from 'react-native';
import { formatDate } from '@/base/dates';
import { dayCount } from '@/base/text';
import { usePhasePalette } from '@/cycle/cycleColors';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { CyclePrediction } from '@/prediction/types';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import type { PhaseColorSet } from '@/theme/themes';
import { IconTile } from '@/ui/display/IconTile';
import { cn } from '@/ui/look/cn';
import { FittedLine } from '@/ui/text/FittedLine';
import { type Navigate, Tile } from './pieces';

/** The next period and the fertile window, side by side. */
export function DateCards({ prediction, onNavigate }: Navigate & { prediction: CyclePrediction }) {
  const { language, pick } = useLanguage();
  const { colors, theme } = useTheme();
  const { destructive, destructiveLight, destructiveBorder, purpleLight } = theme.semantics;
  const palette = usePhasePalette();
  // A zero or missing count becomes 1, so the late tile can't read "0d Late": 0 gives "1d Late"
  // and 3 gives "3d Late".
  const daysLate = prediction.daysLate || 1;
  const daysLeft = prediction.daysUntilNextPeriod;
  // Fertility is judged by the phase name alone; no dates are compared here.
  const isFertile = prediction.currentPhase === 'ovulatory';
  // Formatted once because the second tile can use it twice: outside the ovulatory phase it is the
  // main value as well as part of the detail line.
  const ovulation = formatDate(prediction.ovulationDate, 'MMM d', language);
  const openCalendar = () => onNavigate('Calendar');

  // Both branches must supply icon, look, value and detail, since the result is spread onto
  // DateCard. The late look is put together by hand from the theme's destructive colours, because
  // it stands for a warning and not for a phase.
  const nextPeriod = prediction.isLate
    ? {
        icon: Flame,
        look: { stroke: destructive, softBg: destructiveLight, border: destructiveBorder, text: destructive },
        value: pick(`${daysLate}d Late`, `${daysLate} दिन देरी`),
        detail: pick('Check in gently', 'केयर चेक-इन करें'),
      }
    : {
        icon: Droplets,
        look: palette.period,
        value: formatDate(prediction.nextPeriodDate, 'MMM d', language),
        detail: pick(`in ${dayCount(daysLeft)}`, `${daysLeft} दिन शेष`),
      };

  // In the second look the palette is spread first so that softBg and text replace its own values;
  // moved to the end, the spread would undo both.
  return (
    <View className="flex-row gap-3">
      <DateCard caption={pick('Next Period', 'अगला पीरियड')} {...nextPeriod} onPress={openCalendar} />
      <DateCard
        caption={pick('Fertility', 'उर्वरता स्थिति')}
        icon={Egg}
        look={{
          ...palette.ovulation,
          softBg: purpleLight,
          text: isFertile ? palette.ovulation.text : colors.textPrimary,
        }}
        value={isFertile ? pick('Fertile Window', 'उच्च उर्वरता') : ovulation}
        detail={pick(`Ovulation: ${ovulation}`, `ओव्यूलेशन: ${ovulation}`)}
        onPress={openCalendar}
      />
    </View>
  );
}

/**
 * The track colour is left out because the tile doesn't draw it, which lets the late look above do
 * without one.
 */
type DateCardProps = Record<'caption' | 'value' | 'detail', string> & {
  icon: LucideIcon;
  look: Omit<PhaseColorSet, 'track'>;
  onPress: () => void;
};

function DateCard({ caption, value, detail, icon, look, onPress }: DateCardProps) {
  const { isSmallPhone } = useResponsiveLayout();
  // The hook call sits inside the object literal but still runs on each render, as hooks must. The
  // caption and the detail share the result.
  const quiet = { color: useTheme().colors.textSecondary };
  return (
    <Tile borderColor={look.border} onPress={onPress}>
      <View className="mb-2 flex-row items-center gap-2">
        <IconTile icon={icon} tone={look.stroke} background={look.softBg} size={30} />
        <FittedLine className="flex-1 text-xs font-bold leading-[18px]" style={quiet}>
          {caption}
        </FittedLine>
      </View>
      <View className="min-h-7 justify-center">
        <FittedLine
          className={cn('font-extrabold leading-[26px]', isSmallPhone ? 'text-[15px]' : 'text-lg')}
          style={{ color: look.text }}
        >
          {value}
        </FittedLine>
      </View>
      <FittedLine className="text-xs font-medium leading-[18px]" style={quiet}>
        {detail}
      </FittedLine>
    </Tile>
  );
}
