/*
 * Draws the round figure of the summary: a gauge with the cycle day when there is a forecast, or a
 * plain circle with a drop when there is none. Both take their size from `useRingSize` and their
 * line width from `STROKE`, so one can replace the other without moving the text beside it.
 */
import { Droplet } from 'lucide-react-native';
import { View } from 'react-native';
import { usePhasePalette } from '@/cycle/cycleColors';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { useAccent } from '@/theme/useAccent';
import { RingGauge } from '@/ui/display/RingGauge';
import { FittedLine } from '@/ui/text/FittedLine';
import { Label } from '@/ui/text/Label';

const STROKE = 8;

/**
 * Exported so that the loading skeleton can reserve the same height.
 */
export const useRingSize = () => (useResponsiveLayout().isSmallPhone ? 88 : 96);

export function EmptyRing() {
  const { accent, soft } = useAccent();
  const size = useRingSize();
  return (
    <View
      className="items-center justify-center rounded-full"
      style={{ width: size, height: size, borderWidth: STROKE, borderColor: soft }}
    >
      <Droplet size={28} color={accent} />
    </View>
  );
}

/** How much of the cycle has passed. */
export function ProgressRing({ day, length }: { day: number; length: number }) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const { accent, soft } = useAccent();
  const { pms } = usePhasePalette();

  // Day 7 of 28 gives a share of 0.25. In a late cycle the day exceeds the length and the share
  // passes 1: day 31 of 28 gives about 1.11. `length` must not be 0.
  return (
    <RingGauge
      size={useRingSize()}
      stroke={STROKE}
      share={day / length}
      trackColor={soft}
      colors={[accent, pms.stroke]}
      label={pick(`Day ${day} of a ${length}-day cycle`, `${length} दिन के चक्र का दिन ${day}`)}
    >
      <FittedLine className="text-center text-base font-extrabold leading-[22px]">
        {pick(`Day ${day}`, `दि ${day}`)}
      </FittedLine>
      <Label className="text-center text-[11px] font-semibold leading-4" style={{ color: colors.textSecondary }}>
        {`/${length}d`}
      </Label>
    </RingGauge>
  );
}
