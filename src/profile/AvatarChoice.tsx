/*
 * Draws the photo part of the profile form: a large preview, a button for a photo of her own, and
 * a row of round radio choices made of the initials and the presets. It holds no state: the
 * picture in use comes in as `avatarUri`, and a tap hands the new one up through `onChoose`, so
 * the preview and the mark move once the parent passes the value back. The photo button just
 * reports the press, and the parent does the picking.
 */
import { Camera } from 'lucide-react-native';
import { View } from 'react-native';
import { AVATAR_PRESETS, getInitials } from '@/account/profile/avatars';
import { ProfileAvatar } from '@/account/profile/ProfileAvatar';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Touchable } from '@/ui/controls/Touchable';
import { Avatar } from '@/ui/display/Avatar';
import { RowLabel } from '@/ui/display/RowLabel';

type AvatarChoiceProps = {
  name: string;
  email: string | null;
  avatarUri?: string;
  /** Undefined stands for her initials. */
  onChoose: (avatarUri: string | undefined) => void;
  onPickPhoto: () => void;
};

export function AvatarChoice({ name, email, avatarUri, onChoose, onPickPhoto }: AvatarChoiceProps) {
  const { pick } = useLanguage();
  const { colors, isDark } = useTheme();
  const initials = getInitials(name, email);
  // The initials lead the row as an entry without an id, so a tap on them passes undefined up and
  // clears the picture. Labels serve as React keys below, so no two entries may share one.
  const choices = [{ id: undefined, label: 'Initials', labelHi: 'नाम के अक्षर', source: undefined }, ...AVATAR_PRESETS];

  return (
    <View className="gap-3">
      <View className="flex-row items-center gap-3">
        <ProfileAvatar
          size="lg"
          name={name || 'Profile'}
          initialsOverride={initials}
          imageUri={avatarUri}
          accentColor={colors.primary}
          ringSurfaceColor={colors.card}
          isDark={isDark}
        />
        <RowLabel
          title={pick('Profile Photo', 'प्रोफ़ाइल फ़ोटो')}
          subtitle={pick('Avatar or photo', 'अवतार या फ़ोटो चुनें')}
        />
        <Button
          label={pick('Photo', 'फ़ोटो')}
          icon={Camera}
          variant="soft"
          size="sm"
          className="rounded-full"
          onPress={() => onPickPhoto()}
        />
      </View>
      <View accessibilityRole="radiogroup" className="max-w-sm flex-row justify-between">
        {choices.map(({ id, label, labelHi, source }) => {
          // An empty `avatarUri` counts as undefined here, which marks the initials. The URI of a
          // picked photo equals no preset id, so then no radio is marked.
          const isChosen = id === (avatarUri || undefined);
          return (
            <Touchable
              key={label}
              accessibilityRole="radio"
              accessibilityLabel={pick(label, labelHi)}
              aria-checked={isChosen}
              className="rounded-full border-2 p-0.5"
              style={{ borderColor: isChosen ? colors.primary : 'transparent' }}
              onPress={() => onChoose(id)}
            >
              <Avatar aria-hidden source={source} fallback={initials} />
            </Touchable>
          );
        })}
      </View>
    </View>
  );
}
