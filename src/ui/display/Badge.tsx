import { View, type ViewProps } from 'react-native';
import { variants } from '../look/cn';
import { inkOn, type Tone, useTone } from '../look/tones';
import { Label } from '../text/Label';
import { Icon, type IconSource } from './Icon';

const badgeStyle = variants('max-w-full flex-row items-center gap-1 rounded-full border', {
  size: { sm: 'px-2 py-px', md: 'px-2.5 py-[3px]' },
  wraps: 'rounded-xl',
});
const labelStyle = variants('shrink font-bold', {
  size: { sm: 'text-[10px] leading-4', md: 'text-[11px] leading-4' },
  uppercase: 'uppercase tracking-wide',
});

type BadgeProps = Omit<ViewProps, 'children'> & {
  label: string;
  tone?: Tone;
  variant?: 'soft' | 'solid' | 'outline';
  size?: 'sm' | 'md';
  icon?: IconSource;
  uppercase?: boolean;
  /** For a label that may be a whole phrase. */
  wraps?: boolean;
};

/** A short status in a pill. In a column it wants "self-start" or "self-center". */
export function Badge({
  label,
  tone,
  variant = 'soft',
  size = 'md',
  icon,
  uppercase,
  wraps,
  className,
  style,
  ...rest
}: BadgeProps) {
  const { strong, soft, border, text } = useTone(tone);
  const { ink, ...look } = {
    soft: { backgroundColor: soft, borderColor: 'transparent', ink: text },
    solid: { backgroundColor: strong, borderColor: strong, ink: inkOn(strong) },
    outline: { backgroundColor: 'transparent', borderColor: border, ink: text },
  }[variant];

  return (
    <View {...rest} className={badgeStyle({ size, wraps }, className)} style={[look, style]}>
      <Icon icon={icon} size={size === 'sm' ? 10 : 12} color={ink} />
      <Label numberOfLines={wraps ? undefined : 1} className={labelStyle({ size, uppercase })} style={{ color: ink }}>
        {label}
      </Label>
    </View>
  );
}
