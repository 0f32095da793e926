import { useRef, useState } from 'react';
import { Keyboard, useWindowDimensions, View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { CloseButton } from '@/ui/controls/CloseButton';
import { Notice } from '@/ui/display/Notice';
import { useLeaving } from '@/ui/lifecycle/useLeaving';
import { useToday } from '@/ui/lifecycle/useToday';
import { DiscardDialog } from '@/ui/overlays/DiscardDialog';
import { MiravelBottomSheet, SheetHeader } from '@/ui/overlays/MiravelBottomSheet';
import { dialogBodyHeight } from '@/ui/overlays/sheet/layout';
import { ScrollView, type ScrollViewHandle } from '@/ui/page/ScrollView';
import { changesDay } from '../dailyLog/dayForm';
import { DatePicker, type Picking } from './DatePicker';
import {
  asDayOf,
  type DateTarget,
  dateOf,
  type Entry,
  type Opening,
  openEntry,
  seenDayOf,
  withDate,
  withPeriodSaid,
} from './entry';
import { LogForm } from './LogForm';
import { DATE_TITLES } from './labels';
import { QuestionDialog } from './QuestionDialog';
import { useLogActions } from './useLogActions';
import { useStoredRecords } from './useStoredRecords';

export type LogSheetProps = Opening & {
  visible: boolean;
  /** The owner answers by hiding the sheet. */
  onClose: () => void;
  /** After a save or a delete, just before `onClose`. */
  onSaved: () => void;
};

const FLUSH = { paddingHorizontal: 0, paddingVertical: 0, gap: 0 };
const BODY = { paddingHorizontal: 20, paddingVertical: 12 };

/** One opening of the sheet: the form, which gives way to the date picker while a date is chosen. */
export function LogSheet({ visible, onClose, onSaved, ...opening }: LogSheetProps) {
  const { language, pick } = useLanguage();
  const { height } = useWindowDimensions();
  const today = useToday();
  const body = useRef<ScrollViewHandle>(null);
  const [first] = useState(() => openEntry(opening, today));
  const [entry, setEntry] = useState(first);
  const [picking, setPicking] = useState<Picking>();
  const { opened } = entry;
  const { newId, running, error, question, save, remove, dropQuestion } = useLogActions(() => {
    onSaved();
    onClose();
  });
  const records = useStoredRecords(error);
  const record = seenDayOf(entry, records);
  const hasNewDates = entry.includesPeriod && (entry.start !== first.start || entry.end !== first.end);
  const hasUnsaved = () => visible && (hasNewDates || changesDay(record, entry.edits));
  const [leave, discarding] = useLeaving(hasUnsaved, onClose);

  function showPicker(next: Picking | undefined) {
    body.current?.scrollTo({ y: 0, animated: false });
    setPicking(next);
  }

  function openPicker(target: DateTarget) {
    Keyboard.dismiss();
    showPicker({ target, selection: dateOf(entry, target) || today });
  }

  function confirm({ target, selection }: Picking) {
    setEntry(withDate(entry, target, selection));
    showPicker(undefined);
  }

  function saveAs(answered: Entry, isAgreed?: boolean) {
    setEntry(answered);
    void save(answered, isAgreed);
  }

  function answer(startsPeriod: boolean) {
    if (question?.kind === 'start') saveAs(withPeriodSaid(entry, startsPeriod));
    else if (question) saveAs(startsPeriod ? entry : asDayOf(entry, question.period), startsPeriod);
  }

  const stepBack = () => (picking ? showPicker(undefined) : onClose());

  function title() {
    if (picking) return DATE_TITLES[picking.target][language];
    if (opened) return pick('Edit Period', 'पीरियड संपादित करें');
    return entry.includesPeriod ? pick('Log Period', 'पीरियड दर्ज करें') : pick('Daily Log', 'दैनिक लॉग');
  }

  return (
    <>
      <MiravelBottomSheet
        visible={visible}
        onClose={onClose}
        // The backdrop and the back key are also what she tries to put the keyboard away.
        onRequestClose={picking ? stepBack : leave}
        height="large"
        scrollable={false}
        dismissOnBackdropPress={!picking}
        style={{ maxWidth: 520 }}
        contentContainerStyle={FLUSH}
        header={<SheetHeader title={title()} rightElement={<CloseButton onPress={picking ? stepBack : leave} />} />}
        actions={
          <>
            <Button
              label={pick('Cancel', 'रद्द करें')}
              variant="outline"
              size="lg"
              className="flex-1"
              onPress={stepBack}
            />
            <Button
              label={picking ? pick('Confirm', 'पुष्टि करें') : pick('Save', 'सहेजें')}
              size="lg"
              style={{ flex: 1.5 }}
              haptic={picking ? 'selection' : 'none'}
              busy={running === 'save'}
              disabled={running === 'delete'}
              onPress={() => (picking ? confirm(picking) : save(entry))}
            />
          </>
        }
      >
        {/* Outside the scroll area, so that it is seen wherever she was when she tapped "Save". */}
        {error && !picking ? <Notice tone="destructive" message={error} className="mx-5 mb-1 mt-3" /> : null}
        <ScrollView
          ref={body}
          className="grow-0"
          style={{ maxHeight: dialogBodyHeight(height) }}
          contentContainerStyle={BODY}
        >
          {picking && (
            <DatePicker
              picking={picking}
              onChange={setPicking}
              start={entry.start}
              periods={records.periodLogs}
              periodId={opened?.id ?? newId}
            />
          )}
          {/* Hidden, not removed: its open sections are as she left them when she comes back. */}
          <View style={picking && { display: 'none' }}>
            <LogForm
              entry={entry}
              onChange={setEntry}
              record={record}
              body={body}
              onPickDate={openPicker}
              running={running}
              onDelete={() => opened && remove(opened)}
            />
          </View>
        </ScrollView>
      </MiravelBottomSheet>
      <QuestionDialog
        question={visible ? question : undefined}
        onAgree={() => answer(true)}
        onOther={() => answer(false)}
        onClose={dropQuestion}
      />
      <DiscardDialog {...discarding} isAsking={visible && discarding.isAsking} />
    </>
  );
}
