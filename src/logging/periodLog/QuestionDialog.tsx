import { Droplet, Trash2 } from 'lucide-react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { MiravelDialog } from '@/ui/overlays/MiravelDialog';
import { type PeriodQuestion, wordingOf } from './questions';

type QuestionDialogProps = {
  question: PeriodQuestion | undefined;
  onAgree: () => void;
  /** A third answer: it is the period that she has logged already. */
  onSamePeriod?: () => void;
  onClose: () => void;
};

const NO_WORDING = { title: '', confirmText: '' };

export function QuestionDialog({ question, onAgree, onSamePeriod, onClose }: QuestionDialogProps) {
  const { language, pick } = useLanguage();
  const isDestructive = question?.kind === 'delete';
  const { confirmText, ...wording } = question ? wordingOf(question, language) : NO_WORDING;
  return (
    <MiravelDialog
      {...wording}
      visible={question !== undefined}
      icon={isDestructive ? Trash2 : Droplet}
      isDestructive={isDestructive}
      isQuestion
      footer={onSamePeriod && <Button label={confirmText} variant="soft" size="lg" onPress={onAgree} />}
      confirmText={onSamePeriod ? pick('Same period', 'वही पीरियड') : confirmText}
      onConfirm={onSamePeriod ?? onAgree}
      onClose={onClose}
    />
  );
}
