import { useEffect, useEffectEvent, useRef, useState } from 'react';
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
import { QuestionDialog } from '../shared/QuestionDialog';
import { DatePicker, type Picking } from './DatePicker';
import { type DateTarget, dateOf, type Opening, withDate } from './entry';
import { LogForm } from './LogForm';
import { DATE_TITLES } from './labels';
import { useEntry } from './useEntry';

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
  const [picking, setPicking] = useState<Picking>();
  const log = useEntry(opening, { onSaved, onClose });
  const { entry, change, running, error } = log;
  const [leave, discarding] = useLeaving(() => visible && log.hasUnsaved, onClose);

  // Left open overnight with nothing entered, it would log yesterday at her next tap.
  const [openedOn] = useState(today);
  const closeUntouched = useEffectEvent(() => visible && !log.hasUnsaved && onClose());
  useEffect(() => {
    if (today !== openedOn) closeUntouched();
  }, [today, openedOn]);

  function showPicker(next: Picking | undefined) {
    body.current?.scrollTo({ y: 0, animated: false });
    setPicking(next);
  }

  function openPicker(target: DateTarget) {
    Keyboard.dismiss();
    showPicker({ target, selection: dateOf(entry, target) || today });
  }

  function confirm({ target, selection }: Picking) {
    change((from) => withDate(from, target, selection));
    showPicker(undefined);
  }

  // The picker's buttons turn into the form's, which would drop or store what she entered.
  const purpose = picking ? 'date' : 'entry';
  const stepBack = () => (picking ? showPicker(undefined) : onClose());

  function title() {
    if (picking) return DATE_TITLES[picking.target][language];
    if (entry.opened) return pick('Edit Period', 'पीरियड संपादित करें');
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
        header={
          <SheetHeader
            title={title()}
            rightElement={<CloseButton purpose={purpose} onPress={picking ? stepBack : leave} />}
          />
        }
        actions={
          <>
            <Button
              label={pick('Cancel', 'रद्द करें')}
              purpose={purpose}
              variant="outline"
              size="lg"
              className="flex-1"
              onPress={stepBack}
            />
            <Button
              label={picking ? pick('Confirm', 'पुष्टि करें') : pick('Save', 'सहेजें')}
              purpose={purpose}
              size="lg"
              style={{ flex: 1.5 }}
              haptic={picking ? 'selection' : 'none'}
              busy={running === 'save'}
              disabled={running === 'delete'}
              onPress={() => (picking ? confirm(picking) : log.save())}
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
          {picking && <DatePicker picking={picking} onChange={setPicking} start={entry.start} {...log.taken} />}
          {/* Hidden, not removed: its open sections are as she left them when she comes back. */}
          <View style={picking && { display: 'none' }}>
            <LogForm
              entry={entry}
              onChange={change}
              record={log.record}
              opened={log.opened}
              body={body}
              onPickDate={openPicker}
              running={running}
              onDelete={log.remove}
            />
          </View>
        </ScrollView>
      </MiravelBottomSheet>
      <QuestionDialog
        question={visible ? log.question : undefined}
        onAgree={() => log.answer(true)}
        onOther={() => log.answer(false)}
        onClose={log.dropQuestion}
      />
      <DiscardDialog {...discarding} isAsking={visible && discarding.isAsking} />
    </>
  );
}
