import { Check, Pencil, Plus } from 'lucide-react-native';
import { useEffect, useEffectEvent, useState } from 'react';
import { isDateKey, readableDate } from '@/base/dates';
import type { Bilingual } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { page } from '@/platform/page';
import { StorageService } from '@/storage/storageService';
import { useLeaving } from '@/ui/lifecycle/useLeaving';
import { useToday } from '@/ui/lifecycle/useToday';
import { DiscardDialog } from '@/ui/overlays/DiscardDialog';
import { SheetFrame } from '@/ui/overlays/SheetFrame';
import type { Toast } from '@/ui/overlays/useToast';
import { changedFields } from '../forms/changedFields';
import { type Refusal, useForm } from '../forms/useForm';
import { DiaryFormFields } from './DiaryFormFields';
import { type Draft, draftOf, isUnsaved, NEW_DRAFT, type OpenedNote, storedTitleOf } from './notes';
import type { WaitingDraft, WaitingDrafts } from './waitingDrafts';

const SHEETS = {
  create: {
    icon: Plus,
    title: { en: 'New Diary Note', hi: 'नई डायरी प्रविष्टि' },
    line: { en: 'Encrypted personal thoughts & notes', hi: 'सुरक्षित निजी विचार एवं नोट्स' },
    placeholder: { en: 'Write your secret notes here...', hi: 'यहाँ अपने विचार या व्यक्तिगत डायरी लिखें...' },
    save: { en: 'Save Encrypted', hi: 'सहेजें' },
    incomplete: { en: 'Please enter both a title and note content.', hi: 'कृपया शीर्षक और सामग्री दोनों दर्ज करें।' },
  },
  edit: {
    icon: Pencil,
    title: { en: 'Edit Entry', hi: 'प्रविष्टि संपादित करें' },
    line: { en: 'Category, mood & encrypted notes', hi: 'श्रेणी, मूड एवं एन्क्रिप्टेड नोट्स' },
    placeholder: { en: 'Write your note content here...', hi: 'यहाँ अपने विचार या नोट्स लिखें...' },
    save: { en: 'Save', hi: 'परिवर्तन सहेजें' },
    incomplete: { en: 'Title and content cannot be empty.', hi: 'शीर्षक और सामग्री खाली नहीं हो सकते।' },
  },
};

const NO_DATE = { en: 'Enter a valid date as YYYY-MM-DD.', hi: 'मान्य तारीख YYYY-MM-DD के रूप में दर्ज करें।' };

export type WholeDraft = Required<Draft>;
type Common = { showToast: Toast['show']; onSaved: (saved: WholeDraft) => Promise<void>; onClose: () => void };
type NoteEditorProps = Common & {
  isCreating: boolean;
  edited?: OpenedNote;
  passphrase: string;
  waiting: WaitingDrafts;
  /** The note as it is stored now, unless it is gone or shut. */
  reopen: (id: string) => OpenedNote | undefined;
};

/** The sheet for a new note and the one for a stored note, each with a form of its own. */
export function NoteEditor({ isCreating, edited, passphrase, waiting, reopen, ...common }: NoteEditorProps) {
  // Each opening of the edit sheet starts from the note, but for one that comes with the diary. It is held on
  // while the sheet slides away.
  const [editing, setEditing] = useState({ opening: 0, opened: edited });
  if (edited && edited !== editing.opened) setEditing({ opening: editing.opening + 1, opened: edited });
  const { opening, opened } = editing;

  const fieldsOf = ({ date, title, content, category, mood }: WholeDraft) =>
    [storedTitleOf(date, title), content.trim(), passphrase, category, mood] as const;

  async function handleCreateNote(draft: WholeDraft): Promise<Bilingual> {
    await StorageService.saveEncryptedNote(...fieldsOf(draft));
    return {
      en: `Diary note for ${readableDate(draft.date, 'en')} encrypted & saved!`,
      hi: 'डायरी नोट एन्क्रिप्ट एवं सहेजा गया!',
    };
  }

  async function handleSaveEditedNote(before: OpenedNote, typed: WholeDraft): Promise<Bilingual> {
    // A sync may have changed or deleted the note while she was writing.
    const { note, text } = reopen(before.note.id) ?? before;
    const changes = changedFields<Draft>(draftOf(before.note, before.text), typed);
    const { date = typed.date, ...rest } = { ...draftOf(note, text), ...changes };
    const draft = { ...rest, date };
    if (!(await StorageService.updateEncryptedNote(note.id, ...fieldsOf(draft)))) return handleCreateNote(draft);
    return {
      en: `Diary entry for ${readableDate(draft.date, 'en')} updated & re-encrypted!`,
      hi: 'डायरी प्रविष्टि अपडेट हो गई!',
    };
  }

  return (
    <>
      <NoteSheet
        {...common}
        kind="create"
        visible={isCreating}
        first={waiting.create?.draft ?? NEW_DRAFT}
        store={handleCreateNote}
        onTakenDown={waiting.keep}
      />
      {opened && (
        <NoteSheet
          {...common}
          key={opening}
          kind="edit"
          visible={edited !== undefined}
          first={(opening === 0 && waiting.edit?.draft) || draftOf(opened.note, opened.text)}
          stored={draftOf(opened.note, opened.text)}
          store={(draft) => handleSaveEditedNote(opened, draft)}
          onTakenDown={(left) => left.isSheetOpen && waiting.keep({ ...left, edited: opened })}
        />
      )}
    </>
  );
}

type NoteSheetProps = Common & {
  kind: keyof typeof SHEETS;
  visible: boolean;
  first: Draft;
  /** The note that is edited. A new note's text outlasts the closing of its sheet; changes to this one don't. */
  stored?: Draft;
  /** Gives what the toast then says. */
  store: (draft: WholeDraft) => Promise<Bilingual>;
  /** The diary has gone, by the lock's hand or hers. */
  onTakenDown: (left: WaitingDraft) => void;
};

function NoteSheet({ kind, visible, first, stored, store, onTakenDown, showToast, onSaved, onClose }: NoteSheetProps) {
  const { t, language } = useLanguage();
  const today = useToday();
  const { values, refusal, type, submit, isBusy } = useForm(first);
  const isWritten = Boolean(values.title || values.content);
  // A note keeps the day on which she began it, though she may save it after midnight.
  const [begunOn, setBegunOn] = useState(today);
  if (!isWritten && begunOn !== today) setBegunOn(today);
  const draft = { ...values, date: values.date ?? begunOn };
  const texts = SHEETS[kind];
  const hasUnsaved = () => visible && stored !== undefined && isUnsaved(values, stored);
  const [close, discarding] = useLeaving(hasUnsaved, onClose, { outliveLinks: true });

  // A new note waits for her in the app's memory, which a browser that closes the page clears.
  const isNewNoteWritten = useEffectEvent(() => stored === undefined && isWritten);
  useEffect(() => page.guard(() => isNewNoteWritten()), []);

  const handOver = useEffectEvent(() => {
    if (visible || isWritten) onTakenDown({ draft: isWritten ? draft : values, isSheetOpen: visible });
  });
  useEffect(() => () => handOver(), []);

  async function save(): Promise<Refusal> {
    if (!draft.title.trim() || !draft.content.trim()) return void showToast(texts.incomplete[language], 'error');
    const date = draft.date.trim();
    if (!isDateKey(date)) return NO_DATE;
    const done = await store({ ...draft, date });
    // A date that has waited with this note isn't meant for the next one.
    type({ title: '', content: '', mood: '', date: values.date === first.date ? undefined : values.date });
    onClose();
    await onSaved({ ...draft, date });
    showToast(done[language], 'success');
  }

  return (
    <>
      <SheetFrame
        visible={visible}
        onClose={close}
        icon={texts.icon}
        title={texts.title[language]}
        subtitle={texts.line[language]}
        errorMessage={refusal?.[language]}
        confirmLabel={texts.save[language]}
        confirmIcon={Check}
        confirmHaptic="none"
        busy={isBusy}
        onConfirm={() => submit(save, () => showToast(t('errors.notSaved'), 'error'))}
      >
        <DiaryFormFields draft={draft} contentPlaceholder={texts.placeholder[language]} onChange={type} />
      </SheetFrame>
      <DiscardDialog {...discarding} />
    </>
  );
}
