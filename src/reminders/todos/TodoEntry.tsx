import { Plus } from 'lucide-react-native';
import { type RefObject, useState } from 'react';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Chip } from '@/ui/controls/Chip';
import { Field } from '@/ui/controls/Field';
import { MiravelIconButton } from '@/ui/controls/MiravelIconButton';
import { Card } from '@/ui/display/Card';
import { Haptics } from '@/ui/motion/haptics';
import type { TodoCategory } from '../todoService';
import { TODO_CATEGORIES } from './todoCatalog';

type TodoEntryProps = {
  /** What stands in the field. A second tap can come before the emptied field is drawn. */
  typed: RefObject<string>;
  /** Tells whether the to-do was stored. */
  onAdd: (title: string, category: TodoCategory) => Promise<boolean>;
};

export function TodoEntry({ typed, onAdd }: TodoEntryProps) {
  const { language, pick } = useLanguage();
  const [category, setCategory] = useState<TodoCategory>('wellness');
  const [text, setText] = useState('');

  function type(next: string) {
    typed.current = next;
    setText(next);
  }

  async function add() {
    const title = typed.current.trim();
    if (!title) return;
    Haptics.selection();
    type('');
    if (!(await onAdd(title, category))) type(`${title} ${typed.current}`.trim());
  }

  return (
    <Card className="gap-3 rounded-3xl">
      <View className="flex-row items-center gap-2">
        <Field
          className="flex-1"
          inputClassName="web:text-ellipsis"
          placeholder={pick('Add a daily task or reminder...', 'नया कार्य लिखें...')}
          value={text}
          returnKeyType="done"
          submitBehavior="submit"
          blurOnSubmit={false}
          onChangeText={type}
          onSubmitEditing={add}
        />
        <MiravelIconButton
          accessibilityLabel={pick('Add task', 'कार्य जोड़ें')}
          icon={Plus}
          variant="primary"
          size="lg"
          className="rounded-2xl"
          haptic="none"
          onPress={add}
        />
      </View>
      <View className="flex-row flex-wrap gap-2">
        {TODO_CATEGORIES.map((one) => (
          <Chip
            key={one.id}
            label={one[language]}
            size="sm"
            variant="soft"
            selected={one.id === category}
            onPress={() => setCategory(one.id)}
          />
        ))}
      </View>
    </Card>
  );
}
