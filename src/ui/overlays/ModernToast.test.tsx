import { renderInApp } from '@test/render';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Touchable } from '../controls/Touchable';
import { Haptics } from '../motion/haptics';
import { ModernToast, type ToastState } from './ModernToast';
import { useToast } from './useToast';
import { Window } from './Window';
import { setWindowsCovered } from './windows';

const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms));
const toast = (onHide: () => void, state: Partial<ToastState> = {}) => (
  <ModernToast toast={{ visible: true, message: 'Saved', type: 'success', ...state }} onHide={onHide} />
);

function TwoSteps() {
  const own = useToast();
  return (
    <>
      <Touchable accessibilityLabel="Send code" onPress={() => own.success('Code sent')} />
      <Touchable accessibilityLabel="Verify" onPress={() => own.success('Verified')} />
      <ModernToast toast={own} onHide={own.hide} />
    </>
  );
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('runs once for a message, however often its screen is redrawn, and tells the newest listener', async () => {
  const haptic = jest.spyOn(Haptics, 'success');
  const [older, newer] = [jest.fn(), jest.fn()];
  await renderInApp(toast(older));
  wait(2000);
  screen.rerender(toast(newer));
  wait(1199);
  expect(newer).not.toHaveBeenCalled();
  wait(1);
  expect([haptic, older, newer].map(({ mock }) => mock.calls.length)).toEqual([1, 0, 1]);
});

it('outlasts the sheet that it appeared over, and is felt once', async () => {
  const haptic = jest.spyOn(Haptics, 'success');
  const page = (isSheetOpen: boolean) => (
    <>
      {toast(jest.fn())}
      {isSheetOpen && <Window onRequestClose={jest.fn()}>{null}</Window>}
    </>
  );
  await renderInApp(page(true));
  screen.rerender(page(false));
  expect(screen.getByText('Saved')).toBeTruthy();
  expect(haptic).toHaveBeenCalledTimes(1);
});

it('waits under the lock, unfelt, and counts only the time in which she sees it', async () => {
  const haptic = jest.spyOn(Haptics, 'success');
  const onHide = jest.fn();
  const lockedFor = (ms: number) => {
    act(() => setWindowsCovered(true));
    wait(ms);
    const felt = haptic.mock.calls.length;
    act(() => setWindowsCovered(false));
    return felt;
  };
  setWindowsCovered(true);
  await renderInApp(toast(onHide));
  expect(lockedFor(60_000)).toBe(0);
  wait(2000);
  lockedFor(60_000);
  wait(1199);
  expect(onHide).not.toHaveBeenCalled();
  wait(1);
  expect([haptic, onHide].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
});

it('gives a message that arrives during the fade its full time and its own haptic', async () => {
  const haptic = jest.spyOn(Haptics, 'warning');
  const onHide = jest.fn();
  await renderInApp(toast(onHide));
  wait(3100);
  screen.rerender(toast(onHide, { message: 'Offline', type: 'warning' }));
  wait(3100);
  expect(onHide).not.toHaveBeenCalled();
  expect(haptic).toHaveBeenCalledTimes(1);
});

it('leaves a message alone that comes as the time of the one before runs out', async () => {
  await renderInApp(<TwoSteps />);
  fireEvent.press(screen.getByLabelText('Send code'));
  wait(3199);
  act(() => {
    fireEvent.press(screen.getByLabelText('Verify'));
    // A busy phone draws the message only after this.
    jest.advanceTimersByTime(1);
  });
  expect(screen.getByText('Verified')).toBeTruthy();
});

it('goes at once, and without a word, when its owner hides it', async () => {
  const onHide = jest.fn();
  await renderInApp(toast(onHide));
  screen.rerender(toast(onHide, { visible: false }));
  expect(screen.queryByText('Saved')).toBeNull();
  wait(5000);
  expect(onHide).not.toHaveBeenCalled();
});
