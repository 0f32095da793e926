import { CircleAlert } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { EmptyState } from '@/ui/display/EmptyState';
import { Notice } from '@/ui/display/Notice';
import { Label } from '@/ui/text/Label';
import { Text } from '@/ui/text/Text';

/** A recovery answer is shown while typed, but the keyboard must neither correct nor learn it. */
export const ANSWER_FIELD = { autoCapitalize: 'none', autoCorrect: false, autoComplete: 'off' } as const;

export function QuestionBox({ label, question }: { label: string; question: string }) {
  return (
    <View className="gap-1 rounded-2xl bg-accent p-4">
      <Label className="text-[11px] font-bold uppercase tracking-wider text-accent-foreground">{label}</Label>
      <Text className="font-semibold">{question}</Text>
    </View>
  );
}

type CautionProps = { message: string; goOnLabel: string; onGoOn: () => void };

/** A warning with a button of its own, so that a double tap on the form's button can't pass it. */
export function Caution({ message, goOnLabel, onGoOn }: CautionProps) {
  return (
    <Notice tone="warning" message={message}>
      <Button
        label={goOnLabel}
        variant="outline"
        tone="warning"
        size="sm"
        className="mt-2 self-start"
        onPress={() => onGoOn()}
      />
    </Notice>
  );
}

/** Stands in place of what a failed read would show as "nothing set". */
export function ReadFailure({ onRetry }: { onRetry: () => void }) {
  const { pick } = useLanguage();
  return (
    <EmptyState
      icon={CircleAlert}
      tone="warning"
      title={pick("This couldn't be read just now", 'यह अभी पढ़ा नहीं जा सका')}
      message={pick('Nothing has been lost.', 'आपका कोई डेटा नहीं खोया है।')}
    >
      <Button label={pick('Try again', 'फिर से कोशिश करें')} variant="soft" onPress={() => onRetry()} />
    </EmptyState>
  );
}
