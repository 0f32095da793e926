import { Bell, Flame, type LucideIcon, Menu, SquareCheck } from 'lucide-react-native';
import { View } from 'react-native';
import { firstCharacter } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { useAccent } from '@/theme/useAccent';
import { Touchable, type TouchableProps } from '@/ui/controls/Touchable';
import { useTone } from '@/ui/look/tones';
import { FittedLine } from '@/ui/text/FittedLine';
import { Label } from '@/ui/text/Label';

export type DashboardHeaderProps = {
  userName: string;
  currentStreak: number;
  pendingTodoCount?: number;
  unreadNotifCount: number;
  onOpenSidebar?: () => void;
  onOpenProfile: () => void;
  onOpenTodo: () => void;
  onOpenNotifications: () => void;
};

const TOUCH_SLOP = { top: 8, bottom: 8, left: 2, right: 2 };

export function initialsOf(name: string): string {
  const [first, ...others] = name.split(/\s+/).filter(Boolean);
  return first ? (firstCharacter(first) + firstCharacter(others.at(-1) ?? '')).toUpperCase() : 'M';
}

export function DashboardHeader(props: DashboardHeaderProps) {
  const { userName, unreadNotifCount, onOpenSidebar, onOpenProfile, onOpenNotifications } = props;
  const { t, pick } = useLanguage();
  const { colors } = useTheme();
  const { tint } = useAccent();
  const accentText = useTone().text;
  // Beside six controls a narrow phone has no room for her name, so the pills move below it.
  const { isCompact } = useResponsiveLayout();
  const outlined = { backgroundColor: colors.card, borderColor: colors.border };

  return (
    <View className="gap-2">
      <View className="min-h-12 flex-row items-center gap-[5px]">
        {onOpenSidebar && (
          <Touchable
            accessibilityLabel="Open Menu"
            hitSlop={6}
            className="mr-1 h-[38px] w-[38px] items-center justify-center rounded-[13px] border"
            style={outlined}
            onPress={() => onOpenSidebar()}
          >
            <Menu size={19} color={colors.textPrimary} />
          </Touchable>
        )}
        <Touchable
          accessibilityLabel={`${userName} - ${t('navigation.profileSecurity')}`}
          className="min-w-0 flex-1"
          onPress={() => onOpenProfile()}
        >
          <Label className="text-xs font-medium leading-4 text-muted-foreground">{pick('Hello,', 'नमस्ते,')}</Label>
          <FittedLine className="text-[17px] font-extrabold leading-6">{userName}</FittedLine>
        </Touchable>
        {!isCompact && <Pills {...props} />}
        <Touchable
          accessibilityLabel={pick('Notifications', 'सूचनाएं')}
          hitSlop={TOUCH_SLOP}
          className="h-9 w-9 items-center justify-center rounded-full border"
          style={outlined}
          onPress={() => onOpenNotifications()}
        >
          <Bell size={17} color={colors.textPrimary} />
          {unreadNotifCount > 0 && (
            <View
              className="absolute -right-1 -top-1.5 h-[19px] min-w-[19px] items-center justify-center rounded-full border-2 px-[3px]"
              style={{ backgroundColor: colors.primary, borderColor: colors.card }}
            >
              <Label className="text-[9px] font-extrabold leading-3 text-white">
                {unreadNotifCount > 9 ? '9+' : unreadNotifCount}
              </Label>
            </View>
          )}
        </Touchable>
        <Touchable
          accessibilityLabel={pick('Profile & Cloud Sync', 'प्रोफ़ाइल और क्लाउड सिंक')}
          hitSlop={TOUCH_SLOP}
          className="h-9 w-9 items-center justify-center rounded-full border"
          style={{ backgroundColor: colors.primaryLight, borderColor: tint(0.25) }}
          onPress={() => onOpenProfile()}
        >
          <Label className="text-xs font-extrabold leading-[18px]" style={{ color: accentText }}>
            {initialsOf(userName)}
          </Label>
        </Touchable>
      </View>
      {isCompact && (
        <View className="flex-row gap-2">
          <Pills {...props} />
        </View>
      )}
    </View>
  );
}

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
