/*
 * Draws a still picture of a home-screen widget in the chosen style and theme, filled with the
 * figures passed in. `WidgetPreview` looks up the face for the style, provides the palette and
 * works out the progress, and the face arranges the pieces, which take their colours from that
 * palette. Without a cycle the faces fall back to the phase label, a placeholder figure or an
 * empty track. The clock times and dates are fixed sample text, and the buttons are pictures
 * without a press handler.
 */
import { Compass, Plus } from 'lucide-react-native';
import { type ComponentType, use } from 'react';
import { View } from 'react-native';
import { dayCount } from '@/base/text';
import { NO_FIGURE } from '@/cycle/wording';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { WidgetConfig } from '@/storage/types';
import { cn } from '@/ui/look/cn';
import { cycleProgressPercent } from '../widgetRecord';
import { widgetTexts } from '../widgetTexts';
import { AccentPill, ClockFace, Palette, Pill, Quiet, Ring, Strong, Track } from './previewPieces';
import type { PreviewFigures } from './useWidgetChoices';
import { paletteOf, type WidgetStyle } from './widgetLooks';

/**
 * `percent` is worked out once in `WidgetPreview`, so a face only draws it. `cycle` can be
 * missing, and each face has to cope with that.
 */
type FaceProps = PreviewFigures & { config: WidgetConfig; percent: number };

/** The countdown, which a face may word itself, or the delay in its place. */
const outlook = (
  { daysLeft, daysLate }: NonNullable<FaceProps['cycle']>,
  isHi: boolean,
  countdown = widgetTexts(isHi).expectedIn,
) => (daysLate > 0 ? widgetTexts(isHi).late(daysLate) : countdown(daysLeft));

/**
 * The fertility pill needs both a text and the `showFertility` choice. With day 16, length 28 and
 * 57 percent, the line under the track reads "16 / 28 days (57%)". Without a cycle that line goes,
 * but the track stays, at 0.
 */
function CycleFace({ cycle, phase, fertility, percent, config }: FaceProps) {
  const { isHi, pick } = useLanguage();
  return (
    <>
      <View className="flex-row items-center gap-3.5">
        <Ring isEmpty={!cycle}>
          <Strong className="text-2xl leading-7">{cycle?.day ?? NO_FIGURE}</Strong>
          <Quiet className="text-[10px] leading-4">{pick('DAY', 'दिन')}</Quiet>
        </Ring>
        <View className="flex-1 gap-1.5">
          <View className="flex-row flex-wrap gap-1.5">
            <Pill label={phase} />
            {fertility && config.showFertility && <Pill label={fertility} />}
          </View>
          {cycle && <Strong className="text-sm leading-5">{outlook(cycle, isHi)}</Strong>}
          {config.showProgress && (
            <>
              <Track percent={percent} />
              {cycle && (
                <Quiet className="text-[11px] leading-4">{`${cycle.day} / ${cycle.length} days (${percent}%)`}</Quiet>
              )}
            </>
          )}
        </View>
      </View>
      <View className="flex-row gap-2">
        <Pill label="Calendar" className="flex-auto" />
        <AccentPill label="Log Period" icon={Plus} className="flex-auto" />
      </View>
    </>
  );
}

/**
 * Passes `false` for the language, so a delay is worded in English like the rest of this face. Its
 * own countdown replaces the longer default, so 13 days read "13 days left", but a delay still
 * takes precedence over it.
 */
function DigitalFace({ cycle, phase, percent, config }: FaceProps) {
  return (
    <>
      <View className="flex-row items-center gap-3">
        <View>
          <Strong className="text-2xl leading-8">10:42 AM</Strong>
          <Quiet>Friday, 27 Sept</Quiet>
        </View>
        <View className="flex-1 items-end gap-1">
          <Pill label={cycle ? `${phase} • Day ${cycle.day}` : phase} />
          {cycle && <Quiet className="text-right">{outlook(cycle, false, (days) => `${dayCount(days)} left`)}</Quiet>}
        </View>
      </View>
      {config.showProgress && <Track percent={percent} />}
      <View className="flex-row gap-2">
        <Pill label="Open App" className="flex-auto" />
        <AccentPill label="+ Quick Log" className="flex-auto" />
      </View>
    </>
  );
}

/**
 * Takes neither `percent` nor `config`, so the progress and fertility choices don't change this
 * face. Without a cycle, the clock, the date and the phase remain.
 */
function AnalogFace({ cycle, phase }: FaceProps) {
  return (
    <>
      <ClockFace />
      <Quiet className="mt-1">Friday, 27 September</Quiet>
      {cycle && <Strong className="text-xl leading-7">{`Day ${cycle.day}`}</Strong>}
      <Pill label={phase} />
      {cycle && <Quiet className="text-center">{outlook(cycle, false)}</Quiet>}
    </>
  );
}

/**
 * Has no room for a countdown, so a delay shows only through the day number, which may be higher
 * than the cycle length.
 */
function MiniFace({ cycle, phase }: FaceProps) {
  const { pick } = useLanguage();
  return (
    <>
      <Strong className="text-[44px] leading-[52px]">{cycle?.day ?? NO_FIGURE}</Strong>
      <Quiet className="text-[10px] leading-4">{pick('DAY OF CYCLE', 'चक्र का दिन')}</Quiet>
      <Pill label={phase} className="mt-2" />
    </>
  );
}

/**
 * One pill has to serve for both: the countdown or delay when there is a cycle, and the phase when
 * there is none. It may shrink, so that a long text doesn't push the log button out of the row.
 */
function BarFace({ cycle, phase }: FaceProps) {
  const { isHi, pick } = useLanguage();
  // Shorter than the default countdown to fit the bar: 13 gives "In 13 days". It is used only
  // while nothing is late.
  const inDays = (days: number) => pick(`In ${dayCount(days)}`, `${days} दिनों में`);
  return (
    <>
      <Compass size={26} color={use(Palette).accentColor} />
      <View className="grow">
        <Strong className="text-sm leading-5">10:42 AM</Strong>
        <Quiet className="text-[11px] leading-4">Fri, 27 Sep</Quiet>
      </View>
      <Pill label={cycle ? outlook(cycle, isHi, inDays) : phase} className="shrink" />
      <AccentPill label={pick('+ Log', '+ लॉग')} className="px-2.5" />
    </>
  );
}

/**
 * Keyed by the style ids, so a new style without a face fails to compile. `shape` holds the layout
 * of the outer card, because the faces return fragments and rely on that card to place their
 * children in a row or a column.
 */
const FACES: Record<WidgetStyle['id'], { Face: ComponentType<FaceProps>; shape: string }> = {
  cycle: { Face: CycleFace, shape: 'w-full gap-3' },
  digital: { Face: DigitalFace, shape: 'w-full gap-3' },
  analog: { Face: AnalogFace, shape: 'w-60 items-center gap-1' },
  mini: { Face: MiniFace, shape: 'min-h-40 w-40 items-center justify-center gap-0 p-3' },
  bar: { Face: BarFace, shape: 'w-full flex-row items-center gap-2 p-3' },
};

type WidgetPreviewProps = { styleId: WidgetStyle['id']; config: WidgetConfig; figures: PreviewFigures };

/**
 * `accessible` turns the card into a single element for a screen reader, so the pictured buttons
 * aren't offered one by one as if they worked.
 */
export function WidgetPreview({ styleId, config, figures }: WidgetPreviewProps) {
  const { Face, shape } = FACES[styleId];
  // Comes from the config passed in, not from the app's theme, so a theme shows here as soon as
  // the caller passes it.
  const palette = paletteOf(config.theme);
  const { cycle } = figures;

  return (
    <Palette value={palette}>
      <View
        accessible
        testID="widget-preview"
        className={cn('max-w-sm rounded-3xl p-4 shadow-sm', shape)}
        style={{ backgroundColor: palette.cardBg, borderColor: palette.cardBorder, borderWidth: 1.5 }}
      >
        <Face {...figures} config={config} percent={cycle ? cycleProgressPercent(cycle.day, cycle.length) : 0} />
      </View>
    </Palette>
  );
}
