import { addDays, type DateKey } from '@/base/dates';
import type { DailyLog, PeriodLog, Pregnancy, UserProfile } from '@/storage/types';

export const SAMPLE_PROFILE: UserProfile = {
  id: 'user',
  name: 'Asha Verma',
  birthDate: '1996-05-15',
  avgCycleLength: 28,
  avgPeriodLength: 5,
  appMode: 'period',
  isPregnancyMode: false,
  theme: 'pink',
  language: 'en',
  onboarded: true,
  createdAt: '2024-01-01T00:00:00.000Z',
};

const CYCLE_LENGTHS = [28, 29, 27, 28];
const SYMPTOMS = [['Cramps'], [], ['Headache', 'Fatigue'], [], ['Bloating']];
const MOODS = [['Calm'], ['Happy'], [], ['Tired']];

/** `count` five-day periods about four weeks apart, oldest first, the last one beginning on `lastStart`. */
export function samplePeriods(lastStart: DateKey, count: number): PeriodLog[] {
  const periods: PeriodLog[] = [];
  for (let index = 0, startDate = lastStart; index < count; index++) {
    periods.unshift({ id: String(1000 + count - index), startDate, endDate: addDays(startDate, 4), flow: 'medium' });
    startDate = addDays(startDate, -(CYCLE_LENGTHS[index % CYCLE_LENGTHS.length] ?? 28));
  }
  return periods;
}

/** A pregnancy that has followed the period with this start, and is over. */
export const pregnancyAfter = (lastStart: DateKey): Pregnancy => ({
  from: addDays(lastStart, 40),
  until: addDays(lastStart, 70),
});

/** A record for each of the `count` days that end with `lastDay`. */
export function sampleDays(lastDay: DateKey, count: number): Record<DateKey, DailyLog> {
  const days = Array.from({ length: count }, (_, index): DailyLog => {
    const waterGlasses = 4 + (index % 5);
    return {
      date: addDays(lastDay, -index),
      physicalSymptoms: SYMPTOMS[index % SYMPTOMS.length] ?? [],
      mentalMoods: MOODS[index % MOODS.length] ?? [],
      waterGlasses,
      waterMl: waterGlasses * 250,
      sleepHours: 7 + (index % 3) / 2,
    };
  });
  return Object.fromEntries(days.reverse().map((day) => [day.date, day]));
}
