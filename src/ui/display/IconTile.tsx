import { View, type ViewProps } from 'react-native';
import { cn } from '../look/cn';
import { type Tone, useTone } from '../look/tones';
import { Icon, type IconSource } from './Icon';

type IconTileProps = ViewProps & {
  icon: IconSource | undefined;
  tone?: Tone;
  /** The side of the tile in points. */
  size?: number;
  background?: string;
  borderColor?: string;
};

/** An icon on a tinted, rounded square: the head of a row, a card or a sheet. */
export function IconTile({ icon, tone, size = 40, background, borderColor, className, style, ...rest }: IconTileProps) {
  const { strong, soft } = useTone(tone);
  const look = {
    width: size,
    height: size,
    borderRadius: Math.round(size * 0.36),
    backgroundColor: background ?? soft,
    borderWidth: borderColor ? 1 : 0,
    borderColor,
  };
  return (
    <View {...rest} className={cn('items-center justify-center', className)} style={[look, style]}>
      <Icon icon={icon} size={Math.round(size / 2)} color={strong} />
    </View>
  );
}
