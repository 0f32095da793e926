import { createHash } from 'node:crypto';
import { SAMPLE_PROFILE, sampleDays, samplePeriods } from '@test/sampleData';
import { addDays, type DateKey, parseDateKey } from '@/base/dates';
import { STORAGE_KEYS } from '@/storage/keys';
import type { UserProfile } from '@/storage/types';
import type { Records } from './phone';

/** A day without a festival, so that pictures and tests are the same all year. */
export const SAMPLE_DAY: DateKey = '2026-06-17';
export const SAMPLE_PIN = '2468';
export const SAMPLE_ANSWER = 'pune';

const morningOf = (day: DateKey) => new Date(parseDateKey(day).setHours(9, 41));

const digest = (text: string) => createHash('sha256').update(text).digest('hex');

function tracked(today: DateKey, cycleDay: number, periods = 7, days = 40): Records {
  return {
    [STORAGE_KEYS.PERIOD_LOGS]: samplePeriods(addDays(today, 1 - cycleDay), periods),
    [STORAGE_KEYS.DAILY_LOGS]: sampleDays(today, days),
  };
}

type Scenario = (today: DateKey) => { profile?: Partial<UserProfile>; records?: Records } | null;

export const SCENARIOS = {
  firstRun: () => null,
  empty: () => ({}),
  onePeriod: (today) => ({ records: tracked(today, 9, 1, 0) }),
  regular: (today) => ({ records: tracked(today, 12) }),
  activePeriod: (today) => ({ records: tracked(today, 2) }),
  pms: (today) => ({ records: tracked(today, 26) }),
  late1: (today) => ({ records: tracked(today, 30) }),
  late20: (today) => ({ records: tracked(today, 49) }),
  tenYears: (today) => ({ records: tracked(today, 12, 130, 3650) }),
  pregnant: (today) => ({
    profile: { appMode: 'mother', isPregnancyMode: true, pregnancyDueDate: addDays(today, 132) },
    records: tracked(today, 149),
  }),
  partner: (today) => ({
    profile: { appMode: 'partner', name: 'Rohan Verma' },
    records: {
      [STORAGE_KEYS.PARTNER_CYCLE_DATA]: {
        tracker_name: SAMPLE_PROFILE.name,
        shared_payload: {
          lastPeriodStartDate: addDays(today, -23),
          nextPeriodDate: addDays(today, 5),
          partnerTip: 'A quiet evening and a warm drink go a long way this week.',
        },
      },
    },
  }),
  lonePartner: () => ({ profile: { appMode: 'partner', name: 'Rohan Verma' } }),
  locked: (today) => ({
    records: {
      ...tracked(today, 12),
      [STORAGE_KEYS.APP_LOCK]: {
        enabled: true,
        biometricEnabled: false,
        lockAfterSeconds: 0,
        failedAttempts: 0,
        pinHash: digest(SAMPLE_PIN),
      },
      [STORAGE_KEYS.SECURITY]: {
        securityQuestion: 'In which city were you born?',
        securityAnswerHash: digest(SAMPLE_ANSWER),
      },
    },
  }),
} satisfies Record<string, Scenario>;

export type ScenarioName = keyof typeof SCENARIOS;

/** The records and the clock of a phone in one of these situations. */
export function scenario(name: ScenarioName, profile: Partial<UserProfile> = {}, today = SAMPLE_DAY) {
  const made = (SCENARIOS[name] as Scenario)(today);
  const stored = { ...SAMPLE_PROFILE, ...made?.profile, ...profile, onboarded: made !== null };
  // A first run has no profile, unless it is to be shown in a certain language or theme.
  const hasProfile = made !== null || Object.keys(profile).length > 0;
  const records: Records = { ...(hasProfile && { [STORAGE_KEYS.PROFILE]: stored }), ...made?.records };
  return { records, now: morningOf(today) };
}
