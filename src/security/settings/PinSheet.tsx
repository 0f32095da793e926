import { LockKeyhole, ShieldCheck } from 'lucide-react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { AppLockState, AuthMethod } from '@/storage/types';
import { Button } from '@/ui/controls/Button';
import { Notice } from '@/ui/display/Notice';
import { SheetFrame } from '@/ui/overlays/SheetFrame';
import { PinFields } from '../forms/PinFields';
import { type Refusal, useForm } from '../forms/useForm';
import { PIN_LENGTH } from '../lock/lockRules';
import { LockService } from '../lock/lockService';
import type { Saving } from './SecurityCard';

const SHORT_PIN = { en: 'Enter a 4-digit PIN', hi: '4 अंकों का पिन दर्ज करें' };
const DIFFERENT_PINS = { en: 'PINs do not match', hi: 'पिन मेल नहीं खाते' };

export type PinSheetProps = Saving & {
  visible: boolean;
  lock: AppLockState;
  /** She has saved a recovery question, without which a forgotten PIN can't be reset. */
  hasWayBack: boolean;
  method: AuthMethod;
  onClose: () => void;
};

/** Turning the lock on leads here too, or a PIN that she has forgotten since would shut her out. */
export function PinSheet({ visible, lock, hasWayBack, method, toast, onSaved, onClose }: PinSheetProps) {
  const { pick, language } = useLanguage();
  const { values, refusal, type, ...form } = useForm({ pin: '', confirmation: '' });
  const hasPin = Boolean(lock.pinHash);

  function close() {
    onClose();
    form.clear();
  }

  async function finish(message: string): Promise<undefined> {
    close();
    await onSaved();
    toast.success(message);
  }

  async function handleSavePin(): Promise<Refusal> {
    if (values.pin.length !== PIN_LENGTH) return SHORT_PIN;
    if (values.confirmation !== values.pin) return DIFFERENT_PINS;
    await LockService.savePin(values.pin, method);
    return finish(pick('PIN saved', 'पिन सहेजा गया'));
  }

  async function keepEarlierPin(): Promise<Refusal> {
    await LockService.setEnabled(true);
    return finish(pick('App Lock enabled', 'ऐप लॉक सक्षम'));
  }

  const run = (save: () => Promise<Refusal>) =>
    form.submit(save, () => toast.error(pick('Failed to save PIN', 'पिन सहेजने में विफल')));
  const save = () => run(handleSavePin);

  return (
    <SheetFrame
      visible={visible}
      onClose={close}
      icon={LockKeyhole}
      title={hasPin && lock.enabled ? pick('Change PIN', 'पिन बदलें') : pick('Set 4-Digit PIN', '4-अंकीय पिन सेट करें')}
      confirmLabel={pick('Save PIN', 'सहेजें')}
      confirmIcon={ShieldCheck}
      busy={form.isBusy}
      onConfirm={save}
    >
      <PinFields
        labels={{ pin: pick('New PIN', 'नया पिन'), confirmation: pick('Confirm PIN', 'पिन की पुष्टि करें') }}
        typed={values}
        error={refusal?.[language]}
        onType={type}
        onSubmit={save}
      />
      {hasPin && !lock.enabled && (
        <Button
          label={pick('Keep my earlier PIN', 'पहले वाला पिन ही रखें')}
          variant="link"
          className="-my-2 self-center"
          disabled={form.isBusy}
          onPress={() => run(keepEarlierPin)}
        />
      )}
      {!hasWayBack && (
        <Notice
          tone="warning"
          message={pick(
            'A forgotten PIN can only be reset by your recovery question. You have saved none yet.',
            'भूला हुआ पिन सिर्फ़ आपके सुरक्षा प्रश्न से रीसेट होता है। आपने अभी कोई प्रश्न नहीं सहेजा है।',
          )}
        />
      )}
    </SheetFrame>
  );
}
