import { ArrowLeft } from 'lucide-react-native';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable } from '../controls/Touchable';
import { Heading } from '../text/Heading';
import { Text } from '../text/Text';
import { Box } from './Box';

export type PageHeaderProps = {
  title: string;
  subtitle?: string;
  onBack?: () => void;
  backLabel?: string;
  rightSlot?: ReactNode;
};

export function SettingsPageHeader({ title, subtitle, onBack, backLabel, rightSlot }: PageHeaderProps) {
  const { colors } = useTheme();
  const { pick } = useLanguage();
  const { pageHorizontalPadding, isSmallPhone } = useResponsiveLayout();
  const spacer = <View className="h-10 w-10" />;

  return (
    <Box
      className="flex-row items-center gap-3 border-b bg-card py-3"
      style={{ paddingHorizontal: Math.max(18, pageHorizontalPadding) }}
    >
      {onBack ? (
        <Touchable
          accessibilityLabel={backLabel ?? pick('Back', 'वापस')}
          purpose="back"
          hitSlop={8}
          className="h-10 w-10 items-center justify-center rounded-full border border-border"
          onPress={() => onBack()}
        >
          <ArrowLeft size={18} color={colors.textPrimary} />
        </Touchable>
      ) : (
        spacer
      )}
      <View className="flex-1">
        <Heading
          size={isSmallPhone ? 'sm' : 'md'}
          numberOfLines={2}
          className="text-center font-extrabold text-foreground"
        >
          {title}
        </Heading>
        {subtitle ? (
          <Text numberOfLines={1} className="-mt-0.5 text-center text-xs leading-[18px] text-muted-foreground">
            {subtitle}
          </Text>
        ) : null}
      </View>
      {rightSlot ?? spacer}
    </Box>
  );
}
