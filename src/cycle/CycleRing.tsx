/*
 * Shows where today falls in the cycle, as a ring with the day, the cycle's length and a status in
 * its middle, and a log button below. The prediction feeds all of it: the geometry helpers turn it
 * into angles for the drawing, and `ringStatus` into the words. The status is either a countdown
 * with a coloured number or a bordered box, and the same words go into the label for screen
 * readers.
 */
import { Heart } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { CyclePrediction } from '@/prediction/types';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { useTone } from '@/ui/look/tones';
import { Label } from '@/ui/text/Label';
import { lateTone, usePhasePalette, useTodayColor } from './cycleColors';
import { PhaseBadge } from './ring/PhaseBadge';
import { RingDrawing } from './ring/RingDrawing';
import { ringAngles, ringSizes } from './ring/ringGeometry';
import { type RingStatus, ringStatus } from './ring/ringWording';

export { describeCycleArc, polarToCartesian } from './ring/ringGeometry';

export type CycleRingProps = {
  prediction: CyclePrediction;
  size?: number;
  /** The ring shows a tracker's cycle to her partner. */
  isPartnerView?: boolean;
  /** The tracker's name, for the partner's view. */
  partnerName?: string;
  /**
   * Shown unless this is set to false.
   */
  showPhaseBadge?: boolean;
  hideButton?: boolean;
  /**
   * Without a handler there is no button; `hideButton` and the partner's view each take it away as
   * well.
   */
  onLogPress?: () => void;
};

/** A single line is cut at its box: this leaves room for the tail of a "y" and for Devanagari's vowel signs. */
const lineOf = (fontSize: number, isHi: boolean) => ({
  fontSize,
  lineHeight: Math.ceil(fontSize * (isHi ? 1.45 : 1.33)),
});

/** One turn is one cycle: the period, the fertile window and the PMS days as arcs, and a marker on today. */
export function CycleRing(props: CycleRingProps) {
  const { prediction, size = 220, isPartnerView, partnerName, showPhaseBadge = true, hideButton, onLogPress } = props;
  const { isHi, pick } = useLanguage();
  const { colors } = useTheme();
  // `StatusLine` asks for the same colour with the same prediction, so the marker and the number
  // in the countdown match.
  const todayColor = useTodayColor(prediction);
  const { headingSize, textSize, textWidth } = ringSizes(size);
  // The length in the text below is read from these angles too, so the words and the drawn turn
  // can't disagree.
  const angles = ringAngles(prediction);

  const day = pick(`Day ${prediction.currentCycleDay}`, `दिन ${prediction.currentCycleDay}`);
  const length = pick(`of ${angles.cycleLength} day cycle`, `${angles.cycleLength} दिनों का चक्र`);
  const status = ringStatus(prediction, { isHi, isPartnerView, partnerName });
  // Read out as one sentence after another, such as "Day 12 of 28 day cycle", then the status and
  // the phase. Empty parts are filtered out before joining, or they would leave stray full stops.
  // The surrounding View is `accessible`, so the ring is met as one element with this label.
  const spoken = [pick(`${day} ${length}`, `${day}, ${length}`), status.text, prediction.phaseDisplayName];

  return (
    <View className="items-center gap-4">
      <View accessible role="img" aria-label={spoken.filter(Boolean).join('. ')} testID="cycle-ring">
        <RingDrawing size={size} angles={angles} markerColor={todayColor} />
        <View className="absolute inset-0 items-center justify-center">
          <View className="items-center" style={{ width: textWidth }}>
            {showPhaseBadge && <PhaseBadge prediction={prediction} />}
            <Label numberOfLines={1} className="font-extrabold" style={lineOf(headingSize, isHi)}>
              {day}
            </Label>
            <Label
              numberOfLines={1}
              className="font-semibold"
              style={[lineOf(textSize, isHi), { color: colors.textMuted }]}
            >
              {length}
            </Label>
            <StatusLine status={status} prediction={prediction} fontSize={textSize} />
          </View>
        </View>
      </View>
      {!hideButton && !isPartnerView && onLogPress && <LogButton prediction={prediction} onPress={onLogPress} />}
    </View>
  );
}

type StatusLineProps = { status: RingStatus; prediction: CyclePrediction; fontSize: number };

/**
 * The colours for each kind of status are fetched before the kind is known, since hooks must run
 * in the same order at each render.
 */
function StatusLine({ status, prediction, fontSize }: StatusLineProps) {
  const { colors } = useTheme();
  const { period } = usePhasePalette();
  const late = useTone(lateTone(prediction.lateSeverity));
  const todayColor = useTodayColor(prediction);
  // At a font size of 12 the line is 16 high in English (15.96 rounded up) and 18 in Hindi (17.4
  // rounded up).
  const line = lineOf(fontSize, useLanguage().isHi);

  // The sentence comes in three pieces so that the number alone can be coloured. The number is
  // nested in the same label, so the whole still wraps as one text.
  if (status.kind === 'countdown') {
    return (
      <Label
        numberOfLines={2}
        className="mt-2 text-center font-semibold"
        style={[line, { color: colors.textSecondary }]}
      >
        {status.before}
        <Label className="font-extrabold" style={[line, { color: todayColor }]}>
          {status.days}
        </Label>
        {status.after}
      </Label>
    );
  }
  // The period palette calls its background `softBg`, so it is renamed to fit the shape of a tone.
  // Any status that is neither a countdown nor late takes the period's colours.
  const { soft, border, text } = status.kind === 'late' ? late : { ...period, soft: period.softBg };
  return (
    <View
      className="mt-2 max-w-[92%] rounded-[14px] border px-2.5 py-[3px]"
      style={{ backgroundColor: soft, borderColor: border }}
    >
      <Label numberOfLines={2} className="text-center font-bold" style={[line, { color: text }]}>
        {status.text}
      </Label>
    </View>
  );
}

/**
 * An active period decides the label before lateness does, while the button's variant looks at
 * lateness alone. The press is wrapped, so the handler is called without the event.
 */
function LogButton({ prediction, onPress }: { prediction: CyclePrediction; onPress: () => void }) {
  const { pick } = useLanguage();
  const { isPeriodActive, isLate } = prediction;
  const start = isLate
    ? pick('Log Period Start', 'पीरियड प्रारंभ दर्ज करें')
    : pick('Log Period / Symptoms', 'पीरियड / लक्षण दर्ज करें');
  return (
    <Button
      label={isPeriodActive ? pick('Update Period Log', 'लॉग अपडेट करें') : start}
      icon={<Heart size={16} color="#FFFFFF" fill="#FFFFFF" />}
      variant={isLate ? 'destructive' : 'primary'}
      onPress={() => onPress()}
    />
  );
}
