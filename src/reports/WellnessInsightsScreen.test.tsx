/*
 * Runs the wellness guide against a fake device and checks its phase card, relief advice,
 * breathing pacer, topic sheet, helplines and story card. The clock stands at 23:50 on 17 June
 * 2026, and the expected phases are counted from the start of the last period to that day. Fake
 * time moves only when a test waits, which lets the pacer be sampled second by second.
 */
import { fakeSystem } from '@test/device/system';
import { renderInApp, wait } from '@test/render';
import { SAMPLE_PROFILE, samplePeriods } from '@test/sampleData';
import { storeRecords } from '@test/storeFaults';
import { fireEvent, screen } from '@testing-library/react-native';
import { STORAGE_KEYS } from '@/storage/keys';
import type { UserProfile } from '@/storage/types';
import { WellnessInsightsScreen } from './WellnessInsightsScreen';

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 5, 17, 23, 50) }));
afterEach(() => jest.useRealTimers());

/**
 * Without a start no periods are stored at all, which is how a test gets the guide of someone with
 * no cycle to count.
 */
function open(lastStart?: string, profile: Partial<UserProfile> = {}) {
  storeRecords({
    [STORAGE_KEYS.PROFILE]: { ...SAMPLE_PROFILE, ...profile },
    [STORAGE_KEYS.PERIOD_LOGS]: lastStart ? samplePeriods(lastStart, 3) : [],
  });
  return renderInApp(<WellnessInsightsScreen onBack={jest.fn()} />);
}

/**
 * Gives undefined instead of failing when the text is absent, so a table row can expect no badge.
 */
const textOf = (pattern: RegExp) => screen.queryByText(pattern)?.props.children;
const phaseBadge = () => textOf(/ PHASE \(DAYS/);

// From 23 May, today is day 26, within the range on the badge. From 1 May it is day 48, past the
// end of the range, and the card stays with the luteal phase instead of starting a new cycle.
it.each([
  ['without a period', undefined, false, undefined],
  ['in the days before a period', '2026-05-23', false, 'LUTEAL PHASE (DAYS 17–28)'],
  ['when she is late', '2026-05-01', false, 'LUTEAL PHASE (DAYS 17–28)'],
  ['during a pregnancy', '2026-01-20', true, undefined],
])('the phase card %s', async (_, lastStart, isPregnancyMode, badge) => {
  await open(lastStart, { isPregnancyMode });
  expect(phaseBadge()).toBe(badge);
  expect(screen.getByText('Symptom relief')).toBeTruthy();
});

it.each([
  ['en', /^Cramps in a pregnancy need a doctor at once/, /hot water|Ginger/],
  ['hi', /^गर्भावस्था में पेट में ऐंठन हो, तो तुरंत डॉक्टर/, /गर्म पानी|अदरक/],
] as const)('sends a pregnant woman with cramps to a doctor, in %s', async (language, advice, remedy) => {
  await open('2026-05-01', { appMode: 'mother', language });
  expect(screen.getByText(advice)).toBeTruthy();
  // The advice has to replace the home remedies, not stand beside them.
  expect(screen.queryByText(remedy)).toBeNull();
});

it('the guide moves on at midnight', async () => {
  // 17 June is day 5 of this cycle, the last menstrual one here; midnight brings day 6.
  await open('2026-06-13');
  expect(phaseBadge()).toMatch(/^MENSTRUAL/);
  await wait(11 * 60_000);
  expect(phaseBadge()).toMatch(/^FOLLICULAR/);
});

it('the pacer counts 4, 7 and 8, ticks at each change, and starts afresh when opened again', async () => {
  const breath = () => `${textOf(/^(Inhale|Hold|Exhale)$/)} ${textOf(/^\ds$/)}`;
  const begin = () => fireEvent.press(screen.getByLabelText('5-Min Cramp Relief Breathing'));
  await open();
  begin();
  await wait();
  // Opening the pacer may have given haptics of its own, so counting starts from here.
  fakeSystem.haptics.length = 0;

  const seconds: string[] = [];
  while (seconds.length < 24) {
    seconds.push(breath());
    await wait(1000);
  }
  // One breath lasts 4 + 7 + 8 = 19 seconds, so second 18 is the last of the exhale and second 19
  // begins the next inhale.
  expect([0, 3, 4, 10, 11, 18, 19].map((second) => seconds[second]).join()).toBe(
    'Inhale 4s,Inhale 1s,Hold 7s,Hold 1s,Exhale 8s,Exhale 1s,Inhale 4s',
  );
  // The changes fall at seconds 4, 11, 19 and 23 of the 24 that have passed.
  expect(fakeSystem.haptics).toHaveLength(4);

  fireEvent.press(screen.getByText('Finish Session'));
  await wait(30_000);
  // Only one more in 30 seconds shows that the pacer has stopped; one still running would have
  // ticked several times.
  expect(fakeSystem.haptics).toHaveLength(5);
  begin();
  await wait();
  expect(breath()).toBe('Inhale 4s');
});

it('a topic chosen in the sheet is shown, and the sheet goes', async () => {
  await open();
  fireEvent.press(screen.getByText('All topics'));
  await wait(600);
  fireEvent.press(screen.getByRole('radio', { name: 'Acne' }));
  await wait(600);
  expect(screen.getByText('Hormonal Acne & Skin Care')).toBeTruthy();
  expect(screen.getByRole('tab', { name: 'Acne' })).toBeSelected();
  expect(screen.queryByText('Select Relief Topic')).toBeNull();
});

it('a helpline opens the dialler, or names the number to call', async () => {
  fakeSystem.unopenableLinks = ['tel:1091'];
  await open();
  for (const name of ['Call 108', 'Call 1091']) fireEvent.press(screen.getByLabelText(name));
  await wait();
  // Only the link that could be opened is recorded; the other leads to the message with its
  // number.
  expect(fakeSystem.openedLinks).toEqual(['tel:108']);
  expect(textOf(/^Unable/)).toBe('Unable to open dialer. Call 1091 directly.');
});

it('a myth goes to the story card in her language', async () => {
  await open(undefined, { language: 'hi' });
  fireEvent.press(screen.getByHintText('फर्टिलिटी'));
  await wait(600);
  // The myth is found twice, in the guide and on the story card; hidden elements count because the
  // card may cover the guide.
  expect(screen.getAllByText(/14वें दिन ही होता है/, { includeHiddenElements: true })).toHaveLength(2);
});
