import { useId, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { StoreCatalogItem, StoreCategory } from '@/partner/gifts/storeCatalog';
import { useTheme } from '@/theme/ThemeProvider';
import { hexWithAlpha } from '@/theme/themes';
import { glyph } from '@/ui/display/glyphs';
import { Icon } from '@/ui/display/Icon';
import { cn } from '@/ui/look/cn';
import { type Tone, useTone } from '@/ui/look/tones';
import { FittedLine } from '@/ui/text/FittedLine';
import { Label } from '@/ui/text/Label';
import { highlightOf } from './productTexts';

export const STORE_CATEGORY_PALETTES: Record<StoreCategory, { tone: Tone; glow: string; light: string; dark: string }> =
  {
    period_relief: { tone: 'destructive', glow: '#F43F5E', light: '#FFF1F2', dark: '#2E141B' },
    teas_treats: { tone: 'warning', glow: '#F59E0B', light: '#FFFBEB', dark: '#291E0E' },
    sleep_spa: { tone: 'purple', glow: '#8B5CF6', light: '#F5F3FF', dark: '#1F1630' },
    mother_care: { tone: 'success', glow: '#10B981', light: '#ECFDF5', dark: '#102920' },
    hygiene: { tone: 'info', glow: '#0EA5E9', light: '#F0F9FF', dark: '#112536' },
  };

const OPACITIES = {
  light: { start: 0.16, end: 0.12, sun: 0.14, hill: 0.11, medallion: 1, rim: 0.2, shadow: 0.16 },
  dark: { start: 0.26, end: 0.22, sun: 0.18, hill: 0.16, medallion: 0.08, rim: 0.42, shadow: 0.35 },
};

type StageProps = {
  item: StoreCatalogItem;
  height: number;
  iconSize?: number;
  borderRadius?: number;
  showMicroTag?: boolean;
  /** For a stage too narrow for the longest tag on one line. */
  wrapsTag?: boolean;
};

/** A product's picture: its banner, or a drawing in the colours of its category. */
export function ProductVisualStage(props: StageProps) {
  const { item, height, borderRadius = 18 } = props;
  return (
    <View className="w-full overflow-hidden" style={{ height, borderRadius }}>
      <Picture key={`${item.id} ${item.bannerImage}`} {...props} />
    </View>
  );
}

function Picture(props: StageProps) {
  const uri = props.item.bannerImage;
  const [load, setLoad] = useState<'pending' | 'done' | 'failed'>('pending');
  return (
    <>
      {load !== 'done' && <Drawing {...props} />}
      {uri && load !== 'failed' ? (
        <Image
          testID="product-banner"
          source={{ uri }}
          resizeMode="cover"
          style={StyleSheet.absoluteFill}
          onLoad={() => setLoad('done')}
          onError={() => setLoad('failed')}
        />
      ) : null}
      {load === 'done' && <Shade />}
    </>
  );
}

/** Two stages of one product can be drawn at once, and a browser paints nothing from a hidden one's gradient. */
const useGradientId = () => `stage${useId().replace(/\W/g, '')}`;

function Shade() {
  const id = useGradientId();
  return (
    <Svg width="100%" height="100%" style={StyleSheet.absoluteFill}>
      <Defs>
        <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0.55" stopColor="#000000" stopOpacity={0} />
          <Stop offset="1" stopColor="#000000" stopOpacity={0.22} />
        </LinearGradient>
      </Defs>
      <Rect width="100%" height="100%" fill={`url(#${id})`} />
    </Svg>
  );
}

function Drawing({ item, iconSize = 38, showMicroTag = true, wrapsTag }: StageProps) {
  const { language } = useLanguage();
  const { colors, isDark } = useTheme();
  const id = useGradientId();
  const palette = STORE_CATEGORY_PALETTES[item.storeCategory] ?? STORE_CATEGORY_PALETTES.hygiene;
  const { strong, text } = useTone(palette.tone);
  const brightness = isDark ? 'dark' : 'light';
  const opacity = OPACITIES[brightness];
  const diameter = Math.max(58, Math.round(iconSize * 1.85));
  const Tag = wrapsTag ? Label : FittedLine;

  return (
    <View className="flex-1 items-center justify-center" style={{ backgroundColor: palette[brightness] }}>
      <Svg width="100%" height="100%" viewBox="0 0 200 200" preserveAspectRatio="none" style={StyleSheet.absoluteFill}>
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2="1" y2="1">
            <Stop offset="0" stopColor={palette.glow} stopOpacity={opacity.start} />
            <Stop offset="0.55" stopColor={palette[brightness]} />
            <Stop offset="1" stopColor={strong} stopOpacity={opacity.end} />
          </LinearGradient>
        </Defs>
        <Rect width={200} height={200} fill={`url(#${id})`} />
        <Circle cx={166} cy={34} r={46} fill={palette.glow} opacity={opacity.sun} />
        <Circle cx={30} cy={172} r={56} fill={strong} opacity={opacity.hill} />
      </Svg>
      <View
        className="items-center justify-center rounded-full border"
        style={{
          marginBottom: wrapsTag ? 16 : 0,
          width: diameter,
          height: diameter,
          backgroundColor: hexWithAlpha('#FFFFFF', opacity.medallion),
          borderColor: hexWithAlpha(strong, opacity.rim),
          boxShadow: `0 6px 12px ${hexWithAlpha(strong, opacity.shadow)}`,
        }}
      >
        <Icon icon={glyph(item.iconName)} size={iconSize} color={strong} />
      </View>
      {showMicroTag && (
        <View className="absolute bottom-1.5 left-1.5 right-1.5 items-start">
          <View
            className="max-w-full rounded-[10px] border px-[5px] py-px"
            style={{
              backgroundColor: isDark ? hexWithAlpha(colors.card, 0.88) : hexWithAlpha('#FFFFFF', 0.92),
              borderColor: hexWithAlpha(strong, 0.2),
            }}
          >
            <Tag
              className={cn('text-center font-bold', wrapsTag ? 'text-[9px] leading-3' : 'text-[10px] leading-[14px]')}
              style={{ color: text }}
            >
              {highlightOf(item, language).tag}
            </Tag>
          </View>
        </View>
      )}
    </View>
  );
}
