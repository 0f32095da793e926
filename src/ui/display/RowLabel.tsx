import { View } from 'react-native';
import type { Tone } from '../look/tones';
import { Text } from '../text/Text';
import type { IconSource } from './Icon';
import { IconTile } from './IconTile';

export type RowLabelProps = {
  title: string;
  subtitle?: string;
  subtitleColor?: string;
  icon?: IconSource;
  iconBg?: string;
  tone?: Tone;
};

/** The start of a list row: icon tile, title and subtitle. It leaves the row's end to a switch, a value or a chevron. */
export function RowLabel({ title, subtitle, subtitleColor, icon, iconBg, tone }: RowLabelProps) {
  return (
    <View className="flex-1 flex-row items-center gap-3">
      {icon && <IconTile icon={icon} tone={tone} background={iconBg} />}
      <View className="flex-1">
        <Text className="text-[15px] font-semibold leading-[22px]">{title}</Text>
        {subtitle ? (
          <Text
            className="text-xs leading-[18px] text-muted-foreground"
            style={subtitleColor ? { color: subtitleColor } : undefined}
          >
            {subtitle}
          </Text>
        ) : null}
      </View>
    </View>
  );
}
