/*
 * Draws the top row of the home: an optional menu button, a greeting with the name, two pills, the
 * bell and the initials button. It keeps no state and reads no records: names and counts come in
 * as props, and a press goes back out through one of the callbacks. The pills take the same props
 * as the header and are mounted in one of two places, inside the top row or in a row of their own
 * below it.
 */
import { Flame, type LucideIcon, SquareCheck } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { useAccent } from '@/theme/useAccent';
import { Touchable, type TouchableProps } from '@/ui/controls/Touchable';
import { useTone } from '@/ui/look/tones';
import { InitialsButton, MenuButton, NotificationBell, TOUCH_SLOP } from '@/ui/page/homeButtons';
import { FittedLine } from '@/ui/text/FittedLine';
import { Label } from '@/ui/text/Label';

export type DashboardHeaderProps = {
  userName: string;
  currentStreak: number;
  /**
   * Left out, it counts as 0, and the to-do pill then shows no number.
   */
  pendingTodoCount?: number;
  unreadNotifCount: number;
  /**
   * Without it the menu button is not drawn at all, and the greeting takes up the room.
   */
  onOpenSidebar?: () => void;
  onOpenProfile: () => void;
  onOpenTodo: () => void;
  onOpenNotifications: () => void;
};

export function DashboardHeader(props: DashboardHeaderProps) {
  const { userName, unreadNotifCount, onOpenSidebar, onOpenProfile, onOpenNotifications } = props;
  const { t, pick } = useLanguage();
  // Beside six controls a narrow phone has no room for her name, so the pills move below it.
  const { isCompact } = useResponsiveLayout();

  return (
    <View className="gap-2">
      <View className="min-h-12 flex-row items-center gap-[5px]">
        {onOpenSidebar && <MenuButton accessibilityLabel="Open Menu" onPress={() => onOpenSidebar()} />}
        <Touchable
          accessibilityLabel={`${userName} - ${t('navigation.profileSecurity')}`}
          className="min-w-0 flex-1"
          onPress={() => onOpenProfile()}
        >
          <Label className="text-xs font-medium leading-4 text-muted-foreground">{pick('Hello,', 'नमस्ते,')}</Label>
          <FittedLine className="text-[17px] font-extrabold leading-6">{userName}</FittedLine>
        </Touchable>
        {!isCompact && <Pills {...props} />}
        <NotificationBell unreadCount={unreadNotifCount} onPress={() => onOpenNotifications()} />
        <InitialsButton
          name={userName}
          accessibilityLabel={pick('Profile & Cloud Sync', 'प्रोफ़ाइल और क्लाउड सिंक')}
          onPress={() => onOpenProfile()}
        />
      </View>
      {isCompact && (
        <View className="flex-row gap-2">
          <Pills {...props} />
        </View>
      )}
    </View>
  );
}

/**
 * Returns a fragment, so the two pills become direct children of whichever row holds them and take
 * on its gap. With 3 to-dos pending the second one reads "To-Do · 3"; with 0 the dot and the
 * number are dropped, and the spoken label changes to a sentence without a count. The streak pill
 * opens the profile, as the greeting does.
 */
function Pills({ currentStreak, pendingTodoCount: pending = 0, onOpenProfile, onOpenTodo }: DashboardHeaderProps) {
  const { pick } = useLanguage();
  const { isDark } = useTheme();
  const { tint } = useAccent();
  const accentText = useTone().text;
  const warning = useTone('warning');
  return (
    <>
      <Pill
        icon={Flame}
        label={`${currentStreak}d`}
        accessibilityLabel={pick(`${currentStreak} day streak`, `${currentStreak} दिन स्ट्रीक`)}
        ink={warning.text}
        style={{ backgroundColor: warning.soft, borderColor: warning.border }}
        onPress={() => onOpenProfile()}
      />
      <Pill
        icon={SquareCheck}
        label={pick('To-Do', 'टू-डू') + (pending > 0 ? ` · ${pending}` : '')}
        accessibilityLabel={
          pending > 0
            ? pick(`To-Do List (${pending} pending)`, `टू-डू लिस्ट (${pending} बाकी)`)
            : pick('Open To-Do List', 'टू-डू लिस्ट खोलें')
        }
        ink={accentText}
        style={{ backgroundColor: tint(isDark ? 0.2 : 0.1), borderColor: tint(0.28) }}
        onPress={() => onOpenTodo()}
      />
    </>
  );
}

/**
 * `rest` is spread last, so a `className` or `hitSlop` given by a caller replaces the one set here
 * instead of adding to it. The pill is only 30px high, and `hitSlop` lets touches just outside it
 * count too.
 */
function Pill({
  icon: PillIcon,
  label,
  ink,
  ...rest
}: TouchableProps & { icon: LucideIcon; label: string; ink: string }) {
  return (
    <Touchable
      hitSlop={TOUCH_SLOP}
      className="h-[30px] flex-row items-center gap-[3px] rounded-full border px-2"
      {...rest}
    >
      <PillIcon size={13} color={ink} strokeWidth={2.4} />
      <Label className="text-[11px] font-extrabold leading-4" style={{ color: ink }}>
        {label}
      </Label>
    </Touchable>
  );
}
