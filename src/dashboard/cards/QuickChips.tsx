/*
 * Offers three small tiles for logging sleep, logging a supplement and sharing a care card. The
 * first two show what is already logged, or a prompt when nothing is. A tap just calls the
 * parent's handler, and the new state comes back through the props.
 */
import { type LucideIcon, Moon, Pill, Share2 } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { IconTile } from '@/ui/display/IconTile';
import { type Tone, useTone } from '@/ui/look/tones';
import { FittedLine } from '@/ui/text/FittedLine';
import { Tile } from './pieces';

/**
 * Both constants are plain hex strings passed as a tone, so Tone has to go on accepting raw
 * colours.
 */
const SLEEP_COLOR = '#8B5CF6';
const TAKEN_COLOR = '#16A34A';

type QuickChipsProps = {
  sleepHours: number;
  isSupplementTaken: boolean;
  onSleep: () => void;
  onSupplement: () => void;
  onCareCard: () => void;
};

export function QuickChips({ sleepHours, isSupplementTaken, onSleep, onSupplement, onCareCard }: QuickChipsProps) {
  const { pick } = useLanguage();
  // Called without a tone, the hook gives its default text colour, used here for the care card's
  // value.
  const accentText = useTone().text;
  // Serves as flag and colour in one. Undefined means not taken and lets the icon, value and
  // border fall back to their defaults.
  const taken = isSupplementTaken ? TAKEN_COLOR : undefined;
  // Zero hours show the "+1 hr" prompt instead of "0h"; 7 hours show "7h".
  return (
    <View className="flex-row gap-2.5">
      <QuickChip
        icon={Moon}
        tone={SLEEP_COLOR}
        label={pick('Sleep', 'नींद')}
        value={sleepHours > 0 ? `${sleepHours}h` : pick('+1 hr', '+1 घंटा')}
        onPress={onSleep}
      />
      <QuickChip
        icon={Pill}
        tone={taken}
        label={pick('Iron / Vit', 'आयरन/विटामिन')}
        value={taken ? pick('Taken ✓', 'लिया गया ✓') : pick('Tap to log', 'लॉग करें')}
        valueColor={taken}
        borderColor={taken}
        onPress={onSupplement}
      />
      <QuickChip
        icon={Share2}
        label={pick('Care Card', 'पार्टनर कार्ड')}
        value={pick('WhatsApp', 'शेयर करें')}
        valueColor={accentText}
        onPress={onCareCard}
      />
    </View>
  );
}

/**
 * The three colour props are optional, and leaving one out means the normal look: QuickChip fills
 * in the value colour, and Tile sets no border style.
 */
type QuickChipProps = {
  icon: LucideIcon;
  tone?: Tone;
  label: string;
  value: string;
  valueColor?: string;
  borderColor?: string;
  onPress: () => void;
};

function QuickChip({ icon, tone, label, value, valueColor, borderColor, onPress }: QuickChipProps) {
  const { colors } = useTheme();
  return (
    <Tile className="px-1.5 py-3" borderColor={borderColor} onPress={onPress}>
      <IconTile icon={icon} tone={tone} size={34} className="mb-1.5 self-center" />
      <FittedLine className="text-center text-xs font-semibold leading-[18px]" style={{ color: colors.textSecondary }}>
        {label}
      </FittedLine>
      <FittedLine
        className="text-center text-[13px] font-extrabold leading-5"
        style={{ color: valueColor ?? colors.textPrimary }}
      >
        {value}
      </FittedLine>
    </Tile>
  );
}
