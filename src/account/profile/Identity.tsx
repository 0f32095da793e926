/*
 * Draws the head of a profile card: avatar, name, caption and badges, with an optional edit
 * button. It holds no state; everything comes in through props, and both the avatar and the button
 * lead to onEdit. The name shown is worked out once and serves the avatar as well as the text.
 */
import { Pencil } from 'lucide-react-native';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Touchable } from '@/ui/controls/Touchable';
import { Text } from '@/ui/text/Text';
import { ProfileAvatar } from './ProfileAvatar';

type IdentityProps = {
  /** Empty when she has given none. */
  name: string;
  nickname?: string;
  /**
   * Passed to the avatar as an override of the initials.
   */
  initials?: string;
  avatarUri?: string;
  /** The line under her name. */
  caption: string;
  /**
   * Controls the online dot on the avatar and nothing else here.
   */
  isConnected?: boolean;
  /**
   * Read out for the Edit button, so it has no effect when onEdit is missing.
   */
  editLabel: string;
  /**
   * Without it the Edit button is not drawn, and a tap on the avatar does nothing.
   */
  onEdit?: () => void;
  /** At the end of the first row. */
  action?: ReactNode;
  /** Her badges. */
  children: ReactNode;
};

/** The head of her profile card, with an account or without. */
export function Identity(props: IdentityProps) {
  const { pick } = useLanguage();
  const { colors, isDark } = useTheme();
  const nickname = props.nickname?.trim();
  const displayName = props.name.trim() || nickname || pick('Miravel User', 'मिरावेल उपयोगकर्ता');
  // Looks up onEdit at the moment of the press, so the avatar can stay touchable when no handler
  // was given.
  const edit = () => props.onEdit?.();

  return (
    <View className="gap-3">
      <View className="flex-row items-center gap-3">
        <Touchable accessibilityLabel={pick('Edit Profile', 'प्रोफ़ाइल संपादित करें')} onPress={edit}>
          <ProfileAvatar
            size="xl"
            name={displayName}
            initialsOverride={props.initials}
            imageUri={props.avatarUri}
            accentColor={colors.primary}
            ringSurfaceColor={colors.card}
            isDark={isDark}
            showOnlineDot={props.isConnected}
          />
        </Touchable>
        <View className="flex-1">
          <Text numberOfLines={1} className="text-lg font-extrabold">
            {displayName}
            {nickname ? <Text className="text-xs font-medium text-muted-foreground">{`  @${nickname}`}</Text> : null}
          </Text>
          <Text numberOfLines={1} ellipsizeMode="middle" className="text-[13px] leading-5 text-muted-foreground">
            {props.caption}
          </Text>
        </View>
        {props.action}
      </View>
      <View className="flex-row items-center gap-2">
        <View className="flex-1 flex-row flex-wrap gap-1.5">{props.children}</View>
        {props.onEdit && (
          <Button
            label={pick('Edit', 'बदलें')}
            accessibilityLabel={props.editLabel}
            icon={Pencil}
            variant="soft"
            size="sm"
            className="rounded-full"
            onPress={edit}
          />
        )}
      </View>
    </View>
  );
}
