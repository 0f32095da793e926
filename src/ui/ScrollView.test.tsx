/*
 * Checks how much room the ScrollView leaves below its content while the keyboard is up, and that
 * it takes the room back afterwards. A stubbed native ref supplies the area's place in the window,
 * and emitted keyboard events with fake timers stand in for a device.
 */
import { renderInApp } from '@test/render';
import { act, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, ScrollView as PlatformScrollView, StyleSheet, type ViewStyle } from 'react-native';
import { ScrollView } from './ScrollView';

const paddingBelow = () => StyleSheet.flatten(screen.getByTestId('form').props.contentContainerStyle).paddingBottom;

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
    // The keyboard's top is at 500, so an area ending at 700 is covered by 200. The first row's
    // 252 is that plus its own 36 and 16 more.
    const measureInWindow = (report: (...frame: number[]) => void) => report(0, 100, 390, bottom - 100);
    jest
      .spyOn(PlatformScrollView.prototype, 'getNativeScrollRef')
      .mockImplementation(jest.fn().mockReturnValue({ measureInWindow }));
    await renderInApp(<ScrollView testID="form" contentContainerStyle={style} />);

    act(() => DeviceEventEmitter.emit('keyboardDidShow', { endCoordinates: { height: 300, screenY: 500 } }));
    act(() => jest.advanceTimersByTime(100));
    expect(paddingBelow()).toBe(padding);

    act(() => DeviceEventEmitter.emit('keyboardDidHide', {}));
    expect(paddingBelow()).toBe(style.paddingBottom);
  },
);
