import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '../../controls/Button';
import { CloseButton } from '../../controls/CloseButton';
import type { IconSource } from '../../display/Icon';
import { IconTile } from '../../display/IconTile';
import { useKeyboardMetrics } from '../../page/useKeyboardMetrics';
import { useSheetPalette } from './palette';
import { TitleRow } from './TitleRow';

type Styled = { style?: StyleProp<ViewStyle> };

export type SheetHeaderProps = Styled & {
  title: string;
  subtitle?: string;
  icon?: IconSource;
  iconBg?: string;
  onClose?: () => void;
  rightElement?: ReactNode;
  /** Lets a long title or subtitle go on in the next line instead of cutting it. */
  wraps?: boolean;
};

export function SheetHeader({ title, subtitle, icon, iconBg, onClose, rightElement, wraps, style }: SheetHeaderProps) {
  const { colors } = useTheme();
  const { pick } = useLanguage();
  const palette = useSheetPalette();
  return (
    <TitleRow
      tile={icon && <IconTile icon={icon} size={42} background={iconBg ?? palette.tile} />}
      title={title}
      subtitle={subtitle}
      numberOfLines={wraps ? undefined : 1}
      className="px-5 pb-3.5 pt-1"
      style={[{ borderBottomWidth: StyleSheet.hairlineWidth, borderColor: colors.border }, style]}
    >
      {rightElement}
      {onClose && (
        <CloseButton
          accessibilityLabel={pick('Close sheet', 'शीट बंद करें')}
          haptic="none"
          color={palette.closeIcon}
          style={{ backgroundColor: palette.button }}
          onPress={() => onClose()}
        />
      )}
    </TitleRow>
  );
}

export function SheetContent({ children, style }: Styled & { children?: ReactNode }) {
  return <View style={[{ gap: 14 }, style]}>{children}</View>;
}

type FooterProps = Styled & {
  primaryTitle?: string;
  onPrimaryPress?: () => void;
  primaryLoading?: boolean;
  primaryDisabled?: boolean;
  primaryVariant?: 'primary' | 'destructive';
  primaryIcon?: IconSource;
  secondaryTitle?: string;
  onSecondaryPress?: () => void;
  secondaryDisabled?: boolean;
  secondaryIcon?: IconSource;
  children?: ReactNode;
};

export function BottomSheetFooter({ children, style, ...buttons }: FooterProps) {
  const { colors } = useTheme();
  const insets = useSafeAreaInsets();
  const { isKeyboardVisible } = useKeyboardMetrics();
  const look = {
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: colors.border,
    paddingBottom: isKeyboardVisible ? 8 : Math.max(insets.bottom, 12),
  };
  return (
    <View className="flex-row gap-3 px-5 pt-3" style={[look, style]}>
      {children ?? <FooterButtons {...buttons} />}
    </View>
  );
}

function FooterButtons({ primaryTitle, secondaryTitle, ...props }: FooterProps) {
  const palette = useSheetPalette();
  return (
    <>
      {secondaryTitle ? (
        <Button
          label={secondaryTitle}
          icon={props.secondaryIcon}
          variant="ghost"
          size="lg"
          tone={palette.onButton}
          className="flex-1"
          style={{ backgroundColor: palette.button }}
          disabled={props.secondaryDisabled}
          onPress={() => props.onSecondaryPress?.()}
        />
      ) : null}
      {primaryTitle ? (
        <Button
          label={primaryTitle}
          icon={props.primaryIcon}
          size="lg"
          tone={props.primaryVariant === 'destructive' ? '#E11D48' : 'accent'}
          className={props.primaryDisabled ? 'opacity-60' : undefined}
          style={{ flex: 1.3 }}
          disabled={props.primaryDisabled}
          busy={props.primaryLoading}
          onPress={() => props.onPrimaryPress?.()}
        />
      ) : null}
    </>
  );
}
