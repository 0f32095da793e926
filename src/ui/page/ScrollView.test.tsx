import { renderInApp } from '@test/render';
import { act, screen } from '@testing-library/react-native';
import {
  DeviceEventEmitter,
  type MeasureInWindowOnSuccessCallback,
  ScrollView as PlatformScrollView,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { MiravelBottomSheet } from '../overlays/MiravelBottomSheet';
import { Page } from './Page';
import { ScrollView } from './ScrollView';

const paddingBelow = () => StyleSheet.flatten(screen.getByTestId('form').props.contentContainerStyle).paddingBottom;

function endAreaAt(bottom: number) {
  const measureInWindow = (report: (...frame: number[]) => void) => report(0, 100, 390, bottom - 100);
  jest
    .spyOn(PlatformScrollView.prototype, 'getNativeScrollRef')
    .mockImplementation(jest.fn().mockReturnValue({ measureInWindow }));
}

function showKeyboard() {
  act(() => DeviceEventEmitter.emit('keyboardDidShow', { endCoordinates: { height: 300, screenY: 500 } }));
  act(() => jest.advanceTimersByTime(100));
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it.each<[ViewStyle, number, number | undefined]>([
  [{ paddingBottom: 36 }, 700, 252],
  [{ paddingVertical: 2, paddingBottom: '5%' }, 700, 218],
  [{ padding: 20 }, 700, 216],
  [{ padding: 20 }, 480, undefined], // wholly above the keyboard
])(
  'content with %j in an area that ends at %i gets %s below it while the keyboard is up',
  async (style, bottom, padding) => {
    endAreaAt(bottom);
    await renderInApp(<ScrollView testID="form" contentContainerStyle={style} />);

    showKeyboard();
    expect(paddingBelow()).toBe(padding);

    act(() => DeviceEventEmitter.emit('keyboardDidHide', {}));
    expect(paddingBelow()).toBe(style.paddingBottom);
  },
);

it('makes no room of its own inside a sheet that rises above the keyboard', async () => {
  endAreaAt(700);
  await renderInApp(
    <MiravelBottomSheet visible scrollable={false} onClose={() => {}}>
      <ScrollView testID="form" contentContainerStyle={{ paddingBottom: 36 }} />
    </MiravelBottomSheet>,
  );
  showKeyboard();
  expect(paddingBelow()).toBe(36);
});

it('a page ends where the keyboard begins, and takes its room back afterwards', async () => {
  jest
    .mocked(View.prototype.measureInWindow)
    .mockImplementation((report: MeasureInWindowOnSuccessCallback) => report(0, 100, 390, 700));
  await renderInApp(<Page title="Notes" />);

  showKeyboard();
  expect(screen.getByTestId('above-keyboard')).toHaveStyle({ paddingBottom: 300 });

  act(() => DeviceEventEmitter.emit('keyboardDidHide', {}));
  expect(screen.getByTestId('above-keyboard')).toHaveStyle({ paddingBottom: 0 });
});
