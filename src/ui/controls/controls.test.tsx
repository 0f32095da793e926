import { doubleTap, renderInApp } from '@test/render';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { fireEvent, screen } from '@testing-library/react-native';
import { Bell } from 'lucide-react-native';
import { useState } from 'react';
import { StorageService } from '@/storage/storageService';
import { Card } from '../display/Card';
import { Haptics } from '../motion/haptics';
import { FestivalSkyEvents } from '../sky/festivalSkyEvents';
import { Text, type TextProps, textStyle } from '../text/Text';
import { Field } from './Field';
import { MiravelIconButton } from './MiravelIconButton';
import { ToggleRow } from './ToggleRow';
import { Touchable } from './Touchable';

afterEach(() => jest.useRealTimers());

it("a caller's class beats the variant's, which beats the base", () => {
  expect(textStyle({ size: 'lg', sub: true }, 'text-primary')).toBe('font-body text-xs text-primary');
});

it.each<[TextProps, string]>([
  [{}, '400Regular'],
  [{ bold: true, className: 'font-semibold' }, '600SemiBold'],
  [{ className: 'font-medium', style: { fontWeight: '900' } }, '800ExtraBold'],
])('English text with %j is set in the family %s, and not thickened again', async (props, family) => {
  await renderInApp(<Text {...props}>Cycle</Text>);
  expect(screen.getByText('Cycle')).toHaveStyle({ fontFamily: `PlusJakartaSans_${family}`, fontWeight: 'normal' });
});

it('Hindi text is set in the system font without letter spacing; on a dark theme the caller has the last word', async () => {
  await StorageService.saveProfile({ ...SAMPLE_PROFILE, language: 'hi', theme: 'christmas' });
  await renderInApp(
    <>
      <Text className="font-bold tracking-wider text-muted-foreground">चक्र</Text>
      <Text style={{ color: 'red' }}>दिन</Text>
    </>,
  );
  expect(screen.getByText('चक्र')).toHaveStyle({
    fontFamily: undefined,
    fontWeight: '700',
    letterSpacing: 0,
    color: '#94A3B8',
  });
  expect(screen.getByText('दिन')).toHaveStyle({ color: 'red' });
});

it.each([
  [false, [[{ x: 40, y: 90, count: 7 }]]],
  [true, []],
])('in the snow a card with noSnow %s throws the sparks %j and passes the touch on', async (noSnow, bursts) => {
  await StorageService.saveProfile({ ...SAMPLE_PROFILE, theme: 'christmas' });
  const triggerBurst = jest.spyOn(FestivalSkyEvents, 'triggerBurst');
  const onTouchStart = jest.fn();
  await renderInApp(<Card testID="card" noSnow={noSnow} onTouchStart={onTouchStart} />);
  fireEvent(screen.getByTestId('card'), 'touchStart', { nativeEvent: { pageX: 40, pageY: 90 } });
  expect(triggerBurst.mock.calls).toEqual(bursts);
  expect(onTouchStart).toHaveBeenCalledTimes(1);
});

it('an icon button is never smaller than a finger, counts up to nine, and is silent without an action', async () => {
  const tick = jest.spyOn(Haptics, 'selection');
  await renderInApp(<MiravelIconButton icon={Bell} size={30} badgeCount={12} />);
  fireEvent.press(screen.getByText('9+'));
  expect(screen.getByRole('button')).toHaveStyle({ width: 44, height: 44 });
  expect(tick).not.toHaveBeenCalled();
});

it('quick taps at one place belong to the control that took the first, and those beside it count', async () => {
  const taken: string[] = [];
  await renderInApp(
    <>
      <Touchable accessibilityLabel="Open" onPress={() => taken.push('Open')} />
      <Touchable accessibilityLabel="Pay" onPress={() => taken.push('Pay')} />
    </>,
  );
  // The control of each tap reaches 100 points to the right of where it begins.
  for (const [name, timestamp, pageX, left, detail] of [
    ['Open', 1000, 90, 0],
    ['Open', 1200, 94, 0],
    ['Pay', 1300, 68, -30], // where the first reached, too
    ['Pay', 1400, 90, 0],
    ['Pay', 1600, 110, 95], // slipped off
    ['Pay', 1650, 110, -300], // while it is still moving
    ['Pay', 1700, 121, 120], // beside it
    ['Open', 1750, 170, 100], // far from it
    ['Pay', 2100, 170, 100], // after a pause
    // A browser puts the clicks of keys and screen readers into the corner.
    ['Open', 2110, 0, 0, 0],
    ['Pay', 2120, 0, 0, 0],
  ] as const) {
    const currentTarget = { getBoundingClientRect: () => ({ left, right: left + 100, top: 0, bottom: 40 }) };
    const nativeEvent = { pageX, pageY: 0, timestamp, detail };
    fireEvent.press(screen.getByLabelText(name), { currentTarget, nativeEvent });
  }
  expect(taken).toEqual(['Open', 'Open', 'Pay', 'Open', 'Pay', 'Open', 'Pay']);
});

function Sound() {
  const [isOn, setOn] = useState(false);
  return <ToggleRow title="Sound" value={isOn} onValueChange={setOn} />;
}

it("a double tap doesn't undo what its first half has done", async () => {
  jest.useFakeTimers();
  await renderInApp(<Sound />);
  await doubleTap('Sound', 'switch');
  expect(screen.getByRole('switch')).toBeChecked();
});

it('a toggle row is one switch, tapped anywhere, with one tick', async () => {
  const tick = jest.spyOn(Haptics, 'selection');
  const onValueChange = jest.fn();
  await renderInApp(<ToggleRow title="Reminder" value onValueChange={onValueChange} />);
  expect(screen.getByRole('switch', { name: 'Reminder' })).toBeChecked();
  fireEvent.press(screen.getByText('Reminder'));
  expect(onValueChange.mock.calls).toEqual([[false]]);
  expect(tick).toHaveBeenCalledTimes(1);
});

it("a revealed secret stays out of the keyboard's corrections", async () => {
  await renderInApp(<Field label="Password" secureTextEntry />);
  expect(screen.getByLabelText('Password')).toHaveProp('secureTextEntry', true);
  fireEvent.press(screen.getByLabelText('Show'));
  expect(screen.getByLabelText('Password').props).toMatchObject({ secureTextEntry: false, autoCorrect: false });
});

it('takes the digits of a Hindi keyboard for a number, and leaves them in a text', async () => {
  const onChangeText = jest.fn();
  await renderInApp(
    <>
      <Field label="Weight" keyboardType="decimal-pad" onChangeText={onChangeText} />
      <Field label="Notes" onChangeText={onChangeText} />
    </>,
  );
  for (const label of ['Weight', 'Notes']) fireEvent.changeText(screen.getByLabelText(label), '५४.९');
  expect(onChangeText.mock.calls).toEqual([['54.9'], ['५४.९']]);
});
