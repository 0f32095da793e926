import { fakeSystem, pressBackKey } from '@test/device/system';
import { renderHook } from '@testing-library/react-native';
import { backKey, useBackKey } from './backKey';

it('asks the newest handler first, stops at the one that uses the press, and else leaves the app', () => {
  const asked: string[] = [];
  const answer = (name: string, usesPress: boolean) =>
    backKey.subscribe(() => {
      asked.push(name);
      return usesPress;
    });
  const [leaveScreen, closeSheet, hideHint] = [answer('screen', true), answer('sheet', true), answer('hint', false)];

  pressBackKey();
  closeSheet();
  pressBackKey();
  expect(asked).toEqual(['hint', 'sheet', 'hint', 'screen']);
  expect(fakeSystem.hasExited).toBe(false);

  leaveScreen();
  pressBackKey();
  expect(fakeSystem.hasExited).toBe(true);
  hideHint();
});

it('keeps a redrawn screen under the sheet that opened after it', () => {
  const [stale, goBack, closeSheet] = [jest.fn(() => true), jest.fn(() => true), jest.fn(() => true)];
  const screen = renderHook((handler: () => boolean) => useBackKey(handler), { initialProps: stale });
  const sheet = renderHook((isOpen: boolean) => useBackKey(closeSheet, isOpen), { initialProps: true });
  screen.rerender(goBack);

  pressBackKey();
  expect(goBack).not.toHaveBeenCalled();
  sheet.rerender(false);
  pressBackKey();

  expect([stale, goBack, closeSheet].map(({ mock }) => mock.calls.length)).toEqual([0, 1, 1]);
});
