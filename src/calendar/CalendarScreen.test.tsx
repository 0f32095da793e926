/*
 * Runs the whole calendar screen over stored records, with the clock set to the morning of 17 June
 * 2026, and reads it through its texts, labels and taps. `open` stores the records and then
 * renders; later steps tap, save new records or move the clock. Most cases rest on `JUNE`, one
 * period from 6 to 10 June. The screen expects the next one 28 days after its start, on 4 July,
 * and the other expected dates follow from that.
 */
import { moveAppTo } from '@test/device/system';
import { drag } from '@test/gestures';
import { renderInApp, settle, tapEach } from '@test/render';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { storeRecords } from '@test/storeFaults';
import { expectTexts } from '@test/texts';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { addDays, type DateKey, formatDate } from '@/base/dates';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import type { AppMode, DailyLogs, PeriodLog } from '@/storage/types';
import { Dot } from '@/ui/display/Dot';
import { CalendarScreen } from './CalendarScreen';
import { type DayFacts, dayLook } from './dayLook';

const TODAY = '2026-06-17';
const JUNE = { id: '1', startDate: '2026-06-06', endDate: '2026-06-10' };

// Month 5 is June. The time is local, as the app's day keys are.
beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 5, 17, 9) }));
afterEach(() => jest.useRealTimers());

/**
 * The records must be stored before the screen is rendered, so that its first load finds them.
 */
function open(periods: PeriodLog[], days: DailyLogs = {}, appMode: AppMode = 'period') {
  storeRecords({
    [STORAGE_KEYS.PROFILE]: { ...SAMPLE_PROFILE, appMode },
    [STORAGE_KEYS.PERIOD_LOGS]: periods,
    [STORAGE_KEYS.DAILY_LOGS]: days,
  });
  return renderInApp(<CalendarScreen onNavigate={jest.fn()} onOpenDailyLog={jest.fn()} />);
}

/**
 * Tied to the start of the label only, because words such as ", Period" may follow the date.
 */
const labelOf = (day: DateKey) => new RegExp(`^${formatDate(day, 'EEEE, d MMMM yyyy')}`);

// 1 June 2026 is a Monday, so Sunday 31 May stands in the first row of June's grid. A tap on it
// also turns the month to May.
it.each([
  ['a day inside a period', JUNE, '2026-06-08', ['Edit Period', '06 Jun 2026', 'Menstrual Phase', 'Edit log']],
  [
    'the second day of an ongoing period',
    { id: '1', startDate: '2026-06-15' },
    '2026-06-16',
    ['Edit Period', '15 Jun 2026', 'Menstrual Phase', 'No log'],
  ],
  ['a day of the month before', JUNE, '2026-05-31', ['Daily Log', 'May 2026', 'Sunday, 31 May 2026']],
])('a tap on %s opens its sheet', async (_, period, day, texts) => {
  await open([period]);
  await tapEach(labelOf(day));
  expectTexts(...texts);
});

// Three glasses make 0.75 litres, 250 ml each, but a stored `waterMl` goes before the glasses even
// when it is 0. Three symptom entries count as one: the supplement adds nothing, nor does the
// Hindi word for acne beside 'Acne'. A zero or an empty list gets no chip.
it.each([
  [{ waterGlasses: 3, physicalSymptoms: ['Acne'], sleepHours: 7.5 }, ['0.75L water', '1 symptom', '7.5h sleep']],
  [{ physicalSymptoms: ['Acne', 'iron_supplement', 'मुंहासे'] }, ['1 symptom']],
  [{ waterMl: 0, waterGlasses: 3, physicalSymptoms: [], sleepHours: 0 }, []],
])('the day card sums up %j', async (record, chips) => {
  await open([JUNE], { [TODAY]: { date: TODAY, ...record } });
  // `queryAllByText` answers with an empty list where `getAllByText` would throw, and the last
  // record needs that. The comparison also fixes the order of the chips.
  expect(screen.queryAllByText(/(L water|\d symptoms?|h sleep)$/).map((chip) => chip.props.children)).toEqual(chips);
  expectTexts('Today · Fertile Window', 'Logged');
});

// With the next period due on 4 July, ovulation falls 14 days earlier, on 20 June.
it.each<[string, Partial<DayFacts>]>([
  ['Thursday, 11 June 2026', {}],
  ['Friday, 12 June 2026, Logged', { hasRecord: true }],
  ['Monday, 8 June 2026, Period', { status: 'period-logged' }],
  ['Tuesday, 16 June 2026, Fertile', { status: 'fertile' }],
  ['Saturday, 20 June 2026, Ovulation', { status: 'ovulation' }],
  ['Monday, 29 June 2026, PMS', { status: 'pms' }],
])('the month marks %s by %j', async (day, facts) => {
  await open([JUNE], { '2026-06-12': { date: '2026-06-12', waterMl: 500 } });
  const cell = screen.getByLabelText(day);
  // The expected colours come from `dayLook` itself, so this checks which facts reach a cell and
  // not the palette.
  const look = dayLook({ status: 'normal', isSelected: false, isToday: false, hasRecord: false, ...facts }, 'pink');
  expect(cell).toHaveStyle({ backgroundColor: look.background, borderColor: look.border });
  expect(cell.findByType(Dot).props).toMatchObject({ color: look.dot, isHollow: look.isDotHollow });
});

it('keeps the month, the day and the details through a reload; "Today" brings the month back', async () => {
  await open([JUNE]);
  await tapEach('Next Month', 'Details');
  // Saving makes the open screen reload. 28 days from 15 May lead to 12 June, which is 5 days
  // before today, and a period of 5 days then ends on 16 June.
  await act(() => StorageService.savePeriodLogs([{ id: '1', startDate: '2026-05-15', endDate: '2026-05-19' }]));
  await settle();
  expectTexts('July 2026', 'Wednesday, 17 June 2026', '5d late', 'Jun 12 – Jun 16', 'Cycle Delay Notice');
  await tapEach('Jump to today');
  expectTexts('June 2026');
});

// A swipe to the left leads forward and one to the right leads back; 20 is too short to count.
it.each([
  [-80, 'July 2026'],
  [80, 'May 2026'],
  [-20, 'June 2026'],
])('a swipe of %i leads to %s', async (dx, month) => {
  await open([JUNE]);
  drag(screen.getByTestId('month-grid'), { dx, dy: 0 });
  expectTexts(month);
});

it("doesn't call a pregnant woman's period late", async () => {
  // 28 days after 20 January is 17 February, four months before today, so a period counted in the
  // usual way would be long overdue.
  await open([{ id: '1', startDate: '2026-01-20', endDate: '2026-01-24' }], {}, 'mother');
  expect(screen.queryByText(/d late|Details|Next period|Fertile|PMS/)).toBeNull();
  expectTexts('Average cycle', 'Track daily symptoms and wellness status.');
});

it('gives no notice of extended cycles that she never had, not even in the irregular-cycle mode', async () => {
  await open([JUNE]);
  await act(() => StorageService.updateProfile((profile) => ({ ...profile, pcosMode: true })));
  await settle();
  await tapEach('Details');
  // Shows that the details are open; otherwise the absence checked next would prove nothing.
  expectTexts('Estimation Confidence');
  expect(screen.queryByText('Extended Cycle Notice')).toBeNull();
});

// One period has a length but no distance to another, so only its cycle stays unmeasured. The
// other rows stand on both sides of the limits: 21 to 35 days is the normal cycle, and 7 days is
// still a typical flow where 8 is longer.
it.each([
  [0, 0, 0, ['—', 'Not measured yet', '—', 'Not measured yet']],
  [1, 0, 5, ['—', 'Not measured yet', '5 days', 'Typical flow']],
  [6, 20, 7, ['20 days', 'Shorter than usual', '7 days', 'Typical flow']],
  [6, 21, 5, ['21 days', 'Normal range', '5 days', 'Typical flow']],
  [6, 35, 5, ['35 days', 'Normal range', '5 days', 'Typical flow']],
  [6, 36, 8, ['36 days', 'Longer than usual', '8 days', 'Longer than usual']],
])('the averages of %i periods, %i days apart and %i long, read %j', async (count, gap, length, texts) => {
  // Counts back from 6 June, so the newest period comes first. Both end days belong to a period,
  // hence `length - 1` below: 5 days from 6 June end on the 10th.
  const starts = Array.from({ length: count }, (_, index) => addDays(JUNE.startDate, -index * gap));
  await open(starts.map((startDate) => ({ id: startDate, startDate, endDate: addDays(startDate, length - 1) })));
  const tiles = screen.getAllByText(/^(—|\d+ days|Not measured yet|\w+ than usual|Normal range|Typical flow)$/);
  // A tile's children may be one text or a list of parts; flattening gives the first part in both
  // cases.
  expect(tiles.map((tile) => [tile.props.children].flat()[0])).toEqual(texts);
});

it('averages her cycles as the report does, though it expects a longer one next', async () => {
  const starts = ['2026-02-24', '2026-03-24', '2026-04-21', '2026-05-31']; // 28, 28 and 40 days
  await open(starts.map((startDate) => ({ id: startDate, startDate, endDate: addDays(startDate, 4) })));
  // 96 days over three cycles average 32, while 5 July lies 35 days after 31 May.
  expectTexts('32 days', 'Jul 5 – Jul 9');
});

it.each([
  ['2026-06-12', 'Follicular Phase', [JUNE]],
  ['2026-06-21', 'Luteal Phase', [JUNE]], // the day after ovulation
  ['2026-06-29', 'Luteal Phase (PMS)', [JUNE]],
  ['2026-07-03', 'Selected Day', []], // without a period there is nothing to count from
])('%s is called "%s"', async (day, label, periods) => {
  await open(periods);
  await tapEach(labelOf(day));
  expectTexts(label);
});

/**
 * The clock moves while the app is in the background, and the return to 'active' is what makes the
 * screen look at the date again: `setSystemTime` fires no timers by itself.
 */
async function sleepUntil(morning: Date) {
  act(() => moveAppTo('background'));
  jest.setSystemTime(morning);
  act(() => moveAppTo('active'));
  await settle();
}

it('predicts anew when she comes back the next morning', async () => {
  await open([JUNE]);
  // From 17 June to 4 July is 17 days; one night later it is 16.
  expectTexts('17 days left', 'Wednesday, 17 June 2026');
  await sleepUntil(new Date(2026, 5, 18, 7));
  expectTexts('16 days left', 'Thursday, 18 June 2026');
});

it('turns to the new month with the new day', async () => {
  // Set before `open`, so that the screen starts in June, ten minutes before the month ends.
  jest.setSystemTime(new Date(2026, 5, 30, 23, 50));
  await open([JUNE]);
  expectTexts('June 2026');
  await sleepUntil(new Date(2026, 6, 1, 7));
  expectTexts('July 2026', 'Wednesday, 1 July 2026');
});

it('keeps what she has typed in the sheet over midnight, for the day on which she opened it', async () => {
  await open([JUNE]);
  await tapEach('Log this day');
  fireEvent.changeText(screen.getByLabelText('Notes'), 'Half a thought');
  await sleepUntil(new Date(2026, 5, 18, 7));
  // The text would be lost if the new day built the sheet afresh.
  expect(screen.getByLabelText('Notes')).toHaveDisplayValue('Half a thought');
  await tapEach('Save');
  // By now today is 18 June, yet the only record saved is that of the 17th.
  expect(Object.keys(await StorageService.getDailyLogs())).toEqual([TODAY]);
});
