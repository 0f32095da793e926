import { Droplet } from 'lucide-react-native';
import { type RefObject, useRef, useState } from 'react';
import { type LayoutChangeEvent, View } from 'react-native';
import { type DateKey, formatDate } from '@/base/dates';
import { useLogPalette } from '@/cycle/useLogPalette';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { DailyLog, PeriodLog } from '@/storage/types';
import { Field } from '@/ui/controls/Field';
import { ToggleRow } from '@/ui/controls/ToggleRow';
import { Divider } from '@/ui/display/Divider';
import type { ScrollViewHandle } from '@/ui/page/ScrollView';
import { Heading } from '@/ui/text/Heading';
import { type FormChange, formOf, withChange } from '../shared/dayForm';
import { hasMeasurements, measuredOf } from '../shared/measured';
import { DayDate, PeriodDates } from './DateCards';
import { DeleteControl } from './DeleteControl';
import { ExtrasSection } from './ExtrasSection';
import { type DateTarget, type Entry, targetDayOf, withDate, withPeriodSaid } from './entry';
import { FlowChoice } from './FlowChoice';

const MAX_NOTES_LENGTH = 500;

type LogFormProps = {
  entry: Entry;
  onChange: (change: (entry: Entry) => Entry) => void;
  /** The stored record of the entry's day. */
  record: DailyLog;
  /** The stored period that she edits. */
  opened: PeriodLog | undefined;
  /** The scroll area that holds the form. */
  body: RefObject<ScrollViewHandle | null>;
  onPickDate: (target: DateTarget) => void;
  running: 'save' | 'delete' | undefined;
  onDelete: () => void;
};

export function LogForm({ entry, onChange, record, opened, body, onPickDate, running, onDelete }: LogFormProps) {
  const { pick } = useLanguage();
  const { period } = useLogPalette();
  const [areExtrasOpen, setExtrasOpen] = useState(!entry.includesPeriod);
  const [measurementsChoice, setMeasurementsChoice] = useState<boolean>();
  const unfolded = useRef<'extras' | 'end'>(undefined);

  const extras = formOf(record, entry.edits);
  const areMeasurementsOpen = measurementsChoice ?? hasMeasurements(measuredOf(record));
  // A period has a flow in any case; a later day has none until she chooses one.
  const flow = extras.flow ?? (targetDayOf(entry) === entry.start ? 'medium' : null);

  const edit = (change: FormChange) => onChange((from) => ({ ...from, edits: withChange(from.edits, record, change) }));
  const setDate = (target: DateTarget, date: string) => onChange((from) => withDate(from, target, date));

  function switchPeriod(isOn: boolean) {
    onChange((from) => withPeriodSaid(from, isOn));
    if (!isOn) setExtrasOpen(true);
  }

  function editNotes(notes: string) {
    // Stored notes may be longer than the limit, and she has to be able to shorten them.
    if (notes.length <= MAX_NOTES_LENGTH || notes.length < extras.notes.length) edit({ notes });
  }

  function toggleExtras() {
    if (!areExtrasOpen) unfolded.current = 'extras';
    setExtrasOpen(!areExtrasOpen);
  }

  function toggleMeasurements() {
    if (!areMeasurementsOpen) unfolded.current = 'end';
    setMeasurementsChoice(!areMeasurementsOpen);
  }

  // What she unfolds lies below the edge of the sheet; without this her tap would seem to do nothing.
  function showUnfolded({ nativeEvent }: LayoutChangeEvent) {
    if (unfolded.current === 'extras') body.current?.scrollTo({ y: nativeEvent.layout.y });
    if (unfolded.current === 'end') body.current?.scrollToEnd();
    unfolded.current = undefined;
  }

  return (
    <View className="gap-3">
      {!entry.opened && (
        <ToggleRow
          title={pick('Period', 'पीरियड')}
          icon={Droplet}
          tone={period.stroke}
          className="py-0"
          value={entry.includesPeriod}
          onValueChange={switchPeriod}
        />
      )}
      {entry.includesPeriod ? (
        <>
          <PeriodDates entry={entry} onSet={setDate} onPick={onPickDate} />
          <DayHeading day={targetDayOf(entry)} />
          <FlowChoice value={flow} onChange={(chosen) => edit({ flow: chosen })} />
        </>
      ) : (
        <DayDate entry={entry} onSet={setDate} onPick={onPickDate} />
      )}
      <Field
        label={pick('Notes', 'टिप्पणी')}
        placeholder={pick('Enter notes', 'टिप्पणी दर्ज करें')}
        multiline
        numberOfLines={3}
        inputClassName="min-h-[76px] py-2 text-sm"
        value={extras.notes}
        onChangeText={editNotes}
      />
      <View className="gap-3" onLayout={showUnfolded}>
        <ExtrasSection
          extras={extras}
          onEdit={edit}
          isOpen={areExtrasOpen}
          onToggle={toggleExtras}
          areMeasurementsOpen={areMeasurementsOpen}
          onToggleMeasurements={toggleMeasurements}
        />
        {opened && (
          <DeleteControl
            period={opened}
            busy={running === 'delete'}
            disabled={running === 'save'}
            onAsk={() => {
              unfolded.current = 'end';
            }}
            onDelete={onDelete}
          />
        )}
      </View>
    </View>
  );
}

/** Parts the period above from the one day that the fields below belong to. */
function DayHeading({ day }: { day: DateKey }) {
  const { language, pick } = useLanguage();
  const name = formatDate(day, 'EEE, d MMM', language);
  return (
    <View className="flex-row items-center gap-3 pt-1">
      <Heading size="xs" className="shrink">
        {pick(`Log for ${name}`, `${name} का लॉग`)}
      </Heading>
      <Divider className="flex-1" />
    </View>
  );
}
