import { ChevronRight } from 'lucide-react-native';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable } from '@/ui/controls/Touchable';
import { Badge } from '@/ui/display/Badge';
import type { IconSource } from '@/ui/display/Icon';
import { IconTile } from '@/ui/display/IconTile';
import type { Tone } from '@/ui/look/tones';
import { RowGroup } from '@/ui/page/RowGroup';
import { Label } from '@/ui/text/Label';
import { Text } from '@/ui/text/Text';

type RowProps = {
  icon: IconSource;
  /** The colour of the icon, and of its tile unless `iconBg` names one. */
  tone?: Tone;
  iconBg?: string;
  title: string;
  valueText?: string;
  badgeText?: string;
  badgeColor?: Tone;
  /** A tint of `badgeColor` when absent. */
  badgeBg?: string;
  onPress: () => void;
};

export type RowEntry = RowProps & { key: string };

export function CleanSettingRow(props: RowProps) {
  const { icon, tone, iconBg, title, valueText, badgeText, badgeColor = 'neutral', badgeBg, onPress } = props;
  const { colors } = useTheme();
  return (
    <Touchable
      accessibilityLabel={title}
      accessibilityHint={[badgeText, valueText].filter(Boolean).join(', ')}
      className="min-h-[60px] flex-row items-center gap-3 py-2 pl-4 pr-3"
      onPress={() => onPress()}
    >
      <IconTile icon={icon} size={36} tone={tone} background={iconBg} />
      {/* A value that doesn't fit beside the title goes below it. */}
      <View className="flex-1 flex-row flex-wrap items-center justify-between gap-x-2">
        <Text className="text-[15px] font-bold leading-[22px]">{title}</Text>
        <View className="max-w-full flex-row items-center gap-2">
          {badgeText ? (
            <Badge label={badgeText} tone={badgeColor} style={badgeBg ? { backgroundColor: badgeBg } : null} />
          ) : null}
          {valueText ? (
            <Label numberOfLines={1} className="shrink text-xs leading-[18px] text-muted-foreground">
              {valueText}
            </Label>
          ) : null}
        </View>
      </View>
      <ChevronRight size={16} color={colors.textMuted} style={{ marginLeft: -6 }} />
    </Touchable>
  );
}

type GroupProps = { label: string; rows: readonly RowEntry[]; cardSurfaceStyle?: StyleProp<ViewStyle> };

export function CleanSettingGroup({ label, rows, cardSurfaceStyle }: GroupProps) {
  return (
    <RowGroup label={label} cardStyle={cardSurfaceStyle}>
      {rows.map(({ key, ...row }) => (
        <CleanSettingRow key={key} {...row} />
      ))}
    </RowGroup>
  );
}
