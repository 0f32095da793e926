import { Children, type ReactNode } from 'react';
import { type StyleProp, View, type ViewProps, type ViewStyle } from 'react-native';
import { Badge } from '../display/Badge';
import { Card } from '../display/Card';
import { Divider } from '../display/Divider';
import { SectionTitle } from '../text/SectionTitle';

type SectionHeaderProps = { label: string; badgeText?: string };

export function SectionHeader({ label, badgeText }: SectionHeaderProps) {
  return (
    <View className="flex-row items-center justify-between gap-3">
      <SectionTitle className="shrink">{label}</SectionTitle>
      {badgeText ? <Badge label={badgeText} /> : null}
    </View>
  );
}

type RowGroupProps = Partial<SectionHeaderProps> &
  Pick<ViewProps, 'accessibilityRole'> & { cardStyle?: StyleProp<ViewStyle>; children: ReactNode };

/** Rows in one card, with dividers between them and a caption above. */
export function RowGroup({ label, badgeText, accessibilityRole, cardStyle, children }: RowGroupProps) {
  return (
    <View className="gap-2">
      {label ? <SectionHeader label={label} badgeText={badgeText} /> : null}
      <Card
        accessibilityRole={accessibilityRole}
        accessibilityLabel={accessibilityRole && label}
        className="gap-0 overflow-hidden rounded-3xl p-0"
        style={cardStyle}
      >
        {Children.map(Children.toArray(children), (row, index) => (
          <>
            {index > 0 && <Divider className="mx-4" />}
            {row}
          </>
        ))}
      </Card>
    </View>
  );
}
