import { View } from 'react-native';
import { COMPACT_MAX_FONT_MULTIPLIER } from '@/theme/responsive';
import { hexWithAlpha } from '@/theme/themes';
import { Avatar } from '@/ui/display/Avatar';
import { getInitials, resolveProfileAvatarSource } from './avatars';

const SIZES = {
  xs: { diameter: 32, fontSize: 11, dot: 10 },
  sm: { diameter: 36, fontSize: 12, dot: 10 },
  md: { diameter: 48, fontSize: 16, dot: 12 },
  lg: { diameter: 56, fontSize: 18, dot: 14 },
  xl: { diameter: 64, fontSize: 18, dot: 16 },
};

type ProfileAvatarProps = {
  name: string;
  /** Gives the initials when there is no name. */
  fallbackText?: string;
  initialsOverride?: string;
  /** A preset's id or a picture's URI, as the profile stores it. */
  imageUri?: string | null;
  size?: keyof typeof SIZES;
  accentColor: string;
  /** The colour behind the avatar, which sets the dot off from the rim. */
  ringSurfaceColor: string;
  isDark?: boolean;
  showOnlineDot?: boolean;
};

export function ProfileAvatar({
  name,
  fallbackText,
  initialsOverride,
  imageUri,
  size = 'md',
  accentColor,
  ringSurfaceColor,
  isDark = false,
  showOnlineDot = false,
}: ProfileAvatarProps) {
  const { diameter, fontSize, dot } = SIZES[size];

  return (
    <Avatar
      accessible
      accessibilityRole="image"
      accessibilityLabel={name}
      size={diameter}
      source={resolveProfileAvatarSource(imageUri)}
      fallback={initialsOverride || getInitials(name, fallbackText)}
      fallbackProps={{
        allowFontScaling: true,
        maxFontSizeMultiplier: COMPACT_MAX_FONT_MULTIPLIER,
        style: { color: accentColor, fontSize, lineHeight: fontSize * 1.5, fontWeight: '800' },
      }}
      style={{
        backgroundColor: hexWithAlpha(accentColor, isDark ? 0.22 : 0.12),
        borderColor: hexWithAlpha(accentColor, 0.35),
        borderWidth: 2,
      }}
    >
      {showOnlineDot && (
        <View
          className="absolute -right-0.5 -bottom-0.5 rounded-full border-2"
          style={{ width: dot, height: dot, backgroundColor: '#10B981', borderColor: ringSurfaceColor }}
        />
      )}
    </Avatar>
  );
}
