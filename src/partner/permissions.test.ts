// Holds each of her switches against all that stands between her records and his eyes.

import { SAMPLE_PROFILE, samplePeriods } from '@test/sampleData';
import { addDays, daysBetween, parseDateKey } from '@/base/dates';
import { calculateCyclePrediction } from '@/prediction/cyclePrediction';
import { phaseTitle } from '@/prediction/phases';
import { buildPartnerWidgetRecord } from '@/reminders/widgetRecord';
import type { UserProfile } from '@/storage/types';
import { DEFAULT_WIDGET_CONFIG } from '@/storage/widgetPreferences';
import { buildPayload } from './buildPayload';
import { filterPayload, type LinkPermissions } from './permissions';
import { datesAhead, shownCycle, shownDayMarks } from './shownCycle';

const TODAY = '2025-04-16';
const MOTHER = { appMode: 'mother', isPregnancyMode: true, pregnancyDueDate: addDays(TODAY, 100) } as const;

function payloadOn(
  cycleDay: number | null,
  changes: Partial<UserProfile> = {},
  physicalSymptoms = ['Cramps'],
  beforePregnancy = false,
) {
  const profile = { ...SAMPLE_PROFILE, pregnancyDueDate: '2024-01-01', ...changes };
  const periodLogs = cycleDay
    ? samplePeriods(addDays(TODAY, 1 - cycleDay), 1).map((log) => ({ ...log, beforePregnancy }))
    : [];
  const dailyLogs = { [TODAY]: { date: TODAY, physicalSymptoms, mentalMoods: ['Anxious'] } };
  const now = parseDateKey(TODAY);
  const prediction = calculateCyclePrediction(profile, periodLogs, now);
  return JSON.parse(JSON.stringify(buildPayload({ profile, periodLogs, dailyLogs }, prediction, now, false)));
}

function received(whole: object, permissions: LinkPermissions, day = TODAY) {
  const sent = filterPayload(whole, permissions);
  const shown = shownCycle({ shared_payload: sent, permissions }, day, 'en');
  const setting = { config: DEFAULT_WIDGET_CONFIG, isHindi: false, now: parseDateKey(day) };
  const values = Object.entries(shown ?? {}).filter(([name, value]) => name !== 'sent' && value !== undefined);
  const marks = new Set(shown && shownDayMarks(shown).values());
  return {
    sent,
    shown,
    names: values
      .map(([name]) => name)
      .sort()
      .join(' '),
    marks: [...marks].sort().join(' '),
    widget: buildPartnerWidgetRecord(shown, setting),
  };
}

const ALL_MARKS = 'fertile ovulation period pms predicted';

it.each([
  {
    off: 'share_next_period',
    whole: payloadOn(34),
    secret: /late|delay|pms|next|until|predicted|future|CycleLength/i,
    names: 'care cycleDay fertility isPeriodActive mood phase symptoms',
    marks: 'fertile ovulation period',
    widget: { phaseName: expect.stringContaining('Luteal'), isLate: false, nextPeriodDate: '—', progressPercent: 0 },
  },
  {
    off: 'share_fertility',
    whole: payloadOn(14),
    secret: /fertil|ovulat|phase|tip/i,
    names: 'cycleDay cycleLength isPeriodActive mood nextPeriod symptoms',
    marks: 'period pms predicted',
    widget: { phaseName: expect.not.stringMatching(/ovul/i), cycleDay: 14, nextPeriodDate: 'May 1' },
  },
  {
    off: 'share_cycle_phase',
    whole: payloadOn(2),
    secret: /phase|tip|CycleDay|pms|lastPeriod|recent|active|PeriodLength|EndDate/i,
    names: 'cycleLength fertility mood nextPeriod symptoms',
    marks: 'fertile ovulation predicted',
    widget: { cycleDay: 0, progressPercent: 0, isPeriod: false, statusText: 'Her period in 27d' },
  },
  {
    off: 'share_moods',
    whole: payloadOn(2),
    secret: /mood|anxious|tip/i,
    names: 'cycleDay cycleLength fertility isPeriodActive nextPeriod phase ring symptoms',
    marks: ALL_MARKS,
    widget: { isPeriod: true },
  },
  {
    off: 'share_symptoms',
    whole: payloadOn(2),
    secret: /symptomsToday|Cramps logged|"Cramps"/,
    names: 'care cycleDay cycleLength fertility isPeriodActive mood nextPeriod phase ring',
    marks: ALL_MARKS,
    widget: { isPeriod: true },
  },
  {
    off: 'share_pregnancy',
    whole: payloadOn(180, MOTHER),
    secret: /pregnan|trimester|gestation|due|tip|period|cycle/i,
    names: 'mood symptoms',
    marks: '',
    widget: { cycleDay: 0, isLate: false, statusText: 'Partner update protected' },
  },
])('with $off off he has only $names', ({ off, whole, secret, names, marks, widget }) => {
  const permissions = { [off]: false };
  const his = received(whole, permissions);
  expect(JSON.stringify(received(whole, {}).sent)).toMatch(secret);
  expect(JSON.stringify(his.sent)).not.toMatch(secret);
  expect(filterPayload(his.sent, permissions)).toEqual(his.sent);
  expect(his).toMatchObject({ names, marks, widget });
});

it.each([26, 29, 34])('with the next period hidden, day %i reads like the luteal days before it', (cycleDay) => {
  const phaseOn = (day: number) => {
    const { phaseKey, cyclePhase, partnerTip } = filterPayload(payloadOn(day), { share_next_period: false });
    return { phaseKey, cyclePhase, partnerTip };
  };
  expect(payloadOn(cycleDay).phaseKey).not.toBe('luteal');
  expect(phaseOn(cycleDay)).toEqual(phaseOn(20));
});

it('sends the same for a day with a hidden symptom as for one without', () => {
  const permissions = { share_symptoms: false };
  expect(filterPayload(payloadOn(2), permissions)).toEqual(filterPayload(payloadOn(2, {}, []), permissions));
});

it('tells of a pregnancy without a cycle, and of a cycle without an old due date', () => {
  const { sent, marks, widget } = received(payloadOn(180, MOTHER), {}, addDays(TODAY, 14));
  expect(JSON.stringify(sent)).not.toMatch(/period|cycle|late|fertil/i);
  expect([marks, widget.phaseName, widget.statusText]).toEqual(['due', 'Week 28', '86 days to due date']);
  expect(received(payloadOn(2), {}).sent).not.toHaveProperty('dueDate');
});

it('tells of no pregnancy once the child must have been born, though she stays in the mode', () => {
  const { names, marks, widget } = received(payloadOn(180, MOTHER), {}, addDays(TODAY, 121));
  expect([names, marks, widget.statusText]).toEqual(['isResting mood', '', 'No cycle dates for now']);
});

it.each([
  ['she has logged no period', payloadOn(null)],
  ['a pregnancy has ended', payloadOn(300, {}, undefined, true)],
])('shows how she feels, and no cycle, where %s', (_, whole) => {
  const { sent, names, marks, widget } = received(whole, {});
  expect(JSON.stringify(sent)).not.toMatch(/phase|date"|tip|late|week/i);
  expect([names, marks]).toEqual(['isResting mood symptoms', '']);
  expect(widget).toMatchObject({ statusText: 'No cycle dates for now', nextPeriodCountdown: '', isLate: false });
});

it.each([
  [12, 17, -2], // in the fertile window
  [20, 9, 18], // after it: the next one
  [34, undefined, undefined], // late, so that neither has a day any more
])('on day %i her next period is %s days ahead, and the fertile window begins in %s', (cycleDay, period, fertile) => {
  const { shown } = received(payloadOn(cycleDay), {});
  const ahead = shown && datesAhead(shown, TODAY);
  const daysTo = (date?: Date) => date && daysBetween(TODAY, date);
  expect([daysTo(ahead?.nextPeriod), daysTo(ahead?.fertile?.start)]).toEqual([period, fertile]);
});

it('counts from today, and keeps no mood, symptom or remark of an earlier day', () => {
  const { shown } = received(payloadOn(31), {}, addDays(TODAY, 2));
  expect(shown).toMatchObject({ cycleDay: 33, nextPeriod: { isLate: true, daysLate: 4 }, mood: null });
  expect(shown?.symptoms).toBeUndefined();
  expect(shown?.care?.tip).not.toMatch(/logged today/);
});

it.each([
  ['in her cycle', payloadOn(2)],
  ['in her pregnancy', payloadOn(2, MOTHER)],
])('he reads the tip %s in his language, whatever hers is', (_, shared_payload) => {
  expect(shared_payload.partnerTip).toMatch(/^[^\u0900-\u097f]+$/);
  expect(shownCycle({ shared_payload }, TODAY, 'hi')?.care?.tip).toMatch(/^[^a-z]+$/i);
});

it('names her phase in his language and in our words, whatever has been sent', () => {
  const shown = shownCycle({ shared_payload: { ...payloadOn(2), cyclePhase: 'Call 555' } }, TODAY, 'hi');
  expect(shown?.phase?.name).toBe(phaseTitle('menstrual', 'hi'));
});

it('calls no period late of which she may only have said nothing', () => {
  const { shown, names, widget } = received(payloadOn(26), {}, addDays(TODAY, 7));
  expect(names).toBe('awaited isResting mood');
  expect(shown?.awaited).toEqual({ date: parseDateKey(addDays(TODAY, 3)), heardOn: parseDateKey(TODAY) });
  expect(widget).toMatchObject({ isLate: false, statusText: 'No cycle dates for now' });
});
