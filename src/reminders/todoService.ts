import { ignoreFailure } from '@/base/failures';
import { randomBase36 } from '@/base/random';
import { createSingleFlight } from '@/base/singleFlight';
import { otherTabs } from '@/platform/otherTabs';
import { widgetModule } from '@/platform/widgetModule';
import { LASTING_KEYS } from '@/storage/keys';
import { changeRecord, readRecord, readRecordOr } from '@/storage/records';
import { NotificationService } from './notificationService';
import { todoReminderId } from './reminderCatalog';
import { TODO_TIME } from './reminderTimes';
import { scheduleBook } from './scheduleBook';

export type TodoCategory = 'wellness' | 'health' | 'personal';

export type TodoItem = {
  id: string;
  title: string;
  completed: boolean;
  category: TodoCategory;
  /** Stays set while the to-do is completed, so that reopening it brings the reminder back. */
  reminderEnabled: boolean;
  reminderHour?: number;
  reminderMinute?: number;
  createdAt: string;
  completedAt?: string;
};

/** Outside the app's prefix: erasing all data leaves the list in place. */
const KEY = LASTING_KEYS.TODOS;
const TITLES_ON_WIDGET = 3;
const REMINDER_TIME = { reminderHour: TODO_TIME.hour, reminderMinute: TODO_TIME.minute };

/** A to-do and its reminder change as one step: of two quick taps, the second sees what the first did. */
const inOrder = otherTabs.createQueue('todos');

export async function syncTodosToNativeWidget(todos: readonly TodoItem[]): Promise<void> {
  const pending = todos.filter((todo) => !todo.completed);
  const lines = pending.slice(0, TITLES_ON_WIDGET).map(({ title }) => `• ${title}`);
  const values = {
    todoTotalCount: todos.length,
    todoDoneCount: todos.length - pending.length,
    todoPendingCount: pending.length,
    todoItemsText: lines.join('\n'),
  };
  await widgetModule.updateWidgetData(values).catch(ignoreFailure);
}

/** Rejects when the read fails: the screen would take an empty list for the truth. */
const readTodos = async () => (await readRecord<TodoItem[]>(KEY, Array.isArray)) ?? [];

async function changeTodos(change: (todos: TodoItem[]) => TodoItem[]): Promise<TodoItem[]> {
  const todos = await changeRecord<TodoItem[]>(KEY, [], change);
  await syncTodosToNativeWidget(todos);
  return todos;
}

const changeTodo = (id: string, fields: Partial<TodoItem>) =>
  changeTodos((todos) => todos.map((todo) => (todo.id === id ? { ...todo, ...fields } : todo)));

const cancelReminder = (id: string) => NotificationService.cancelById(todoReminderId(id));

/** Schedules the reminder and stores the outcome. When that fails, no reminder is left that she couldn't switch off. */
async function saveWithReminder(todo: TodoItem, isAllowed: boolean, save: (isOn: boolean) => Promise<TodoItem[]>) {
  const { id, title, reminderHour, reminderMinute } = todo;
  try {
    const granted =
      isAllowed &&
      (await NotificationService.scheduleTodoReminder(
        id,
        title,
        reminderHour ?? REMINDER_TIME.reminderHour,
        reminderMinute ?? REMINDER_TIME.reminderMinute,
      ));
    return { todos: await save(granted), granted };
  } catch (error) {
    await cancelReminder(id).catch(ignoreFailure);
    throw error;
  }
}

const permissionDialog = createSingleFlight<boolean>();

/**
 * Runs a change in its turn. One that needs the permission and lacks it leaves the queue, asks her once, and joins
 * again with her answer, so that the open dialog holds up no other change.
 */
async function inTurn<Result extends object>(
  needsPermission: (todos: TodoItem[]) => boolean,
  task: (todos: TodoItem[], isAllowed: boolean) => Promise<Result>,
): Promise<Result> {
  const result = await inOrder(async () => {
    const todos = await readTodos();
    return needsPermission(todos) && !(await NotificationService.hasPermissions()) ? null : task(todos, true);
  });
  if (result) return result;
  const isAllowed = await permissionDialog.run(() => NotificationService.requestPermissions());
  return inOrder(async () => task(await readTodos(), isAllowed));
}

const withId = (todos: TodoItem[], id: string) => todos.find((todo) => todo.id === id);

async function complete({ id, reminderEnabled }: TodoItem): Promise<TodoItem[]> {
  const todos = await changeTodo(id, { completed: true, completedAt: new Date().toISOString() });
  if (reminderEnabled) cancelReminder(id).catch(ignoreFailure);
  return todos;
}

async function reopen(todo: TodoItem, isAllowed: boolean): Promise<TodoItem[]> {
  const save = (reminderEnabled: boolean) =>
    changeTodo(todo.id, { completed: false, completedAt: undefined, reminderEnabled });
  return todo.reminderEnabled ? (await saveWithReminder(todo, isAllowed, save)).todos : save(false);
}

/** The to-do list, newest first. Each change gives the list as it was stored, and rejects when it wasn't. */
export const TodoService = {
  getTodos: () => readRecordOr<TodoItem[]>(KEY, []),

  async saveTodos(todos: readonly TodoItem[]): Promise<void> {
    await inOrder(() => changeTodos(() => [...todos]));
  },

  async addTodo(title: string, category: TodoCategory = 'wellness', withReminder = false): Promise<TodoItem[]> {
    if (!title.trim()) return inOrder(TodoService.getTodos);
    const now = new Date();
    const todo: TodoItem = {
      id: `todo_${now.getTime()}_${randomBase36(4)}`,
      title: title.trim(),
      completed: false,
      category,
      reminderEnabled: false,
      ...REMINDER_TIME,
      createdAt: now.toISOString(),
    };
    const save = (reminderEnabled: boolean) => changeTodos((todos) => [{ ...todo, reminderEnabled }, ...todos]);
    return inTurn(
      () => withReminder,
      async (_todos, isAllowed) => (withReminder ? (await saveWithReminder(todo, isAllowed, save)).todos : save(false)),
    );
  },

  toggleTodo: (id: string): Promise<TodoItem[]> =>
    inTurn(
      (todos) => todos.some((todo) => todo.id === id && todo.completed && todo.reminderEnabled),
      async (todos, isAllowed) => {
        const todo = withId(todos, id);
        if (!todo) return todos;
        return todo.completed ? reopen(todo, isAllowed) : complete(todo);
      },
    ),

  /** `granted` is false when the reminder could not be switched on. */
  toggleReminder: (id: string): Promise<{ todos: TodoItem[]; granted: boolean }> =>
    inTurn(
      (todos) => withId(todos, id)?.reminderEnabled === false,
      async (todos, isAllowed) => {
        const todo = withId(todos, id);
        if (!todo) return { todos, granted: false };
        const save = (reminderEnabled: boolean) => changeTodo(id, { reminderEnabled });
        if (todo.reminderEnabled) {
          await cancelReminder(id);
          return { todos: await save(false), granted: true };
        }
        // Ticked while she was being asked: it rings once it is reopened.
        if (todo.completed) return { todos: await save(isAllowed), granted: isAllowed };
        return saveWithReminder(todo, isAllowed, save);
      },
    ),

  deleteTodo: (id: string): Promise<TodoItem[]> =>
    inOrder(async () => {
      const todo = withId(await readTodos(), id);
      const rest = await changeTodos((todos) => todos.filter((one) => one.id !== id));
      if (todo?.reminderEnabled) cancelReminder(id).catch(ignoreFailure);
      return rest;
    }),

  clearCompleted: (): Promise<TodoItem[]> =>
    inOrder(() => changeTodos((todos) => todos.filter((todo) => !todo.completed))),

  /** Puts out the bells whose reminders were cancelled elsewhere. Rejects, and clears nothing, when a read fails. */
  clearLostReminders: (): Promise<TodoItem[]> =>
    inOrder(async () => {
      const [todos, records] = await Promise.all([readTodos(), scheduleBook.readOrFail()]);
      const isLost = ({ id, completed, reminderEnabled }: TodoItem) =>
        reminderEnabled && !completed && !records.some(({ identifier }) => identifier === todoReminderId(id));
      if (!todos.some(isLost)) return todos;
      return changeTodos((all) => all.map((todo) => (isLost(todo) ? { ...todo, reminderEnabled: false } : todo)));
    }),

  syncWidget: async (): Promise<void> => syncTodosToNativeWidget(await TodoService.getTodos()),
};
