import { Droplet, Trash2 } from 'lucide-react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { useToday } from '@/ui/lifecycle/useToday';
import { MiravelDialog } from '@/ui/overlays/MiravelDialog';
import { type PeriodQuestion, type Wording, wordingOf } from './questions';

type QuestionDialogProps = {
  question: PeriodQuestion | undefined;
  onAgree: () => void;
  /** For the answer that starts no period. */
  onOther?: () => void;
  onClose: () => void;
};

const NO_WORDING: Wording = { title: '', description: '', confirmText: '' };

export function QuestionDialog({ question, onAgree, onOther, onClose }: QuestionDialogProps) {
  const { language } = useLanguage();
  const today = useToday();
  const isDestructive = question?.kind === 'delete';
  const { confirmText, otherText, ...wording } = question ? wordingOf(question, language, today) : NO_WORDING;
  const answers = onOther && otherText && (
    <>
      <Button label={confirmText} variant="soft" size="lg" onPress={onAgree} />
      <Button label={otherText} size="lg" onPress={onOther} />
    </>
  );
  return (
    <MiravelDialog
      {...wording}
      visible={question !== undefined}
      icon={isDestructive ? Trash2 : Droplet}
      isDestructive={isDestructive}
      footer={answers}
      confirmText={answers ? undefined : confirmText}
      onConfirm={onAgree}
      onClose={onClose}
    />
  );
}
