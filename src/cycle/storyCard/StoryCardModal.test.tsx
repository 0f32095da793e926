/*
 * Drives the modal from the share button to the faked device and checks what goes out: one picture
 * for two taps, nothing after a failed capture, or a text where files can't be shared.
 */
import { deferred } from '@test/deferred';
import { fakeFiles } from '@test/device/files';
import { renderInApp, settle } from '@test/render';
import { fireEvent, screen } from '@testing-library/react-native';
import { WEB_URL } from '@/base/config';
import { viewCapture } from '@/platform/viewCapture';
import { StoryCardModal, type StoryCardPayload } from './StoryCardModal';

const STREAK: StoryCardPayload = { type: 'streak', streakDays: 7, completedTodos: 3, bonusCoins: 0 };

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * Hindi is switched on for every case, so the dialog title is Hindi while the fixed words of the
 * text messages stay English.
 */
const open = (payload: StoryCardPayload) =>
  renderInApp(<StoryCardModal visible isHi payload={payload} onClose={jest.fn()} />);

async function tapShare() {
  fireEvent.press(screen.getByLabelText(/WhatsApp/));
  await settle();
}

it('shares one picture for two quick taps', async () => {
  // The capture stays pending until it's resolved by hand, so the second tap falls while the first
  // share is still running.
  const picture = deferred<string>();
  jest.spyOn(viewCapture, 'toPng').mockReturnValue(picture.promise);
  await open(STREAK);
  await tapShare();
  await tapShare();
  picture.resolve('file:///cache/card.png');
  await settle();
  expect(fakeFiles.sharedFiles).toEqual([
    { uri: 'file:///cache/card.png', mimeType: 'image/png', dialogTitle: 'मिरावेल केयर कार्ड शेयर करें' },
  ]);
  expect(fakeFiles.sharedTexts).toEqual([]);
});

it('shares nothing when the capture fails, and lets her try again', async () => {
  // Only the first capture fails; after that the spy calls through to the method it wraps, so the
  // second tap can succeed.
  jest.spyOn(viewCapture, 'toPng').mockRejectedValueOnce(new Error('No memory.'));
  await open(STREAK);
  await tapShare();
  expect([fakeFiles.sharedFiles, fakeFiles.sharedTexts]).toEqual([[], []]);
  await tapShare();
  expect(fakeFiles.sharedFiles).toHaveLength(1);
});

it.each<[StoryCardPayload, string]>([
  [STREAK, `🔥 7-Day Care Streak on Miravel Care! ${WEB_URL}`],
  [{ type: 'partner', cycleDay: 3, phaseName: 'चरण', careTip: 'आराम' }, `🌸 Cycle Day 3 (चरण) — आराम ${WEB_URL}`],
  [{ type: 'myth', tag: 'टैग', myth: 'मिथक', fact: 'सच' }, `मिथक\n✅ सच\n— Miravel Care 🌸 (${WEB_URL})`],
])('shares an English text where files cannot be shared: $type', async (payload, message) => {
  // The capture still takes place; it's the answer about files that leads to the text.
  fakeFiles.canShareFiles = false;
  await open(payload);
  await tapShare();
  expect([fakeFiles.sharedFiles, fakeFiles.sharedTexts]).toEqual([[], [{ message }]]);
});
