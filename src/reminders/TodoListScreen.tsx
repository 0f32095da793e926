import { SquareCheckBig } from 'lucide-react-native';
import { useRef, useState } from 'react';
import { View } from 'react-native';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { widgetModule } from '@/platform/widgetModule';
import { Button } from '@/ui/controls/Button';
import { Chip } from '@/ui/controls/Chip';
import { Card } from '@/ui/display/Card';
import { EmptyState } from '@/ui/display/EmptyState';
import { Skeleton } from '@/ui/display/Skeleton';
import { useLeaving } from '@/ui/lifecycle/useLeaving';
import { DiscardDialog } from '@/ui/overlays/DiscardDialog';
import { useSheetBackHandler } from '@/ui/overlays/useSheetBackHandler';
import { useToast } from '@/ui/overlays/useToast';
import { Page } from '@/ui/page/Page';
import type { TodoCategory } from './todoService';
import { QuickSuggestions } from './todos/QuickSuggestions';
import { TodoEntry } from './todos/TodoEntry';
import { TodoRow } from './todos/TodoRow';
import { ALL_TODOS, TODO_FILTERS } from './todos/todoCatalog';
import { useTodos } from './todos/useTodos';

export function TodoListScreen({ onBack }: Pick<ScreenNavigationProps, 'onBack'>) {
  const { language, pick } = useLanguage();
  const toast = useToast();
  const [todos, actions] = useTodos(toast);
  const typed = useRef('');
  const [leave, discarding] = useLeaving(() => typed.current.trim() !== '', onBack);
  useSheetBackHandler(true, leave);
  const [filter, setFilter] = useState(ALL_TODOS);

  const shown = todos?.filter(filter.shows);
  const completed = todos?.filter((todo) => todo.completed).length ?? 0;
  const pending = (todos?.length ?? 0) - completed;

  async function add(title: string, category: TodoCategory) {
    const isAdded = await actions.add(title, category);
    // Where the filter hides it, she would add it again.
    if (isAdded) setFilter((chosen) => (chosen.shows({ completed: false }) ? chosen : ALL_TODOS));
    return isAdded;
  }

  return (
    <Page
      title={pick('To-Do List', 'टू-डू चेकलिस्ट')}
      subtitle={pick(`${pending} pending · ${completed} completed`, `${pending} बाकी · ${completed} पूर्ण`)}
      onBack={leave}
      toast={toast}
    >
      <TodoEntry typed={typed} onAdd={add} />

      <View className="flex-row items-center gap-2">
        <View className="flex-1 flex-row flex-wrap gap-2">
          {TODO_FILTERS.map((one) => (
            <Chip
              key={one.en}
              label={one[language]}
              size="sm"
              selected={one === filter}
              onPress={() => setFilter(one)}
            />
          ))}
        </View>
        {completed > 0 && (
          <Button
            label={pick('Clear Done', 'पूर्ण हटाएं')}
            variant="link"
            size="sm"
            haptic="light"
            onPress={actions.clearDone}
          />
        )}
      </View>

      <View className="gap-2">
        {!shown && <Skeleton className="h-[72px] rounded-2xl" />}
        {shown?.length === 0 && <ClearList />}
        {shown?.map((todo) => (
          <TodoRow
            key={todo.id}
            todo={todo}
            onToggle={actions.toggle}
            onBell={actions.toggleBell}
            onDelete={actions.remove}
          />
        ))}
      </View>

      <QuickSuggestions onAdd={add} />
      <DiscardDialog {...discarding} />
    </Page>
  );
}

function ClearList() {
  const { pick } = useLanguage();
  const message = widgetModule.isAvailable()
    ? pick(
        'Tap a quick suggestion below or pin the To-Do Widget to your home screen.',
        'नीचे दिए गए त्वरित सुझावों से जोड़ें या होम स्क्रीन विजेट लगाएं।',
      )
    : pick('Tap a quick suggestion below.', 'नीचे दिए गए त्वरित सुझावों से जोड़ें।');
  return (
    <Card className="rounded-3xl p-0">
      <EmptyState icon={SquareCheckBig} title={pick('Your To-Do List is Clear', 'कोई कार्य नहीं है')} message={message} />
    </Card>
  );
}
