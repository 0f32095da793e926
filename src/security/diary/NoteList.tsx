import { BookOpen, Pin, Plus, Search, Star } from 'lucide-react-native';
import { type ReactNode, useDeferredValue, useState } from 'react';
import { FlatList, View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { EncryptedNote } from '@/storage/types';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Chip } from '@/ui/controls/Chip';
import { Field } from '@/ui/controls/Field';
import { Touchable } from '@/ui/controls/Touchable';
import { EmptyState } from '@/ui/display/EmptyState';
import { StatTile } from '@/ui/display/StatTile';
import { cn } from '@/ui/look/cn';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { SidewaysRow } from '@/ui/page/SidewaysRow';
import { DIARY_CATEGORIES } from './catalog';
import { FavoriteStar, type NoteAction, NoteCard } from './NoteCard';
import { type NoteFilter, visibleNotes } from './notes';

const FIRST_SCREENFUL = 7;

type NoteListProps = {
  notes: EncryptedNote[];
  filter: NoteFilter;
  onFilter: (change: Partial<NoteFilter>) => void;
  warning: ReactNode;
  onAction: (action: NoteAction, note: EncryptedNote) => void;
  onCreate: () => void;
};

export function NoteList({ notes, filter, onFilter, warning, onAction, onCreate }: NoteListProps) {
  const { pick } = useLanguage();
  const { pageHorizontalPadding } = useResponsiveLayout();
  const shown = visibleNotes(notes, useDeferredValue(filter));
  // Only the cards that she sees at the opening fade in; any that scrolling or a search brings are simply there.
  const [entering] = useState(() => shown.slice(0, FIRST_SCREENFUL).map(({ id }) => id));

  function renderNote({ item }: { item: EncryptedNote }) {
    const card = <NoteCard note={item} onAction={onAction} />;
    const place = entering.indexOf(item.id);
    return place < 0 ? card : <Animated3DEntrance delay={90 + 35 * place}>{card}</Animated3DEntrance>;
  }

  return (
    <FlatList
      data={shown}
      renderItem={renderNote}
      initialNumToRender={FIRST_SCREENFUL}
      maxToRenderPerBatch={2}
      windowSize={5}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      showsVerticalScrollIndicator={false}
      style={{ marginHorizontal: -pageHorizontalPadding }}
      contentContainerStyle={{ gap: 10, paddingTop: 16, paddingBottom: 36, paddingHorizontal: pageHorizontalPadding }}
      ListHeaderComponent={
        <View className="gap-3 pb-0.5">
          {warning}
          <Counts notes={notes} />
          <Filters filter={filter} onChange={onFilter} />
        </View>
      }
      ListEmptyComponent={
        <Animated3DEntrance delay={90}>
          <EmptyState
            icon={BookOpen}
            title={pick('No Entries Found', 'कोई प्रविष्टि नहीं मिली')}
            message={pick(
              'Tap + to write your first password-protected diary note.',
              'अपनी पहली एन्क्रिप्टेड डायरी प्रविष्टि लिखने के लिए + बटन दबाएं।',
            )}
          >
            <Button label={pick('New Entry', 'नई प्रविष्टि')} icon={Plus} onPress={() => onCreate()} />
          </EmptyState>
        </Animated3DEntrance>
      }
    />
  );
}

function Counts({ notes }: { notes: EncryptedNote[] }) {
  const { pick, isHi } = useLanguage();
  const { colors } = useTheme();
  const { isSmallPhone } = useResponsiveLayout();
  const tile = {
    // Equal thirds of a small phone would break "Favorites" in large text.
    className: cn(
      'justify-between gap-0 border border-border px-2.5 py-2.5',
      isSmallPhone && !isHi && 'flex-auto px-2',
    ),
    style: { backgroundColor: colors.card },
  };
  const pinned = notes.filter((note) => note.isPinned).length;
  const favorites = notes.filter((note) => note.isFavorite).length;
  return (
    <Animated3DEntrance>
      <View className="flex-row gap-2">
        <StatTile {...tile} icon={BookOpen} label={pick('Total', 'कुल नोट्स')} value={notes.length} />
        <StatTile {...tile} icon={Pin} label={pick('Pinned', 'पिन किए गए')} value={pinned} />
        <StatTile {...tile} icon={Star} tone="warning" label={pick('Favorites', 'पसंदीदा')} value={favorites} />
      </View>
    </Animated3DEntrance>
  );
}

function Filters({ filter, onChange }: { filter: NoteFilter; onChange: (change: Partial<NoteFilter>) => void }) {
  const { pick } = useLanguage();
  const categories = [
    { id: 'all', label: 'All Entries', labelHi: 'सभी प्रविष्टियाँ', icon: undefined },
    ...DIARY_CATEGORIES,
  ];
  return (
    <>
      <Animated3DEntrance delay={35}>
        <Field
          icon={Search}
          inputClassName="web:text-ellipsis"
          placeholder={pick('Search by title or date...', 'शीर्षक या तारीख से खोजें...')}
          autoCorrect={false}
          value={filter.search}
          onChangeText={(search) => onChange({ search })}
          trailing={
            <Touchable
              accessibilityRole="checkbox"
              accessibilityLabel={pick('Favorites only', 'केवल पसंदीदा')}
              aria-checked={filter.favoritesOnly}
              className="-mr-3 h-11 w-11 items-center justify-center"
              onPress={() => onChange({ favoritesOnly: !filter.favoritesOnly })}
            >
              <FavoriteStar isOn={filter.favoritesOnly} />
            </Touchable>
          }
        />
      </Animated3DEntrance>
      <Animated3DEntrance delay={60}>
        <SidewaysRow>
          {categories.map(({ id, label, labelHi, icon }) => (
            <Chip
              key={id}
              label={pick(label, labelHi)}
              icon={icon}
              selected={filter.category === id}
              onPress={() => onChange({ category: id })}
            />
          ))}
        </SidewaysRow>
      </Animated3DEntrance>
    </>
  );
}
