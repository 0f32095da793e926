import { fakeNotifications } from '@test/device/notifications';
import { fakeWidgets } from '@test/device/widgets';
import { doubleTap, doubleTapWhileBusy, renderInApp, tap, wait } from '@test/render';
import { failNextWrite, failReadsOf } from '@test/storeFaults';
import { fireEvent, screen } from '@testing-library/react-native';
import { NotificationService } from './notificationService';
import { TodoListScreen } from './TodoListScreen';
import { TodoService } from './todoService';

const field = () => screen.getByPlaceholderText('Add a daily task or reminder...');
const bell = (title: string) => screen.getByRole('button', { name: `Daily reminder: ${title}` });

async function open() {
  const onBack = jest.fn();
  await renderInApp(<TodoListScreen onBack={onBack} />);
  await wait();
  return onBack;
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('adds once on a double tap and keeps what she types meanwhile, also through a suggestion', async () => {
  await open();
  await tap('Personal');
  fireEvent.changeText(field(), ' Call Ma ');
  fireEvent(field(), 'submitEditing');
  fireEvent.press(screen.getByRole('button', { name: 'Add task' }));
  fireEvent.changeText(field(), 'Next');
  await tap('+ Take iron / vitamin supplement');
  expect(await TodoService.getTodos()).toMatchObject([
    { category: 'health' },
    { title: 'Call Ma', category: 'personal' },
  ]);
  expect(field()).toHaveDisplayValue('Next');
});

it.each([
  ['the bin', 'All', 'button', 'Delete: Read', 'Delete: Walk', '1 pending · 0 completed'],
  ['a tick that takes its row away', 'Pending', 'checkbox', 'Read', 'Walk', '1 pending · 1 completed'],
  ['a suggestion', 'All', 'button', /Take iron/, 'Delete: Walk', '3 pending · 0 completed'],
])('a double tap on %s spares the row that slides under her finger', async (_, filter, role, first, next, count) => {
  await TodoService.addTodo('Walk');
  await TodoService.addTodo('Read');
  await open();
  await tap(filter);
  await doubleTap(first, role, next);
  expect(screen.getByText(count)).toBeTruthy();
});

it('neither undoes nor doubles at a double tap what the store has yet to answer', async () => {
  await TodoService.addTodo('Walk');
  await open();
  await doubleTapWhileBusy('Daily reminder: Walk');
  expect(await TodoService.getTodos()).toMatchObject([{ reminderEnabled: true }]);
  await doubleTapWhileBusy('Walk', 'checkbox');
  await doubleTapWhileBusy(/Take iron/);
  expect(screen.getByText('1 pending · 1 completed')).toBeTruthy();
});

it('asks before she leaves a to-do that she has typed but not added', async () => {
  const onBack = await open();
  fireEvent.changeText(field(), 'Call Ma');
  await tap('Back');
  expect(onBack).not.toHaveBeenCalled();
  await tap('Stay');
  await tap('Add task');
  await tap('Back');
  expect(onBack).toHaveBeenCalledTimes(1);
});

it('gives her the text back when it was not stored', async () => {
  await open();
  fireEvent.changeText(field(), 'Call Ma');
  failNextWrite();
  await tap('Add task');
  expect(field()).toHaveDisplayValue('Call Ma');
  expect(screen.getByText("That couldn't be saved. Please try again.")).toBeTruthy();
});

it('counts the whole list under a filter, and points to no widget that is missing', async () => {
  fakeWidgets.isPresent = false;
  await TodoService.addTodo('Walk');
  await open();
  await tap('Walk', 'checkbox');
  expect(screen.queryByRole('button', { name: /Daily reminder/ })).toBeNull();
  await tap('Pending');
  expect(screen.getByText('0 pending · 1 completed')).toBeTruthy();
  expect(screen.getByText('Tap a quick suggestion below.')).toBeTruthy();
});

it('shows a new to-do also when only the done ones were listed', async () => {
  await open();
  await tap('Done');
  await tap('+ Drink 2L water today');
  expect(screen.getByRole('checkbox', { name: 'Drink 2L water today' })).toBeTruthy();
});

it('leaves the bell off when she refuses the permission', async () => {
  Object.assign(fakeNotifications, { isGranted: false, grantsWhenAsked: false });
  await TodoService.addTodo('Walk');
  await open();
  await tap('Daily reminder: Walk');
  expect(bell('Walk')).not.toBeSelected();
  expect(screen.getByText('Please allow notification permission.')).toBeTruthy();
});

describe('after all reminders were turned off', () => {
  beforeEach(async () => {
    await TodoService.addTodo('Lost', 'health', true);
    const [done] = await TodoService.addTodo('Done', 'health', true);
    await TodoService.toggleTodo(done?.id ?? '');
    await NotificationService.cancelAll();
    await TodoService.addTodo('Armed', 'health', true);
  });

  it('puts out the bell of an open to-do that has no reminder', async () => {
    await open();
    expect(bell('Lost')).not.toBeSelected();
    expect((await TodoService.getTodos()).map((todo) => todo.reminderEnabled)).toEqual([true, true, false]);
  });

  it('puts out none when the reminders cannot be read', async () => {
    failReadsOf('@miravel_local_scheduled_notifications');
    await open();
    expect(bell('Lost')).toBeSelected();
    expect(bell('Armed')).toBeSelected();
  });
});
