import { addDays, parseDateKey } from '@/base/dates';
import { buildPartnerDayStatusMap } from './dayMarks';
import { extractPayload } from './extractPayload';
import { predictFromPayload } from './partnerPrediction';
import type { ReceivedPayload } from './payload';
import type { LinkPermissions } from './permissions';

const START = '2025-03-01';
const cycleDay = (day: number) => addDays(START, day - 1);

const SENT: ReceivedPayload = {
  phaseKey: 'menstrual',
  cyclePhase: 'Her own title',
  lastPeriodStartDate: START,
  nextPeriodDate: cycleDay(29),
};

const predict = (payload: ReceivedPayload, day = 1) =>
  predictFromPayload(payload, new Date(`${cycleDay(day)}T23:59`), false);

describe('the prediction', () => {
  it.each([
    [5, 'menstrual', 'Menstrual Phase', 'none'],
    [6, 'follicular', 'Follicular Phase', 'none'],
    [15, 'ovulatory', 'Ovulatory Phase', 'none'],
    [16, 'luteal', 'Luteal Phase', 'none'],
    [28, 'pms', 'PMS Window', 'none'],
    [29, 'pms', 'PMS Window', 'none'], // the expected day
    [31, 'pms', 'Period 2 Days Late (Mild Delay)', 'mild'],
    [32, 'pms', 'Period 3 Days Late (Mild Delay)', 'moderate'],
    [36, 'pms', 'Period 7 Days Delayed (Moderate Delay)', 'high'],
  ])('of a payload sent during the period says on day %i: %s', (day, currentPhase, phaseDisplayName, lateSeverity) => {
    expect(predict(SENT, day)).toMatchObject({ currentCycleDay: day, currentPhase, phaseDisplayName, lateSeverity });
  });

  it.each<[ReceivedPayload, object]>([
    [
      { currentCycleDay: 10 },
      { currentPhase: 'ovulatory', daysUntilNextPeriod: 19, fertileWindowStart: parseDateKey(START) },
    ],
    [{ lastPeriodStartDate: cycleDay(-99) }, { currentCycleDay: 48, isLate: false }],
    [
      { avgCycleLength: 19, avgPeriodLength: 1 },
      { calculatedAvgCycleLength: 28, calculatedAvgPeriodLength: 5 },
    ],
    [{ avgCycleLength: 60, nextPeriodDate: 'soon' }, { daysUntilNextPeriod: 60 }],
    [
      { currentCycleDay: 7, isLate: true },
      { isLate: true, lateSeverity: 'none', currentPhase: 'pms' },
    ],
    [{ currentCycleDay: 7 }, { currentPhase: 'follicular' }],
    [{ ...SENT, futureCycles: [{}] }, { futureCycles: [{ expectedStartDate: parseDateKey(cycleDay(29)) }] }],
  ])('fills the gaps of %j', (payload, expected) => {
    expect(predict(payload)).toMatchObject(expected);
  });
});

it('finds a payload in a status or by itself, but never in a text', () => {
  const records = [{ shared_payload: SENT }, SENT, { shared_payload: JSON.stringify(SENT) }, null];
  expect(records.map(extractPayload)).toEqual([SENT, SENT, null, null]);
});

describe('the day marks', () => {
  const LETTERS = { period: 'P', predicted: 'n', ovulation: 'O', fertile: 'f', pms: 's', due: 'D' };

  /** A letter for each of the first 45 days. */
  function calendar(payload: ReceivedPayload, permissions?: LinkPermissions) {
    const marks = buildPartnerDayStatusMap(predict(payload), payload, permissions, parseDateKey(cycleDay(3)));
    const days = Array.from({ length: 45 }, (_, index) => marks.get(cycleDay(index + 1)));
    return days.map((mark) => (mark ? LETTERS[mark] : '.')).join('');
  }

  it.each<[LinkPermissions, string]>([
    [null, 'PPPPP....fffffO........sssssnnnnn....fffffO..'],
    [{ share_cycle_phase: false }, '.........fffffO........sssssnnnnn....fffffO..'],
    [{ share_fertility: false }, 'PPPPP..................sssssnnnnn............'],
    [{ share_next_period: false }, 'PPPPP....fffffO........sssss.................'],
  ])('obey %j', (permissions, expected) => {
    expect(calendar(SENT, permissions)).toBe(expected);
  });

  it('take precedence over each other in a short cycle with long periods', () => {
    const crowded = { ...SENT, avgCycleLength: 20, avgPeriodLength: 10, nextPeriodDate: cycleDay(21) };
    expect(calendar(crowded)).toBe('PfffffOP.......sssssnnnnnnOnnn.....sssssnnnnn');
  });

  it('show only the due date in a pregnancy', () => {
    expect(calendar({ ...SENT, pregnancyMode: true })).toBe('..D'.padEnd(45, '.'));
  });

  it('survive ranges that run backwards, for centuries or nowhere', () => {
    const recentPeriodLogs = JSON.parse(
      '[null, 7, {"startDate":"2025-03-08","endDate":"2025-03-06"}, {"startDate":"2025-03-07","endDate":"?"}, {"startDate":"2030-01-01","endDate":"9999-01-01"}]',
    );
    const payload = { ...SENT, recentPeriodLogs };
    expect(calendar(payload)).toBe(calendar(SENT));
    expect(buildPartnerDayStatusMap(predict(payload), payload, null).size).toBeLessThan(1000);
  });
});
