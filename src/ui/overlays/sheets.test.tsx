import { pressBackdrop } from '@test/forms';
import { drag } from '@test/gestures';
import { renderInApp } from '@test/render';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { TextInput } from 'react-native';
import { backKey } from '@/platform/backKey';
import { Haptics } from '../motion/haptics';
import { Text } from '../text/Text';
import { MiravelBottomSheet } from './MiravelBottomSheet';
import { MiravelDialog } from './MiravelDialog';
import { SheetFrame } from './SheetFrame';
import { Window } from './Window';
import { setWindowsCovered } from './windows';

const onClose = jest.fn();
const wait = (ms = 1000) => act(() => jest.advanceTimersByTime(ms));
const pressBack = () => act(() => void backKey.press());

beforeEach(() => {
  jest.useFakeTimers();
  onClose.mockClear();
});
afterEach(() => jest.useRealTimers());

describe('the bottom sheet', () => {
  const sheet = (props: Partial<Parameters<typeof MiravelBottomSheet>[0]> = {}) => (
    <MiravelBottomSheet visible title="Daily log" onClose={onClose} {...props}>
      <Text>Body</Text>
    </MiravelBottomSheet>
  );

  it('reports a close once, after sliding away, however often it is asked', async () => {
    await renderInApp(sheet());
    fireEvent.press(screen.getByLabelText('Close sheet'));
    fireEvent.press(screen.getByLabelText('Close sheet'));
    pressBack();
    expect(onClose).not.toHaveBeenCalled();
    wait();
    expect(onClose).toHaveBeenCalledTimes(1);
    expect(screen.queryByText('Body')).toBeNull();
  });

  it('says nothing when its owner hides it', async () => {
    await renderInApp(sheet());
    screen.rerender(sheet({ visible: false }));
    wait();
    expect(screen.queryByText('Body')).toBeNull();
    expect(onClose).not.toHaveBeenCalled();
  });

  it('stays when it is opened again while sliding away', async () => {
    await renderInApp(sheet());
    screen.rerender(sheet({ visible: false }));
    screen.rerender(sheet());
    wait();
    expect(screen.getByText('Body')).toBeOnTheScreen();
  });

  it.each([
    [{ dy: 90 }, 0],
    [{ dy: 91 }, 1],
    [{ dy: 30, durationMs: 50 }, 1], // a flick
    [{ dy: -200 }, 0],
  ])('a drag of %j closes it %i times', async (stroke, closes) => {
    await renderInApp(sheet());
    drag(screen.getByTestId('sheet-handle'), stroke);
    wait();
    expect(onClose).toHaveBeenCalledTimes(closes);
  });

  it('can keep its backdrop from closing it, and shows an error while loading', async () => {
    await renderInApp(sheet({ dismissOnBackdropPress: false, isLoading: true, errorMessage: 'Not saved' }));
    wait();
    pressBackdrop();
    wait();
    expect(screen.getByText('Not saved')).toBeOnTheScreen();
    expect(screen.queryByText('Body')).toBeNull();
  });
});

describe('the action sheet', () => {
  const handle = () => screen.getByLabelText(/^(Expand|Collapse) sheet$/);
  const TAP = { dx: 3, dy: 6 };

  it.each([
    ['a tap', [TAP], 'expanded'],
    ['two taps', [TAP, TAP], 'collapsed'],
    ['short, slow drags', [{ dy: -15 }, { dy: 25 }], 'collapsed'],
    ['a flick up', [{ dy: -10, durationMs: 20 }], 'expanded'],
    ['a drag down', [{ dy: 31 }], 'closed'],
    ['up, then down', [{ dy: -21 }, { dy: 31 }], 'collapsed'],
  ])('after %s on its handle', async (_, strokes, state) => {
    await renderInApp(<SheetFrame visible title="Language" onClose={onClose} />);
    for (const stroke of strokes) drag(handle(), stroke);
    expect(handle()).toHaveAccessibleName(state === 'expanded' ? 'Collapse sheet' : 'Expand sheet');
    expect(onClose).toHaveBeenCalledTimes(state === 'closed' ? 1 : 0);
  });

  it('can be neither closed nor confirmed again while it is busy', async () => {
    const onConfirm = jest.fn();
    await renderInApp(
      <SheetFrame visible busy title="To-do" confirmLabel="Save" onConfirm={onConfirm} onClose={onClose} />,
    );
    for (const name of ['Save', 'Cancel', 'Close']) fireEvent.press(screen.getByLabelText(name));
    pressBack();
    expect(onConfirm).not.toHaveBeenCalled();
    expect(onClose).not.toHaveBeenCalled();
  });

  it('keeps its words while it slides away', async () => {
    await renderInApp(<SheetFrame visible title="Delete iron?" onClose={onClose} />);
    screen.rerender(<SheetFrame visible={false} title="Delete undefined?" onClose={onClose} />);
    expect(screen.getByText('Delete iron?')).toBeOnTheScreen();
    wait();
    expect(screen.queryByText(/Delete/)).toBeNull();
  });
});

it('a destructive dialog warns on confirming and leaves the closing to its caller', async () => {
  const warning = jest.spyOn(Haptics, 'warning');
  const onConfirm = jest.fn();
  await renderInApp(
    <MiravelDialog isOpen isDestructive title="Exit?" confirmText="Exit" onConfirm={onConfirm} onClose={onClose} />,
  );
  fireEvent.press(screen.getByText('Exit'));
  expect([warning, onConfirm, onClose].map(({ mock }) => mock.calls.length)).toEqual([1, 1, 0]);
  pressBack();
  expect(onClose).toHaveBeenCalledTimes(1);
});

describe('below the app lock', () => {
  afterEach(() => act(() => setWindowsCovered(false)));

  it('an open sheet is hidden, ignores the back key, and comes back as it was', async () => {
    await renderInApp(
      <SheetFrame visible title="Diary" onClose={onClose}>
        <TextInput accessibilityLabel="Note" />
      </SheetFrame>,
    );
    const field = screen.getByLabelText('Note');
    act(() => setWindowsCovered(true));
    pressBack();
    expect(screen.queryByText('Diary')).toBeNull();
    expect(onClose).not.toHaveBeenCalled();
    act(() => setWindowsCovered(false));
    expect(screen.getByLabelText('Note') === field).toBe(true);
  });

  it("only the lock's own sheets open; others wait", async () => {
    setWindowsCovered(true);
    await renderInApp(
      <>
        <Window topmost onRequestClose={jest.fn()}>
          <SheetFrame visible title="Forgot PIN" onClose={onClose} />
        </Window>
        <SheetFrame visible title="Offer" onClose={onClose} />
      </>,
    );
    expect(screen.getByText('Forgot PIN')).toBeOnTheScreen();
    expect(screen.queryByText('Offer', { includeHiddenElements: true })).toBeNull();
    act(() => setWindowsCovered(false));
    expect(screen.getByText('Offer')).toBeOnTheScreen();
  });
});
