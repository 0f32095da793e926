import { BookOpen, Pencil } from 'lucide-react-native';
import { View } from 'react-native';
import { formatDate } from '@/base/dates';
import { padTwo, textOf } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { Badge } from '@/ui/display/Badge';
import { Divider } from '@/ui/display/Divider';
import { IconTile } from '@/ui/display/IconTile';
import { ActionsheetScrollView } from '@/ui/overlays/Actionsheet';
import { PlainSheet } from '@/ui/overlays/PlainSheet';
import { Heading } from '@/ui/text/Heading';
import { Text } from '@/ui/text/Text';
import { NoteTitle } from './NoteTitle';
import type { OpenedNote } from './notes';

type NoteReaderProps = { opened?: OpenedNote; onEdit: (opened: OpenedNote) => void; onClose: () => void };

export function NoteReader({ opened, onEdit, onClose }: NoteReaderProps) {
  const { pick, language } = useLanguage();
  const createdAt = new Date(textOf(opened?.note.createdAt));
  const day = formatDate(createdAt, 'd MMMM yyyy', language);

  return (
    <PlainSheet isOpen={opened !== undefined} onClose={onClose} className="px-0">
      <View className="w-full flex-row items-center gap-3 px-5 pb-3.5">
        <IconTile icon={BookOpen} size={44} />
        <View className="flex-1">
          <Heading isTitle size="sm" numberOfLines={2}>
            <NoteTitle title={textOf(opened?.note.title) || pick('Diary Entry', 'डायरी प्रविष्टि')} />
          </Heading>
          <Text className="text-xs text-muted-foreground">
            {day && `${day}, ${padTwo(createdAt.getHours())}:${padTwo(createdAt.getMinutes())}`}
          </Text>
        </View>
        <Badge label="AES" variant="outline" size="sm" />
      </View>
      <Divider className="w-full" />
      <ActionsheetScrollView className="grow" contentContainerClassName="min-h-40 px-5 py-4">
        <Text selectable className="text-base leading-7">
          {opened?.text}
        </Text>
      </ActionsheetScrollView>
      <View className="w-full px-5 pt-3">
        <Button
          label={pick('Edit Entry', 'संपादित करें')}
          icon={Pencil}
          size="lg"
          onPress={() => opened && onEdit(opened)}
        />
      </View>
    </PlainSheet>
  );
}
