import { Compass, Plus } from 'lucide-react-native';
import { type ComponentType, use } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { WidgetConfig } from '@/storage/types';
import { cn } from '@/ui/look/cn';
import { cycleProgressPercent } from '../widgetRecord';
import { AccentPill, ClockFace, Palette, Pill, Quiet, Ring, Strong, Track } from './previewPieces';
import type { PreviewFigures } from './useWidgetChoices';
import { paletteOf, type WidgetStyle } from './widgetLooks';

type FaceProps = PreviewFigures & { config: WidgetConfig; daysLeft: number; percent: number };

function CycleFace({ day, length, phase, daysLeft, percent, config }: FaceProps) {
  const { pick } = useLanguage();
  return (
    <>
      <View className="flex-row items-center gap-3.5">
        <Ring>
          <Strong className="text-2xl leading-7">{day}</Strong>
          <Quiet className="text-[10px] leading-4">{pick('DAY', 'दिन')}</Quiet>
        </Ring>
        <View className="flex-1 gap-1.5">
          <View className="flex-row flex-wrap gap-1.5">
            <Pill label={phase} />
            {config.showFertility && <Pill label="Fertile" />}
          </View>
          <Strong className="text-sm leading-5">
            {pick(`Next period in ${daysLeft} days`, `अगला पीरियड ${daysLeft} दिन में`)}
          </Strong>
          {config.showProgress && (
            <>
              <Track percent={percent} />
              <Quiet className="text-[11px] leading-4">{`${day} / ${length} days (${percent}%)`}</Quiet>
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

function DigitalFace({ day, phase, daysLeft, percent, config }: FaceProps) {
  return (
    <>
      <View className="flex-row items-center gap-3">
        <View>
          <Strong className="text-2xl leading-8">10:42 AM</Strong>
          <Quiet>Friday, 27 Sept</Quiet>
        </View>
        <View className="flex-1 items-end gap-1">
          <Pill label={`${phase} • Day ${day}`} />
          <Quiet className="text-right">{`${daysLeft} days left`}</Quiet>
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

function AnalogFace({ day, phase, daysLeft }: FaceProps) {
  return (
    <>
      <ClockFace />
      <Quiet className="mt-1">Friday, 27 September</Quiet>
      <Strong className="text-xl leading-7">{`Day ${day}`}</Strong>
      <Pill label={phase} />
      <Quiet className="text-center">{`Next period in ${daysLeft} days`}</Quiet>
    </>
  );
}

function MiniFace({ day, phase }: FaceProps) {
  const { pick } = useLanguage();
  return (
    <>
      <Strong className="text-[44px] leading-[52px]">{day}</Strong>
      <Quiet className="text-[10px] leading-4">{pick('DAY OF CYCLE', 'चक्र का दिन')}</Quiet>
      <Pill label={phase} className="mt-2" />
    </>
  );
}

function BarFace({ daysLeft }: FaceProps) {
  const { pick } = useLanguage();
  return (
    <>
      <Compass size={26} color={use(Palette).accentColor} />
      <View className="grow">
        <Strong className="text-sm leading-5">10:42 AM</Strong>
        <Quiet className="text-[11px] leading-4">Fri, 27 Sep</Quiet>
      </View>
      <Pill label={pick(`In ${daysLeft} days`, `${daysLeft} दिनों में`)} className="shrink" />
      <AccentPill label={pick('+ Log', '+ लॉग')} className="px-2.5" />
    </>
  );
}

const FACES: Record<WidgetStyle['id'], { Face: ComponentType<FaceProps>; shape: string }> = {
  cycle: { Face: CycleFace, shape: 'w-full gap-3' },
  digital: { Face: DigitalFace, shape: 'w-full gap-3' },
  analog: { Face: AnalogFace, shape: 'w-60 items-center gap-1' },
  mini: { Face: MiniFace, shape: 'min-h-40 w-40 items-center justify-center gap-0 p-3' },
  bar: { Face: BarFace, shape: 'w-full flex-row items-center gap-2 p-3' },
};

type WidgetPreviewProps = { styleId: WidgetStyle['id']; config: WidgetConfig; figures: PreviewFigures };

export function WidgetPreview({ styleId, config, figures }: WidgetPreviewProps) {
  const { Face, shape } = FACES[styleId];
  const palette = paletteOf(config.theme);
  const { day, length } = figures;

  return (
    <Palette value={palette}>
      <View
        accessible
        testID="widget-preview"
        className={cn('max-w-sm rounded-3xl p-4 shadow-sm', shape)}
        style={{ backgroundColor: palette.cardBg, borderColor: palette.cardBorder, borderWidth: 1.5 }}
      >
        <Face
          {...figures}
          config={config}
          daysLeft={Math.max(0, length - day)}
          percent={cycleProgressPercent(day, length)}
        />
      </View>
    </Palette>
  );
}
