import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Chip } from '@/ui/controls/Chip';
import { SectionTitle } from '@/ui/text/SectionTitle';
import type { TodoCategory } from '../todoService';
import { TODO_QUICK_SUGGESTIONS } from './todoCatalog';

export function QuickSuggestions({ onAdd }: { onAdd: (title: string, category: TodoCategory) => void }) {
  const { language, pick } = useLanguage();
  return (
    <View className="gap-2">
      <SectionTitle>{pick('Quick Add Suggestions', 'त्वरित सुझाव')}</SectionTitle>
      <View className="flex-row flex-wrap gap-2">
        {TODO_QUICK_SUGGESTIONS.map((one) => (
          <Chip
            key={one.en}
            label={`+ ${one[language]}`}
            size="sm"
            onPress={() => onAdd(one[language], one.category)}
          />
        ))}
      </View>
    </View>
  );
}
