import { useTheme } from '@/theme/ThemeProvider';
import { Icon, type IconSource } from '../display/Icon';
import { variants } from '../look/cn';
import { inkOn, type Tone, useTone } from '../look/tones';
import { Label } from '../text/Label';
import { Touchable, type TouchableProps } from './Touchable';

const chipStyle = variants('max-w-full flex-row items-center justify-center gap-1.5 rounded-full border py-1', {
  size: { sm: 'min-h-9 px-3', md: 'min-h-11 px-4' },
  dimmed: 'opacity-50',
});

type ChipProps = Omit<TouchableProps, 'children'> & {
  label: string;
  selected?: boolean;
  /** The colour of a selected chip, which is filled with it ("solid") or tinted ("soft"). */
  tone?: Tone;
  variant?: 'solid' | 'soft';
  size?: 'sm' | 'md';
  icon?: IconSource;
};

/** One choice among several, in a row with "flex-row flex-wrap gap-2". */
export function Chip(props: ChipProps) {
  const { label, selected, tone, variant = 'solid', size = 'md', icon, className, style, ...rest } = props;
  const { colors } = useTheme();
  const { strong, soft, text } = useTone(tone);
  const { ink, ...look } = {
    plain: { backgroundColor: colors.cardSecondary, borderColor: colors.border, ink: colors.textPrimary },
    solid: { backgroundColor: strong, borderColor: strong, ink: inkOn(strong) },
    soft: { backgroundColor: soft, borderColor: strong, ink: text },
  }[selected ? variant : 'plain'];

  return (
    <Touchable
      aria-selected={selected}
      hitSlop={size === 'sm' ? 4 : undefined}
      {...rest}
      className={chipStyle({ size, dimmed: Boolean(rest.disabled) }, className)}
      style={[look, style]}
    >
      <Icon icon={icon} size={size === 'sm' ? 14 : 16} color={ink} />
      {/* One weight in both states: a bolder label would make the row jump. */}
      <Label className="shrink text-center text-[13px] font-semibold leading-5" style={{ color: ink }}>
        {label}
      </Label>
    </Touchable>
  );
}
