import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/text/Text';

/** Controls under a label like that of a `Field`; `aside` stands at the label's right. */
export function FormGroup({ label, aside, children }: { label: string; aside?: ReactNode; children: ReactNode }) {
  const { colors } = useTheme();
  return (
    <View className="gap-1.5">
      <View className="flex-row items-center justify-between gap-2">
        <Text className="text-[13px] font-semibold leading-5" style={{ color: colors.textSecondary }}>
          {label}
        </Text>
        {aside}
      </View>
      {children}
    </View>
  );
}
