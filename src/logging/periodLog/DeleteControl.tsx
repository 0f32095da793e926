import { Trash2 } from 'lucide-react-native';
import { useState } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Button } from '@/ui/controls/Button';
import { useTone } from '@/ui/look/tones';
import { DoubleTapGuard } from '@/ui/overlays/sheet/StrayTapGuard';
import { Text } from '@/ui/text/Text';

type DeleteControlProps = { busy: boolean; disabled: boolean; onAsk: () => void; onDelete: () => void };

/** A button that turns into the question whether she means it. */
export function DeleteControl({ busy, disabled, onAsk, onDelete }: DeleteControlProps) {
  const { pick } = useLanguage();
  const { soft, border, text } = useTone('destructive');
  const [isAsking, setAsking] = useState(false);

  if (!isAsking) {
    return (
      <Button
        label={pick('Delete Record', 'रिकॉर्ड हटाएं')}
        icon={Trash2}
        variant="ghost"
        tone="destructive"
        haptic="warning"
        onPress={() => {
          onAsk();
          setAsking(true);
        }}
      />
    );
  }
  return (
    <View className="gap-3 rounded-2xl border p-3" style={{ backgroundColor: soft, borderColor: border }}>
      <DoubleTapGuard />
      <Text accessibilityRole="alert" size="sm" bold className="text-center" style={{ color: text }}>
        {pick('Delete this record?', 'क्या आप यह रिकॉर्ड हटाना चाहते हैं?')}
      </Text>
      <View className="flex-row gap-2">
        <Button
          label={pick('Cancel', 'रद्द करें')}
          variant="secondary"
          className="flex-1"
          onPress={() => setAsking(false)}
        />
        <Button
          label={pick('Delete', 'हटाएं')}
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
