import { doubleTap, renderInApp } from '@test/render';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { AccessibilityInfo, Platform } from 'react-native';
import { backKey } from '@/platform/backKey';
import { systemAlert } from '@/platform/systemAlert';
import { Button } from '../controls/Button';
import { type PopupRequest, showGlobalPopup } from './CustomPopupProvider';
import { setWindowsCovered } from './windows';

const onHome = jest.fn();
const show = (request: PopupRequest) => act(() => showGlobalPopup(request));
const wait = () => act(() => jest.advanceTimersByTime(1000));

beforeEach(async () => {
  jest.useFakeTimers();
  await renderInApp(<Button label="Home" onPress={onHome} />);
});
afterEach(() => jest.useRealTimers());

it.each([
  ['OK', 1, 0],
  ['Cancel', 0, 1],
  ['Close', 0, 0],
])('"%s" closes a question with %i confirmations and %i cancellations', (button, confirms, cancels) => {
  const [onConfirm, onCancel] = [jest.fn(), jest.fn()];
  show({ title: 'Delete?', onConfirm, onCancel });
  fireEvent.press(screen.getByLabelText(button));
  wait();
  expect(onConfirm).toHaveBeenCalledTimes(confirms);
  expect(onCancel).toHaveBeenCalledTimes(cancels);
  expect(screen.queryByText('Delete?')).toBeNull();
});

it('keeps the popup that an answer opens, also at a double tap, with nothing left of the one before', async () => {
  show({ title: 'Delete?', type: 'confirm', onConfirm: () => showGlobalPopup({ title: 'Deleted' }) });
  await doubleTap('OK');
  wait();
  expect(screen.getByText('Deleted')).toBeOnTheScreen();
  expect(screen.queryByText('Cancel')).toBeNull();
});

it.each([
  [20, 0],
  [200, 1],
])('a quick tap %i points from where she has tapped it away counts %i times', (distance, times) => {
  const tapAt = (pageY: number, timestamp: number) => ({ nativeEvent: { pageX: 90, pageY, timestamp } });
  onHome.mockClear();
  show({ title: 'Saved' });
  wait();
  fireEvent.press(screen.getByTestId('backdrop', { includeHiddenElements: true }), tapAt(100, 5000));
  wait();
  fireEvent.press(screen.getByText('Home'), tapAt(100 + distance, 5250));
  expect(onHome).toHaveBeenCalledTimes(times);
});

it('lies under a cover until she has seen it, unless her own tap has just opened it', () => {
  const isCovered = () => screen.queryByTestId('until-seen', { includeHiddenElements: true }) !== null;
  jest.setSystemTime(Date.now() + 60_000);
  show({ title: 'Signed in' });
  expect(isCovered()).toBe(true);
  wait();
  expect(isCovered()).toBe(false);
  fireEvent.press(screen.getByText('OK'));
  wait();
  fireEvent.press(screen.getByText('Home'));
  show({ title: 'Delete?' });
  expect(isCovered()).toBe(false);
});

it('keeps a popup that opens while a dismissed one slides away', () => {
  show({ title: 'First' });
  act(() => void backKey.press());
  show({ title: 'Second' });
  wait();
  expect(screen.getByText('Second')).toBeOnTheScreen();
});

it('is read out only after the unlock when it opens below the lock', () => {
  const announce = jest.mocked(AccessibilityInfo.announceForAccessibility).mockClear();
  act(() => setWindowsCovered(true));
  show({ title: 'He will see the pregnancy' });
  expect(announce).not.toHaveBeenCalled();
  act(() => setWindowsCovered(false));
  expect(announce).toHaveBeenCalledTimes(1);
});

it("stands in for the browser's system alert", () => {
  const onPress = jest.fn();
  const os = jest.replaceProperty(Platform, 'OS', 'web');
  act(() => {
    systemAlert.show('Enjoying it?', 'Tell us.', [
      { text: 'Later', style: 'cancel' },
      { text: 'Rate', onPress },
    ]);
    os.restore();
  });
  expect(screen.getByText('Later')).toBeOnTheScreen();
  fireEvent.press(screen.getByText('Rate'));
  expect(onPress).toHaveBeenCalledTimes(1);
});
