import { readableDate } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Text } from '@/ui/text/Text';
import { DATED_TITLE } from './notes';

/** A stored title, for inside a text. Its date is set small, which leaves the room to her own words. */
export function NoteTitle({ title }: { title: string }) {
  const { language } = useLanguage();
  const [, date, words] = DATED_TITLE.exec(title) ?? [];
  if (!date) return title;
  return (
    <>
      <Text className="text-[11px] font-medium text-muted-foreground">{`[${readableDate(date, language)}]`}</Text>
      {words}
    </>
  );
}
