import { CalendarDays, Pencil } from 'lucide-react-native';
import { View } from 'react-native';
import type { StreakState } from '@/games/streakService';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Touchable } from '@/ui/controls/Touchable';
import { Badge } from '@/ui/display/Badge';
import { Card } from '@/ui/display/Card';
import { Divider } from '@/ui/display/Divider';
import { Text } from '@/ui/text/Text';
import { getInitials } from '../avatars';
import { ProfileAvatar } from '../ProfileAvatar';
import { StreakFigures } from './StreakFigures';

type ProfileOverviewCardProps = {
  name: string;
  nickname?: string;
  email: string | null;
  birthDate?: string;
  avatarUri?: string;
  streakState: StreakState;
  onEditBasicDetails: () => void;
  onOpenLeaderboard: () => void;
};

/** Her card while the profile lives on this phone only. */
export function ProfileOverviewCard(props: ProfileOverviewCardProps) {
  const { name, email, avatarUri, onEditBasicDetails } = props;
  const { pick } = useLanguage();
  const { colors, isDark } = useTheme();
  const nickname = props.nickname?.trim();
  const birthDate = props.birthDate?.trim();
  const displayName = name.trim() || nickname || pick('Miravel User', 'मिरावेल उपयोगकर्ता');

  return (
    <Card className="gap-4 rounded-3xl">
      <View className="gap-3">
        <View className="flex-row items-center gap-3.5">
          <Touchable accessibilityLabel={pick('Edit Profile', 'प्रोफ़ाइल संपादित करें')} onPress={onEditBasicDetails}>
            <ProfileAvatar
              size="xl"
              name={displayName}
              initialsOverride={getInitials(name, email)}
              imageUri={avatarUri}
              accentColor={colors.primary}
              ringSurfaceColor={colors.card}
              isDark={isDark}
            />
          </Touchable>
          <View className="flex-1">
            <Text numberOfLines={1} className="text-lg font-extrabold">
              {displayName}
              {nickname ? <Text className="text-xs font-medium text-muted-foreground">{`  @${nickname}`}</Text> : null}
            </Text>
            <Text className="text-[13px] leading-5 text-muted-foreground">{pick('Local Profile', 'लोकल प्रोफ़ाइल')}</Text>
          </View>
        </View>
        <View className="flex-row items-center gap-2">
          <View className="flex-1 flex-row flex-wrap gap-1.5">
            {birthDate ? <Badge icon={CalendarDays} label={birthDate} /> : null}
            <Badge tone="neutral" label={pick('Offline', 'ऑफ़लाइन')} />
          </View>
          <Button
            label={pick('Edit', 'बदलें')}
            accessibilityLabel={pick('Edit basic details', 'विवरण संपादित करें')}
            icon={Pencil}
            variant="soft"
            size="sm"
            className="rounded-full"
            onPress={onEditBasicDetails}
          />
        </View>
      </View>
      <Divider />
      <StreakFigures streakState={props.streakState} onOpenLeaderboard={props.onOpenLeaderboard} />
    </Card>
  );
}
