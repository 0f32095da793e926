import { useRef } from 'react';
import { type GestureResponderEvent, View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Chip } from '@/ui/controls/Chip';
import { DOUBLE_TAP_MS } from '@/ui/lifecycle/useOneAtATime';
import { SectionTitle } from '@/ui/text/SectionTitle';
import type { TodoCategory } from '../todoService';
import { TODO_QUICK_SUGGESTIONS } from './todoCatalog';

/** How far apart the two halves of a double tap may land. */
const REACH = 24;

export function QuickSuggestions({ onAdd }: { onAdd: (title: string, category: TodoCategory) => void }) {
  const { language, pick } = useLanguage();
  const lastTap = useRef({ x: Number.NaN, y: Number.NaN, at: 0 });

  /** Known by its spot, since the list above has grown and another suggestion has slid under her finger. */
  function isSecondHalf(event?: GestureResponderEvent): boolean {
    const { pageX: x = Number.NaN, pageY: y = Number.NaN } = event?.nativeEvent ?? {};
    const before = lastTap.current;
    lastTap.current = { x, y, at: Date.now() };
    return Date.now() - before.at < DOUBLE_TAP_MS && Math.hypot(x - before.x, y - before.y) < REACH;
  }

  return (
    <View className="gap-2">
      <SectionTitle>{pick('Quick Add Suggestions', 'त्वरित सुझाव')}</SectionTitle>
      <View className="flex-row flex-wrap gap-2">
        {TODO_QUICK_SUGGESTIONS.map((one) => (
          <Chip
            key={one.en}
            label={`+ ${one[language]}`}
            size="sm"
            onPress={(event) => isSecondHalf(event) || onAdd(one[language], one.category)}
          />
        ))}
      </View>
    </View>
  );
}
