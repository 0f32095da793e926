import { PencilOff } from 'lucide-react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { DiscardQuestion } from '../lifecycle/useLeaving';
import { MiravelDialog } from './MiravelDialog';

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
