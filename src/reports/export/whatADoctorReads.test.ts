import { periodsWithGaps } from '@test/periodHistories';
import { SAMPLE_PROFILE } from '@test/sampleData';
import { addDays, parseDateKey } from '@/base/dates';
import type { DailyLogs, PeriodLog, UserProfile } from '@/storage/types';
import { assembleReport } from '../engine/assembleReport';
import { buildReportContext } from '../engine/reportContext';
import type { PDFExportOptions, ReportTimeframe } from '../types';
import { generateCSVString } from './csvText';
import { generatePDFHTML } from './pdfDocument';

type Case = {
  periods: PeriodLog[];
  /** Since the latest period began. */
  daysSince?: number;
  profile?: Partial<UserProfile>;
  days?: DailyLogs;
  timeframe?: ReportTimeframe;
  options?: PDFExportOptions;
  says: string[];
  never: RegExp;
  csv?: string;
};

const marked = (periods: PeriodLog[], ...places: number[]) =>
  periods.map((period, place) => (places.includes(place) ? { ...period, beforePregnancy: true } : period));

/** Two periods of five days, a bleeding of one day in the pregnancy that followed, and the periods after these gaps. */
const withBleeding = (...gaps: number[]) =>
  marked(periodsWithGaps([28, 60, ...gaps]), 1, 2).map((period, place) =>
    place === 2 ? { ...period, endDate: period.startDate, inPregnancy: true } : period,
  );

const AILING = { '2024-01-04': { date: '2024-01-04', physicalSymptoms: ['Bloating'], mentalMoods: ['Sad'] } };
const VERY_HEAVY: PeriodLog[] = [{ id: '1', startDate: '2024-01-03', endDate: '2024-01-03', flow: 'disaster' }];

it.each(
  Object.entries<Case>({
    'no period': {
      periods: [],
      says: ['— Avg Cycle Length — Avg Period Length — Variability'],
      never: /\d days/,
      csv: 'Cycle Variability (Std Dev),,days\nAverage Period Duration,,days\nCycle Regularity,,',
    },
    'one cycle of periods without an end': {
      periods: periodsWithGaps([30], 0),
      says: ['30 days Avg Cycle Length — Avg Period Length — Variability', 'cycle length of 30 days.', 'Ongoing —'],
      never: /±|duration of|3-cycle/,
    },
    'a period that she never ended': {
      periods: periodsWithGaps([], 0),
      daysSince: 14,
      says: ['2024-01-03 — — -'],
      never: /Ongoing/,
      csv: '\n2024-01-03,,,,,',
    },
    '168 days between two periods': {
      periods: periodsWithGaps([27, 29, 28, 168]),
      says: ['28 days Avg Cycle', '5 days 168 d', 'No period was logged for 168 days, from 2024-03-27 to 2024-09-11'],
      never: /pregnan/i,
      csv: '2024-09-11,2024-09-15,5,168,',
    },
    'such a gap that began before the window': {
      periods: periodsWithGaps([168]),
      timeframe: '3m',
      says: ['5 days 168 d', 'No period was logged for 168 days'],
      never: /28 days/,
    },
    'such a gap that ended before the window': {
      periods: periodsWithGaps([168, 50, 50]),
      timeframe: '3m',
      says: ['50 days Avg Cycle'],
      never: /168/,
    },
    'such a gap up to a period that reaches into the window': {
      periods: periodsWithGaps([168]),
      daysSince: 92,
      timeframe: '3m',
      says: ['5 days 168 d', 'No period was logged for 168 days'],
      never: /pregnan/i,
    },
    'periods that follow each other too soon': {
      periods: periodsWithGaps([28, 12, 27, 14]),
      says: [
        '5 days 14 d',
        '5 days 12 d',
        'began again in less than 15 days on 2024-02-12, 2024-03-24;',
        '27–28 days over 2',
      ],
      never: /No period/,
      csv: '2024-02-12,2024-02-16,5,12,',
    },
    'a gap that has lasted for 89 days': {
      periods: periodsWithGaps([28]),
      daysSince: 89,
      says: [],
      never: /No period/,
    },
    'one that has lasted for 90, from which on she should see a doctor': {
      periods: periodsWithGaps([28]),
      daysSince: 90,
      says: ['No period has been logged for 90 days, since 2024-01-31'],
      never: /pregnan/i,
    },
    'one period, logged on two phones': {
      periods: [...periodsWithGaps([28]), { id: 'twin', startDate: '2024-02-01', endDate: '2024-02-04' }],
      says: ['28 days Avg Cycle'],
      never: /began again/,
    },
    'one without an end, logged three days apart': {
      periods: periodsWithGaps([28, 3], 0),
      says: ['28 days Avg Cycle'],
      never: /began again/,
    },
    'a light first day, and a very heavy third one with a note': {
      periods: [{ id: '1', startDate: '2024-01-03', flow: 'light', notes: 'Tired' }],
      days: { '2024-01-05': { date: '2024-01-05', flow: 'very_heavy', notes: 'Large clots' } },
      options: { includeNotes: true },
      says: ['VERY HEAVY', 'Note: Tired 2024-01-05: Large clots'],
      never: /LIGHT/,
      csv: '\n2024-01-03,Ongoing,,,very_heavy,"Tired\n2024-01-05: Large clots"\n',
    },
    'a fever among her temperatures': {
      periods: [],
      days: {
        '2024-01-03': { date: '2024-01-03', temperatureC: 36.5 },
        '2024-01-04': { date: '2024-01-04', temperatureC: 39.2 },
      },
      says: ['baseline observed at ~36.5°C'],
      never: /37/,
    },
    'nothing but a fever': {
      periods: [],
      days: { '2024-01-04': { date: '2024-01-04', temperatureC: 39.2 } },
      says: [],
      never: /°C/,
    },
    'a pregnancy with a bleeding in it': {
      periods: withBleeding(),
      daysSince: 130,
      profile: { appMode: 'mother', isPregnancyMode: true, pregnancyDueDate: '2024-11-06' },
      says: [
        'Status: Pregnant',
        'Currently pregnant',
        '2024-11-06',
        '28 days Avg Cycle Length 5 days Avg Period',
        'pregnancy on 2024-03-31',
      ],
      never: /No period|was recorded/,
    },
    'periods of a mother who has stayed in the mode': {
      periods: marked(periodsWithGaps([28, 400, 30]), 1),
      profile: { appMode: 'mother', isPregnancyMode: true, pregnancyDueDate: '2024-11-06' },
      says: ['29 days Avg Cycle', 'A pregnancy was recorded between 2024-01-31 and 2025-03-06'],
      never: /Currently|Status|Bleeding/,
    },
    'the period after such a pregnancy': {
      periods: withBleeding(300),
      says: ['A pregnancy was recorded between 2024-01-31 and 2025-01-25', '1 day Pregnancy'],
      never: /(between|and) 2024-03-31/,
    },
    'the period of a first run, which asks for no flow': {
      periods: [{ id: '1', startDate: '2024-01-03' }],
      says: ['2024-01-03 Ongoing — - —'],
      never: /MEDIUM/,
      csv: '\n2024-01-03,Ongoing,,,,\n',
    },
    'the period after a loss': {
      periods: marked(periodsWithGaps([28, 96]), 1),
      says: ['28 days Avg Cycle', '5 days Pregnancy', 'A pregnancy was recorded between 2024-01-31 and 2024-05-06'],
      never: /oligomenorrhea|96 d |Currently/,
      csv: '2024-05-06,2024-05-10,5,Pregnancy,',
    },
    'no period since a birth': {
      periods: marked(periodsWithGaps([28]), 1),
      daysSince: 300,
      says: ['A pregnancy was recorded after 2024-01-31'],
      never: /300|Currently|Status/,
    },
    'a very heavy day': { periods: VERY_HEAVY, says: ['1 day - VERY HEAVY'], never: /DISASTER/, csv: ',disaster,' },
    'a very heavy day, in Hindi': {
      periods: VERY_HEAVY,
      options: { language: 'hi' },
      says: ['अत्यधिक'],
      never: /DISASTER|HEAVY/,
    },
    'symptoms and moods switched off': {
      periods: periodsWithGaps([28]),
      days: AILING,
      options: { includeSymptomsAndMoods: false },
      says: ['Cycle length range'],
      never: /Bloating|Sad|symptom/i,
    },
    'symptoms and moods switched off, in Hindi': {
      periods: periodsWithGaps([28]),
      days: AILING,
      options: { includeSymptomsAndMoods: false, language: 'hi' },
      says: ['चक्र लंबाई विस्तार'],
      never: /पेट फूलना|उदास|लक्षण/,
    },
  }),
)('%s', (_, { periods, daysSince = 13, profile, days = {}, timeframe = 'all_time', options, says, never, csv }) => {
  const now = parseDateKey(addDays(periods.at(-1)?.startDate ?? '2024-01-03', daysSince));
  const context = buildReportContext({ ...SAMPLE_PROFILE, ...profile }, periods, days, timeframe, undefined, now);
  const report = assembleReport(context, { language: options?.language }, now);
  const text = generatePDFHTML(report, options)
    .replace(/<head>.*<\/head>|<[^>]+>/gs, ' ')
    .replace(/\s+/g, ' ');

  for (const words of says) expect(text).toContain(words);
  expect(text).not.toMatch(never);
  if (csv) expect(generateCSVString(report)).toContain(csv);
});
