import type { ImageSourcePropType } from 'react-native';
import { firstCharacter } from '@/base/text';

export type AvatarPreset = {
  /** What the profile stores; a companion's is "preset:" and the companion's id. */
  id: string;
  label: string;
  labelHi: string;
  source: ImageSourcePropType;
};

export const AVATAR_PRESETS: readonly AvatarPreset[] = [
  {
    id: 'preset:ziru',
    label: 'Ziru',
    labelHi: 'ज़ीरू',
    source: require('../../../assets/mascots/ziru/ziru_front_1024.png'),
  },
  {
    id: 'preset:mimi',
    label: 'Mimi',
    labelHi: 'मीमी',
    source: require('../../../assets/mascots/mimi/mimi_front_1024.png'),
  },
  {
    id: 'preset:rosie',
    label: 'Rosie',
    labelHi: 'रोसी',
    source: require('../../../assets/mascots/rosie/rosie_front_1024.png'),
  },
  { id: 'preset:logo', label: 'Miravel', labelHi: 'मिरावेल', source: require('../../../assets/logo.png') },
];

const PICTURE_PREFIXES = ['file://', 'content://', 'data:image/', 'http://', 'https://', 'blob:'];
const APP_INITIAL = 'M';

export function resolveProfileAvatarSource(avatarUri?: string | null): ImageSourcePropType | null {
  if (!avatarUri) return null;
  if (PICTURE_PREFIXES.some((prefix) => avatarUri.startsWith(prefix))) return { uri: avatarUri };
  return AVATAR_PRESETS.find(({ id }) => id === avatarUri)?.source ?? null;
}

function firstTwoLetters(word: string): string {
  const first = firstCharacter(word);
  // An emoji is as wide as two letters.
  return first.length > 1 ? first : first + firstCharacter(word.slice(1));
}

export function getInitials(name?: string | null, fallback?: string | null): string {
  const [first = '', second] = (name || fallback || '').trim().split(/\s+/);
  const initials = second ? firstCharacter(first) + firstCharacter(second) : firstTwoLetters(first);
  return initials.toUpperCase() || APP_INITIAL;
}
