/*
 * Runs the to-do service against fake notifications, a fake widget and a store that can be made to
 * fail. The tests check that the stored list, the phone's reminders and the widget agree after
 * quick taps, refused permissions and store failures. Several start calls together without
 * awaiting each one, since lost updates and stray reminders would show up there.
 */
import { deferred } from '@test/deferred';
import { fakeNotifications } from '@test/device/notifications';
import { fakeWidgets } from '@test/device/widgets';
import { failNextRead, STORE_FAILURE, storedTexts, storeRecords } from '@test/storeFaults';
import { keyValueStore } from '@/platform/keyValueStore';
import { notifications } from '@/platform/notifications';
import { StorageService } from '@/storage/storageService';
import { type TodoItem, TodoService } from './todoService';

/**
 * Has to equal the key that the service stores under. Otherwise the failing write below would hit
 * no record, and the malformed one would go unread.
 */
const KEY = '@zididevoved_todos_v1';

const todo = (id: string, fields?: Partial<TodoItem>): TodoItem => ({
  id,
  title: id,
  completed: false,
  category: 'wellness',
  reminderEnabled: false,
  createdAt: '2025-01-01T00:00:00.000Z',
  ...fields,
});

/** After the cancellations that nobody waits for. */
async function reminders() {
  // A timer fires after the promise callbacks already waiting, so work that the service started
  // without awaiting can settle before the schedule is read.
  await new Promise((resolve) => setTimeout(resolve));
  return [...fakeNotifications.scheduled.values()];
}

/**
 * The to-do is saved with its bell off, and the toggle lights it through the service, so that the
 * phone really holds a reminder. Passing `reminderEnabled: true` here would make the toggle put it
 * out.
 */
async function storeWithReminder(fields?: Partial<TodoItem>) {
  await TodoService.saveTodos([todo('a', fields)]);
  await TodoService.toggleReminder('a');
}

it('adds nothing for a blank title', async () => {
  expect(await TodoService.addTodo('  ')).toEqual([]);
  expect([storedTexts(), fakeWidgets.values]).toEqual([{}, {}]);
});

// From a, b, c the taps complete a, delete b and put d, e, f in front, which gives f, e, d, a, c:
// 5 in all, 1 done, 4 pending. The widget lists the first three pending ones, so c is counted but
// not named. A tap working from an outdated list would break these numbers.
it('counts every quick tap and shows the newest three pending on the widget', async () => {
  await TodoService.saveTodos([todo('a'), todo('b'), todo('c')]);
  await Promise.all([
    TodoService.toggleTodo('a'),
    TodoService.deleteTodo('b'),
    ...[' d ', 'e', 'f'].map((title) => TodoService.addTodo(title)),
  ]);
  expect(fakeWidgets.values).toEqual({
    todoTotalCount: 5,
    todoDoneCount: 1,
    todoPendingCount: 4,
    todoItemsText: '• f\n• e\n• d',
  });
  expect((await TodoService.clearCompleted()).map(({ title }) => title)).toEqual(['f', 'e', 'd', 'c']);
});

// Hour 0 would be lost if the service took a falsy hour for a missing one. The bell stays lit
// while the to-do is completed, which is how reopening knows to schedule again.
it('silences a completed to-do and reminds of it again, at its own hour, when it is reopened', async () => {
  await storeWithReminder({ reminderHour: 0, reminderMinute: 30 });
  expect(await TodoService.toggleTodo('a')).toMatchObject([{ reminderEnabled: true, completedAt: expect.any(String) }]);
  expect(await reminders()).toEqual([]);

  expect(await TodoService.toggleTodo('a')).toEqual([
    todo('a', { reminderEnabled: true, reminderHour: 0, reminderMinute: 30 }),
  ]);
  expect(await reminders()).toMatchObject([{ identifier: 'miravel-todo-a', trigger: { hour: 0, minute: 30 } }]);
});

// The bell starts lit, so two taps on it end lit and three end dark. Completing and reopening ends
// with one reminder, a third tap completes it again, and a deletion at the end leaves none.
it.each([
  [['toggleReminder', 'toggleReminder'], 1],
  [['toggleReminder', 'toggleReminder', 'toggleReminder'], 0],
  [['toggleTodo', 'toggleTodo'], 1],
  [['toggleTodo', 'toggleTodo', 'toggleTodo'], 0],
  [['toggleTodo', 'toggleTodo', 'deleteTodo'], 0],
] as const)('%j in quick succession on a lit bell leave %i reminders', async (taps, count) => {
  await storeWithReminder();
  await Promise.all(taps.map((tap) => TodoService[tap]('a')));
  expect(await reminders()).toHaveLength(count);
});

it('lights no bell without the permission', async () => {
  // The reopened b had its bell lit while completed, so reopening must put it out when the phone
  // refuses.
  await TodoService.saveTodos([todo('a'), todo('b', { completed: true, reminderEnabled: true })]);
  Object.assign(fakeNotifications, { isGranted: false, grantsWhenAsked: false });
  expect((await TodoService.toggleReminder('a')).granted).toBe(false);
  await TodoService.toggleTodo('b');
  const todos = await TodoService.addTodo('c', 'health', true);
  expect(todos.map(({ reminderEnabled }) => reminderEnabled)).toEqual([false, false, false]);
});

it('takes other changes while she is asked for the permission, and asks once', async () => {
  await TodoService.saveTodos([todo('a'), todo('b')]);
  fakeNotifications.isGranted = false;
  const answer = deferred<boolean>();
  const ask = jest.spyOn(notifications, 'requestPermission').mockReturnValue(answer.promise);
  const bell = TodoService.toggleReminder('a');
  // Awaited while the question is still open: if the bell held up other changes until the answer,
  // this would hang. The result below includes b's completion, so the answer must not bring back
  // the list from before the question.
  await TodoService.toggleTodo('b');
  answer.resolve(false);
  expect(await bell).toMatchObject({ granted: false, todos: [{ reminderEnabled: false }, { completed: true }] });
  expect([ask.mock.calls.length, await reminders()]).toEqual([1, []]);
});

it('reports a failed write and leaves no reminder for a to-do that was not stored', async () => {
  // Taken before the spy is set, so that other keys still reach the real method; calling it
  // through the store would run the mock again.
  const { setItem } = keyValueStore;
  jest
    .spyOn(keyValueStore, 'setItem')
    .mockImplementation((key, text) => (key === KEY ? Promise.reject(STORE_FAILURE) : setItem(key, text)));
  await expect(TodoService.addTodo('a', 'health', true)).rejects.toBe(STORE_FAILURE);
  expect([await reminders(), fakeWidgets.values]).toEqual([[], {}]);
});

// A failed read must reject. Taken for an empty list, it would let the new to-do overwrite the
// stored one.
it('loses the list neither to a failed read nor to an erase', async () => {
  await TodoService.saveTodos([todo('a')]);
  failNextRead();
  await expect(TodoService.addTodo('b')).rejects.toBe(STORE_FAILURE);
  await StorageService.clearAllData();
  expect(await TodoService.getTodos()).toEqual([todo('a')]);
});

// Unlike a failed read, a readable record of the wrong shape doesn't reject.
it('reads anything but a list as empty', async () => {
  storeRecords({ [KEY]: { a: 1 } });
  expect(await TodoService.getTodos()).toEqual([]);
});
