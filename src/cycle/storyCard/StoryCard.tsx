/*
 * Lays out the picture that gets shared: a header with logo and kind label, one body chosen by the
 * payload's type, and a footer with the web address. The type also picks the background and
 * accent. The outer View carries the caller's ref, through which the card is captured, so whatever
 * is to be in the picture has to be inside it. `isHi` switches only the card's own labels; the
 * payload's texts are printed as they come.
 */
import { CircleCheck, Flame, Heart, Sparkles, Stethoscope } from 'lucide-react-native';
import type { Ref } from 'react';
import { Image, View } from 'react-native';
import { WEB_HOST } from '@/base/config';
import { parseDateKey } from '@/base/dates';
import { getSeasonalLogoSource } from '@/theme/seasonalLogo';
import { hexWithAlpha } from '@/theme/themes';
import { useToday } from '@/ui/lifecycle/useToday';
import { Text, type TextProps } from '@/ui/text/Text';
import type { MythStory, PartnerStory, StoryCardPayload, StreakStory } from './payload';

/**
 * Keyed by the payload's type, so a new kind of story needs an entry here as well as a body and a
 * label.
 */
const LOOKS = {
  partner: { background: '#4C1D3D', accent: '#FB7185' },
  streak: { background: '#0B192C', accent: '#FBBF24' },
  myth: { background: '#1E1B4B', accent: '#34D399' },
};
const WHITE = '#FFFFFF';
/**
 * AMBER and GREEN equal the streak and myth accents but are separate values: changing an accent
 * above leaves the festival line, the coin tile and the fact box as they are.
 */
const AMBER = '#FBBF24';
const GREEN = '#34D399';
const RED = '#F43F5E';

const white = (opacity: number) => hexWithAlpha(WHITE, opacity);

/** The picture is the same for everyone: neither the theme nor the phone's font size reaches into it. */
function Print({ color = WHITE, ...rest }: TextProps & { color?: string }) {
  // What stands before the spread is a default that a caller may override; what follows isn't. A
  // `style` passed in is lost, so colour goes through `color` and other styling through
  // `className`.
  return <Text size="sm" allowFontScaling={false} {...rest} style={{ color }} />;
}

/**
 * Only a myth brings its own label. The last line serves the streak by elimination, so a fourth
 * type would be labelled as a streak unless it's tested for above.
 */
function kindLabel(payload: StoryCardPayload, isHi: boolean): string {
  if (payload.type === 'myth') return payload.tag;
  if (payload.type === 'partner') return isHi ? 'पार्टनर केयर' : 'PARTNER CARE';
  return isHi ? 'वेलनेस स्ट्रीक' : 'WELLNESS STREAK';
}

export function StoryCard({ payload, isHi, ref }: { payload: StoryCardPayload; isHi: boolean; ref: Ref<View> }) {
  // The day matters only for the seasonal logo; it comes as a date key and is parsed for the
  // lookup.
  const today = useToday();
  const { background, accent } = LOOKS[payload.type];
  // `collapsable={false}` keeps Android from flattening this View away, which would leave the ref
  // without a native view to capture. The type tests below narrow the payload, so each body gets
  // just its own kind of story.
  return (
    <View
      ref={ref}
      collapsable={false}
      className="gap-5 overflow-hidden rounded-3xl p-[22px]"
      style={{ backgroundColor: background, borderWidth: 1.5, borderColor: white(0.18) }}
    >
      <View className="flex-row flex-wrap items-center justify-between gap-2">
        <View className="flex-row items-center gap-2">
          <Image
            source={getSeasonalLogoSource(parseDateKey(today))}
            style={{ width: 28, height: 28, borderRadius: 14 }}
          />
          <Print className="font-extrabold">Miravel Care</Print>
        </View>
        <View className="max-w-full rounded-full px-2.5 py-1" style={{ backgroundColor: white(0.14) }}>
          <Print color={accent} className="text-[10px] font-extrabold leading-4">
            {kindLabel(payload, isHi)}
          </Print>
        </View>
      </View>

      {payload.type === 'partner' && <PartnerBody story={payload} isHi={isHi} />}
      {payload.type === 'streak' && <StreakBody story={payload} isHi={isHi} />}
      {payload.type === 'myth' && <MythBody story={payload} isHi={isHi} />}

      <View className="flex-row items-center gap-3 border-t pt-3" style={{ borderColor: white(0.16) }}>
        <Print color={white(0.72)} className="flex-1 text-[10px] font-medium leading-4">
          {isHi ? '100% प्राइवेट पीरियड और वेलनेस ऐप' : '100% Private Period & Wellness App'}
        </Print>
        <View className="flex-row items-center gap-1">
          <Sparkles size={12} color={accent} />
          <Print color={accent} className="text-[10px] font-bold leading-4">
            {WEB_HOST}
          </Print>
        </View>
      </View>
    </View>
  );
}

type BodyProps<Story> = { story: Story; isHi: boolean };

/**
 * With a cycle day, the day is the headline ('Cycle Day 3') and the phase stands under it. With
 * none, or 0, the phase name moves up into the headline and the second line is left out, so the
 * name isn't shown twice.
 */
function PartnerBody({ story, isHi }: BodyProps<PartnerStory>) {
  const { accent } = LOOKS.partner;
  return (
    <View className="gap-1">
      {story.festivalGreeting ? (
        <Print color={AMBER} className="mb-1 text-[13px] font-bold leading-5">
          {story.festivalGreeting}
        </Print>
      ) : null}
      <View className="flex-row items-center gap-2.5">
        <Heart size={26} color={accent} fill={accent} />
        <Print className="shrink text-[28px] font-extrabold leading-10">
          {story.cycleDay ? `${isHi ? 'दिन' : 'Cycle Day'} ${story.cycleDay}` : story.phaseName}
        </Print>
      </View>
      {story.cycleDay ? (
        <Print color="#FBCFE8" className="text-base font-semibold">
          {story.phaseName}
        </Print>
      ) : null}
      <View className="mt-3 rounded-2xl p-4" style={{ backgroundColor: white(0.1) }}>
        <Print className="font-medium leading-[22px]">{story.careTip}</Print>
      </View>
    </View>
  );
}

function StreakBody({ story, isHi }: BodyProps<StreakStory>) {
  const { accent } = LOOKS.streak;
  // The label doubles as the React key, so the two must differ in both languages. The coins carry
  // a plus sign even at zero: '+0'.
  const tiles = [
    { value: String(story.completedTodos), color: accent, label: isHi ? 'कार्य पूरे' : 'Tasks Done' },
    { value: `+${story.bonusCoins}`, color: GREEN, label: isHi ? 'केयर कॉइन्स' : 'Care Coins' },
  ];
  // The two circles are nested, so their faint tints add up and the glow is stronger close to the
  // flame.
  return (
    <View className="items-center gap-3">
      <View className="rounded-full p-2.5" style={{ backgroundColor: hexWithAlpha(accent, 0.07) }}>
        <View className="rounded-full p-4" style={{ backgroundColor: hexWithAlpha(accent, 0.14) }}>
          <Flame size={44} color={accent} fill={accent} />
        </View>
      </View>
      <Print className="text-center text-[28px] font-extrabold leading-10">
        {isHi ? `${story.streakDays} दिन की स्ट्रीक!` : `${story.streakDays}-Day Streak!`}
      </Print>
      <View className="w-full flex-row gap-2.5">
        {tiles.map(({ value, color, label }) => (
          <View key={label} className="flex-1 items-center rounded-2xl py-3" style={{ backgroundColor: white(0.12) }}>
            <Print color={color} className="text-2xl font-extrabold">
              {value}
            </Print>
            <Print color={white(0.8)} className="text-xs font-semibold leading-[18px]">
              {label}
            </Print>
          </View>
        ))}
      </View>
    </View>
  );
}

function MythBody({ story, isHi }: BodyProps<MythStory>) {
  const { accent } = LOOKS.myth;
  // One colour gives both fill and edge, at 16% and 30% opacity. The edge shows only where the
  // View also has the `border` class, which sets its width.
  const tinted = (color: string) => ({
    backgroundColor: hexWithAlpha(color, 0.16),
    borderColor: hexWithAlpha(color, 0.3),
  });
  return (
    <View className="gap-2.5">
      <View className="flex-row items-center gap-2">
        <Stethoscope size={18} color={accent} />
        <Print color={accent} className="shrink text-xs font-extrabold leading-[18px]">
          {isHi ? 'डॉक्टर-सत्यापित फ़ैक्ट चेक' : 'DOCTOR-VERIFIED FACT CHECK'}
        </Print>
      </View>
      <View className="rounded-2xl border p-3.5" style={tinted(RED)}>
        <Print color="#FECDD3" className="font-bold leading-[22px]">
          {`❌ ${isHi ? 'मिथक' : 'Myth'}: ${story.myth}`}
        </Print>
      </View>
      <View className="flex-row gap-2 rounded-2xl border p-3.5" style={tinted(GREEN)}>
        <View className="pt-0.5">
          <CircleCheck size={18} color={GREEN} />
        </View>
        <Print className="flex-1 font-medium leading-[22px]">{`${isHi ? 'सच' : 'Fact'}: ${story.fact}`}</Print>
      </View>
    </View>
  );
}
