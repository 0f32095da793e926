import { PencilOff } from 'lucide-react-native';
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { MiravelDialog } from './MiravelDialog';

type DiscardQuestion = { isAsking: boolean; onStay: () => void; onDiscard: () => void };

/** `leave` closes a form at once, unless it holds something unsaved: then its `DiscardDialog` asks first. */
export function useLeaving(hasUnsaved: () => boolean, onLeave: () => void) {
  const [isAsking, setAsking] = useState(false);

  function leave() {
    if (!hasUnsaved()) return onLeave();
    Keyboard.dismiss();
    setAsking(true);
  }

  function onDiscard() {
    setAsking(false);
    onLeave();
  }

  const question: DiscardQuestion = { isAsking, onStay: () => setAsking(false), onDiscard };
  return [leave, question] as const;
}

export function DiscardDialog({
  isAsking,
  onStay,
  onDiscard,
  description,
}: DiscardQuestion & { description?: string }) {
  const { pick } = useLanguage();
  return (
    <MiravelDialog
      visible={isAsking}
      icon={PencilOff}
      isDestructive
      title={pick('Discard your changes?', 'बदलाव छोड़ दें?')}
      description={
        description ?? pick('What you have entered is not saved yet.', 'आपने जो दर्ज किया है, वह अभी सहेजा नहीं गया है।')
      }
      cancelText={pick('Stay', 'यहीं रहें')}
      confirmText={pick('Discard', 'छोड़ दें')}
      onConfirm={onDiscard}
      onClose={onStay}
    />
  );
}
