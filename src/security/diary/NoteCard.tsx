import { Pencil, Pin, Star, Trash2 } from 'lucide-react-native';
import { View } from 'react-native';
import { formatDate } from '@/base/dates';
import { textOf } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { EncryptedNote } from '@/storage/types';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable, type TouchableProps } from '@/ui/controls/Touchable';
import { Icon } from '@/ui/display/Icon';
import { IconTile } from '@/ui/display/IconTile';
import { Label } from '@/ui/text/Label';
import { Text } from '@/ui/text/Text';
import { categoryOf, moodOf } from './catalog';
import { NoteTitle } from './NoteTitle';

export type NoteAction = 'read' | 'edit' | 'pin' | 'favorite' | 'delete';

type NoteCardProps = { note: EncryptedNote; onAction: (action: NoteAction, note: EncryptedNote) => void };

/** The title has the card's width to itself; the four buttons share the line below with mood and date. */
export function NoteCard({ note, onAction }: NoteCardProps) {
  const { pick, language } = useLanguage();
  const { colors, theme } = useTheme();
  const { isSmallPhone } = useResponsiveLayout();
  const category = categoryOf(note.category);
  const mood = moodOf(note.mood);
  const title = textOf(note.title) || pick('Diary Entry', 'डायरी प्रविष्टि');
  const createdOn = formatDate(new Date(textOf(note.createdAt)), 'd MMM yyyy', language);
  const isPinned = Boolean(note.isPinned);
  const isFavorite = Boolean(note.isFavorite);

  return (
    <View>
      <Touchable
        accessibilityLabel={title}
        className="rounded-3xl px-3.5 pt-3"
        style={{
          backgroundColor: colors.card,
          borderColor: isPinned ? colors.primary : colors.border,
          borderWidth: isPinned ? 1.5 : 1,
        }}
        onPress={() => onAction('read', note)}
      >
        <View className="flex-row items-center gap-2.5">
          <IconTile icon={category.icon} tone={category.color} size={34} />
          <Text numberOfLines={isSmallPhone ? 2 : 1} className="flex-1 text-[15px] font-bold">
            <NoteTitle title={title} />
          </Text>
        </View>
        <View className="mr-[150px] min-h-11 flex-row items-center gap-1.5 py-1">
          {mood && <Icon icon={mood.icon} size={14} color={colors.textMuted} />}
          <Label className="flex-1 text-xs leading-[18px] text-muted-foreground">
            {[mood?.label, createdOn.replace(/ /g, '\u00A0')].filter(Boolean).join(' · ')}
          </Label>
        </View>
      </Touchable>
      {/* Laid over the card, since a button inside a button is hidden from screen readers. */}
      <View className="absolute bottom-px right-1 flex-row">
        <SmallButton
          accessibilityRole="checkbox"
          accessibilityLabel={pick('Favorite note', 'पसंदीदा नोट')}
          aria-checked={isFavorite}
          onPress={() => onAction('favorite', note)}
        >
          <FavoriteStar isOn={isFavorite} />
        </SmallButton>
        <SmallButton
          accessibilityRole="checkbox"
          accessibilityLabel={pick('Pin note', 'नोट पिन करें')}
          aria-checked={isPinned}
          onPress={() => onAction('pin', note)}
        >
          <Pin
            size={18}
            color={isPinned ? colors.primary : colors.textMuted}
            fill={isPinned ? colors.primary : 'none'}
          />
        </SmallButton>
        <SmallButton
          accessibilityLabel={pick('Edit note', 'नोट बदलें')}
          haptic="none"
          onPress={() => onAction('edit', note)}
        >
          <Pencil size={18} color={colors.primary} />
        </SmallButton>
        <SmallButton accessibilityLabel={pick('Delete note', 'हटाएं')} onPress={() => onAction('delete', note)}>
          <Trash2 size={18} color={theme.semantics.destructive} />
        </SmallButton>
      </View>
    </View>
  );
}

function SmallButton(props: TouchableProps) {
  return <Touchable hitSlop={2} className="h-11 w-10 items-center justify-center" {...props} />;
}

export function FavoriteStar({ isOn }: { isOn: boolean }) {
  const { colors } = useTheme();
  return <Star size={18} color={isOn ? '#D97706' : colors.textMuted} fill={isOn ? '#F59E0B' : 'none'} />;
}
