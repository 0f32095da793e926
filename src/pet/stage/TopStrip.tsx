import { Sparkles } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { useLegible } from '@/ui/look/legible';
import { Label } from '@/ui/text/Label';
import { EMOTIONAL_STATE_META, type PetEmotionalState } from '../petCatalog';
import type { PetReaction } from '../types';

type TopStripProps = { reaction?: PetReaction | null; mood: PetEmotionalState; color: string };

/** What she says, or else how she feels. A second line takes its room above as well as below, to spare her crown. */
export function TopStrip({ reaction, mood, color }: TopStripProps) {
  return (
    <View pointerEvents="none" className="absolute left-3 right-3 top-[3px] min-h-[38px] items-center justify-center">
      {/* It stays when empty: a screen reader only announces changes of a region that it knows. */}
      <View accessibilityLiveRegion="polite" collapsable={false} className="max-w-[94%]">
        {reaction && <Bubble reaction={reaction} color={color} />}
      </View>
      {!reaction && <MoodPill mood={mood} />}
    </View>
  );
}

function Bubble({ reaction, color }: { reaction: PetReaction; color: string }) {
  const { pick } = useLanguage();
  const { isDark } = useTheme();
  const legible = useLegible();
  return (
    <View
      className="flex-row items-center gap-1.5 rounded-2xl min-h-6 border px-2.5 py-px"
      style={{ borderColor: color, backgroundColor: isDark ? 'rgba(28, 20, 34, 0.94)' : 'rgba(255, 255, 255, 0.95)' }}
    >
      <View>
        <Sparkles size={13} color={color} />
      </View>
      <Label numberOfLines={2} className="shrink text-[11px] font-semibold leading-4">
        {pick(reaction.messageEn, reaction.messageHi)}
      </Label>
      {reaction.xpDelta > 0 && (
        <Label className="shrink-0 text-[11px] font-extrabold leading-4" style={{ color: legible(color) }}>
          {`+${reaction.xpDelta} XP`}
        </Label>
      )}
    </View>
  );
}

function MoodPill({ mood }: { mood: PetEmotionalState }) {
  const { pick } = useLanguage();
  const { isDark } = useTheme();
  const legible = useLegible();
  const { labelEn, labelHi, color, bgLight, bgDark } = EMOTIONAL_STATE_META[mood];
  return (
    <View
      className="flex-row items-center gap-1.5 rounded-full border px-2.5 py-[3px]"
      style={{ borderColor: color, backgroundColor: isDark ? bgDark : bgLight }}
    >
      <View className="h-[7px] w-[7px] rounded-full" style={{ backgroundColor: color }} />
      <Label className="text-[11px] font-bold leading-4" style={{ color: legible(color) }}>
        {pick(labelEn, labelHi)}
      </Label>
    </View>
  );
}
