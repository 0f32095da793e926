/*
 * Shows the diary once a password has opened it, and routes what she does to the list, the reader,
 * the editor, the earlier-password sheet or the delete question. One `sheet` state decides which
 * overlay is up, so two can't show at once. Notes arrive encrypted and are decrypted one at a
 * time; one that no known password opens goes through the earlier-password sheet and back into the
 * same `open`. Pinning, favoriting and deleting write to the store, load the notes again and end
 * in a toast.
 */
import { Plus, Trash2 } from 'lucide-react-native';
import { useState } from 'react';
import { useLanguage } from '@/i18n/LanguageProvider';
import { StorageService } from '@/storage/storageService';
import type { EncryptedNote, SecuritySettings } from '@/storage/types';
import { MiravelIconButton } from '@/ui/controls/MiravelIconButton';
import { endTapRun } from '@/ui/controls/tapRun';
import { Notice } from '@/ui/display/Notice';
import { MiravelDialog } from '@/ui/overlays/MiravelDialog';
import type { Toast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import { doesAnswerRecover, type Keyring, openNote } from '../passwords/keyring';
import { savedQuestionOf } from '../passwords/passwordRules';
import { EarlierPasswordSheet } from './EarlierPasswordSheet';
import type { NoteAction } from './NoteCard';
import { NoteEditor, type WholeDraft } from './NoteEditor';
import { NoteList } from './NoteList';
import { NoteReader } from './NoteReader';
import { isShownBy, NO_FILTER, type OpenedNote, storedTitleOf } from './notes';
import { useWaitingDrafts, type WaitingDrafts } from './waitingDrafts';

type OpenDiaryProps = {
  settings: SecuritySettings;
  notes: EncryptedNote[];
  ring: Keyring;
  /** The password in force. */
  passphrase: string;
  toast: Toast;
  /**
   * Takes the whole list, not just the addition: the screen replaces the passwords it holds with
   * this one.
   */
  onPasswords: (passwords: string[]) => Promise<void>;
  /** Loads the notes again; their writes send no notice. */
  onChanged: () => Promise<void>;
  onBack: () => void;
};

type Purpose = 'read' | 'edit';

/**
 * Undefined means that no sheet is up. Reading and editing carry the decrypted text, while `shut`
 * and `delete` need only the encrypted note.
 */
type Sheet =
  | { kind: 'create' }
  | ({ kind: Purpose } & OpenedNote)
  | { kind: 'shut'; note: EncryptedNote; purpose: Purpose }
  | { kind: 'delete'; note: EncryptedNote };

/**
 * A waiting edit wins over a waiting new note and opens again in any case. A new note opens by
 * itself only if its sheet was up when the diary was taken down.
 */
function firstSheetOf({ create, edit }: WaitingDrafts): Sheet | undefined {
  if (edit?.edited) return { ...edit.edited, kind: 'edit' };
  return create?.isSheetOpen ? { kind: 'create' } : undefined;
}

export function OpenDiary({
  settings,
  notes,
  ring,
  passphrase,
  toast,
  onPasswords,
  onChanged,
  onBack,
}: OpenDiaryProps) {
  const { t, pick } = useLanguage();
  const known = ring.passwords;
  const waiting = useWaitingDrafts(known, passphrase);
  // Evaluated on the first render only, so a draft that waited can't open its sheet a second time.
  const [sheet, setSheet] = useState(() => firstSheetOf(waiting));
  const [filter, setFilter] = useState(NO_FILTER);
  const close = () => setSheet(undefined);
  const showToast = toast.show;
  const isAnswerUseless = savedQuestionOf(settings) !== undefined && !doesAnswerRecover(ring, settings);

  // `tried` is passed when an earlier password has just been given, since `known` in that render
  // doesn't hold it yet. On failure the purpose is kept in the sheet, so that the right password
  // leads on to reading or editing, whichever she asked for.
  function open(note: EncryptedNote, purpose: Purpose, tried = known) {
    const text = openNote(note.encryptedContent, tried);
    if (text) return setSheet({ kind: purpose, note, text });
    setSheet({ kind: 'shut', note, purpose });
    const failure = purpose === 'read' ? 'Decryption failed. Invalid password session.' : 'Decryption failed.';
    showToast(pick(failure, 'डिक्रिप्शन विफल।'), 'error');
  }

  // Looks in the latest `notes`, so it gives the text as a sync may have left it. Undefined means
  // that the note is gone or that no known password opens it.
  function reopen(id: string): OpenedNote | undefined {
    const note = notes.find((one) => one.id === id);
    const text = note && openNote(note.encryptedContent, known);
    return text ? { note, text } : undefined;
  }

  /** A filter that would hide what she has just written gives way. */
  function showSaved({ date, title, category }: WholeDraft): Promise<void> {
    // An edited note counts as a favorite here and a new one doesn't, so "Favorites only" is
    // lifted for a new note but stays on after an edit.
    const saved = { title: storedTitleOf(date, title), category, isFavorite: sheet?.kind === 'edit' };
    if (!isShownBy(filter, saved)) setFilter(NO_FILTER);
    return onChanged();
  }

  // `kind` comes after the spread, because the reader is given the whole sheet, whose own `read`
  // would otherwise win.
  const handleStartEdit = (opened: OpenedNote) => setSheet({ ...opened, kind: 'edit' });

  // The write has already started when it is passed in. The reload waits for it, and the last step
  // handles a rejection of either, so callers can drop the promise with `void`.
  function report(write: Promise<void>, done: string) {
    endTapRun();
    return write.then(onChanged).then(
      () => showToast(done, 'info'),
      () => showToast(t('errors.notSaved'), 'error'),
    );
  }

  const handleTogglePin = (id: string) =>
    report(StorageService.togglePinEncryptedNote(id), pick('Note pin status updated.', 'पिन स्थिति अपडेट हुई।'));

  const handleToggleFavorite = (id: string) =>
    report(StorageService.toggleFavoriteEncryptedNote(id), pick('Favorite status updated.', 'पसंदीदा स्थिति अपडेट हुई।'));

  const handleDeleteNote = (id: string) =>
    report(StorageService.deleteEncryptedNote(id), pick('Encrypted note permanently deleted.', 'नोट हटा दिया गया।'));

  // What is left after the first three actions is `read` or `edit`, which `open` takes as its
  // purpose.
  function act(action: NoteAction, note: EncryptedNote) {
    if (action === 'pin') void handleTogglePin(note.id);
    else if (action === 'favorite') void handleToggleFavorite(note.id);
    else if (action === 'delete') setSheet({ kind: 'delete', note });
    else open(note, action);
  }

  return (
    <Page
      title={t('diary.title')}
      onBack={onBack}
      scrollable={false}
      className="pt-0"
      rightSlot={
        <MiravelIconButton
          icon={Plus}
          variant="primary"
          className="-my-0.5"
          accessibilityLabel={pick('New Entry', 'नई प्रविष्टि')}
          onPress={() => setSheet({ kind: 'create' })}
        />
      }
    >
      <NoteList
        notes={notes}
        filter={filter}
        onFilter={(change) => setFilter({ ...filter, ...change })}
        warning={isAnswerUseless && <UselessAnswerNotice />}
        onAction={act}
        onCreate={() => setSheet({ kind: 'create' })}
      />
      <NoteReader opened={sheet?.kind === 'read' ? sheet : undefined} onEdit={handleStartEdit} onClose={close} />
      <NoteEditor
        isCreating={sheet?.kind === 'create'}
        edited={sheet?.kind === 'edit' ? sheet : undefined}
        passphrase={passphrase}
        waiting={waiting}
        reopen={reopen}
        showToast={showToast}
        onSaved={showSaved}
        onClose={close}
      />
      <EarlierPasswordSheet
        note={sheet?.kind === 'shut' ? sheet.note : undefined}
        passwords={known}
        onPasswords={onPasswords}
        onOpened={(all) => sheet?.kind === 'shut' && open(sheet.note, sheet.purpose, all)}
        onFailure={() => showToast(t('errors.notSaved'), 'error')}
        onClose={close}
      />
      <MiravelDialog
        visible={sheet?.kind === 'delete'}
        onClose={close}
        destructive
        icon={Trash2}
        title={pick('Delete Diary Note?', 'डायरी नोट हटाएं?')}
        description={pick(
          'This encrypted diary note will be permanently deleted and cannot be recovered.',
          'यह एन्क्रिप्टेड नोट स्थायी रूप से हटा दिया जाएगा और इसे पुनर्प्राप्त नहीं किया जा सकेगा।',
        )}
        confirmLabel={pick('Delete', 'स्थायी रूप से हटाएं')}
        confirmHaptic="heavy"
        onConfirm={() => {
          // Closing first is fine: `sheet` is this render's constant and still names the note on
          // the next line.
          close();
          if (sheet?.kind === 'delete') void handleDeleteNote(sheet.note.id);
        }}
      />
    </Page>
  );
}

function UselessAnswerNotice() {
  const { pick } = useLanguage();
  return (
    <Notice
      tone="warning"
      message={pick(
        'Your recovery answer recovers no notes. To mend that, save the question again with your password, under Profile › Security.',
        'आपके सुरक्षा उत्तर से नोट्स वापस नहीं मिलेंगे। इसे ठीक करने के लिए प्रोफ़ाइल › सुरक्षा में प्रश्न को अपने पासवर्ड के साथ फिर से सहेजें।',
      )}
    />
  );
}
