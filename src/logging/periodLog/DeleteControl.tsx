import { Trash2 } from 'lucide-react-native';
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { page } from '@/platform/page';
import type { PeriodLog } from '@/storage/types';
import { Button } from '@/ui/controls/Button';
import { useToday } from '@/ui/lifecycle/useToday';
import { useTone } from '@/ui/look/tones';
import { Text } from '@/ui/text/Text';
import { wordingOf } from '../shared/questions';

type DeleteControlProps = {
  period: PeriodLog;
  busy: boolean;
  disabled: boolean;
  onAsk: () => void;
  onDelete: () => void;
};

/** A button that turns into the question whether she means it. Above it she may have logged a single day. */
export function DeleteControl({ period, busy, disabled, onAsk, onDelete }: DeleteControlProps) {
  const { language, pick } = useLanguage();
  const question = { kind: 'delete', period, day: period.startDate } as const;
  const { askText = '', title, description, confirmText } = wordingOf(question, language, useToday());
  const { soft, border, text } = useTone('destructive');
  const [isAsking, setAsking] = useState(false);
  const place = useRef<View>(null);

  /** The pressed button goes, and would take a keyboard's focus along. */
  function ask(wanted: boolean) {
    page.focusOn(place.current);
    setAsking(wanted);
  }

  if (!isAsking) {
    return (
      <View ref={place}>
        <Button
          label={askText}
          icon={Trash2}
          variant="ghost"
          tone="destructive"
          haptic="warning"
          onPress={() => {
            onAsk();
            ask(true);
          }}
        />
      </View>
    );
  }
  return (
    <View ref={place} className="gap-3 rounded-2xl border p-3" style={{ backgroundColor: soft, borderColor: border }}>
      <View accessibilityRole="alert" className="gap-1">
        <Text size="sm" bold className="text-center" style={{ color: text }}>
          {title}
        </Text>
        <Text size="sm" className="text-center" style={{ color: text }}>
          {description}
        </Text>
      </View>
      <View className="flex-row gap-2">
        <Button label={pick('Cancel', 'रद्द करें')} variant="secondary" className="flex-1" onPress={() => ask(false)} />
        <Button
          label={confirmText}
          variant="destructive"
          className="flex-1"
          haptic="none"
          busy={busy}
          disabled={disabled}
          onPress={onDelete}
        />
      </View>
    </View>
  );
}
