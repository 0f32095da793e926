/*
 * Puts sample windows, popups and toasts behind buttons, with a save that is only acted out. The
 * windows are all rendered from the start and compare their name with one open value, while a
 * second value carries the pretended save for the two sheets that have one. Closing goes through a
 * single function that resets both. Popups and toasts use no state here: they are shown by calls
 * to the popup hook and to the toast handed in.
 */
import { NotebookPen, Pill, Trash2 } from 'lucide-react-native';
import { useState } from 'react';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { Field } from '@/ui/controls/Field';
import { useCustomPopup } from '@/ui/overlays/CustomPopupProvider';
import { BottomSheetFooter, MiravelBottomSheet } from '@/ui/overlays/MiravelBottomSheet';
import { MiravelDialog } from '@/ui/overlays/MiravelDialog';
import { Modal, ModalBackdrop, ModalBody, ModalContent, ModalFooter, ModalHeader } from '@/ui/overlays/Modal';
import { SheetFrame } from '@/ui/overlays/SheetFrame';
import type { Toast } from '@/ui/overlays/useToast';
import { Heading } from '@/ui/text/Heading';
import { Text } from '@/ui/text/Text';
import { Specimen } from './Specimen';

/**
 * Each name is button label, React key and value of the open state in one. Two components serve
 * two names each: the dialog also appears as 'Long dialog' and the bottom sheet as 'Loading
 * sheet', so a new name needs a matching condition in the markup below.
 */
const WINDOWS = ['SheetFrame', 'MiravelDialog', 'Long dialog', 'Bottom sheet', 'Loading sheet', 'Modal'] as const;
/**
 * These go to popup.show as the type, so each must be one that the provider accepts.
 */
const POPUPS = ['info', 'success', 'warning', 'error', 'confirm'] as const;
const TOASTS = ['success', 'error', 'info', 'warning'] as const;
/**
 * Long enough to see the busy state of the confirm button before the error takes its place.
 */
const PRETENDED_SAVE_MS = 1200;

export function Overlays({ toast }: { toast: Toast }) {
  const { pick } = useLanguage();
  const popup = useCustomPopup();
  // A single name rather than a flag per window, so two windows can't be open at once. Undefined
  // means none.
  const [open, setOpen] = useState<(typeof WINDOWS)[number]>();
  // Undefined while nothing has been tried. There is no value for success, because the sample save
  // ends in failure.
  const [saving, setSaving] = useState<'busy' | 'failed'>();
  const title = pick('Delete this period?', 'यह पीरियड हटाएं?');
  // The space at the end keeps the sentences apart when the long dialog repeats the text 40 times.
  const message = pick(
    'Your predictions will be worked out again without it. ',
    'आपके अनुमान इसके बिना दोबारा बनाए जाएंगे। ',
  );
  const saveLabel = pick('Save', 'सहेजें');
  // Derived from saving, so a second try, which sets 'busy' again, takes the old error away at
  // once.
  const errorMessage =
    saving === 'failed' ? pick('Not saved. Please try again.', 'सहेजा नहीं गया। फिर से कोशिश करें।') : null;

  // The saving state is shared between the sheets, so it is cleared along with the name; otherwise
  // an error from one would greet her in the next.
  function close() {
    setOpen(undefined);
    setSaving(undefined);
  }

  // Runs from busy to failed after 1200 ms and leaves the sheet open, so that the error message
  // shows in place.
  function failToSave() {
    setSaving('busy');
    setTimeout(() => setSaving('failed'), PRETENDED_SAVE_MS);
  }

  // The dialog and the modal confirm by closing alone; only SheetFrame and the bottom sheet go
  // through failToSave.
  return (
    <>
      <Specimen name="Windows" inRow>
        {WINDOWS.map((name) => (
          <Button key={name} variant="secondary" label={name} onPress={() => setOpen(name)} />
        ))}
      </Specimen>
      <Specimen name="Popup" inRow>
        {POPUPS.map((type) => (
          <Button
            key={type}
            variant="secondary"
            label={`${type} popup`}
            onPress={() => popup.show({ type, title, message })}
          />
        ))}
      </Specimen>
      <Specimen name="Toast" inRow>
        {TOASTS.map((type) => (
          <Button
            key={type}
            variant="secondary"
            haptic="none"
            label={`${type} toast`}
            onPress={() => toast.show(message, type)}
          />
        ))}
      </Specimen>

      <SheetFrame
        visible={open === 'SheetFrame'}
        onClose={close}
        icon={Pill}
        title={pick('New to-do', 'नया कार्य')}
        subtitle={pick('With a daily reminder', 'रोज़ के रिमाइंडर के साथ')}
        confirmLabel={saveLabel}
        onConfirm={failToSave}
        busy={saving === 'busy'}
        errorMessage={errorMessage}
      >
        <Field label={pick('Title', 'शीर्षक')} placeholder={pick('Take iron', 'आयरन लें')} />
      </SheetFrame>
      <MiravelDialog
        visible={open === 'MiravelDialog' || open === 'Long dialog'}
        onClose={close}
        destructive
        icon={Trash2}
        title={title}
        description={message.repeat(open === 'Long dialog' ? 40 : 1)}
        confirmLabel={pick('Delete', 'हटाएं')}
        onConfirm={close}
      />
      <MiravelBottomSheet
        visible={open === 'Bottom sheet' || open === 'Loading sheet'}
        onClose={close}
        icon={NotebookPen}
        title={pick('Daily log', 'दैनिक लॉग')}
        subtitle={pick('Today', 'आज')}
        isLoading={open === 'Loading sheet'}
        errorMessage={errorMessage}
        footer={
          <BottomSheetFooter
            primaryTitle={saveLabel}
            primaryLoading={saving === 'busy'}
            onPrimaryPress={failToSave}
            secondaryTitle={pick('Cancel', 'रद्द करें')}
            onSecondaryPress={close}
          />
        }
      >
        <Field label={pick('Notes', 'नोट्स')} multiline />
      </MiravelBottomSheet>
      <Modal isOpen={open === 'Modal'} onClose={close}>
        <ModalBackdrop />
        <ModalContent>
          <ModalHeader>
            <Heading size="md">{title}</Heading>
          </ModalHeader>
          <ModalBody>
            <Text className="text-sm text-muted-foreground">{message}</Text>
          </ModalBody>
          <ModalFooter>
            <Button label={pick('OK', 'ठीक है')} onPress={close} />
          </ModalFooter>
        </ModalContent>
      </Modal>
    </>
  );
}
