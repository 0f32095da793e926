/*
 * Runs the whole reports screen against a fake device and a store filled beforehand, and checks
 * what it shows, how it follows changes, and how its sheets open, share and close. Each test goes
 * through open, which must store its records before the screen is rendered, and then taps texts
 * and reads the screen. Time is faked, so sheets slide and midnight passes only when a test waits
 * for them. Expected day counts follow from the fixed date, 17 June 2026.
 */
import { fakeFiles } from '@test/device/files';
import { fakeSystem, pressBackKey } from '@test/device/system';
import { periodsWithGaps } from '@test/periodHistories';
import { renderInApp, wait } from '@test/render';
import { pregnancyAfter, SAMPLE_PROFILE, sampleDays, samplePeriods } from '@test/sampleData';
import { storeRecords } from '@test/storeFaults';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { STORAGE_KEYS } from '@/storage/keys';
import { StorageService } from '@/storage/storageService';
import type { DailyLogs, PeriodLog, UserProfile } from '@/storage/types';
import { ReportsScreen } from './ReportsScreen';
import { ReportEngine, reportFailure } from './reportEngine';

/**
 * The latest of these starts on 6 June, which makes 17 June day 12 of the cycle.
 */
const TEN_PERIODS = samplePeriods('2026-06-06', 10);
/** Long enough for a sheet to come or go. */
const SLIDE_MS = 600;

// Months count from 0, so 5 is June. Ten minutes before midnight lets a test reach the next day
// with a short wait.
beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 5, 17, 23, 50) }));
afterEach(() => jest.useRealTimers());

/**
 * The profile given is laid over the sample one, so a test names only the fields it cares about.
 */
async function open(periods: PeriodLog[], profile: Partial<UserProfile> = {}, days: DailyLogs = {}) {
  storeRecords({
    [STORAGE_KEYS.PROFILE]: { ...SAMPLE_PROFILE, ...profile },
    [STORAGE_KEYS.PERIOD_LOGS]: periods,
    [STORAGE_KEYS.DAILY_LOGS]: days,
  });
  await renderInApp(<ReportsScreen />);
}

const shown = (text: string | RegExp) => screen.queryAllByText(text).map(({ props }) => props.children);
/**
 * Returns the texts that are not on the screen. An expected [] thus means that all are shown,
 * while an expected [x] checks two things at once: x is absent and the others are present.
 */
const missing = (...texts: (string | RegExp)[]) => texts.filter((text) => shown(text).length === 0);
/**
 * Matches texts that begin with a digit and contain a spaced en dash, as the rows of the history
 * do.
 */
const periodRows = () => shown(/^\d.* – /);

/** Taps the topmost of each text. */
async function tap(...texts: (string | RegExp)[]) {
  // One text at a time, with a wait after each, because the next one may sit in a sheet that the
  // last tap has opened. A text that is not there makes getAllByText throw and fails the test.
  for (const text of texts) {
    for (const target of screen.getAllByText(text).slice(-1)) fireEvent.press(target);
    await wait(SLIDE_MS);
  }
}

it("edits the running period by the header's button", async () => {
  await open([{ id: '1', startDate: '2026-06-15' }]);
  // Takes the first match, whereas tap takes the last: the header comes first on the screen, and
  // other buttons may carry a similar label.
  for (const button of screen.getAllByLabelText(/^Log period/i).slice(0, 1)) fireEvent.press(button);
  await wait(SLIDE_MS);
  expect(missing('Edit Period', 'Log for Wed, 17 Jun')).toEqual([]);
});

describe('the figures', () => {
  it('invite a first period when none is stored', async () => {
    await open([]);
    await tap('Details');
    expect(missing(/^0 total periods/, 'Log a period to predict', 'Limited', 'No period history')).toEqual([]);
    // With no period there must be no day count, no rating and no length in days, not even a zero.
    expect(shown(/^Day \d|^Regular$|^High$|\dd\b|Cycle Active/)).toEqual([]);
  });

  it('follow the timeframe, which folds the history and leaves the details open', async () => {
    await open(TEN_PERIODS);
    await tap('Details', 'Show all (10)');
    expect(periodRows()).toHaveLength(10);

    // The whole history is already the selected timeframe, yet choosing it again folds the ten
    // rows back to five.
    await tap('All');
    expect(periodRows()).toHaveLength(5);

    await tap('3M');
    expect(shown('3/10')).toHaveLength(2);
    // Data Quality still being shown proves that the details stayed open; the button to show all
    // is gone because three periods fit in the folded list.
    expect(missing('Data Quality', /Show all/)).toEqual([/Show all/]);
  });

  it('count the day in the cycle that the forecast counts on, whatever the timeframe averages', async () => {
    // The gaps add up to 180 days, so the last period starts on 6 June and today is day 12. All
    // six gaps average 30 days, but the last three months hold only 28 and 40, which average 34.
    await open(periodsWithGaps([28, 28, 28, 28, 28, 40], 5, '2025-12-08'));
    const ring = () => screen.getByLabelText(/^Day 12 of a/).props.accessibilityLabel;
    const ringOfAll = ring();
    await tap('3M');
    expect(missing('34d')).toEqual([]);
    expect(ring()).toBe(ringOfAll);
  });

  it.each([
    [28, false],
    [45, true],
  ])('warn in the irregular-cycle mode of a cycle of %i days: %s', async (days, isWarned) => {
    await open(periodsWithGaps([days], 5, '2026-04-20'), { pcosMode: true });
    await tap('Details');
    // The flag becomes the expected number of warnings, 0 or 1.
    expect(shown(/^Extended cycle variance/)).toHaveLength(Number(isWarned));
  });

  it('follow an edited record, though the number of records stays', async () => {
    await open(TEN_PERIODS, {}, sampleDays('2026-06-17', 1));
    // The log of that day already exists, so the count of records stays at one; a screen that
    // watched only the count would miss the new weight.
    await act(() => StorageService.updateDailyLog('2026-06-17', (day) => ({ ...day, weightKg: 58 })));
    await wait();
    expect(missing('58kg')).toEqual([]);
  });

  it('measure each symptom against the most frequent', async () => {
    const days = sampleDays('2026-06-17', 8);
    Object.values(days).forEach((day, index) => {
      day.physicalSymptoms = index === 0 ? ['Cramps', 'Acne'] : ['Cramps'];
    });
    await open([], {}, days);
    expect(screen.getByLabelText('Cramps, 8 times')).toHaveAccessibilityValue({ now: 100 });
    // Bars are relative to the most frequent symptom, not to a total: 1 of 8 is 12.5 percent,
    // rounded to 13.
    expect(screen.getByLabelText(/^Acne, 1 /)).toHaveAccessibilityValue({ now: 13 });
  });

  it('move on at midnight', async () => {
    await open(TEN_PERIODS);
    expect(missing('Day 12')).toEqual([]);
    // From 23:50 this reaches 00:01, and day 12 becomes day 13 without a tap or a new record.
    await wait(11 * 60_000);
    expect(missing('Day 13')).toEqual([]);
  });

  it('foretell nothing during a pregnancy', async () => {
    await open(samplePeriods('2026-01-20', 3), { appMode: 'mother', isPregnancyMode: true });
    expect(missing('Pregnancy')).toEqual([]);
    expect(shown(/Late|^Next:|^Ovulation:|^Day \d/)).toEqual([]);
  });

  it('foretell nothing after one, and name its gap once a period has followed', async () => {
    await open(samplePeriods('2026-03-01', 2), { pregnancies: [pregnancyAfter('2026-03-01')] });
    expect(missing('In Your Own Time')).toEqual([]);
    expect(shown(/Late|Pregnancy|^Next:|^Ovulation:|^Day \d/)).toEqual([]);

    // Counted from 5 June, 17 June is day 13. The gap since 1 March is 96 days, and it must be
    // named as a pregnancy instead of appearing as a cycle length, hence '96d' among the missing.
    await act(() => StorageService.addOrUpdatePeriodLog({ id: 'next', startDate: '2026-06-05' }));
    await wait();
    expect(missing('Day 13', 'Gap held a pregnancy', '96d')).toEqual(['96d']);
  });

  it('count down to no day that has passed', async () => {
    await open(samplePeriods('2026-05-01', 3));
    // The expected date lies in May and has passed by 17 June, so it may be stated but not counted
    // down to.
    expect(missing(/^Expected: May/, /^Next:/, '0d')).toEqual([/^Next:/, '0d']);
  });

  it('speak of no recorded cycle after a single period', async () => {
    // A cycle runs from one start to the next, so a single period completes none.
    await open(samplePeriods('2026-06-06', 1));
    expect(missing('History in Progress', /1 recorded cycle/)).toEqual([/1 recorded cycle/]);
  });

  it('give way to the message of a failed load, until she tries again', async () => {
    await open(TEN_PERIODS);
    // Set up after the first load, so the screen opens with a real report. Only the next call
    // fails; the retry reaches the real engine again and keeps the chosen timeframe.
    jest.spyOn(ReportEngine, 'generate').mockResolvedValueOnce(reportFailure(new Error('Out of memory')));
    await tap('3M');
    expect(missing('Out of memory', 'Cycle Rhythm')).toEqual(['Cycle Rhythm']);

    await tap('Try again');
    expect(missing('Out of memory', '3/10')).toEqual(['Out of memory']);
  });
});

it('an ongoing period is still ongoing when its row has been opened and saved', async () => {
  await open([{ id: '1', startDate: '2026-06-15', flow: 'light', notes: 'Early' }]);
  await tap(/– Ongoing$/, 'Heavy', 'Save');
  // The saved record has a new flow but no end, and the notes that were not touched are still
  // there.
  expect(await StorageService.getPeriodLogs()).toEqual([
    { id: '1', startDate: '2026-06-15', flow: 'heavy', notes: 'Early' },
  ]);
});

describe('sharing', () => {
  it('hands over a PDF with the sections that she left on', async () => {
    await open(TEN_PERIODS, {}, sampleDays('2026-06-17', 5));
    await tap('PDF');
    fireEvent.press(screen.getByRole('switch', { name: 'Period History' }));
    await tap('Save PDF');

    const [page] = fakeFiles.sharedFiles.map(({ uri }) => fakeFiles.contents.get(uri));
    expect(page).toContain('Reported Symptoms Frequency');
    expect(page).not.toContain('Period Log Records');
    await wait(SLIDE_MS);
    expect(shown('Save PDF')).toEqual([]);
  });

  it('makes one file of two taps within a frame', async () => {
    await open(TEN_PERIODS);
    // Both presses share one act, so the screen is not redrawn between them, and a button disabled
    // by the redraw would not be enough to stop the second.
    act(() => {
      fireEvent.press(screen.getByText('CSV'));
      fireEvent.press(screen.getByText('CSV'));
    });
    await wait(SLIDE_MS);
    expect(fakeFiles.sharedFiles).toHaveLength(1);
  });

  it('closes one sheet for each press of the back key', async () => {
    await open(TEN_PERIODS);
    await tap('Doctor', 'Export PDF', 'Preview');
    // Each round checks what is left and then presses back, so the rounds see two sheets, one and
    // none. Hidden elements are included because a sheet may lie covered by the one above it.
    for (const left of [['PDF Report Ready', 'Save PDF'], ['Save PDF'], []]) {
      expect(
        ['Doctor Summary', 'PDF Report Ready', 'Save PDF'].filter((text) =>
          screen.queryByText(text, { includeHiddenElements: true }),
        ),
      ).toEqual(left);
      expect(fakeSystem.hasExited).toBe(false);
      act(pressBackKey);
      await wait(SLIDE_MS);
    }
  });

  // Each row gives the taps that lead to the failure, the title of the message, and a text that
  // must still be there after the message is closed.
  it.each([
    [['CSV'], 'Export Failed', 'CSV'],
    [['PDF', 'Save PDF'], 'Export Failed', 'Save PDF'],
    [['PDF', 'Preview', 'Share'], 'Share Failed', 'PDF Report Ready'],
  ])('says why %j fails, and stays where it was', async (taps, title, place) => {
    fakeFiles.canShareFiles = false;
    await open(TEN_PERIODS);
    await tap(...taps);
    expect(missing(title, 'Sharing is not supported on this device')).toEqual([]);
    await tap('OK');
    expect(missing(place)).toEqual([]);
  });
});
