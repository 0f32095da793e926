import { useEffect, useState } from 'react';
import { ignoreFailure } from '@/base/failures';
import { useLanguage } from '@/i18n/LanguageProvider';
import { endTapRun } from '@/ui/controls/tapRun';
import type { Toast } from '@/ui/overlays/useToast';
import { ASK_FOR_PERMISSION } from '../reminderCatalog';
import { type TodoCategory, type TodoItem, TodoService } from '../todoService';

/** The list as the service last gave it (undefined until read), and what she can do to it. */
export function useTodos({ success, info, warning, error }: Toast) {
  const { language, pick, t } = useLanguage();
  const [todos, setTodos] = useState<TodoItem[]>();

  useEffect(() => {
    TodoService.clearLostReminders().catch(TodoService.getTodos).then(setTodos);
    TodoService.syncWidget().catch(ignoreFailure);
  }, []);

  /** Tells whether the change was stored. */
  function show(change: Promise<TodoItem[]>): Promise<boolean> {
    endTapRun();
    return change.then(
      (stored) => {
        setTodos(stored);
        return true;
      },
      () => {
        error(t('errors.notSaved'));
        return false;
      },
    );
  }

  async function switchBell(id: string): Promise<TodoItem[]> {
    const { todos: stored, granted } = await TodoService.toggleReminder(id);
    if (stored.some((todo) => todo.id === id && todo.reminderEnabled)) {
      success(pick('Daily 9:00 AM reminder set!', 'सुबह 9:00 बजे का रिमाइंडर सेट!'));
    } else if (granted) info(pick('Reminder turned off.', 'रिमाइंडर बंद।'));
    else warning(ASK_FOR_PERMISSION[language]);
    return stored;
  }

  const actions = {
    add: (title: string, category: TodoCategory) => show(TodoService.addTodo(title, category)),
    toggle: (id: string) => show(TodoService.toggleTodo(id)),
    toggleBell: (id: string) => show(switchBell(id)),
    remove: (id: string) => show(TodoService.deleteTodo(id)),
    async clearDone() {
      if (await show(TodoService.clearCompleted())) info(pick('Cleared completed tasks.', 'पूर्ण कार्य हटाए गए।'));
    },
  };
  return [todos, actions] as const;
}
