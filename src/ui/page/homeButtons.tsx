// The small controls at the head of both homes.

import { Bell, Menu } from 'lucide-react-native';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { initialsOf } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { useAccent } from '@/theme/useAccent';
import { Touchable, type TouchableProps } from '../controls/Touchable';
import { cn } from '../look/cn';
import { useTone } from '../look/tones';
import { Label } from '../text/Label';

type ButtonProps = Omit<TouchableProps, 'children'>;

export const TOUCH_SLOP = { top: 8, bottom: 8, left: 4, right: 4 };

export function RoundButton({ className, style, ...rest }: ButtonProps & { children: ReactNode }) {
  const { colors } = useTheme();
  return (
    <Touchable
      hitSlop={TOUCH_SLOP}
      {...rest}
      className={cn('h-9 w-9 items-center justify-center rounded-full border', className)}
      style={[{ backgroundColor: colors.card, borderColor: colors.border }, style]}
    />
  );
}

export function MenuButton(props: ButtonProps) {
  const { colors } = useTheme();
  return (
    <RoundButton hitSlop={6} className="mr-1 h-[38px] w-[38px] rounded-[13px]" {...props}>
      <Menu size={19} color={colors.textPrimary} />
    </RoundButton>
  );
}

export function NotificationBell({ unreadCount, ...rest }: ButtonProps & { unreadCount: number }) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  return (
    <RoundButton accessibilityLabel={pick('Notifications', 'सूचनाएं')} {...rest}>
      <Bell size={17} color={colors.textPrimary} />
      {unreadCount > 0 && (
        <View
          className="absolute -right-1 -top-1.5 h-[19px] min-w-[19px] items-center justify-center rounded-full border-2 px-[3px]"
          style={{ backgroundColor: colors.primary, borderColor: colors.card }}
        >
          <Label className="text-[9px] font-extrabold leading-3 text-white">
            {unreadCount > 9 ? '9+' : unreadCount}
          </Label>
        </View>
      )}
    </RoundButton>
  );
}

/** `hasDot` puts a green dot on its edge. */
export function InitialsButton({ name, hasDot, ...rest }: ButtonProps & { name: string; hasDot?: boolean }) {
  const { colors, theme } = useTheme();
  const { tint } = useAccent();
  const accentText = useTone().text;
  return (
    <RoundButton style={{ backgroundColor: colors.primaryLight, borderColor: tint(0.25) }} {...rest}>
      <Label className="text-xs font-extrabold leading-[18px]" style={{ color: accentText }}>
        {initialsOf(name)}
      </Label>
      {hasDot && (
        <View
          className="absolute -bottom-0.5 -right-0.5 h-3 w-3 rounded-full border-2"
          style={{ backgroundColor: theme.semantics.success, borderColor: colors.card }}
        />
      )}
    </RoundButton>
  );
}
