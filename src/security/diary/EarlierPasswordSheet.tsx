import { KeyRound } from 'lucide-react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { EncryptedNote } from '@/storage/types';
import { MiravelDialog } from '@/ui/overlays/MiravelDialog';
import { FieldInput } from '../forms/FieldInput';
import { type Refusal, useForm } from '../forms/useForm';
import { openNote } from '../passwords/keyring';
import { PasswordService } from '../passwords/passwordService';

const STILL_SHUT = { en: "That password doesn't open this note.", hi: 'इस पासवर्ड से यह नोट नहीं खुलता।' };

type EarlierPasswordSheetProps = {
  /** The note that none of her `passwords` opens. */
  note?: EncryptedNote;
  passwords: string[];
  /** She has more passwords now, whether or not one of them opens this note. */
  onPasswords: (passwords: string[]) => Promise<void>;
  onOpened: (passwords: string[]) => void;
  onFailure: () => void;
  onClose: () => void;
};

export function EarlierPasswordSheet(props: EarlierPasswordSheetProps) {
  const { note, passwords, onPasswords, onOpened, onFailure, onClose } = props;
  const { pick, language } = useLanguage();
  const { values, refusal, type, ...form } = useForm({ password: '' });

  async function tryPassword(): Promise<Refusal> {
    if (!note || !values.password) return undefined;
    const all = await PasswordService.addEarlierPassword(passwords, values.password, note.encryptedContent);
    if (!all) return STILL_SHUT;
    await onPasswords(all);
    if (!openNote(note.encryptedContent, all)) return STILL_SHUT;
    form.clear();
    onOpened(all);
  }

  const submit = () => form.submit(tryPassword, onFailure);

  return (
    <MiravelDialog
      visible={note !== undefined}
      onClose={() => {
        onClose();
        form.clear();
      }}
      icon={KeyRound}
      title={pick('Try an earlier password', 'पुराना पासवर्ड आज़माएं')}
      description={pick(
        'This note may have been written under an earlier password, or on another phone. Type that password exactly as it was; you need to do so only once.',
        'हो सकता है यह नोट किसी पुराने पासवर्ड से या दूसरे फ़ोन पर लिखा गया हो। वह पासवर्ड ठीक वैसा ही लिखें; यह केवल एक बार करना होगा।',
      )}
      confirmLabel={pick('Open note', 'नोट खोलें')}
      confirmDisabled={!values.password}
      busy={form.isBusy}
      onConfirm={submit}
    >
      <FieldInput
        isPassword
        label={pick('Earlier Password', 'पुराना पासवर्ड')}
        value={values.password}
        error={refusal?.[language]}
        onChangeText={(password) => type({ password })}
        onSubmitEditing={submit}
      />
    </MiravelDialog>
  );
}
