import { createHash } from 'node:crypto';
import { SAMPLE_PROFILE, sampleDays, samplePeriods } from '@test/sampleData';
import { addDays, type DateKey, parseDateKey } from '@/base/dates';
import { buildPayload } from '@/partner/buildPayload';
import type { LinkPermissions } from '@/partner/permissions';
import { readPeriods } from '@/prediction/history';
import { predictCycle } from '@/prediction/predictCycle';
import { AUTH_TOKEN_KEY, STORAGE_KEYS } from '@/storage/keys';
import type { PartnerConnection, PartnerConnectionLists, PeriodLog, UserProfile } from '@/storage/types';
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

const withPeriods = (today: DateKey, periods: PeriodLog[]): Records => ({
  [STORAGE_KEYS.PERIOD_LOGS]: periods,
  [STORAGE_KEYS.DAILY_LOGS]: sampleDays(today, 40),
});

const expecting = (today: DateKey) =>
  ({ appMode: 'mother', isPregnancyMode: true, pregnancyDueDate: addDays(today, 132) }) as const;

const MADE_UP_TOKEN = 'made-up';
const ROHAN = { appMode: 'partner', name: 'Rohan Verma' } as const;
const LINK: PartnerConnection = {
  id: 1,
  status: 'accepted',
  partner_name: ROHAN.name,
  partner_email: 'rohan@example.com',
  relationship: 'Spouse',
  tracker_name: SAMPLE_PROFILE.name,
  user: { name: SAMPLE_PROFILE.name },
};
const INVITATION: PartnerConnection = {
  ...LINK,
  id: 2,
  status: 'pending',
  invite_code: 'K7MQ2XWD',
  partner_name: undefined,
  partner_email: 'rohan.venkataraghavan.verma@post.example.com',
  permissions: { share_cycle_phase: false, share_fertility: false },
};

const linked = (lists: Partial<PartnerConnectionLists>): Records => ({
  [AUTH_TOKEN_KEY]: MADE_UP_TOKEN,
  [STORAGE_KEYS.CLOUD_USER]: { id: 1, email: LINK.partner_email },
  [STORAGE_KEYS.PARTNER_CACHE]: { outgoing: [], incoming: [], ...lists },
});

/** His phone, holding what hers has sent this morning. */
function following(
  today: DateKey,
  cycleDay: number,
  permissions: LinkPermissions = {},
  hers: Partial<UserProfile> = {},
) {
  const profile = { ...SAMPLE_PROFILE, ...hers };
  const periodLogs = samplePeriods(addDays(today, 1 - cycleDay), 7);
  const now = morningOf(today);
  const prediction = predictCycle(profile, readPeriods(periodLogs), now, false);
  const shared_payload = buildPayload({ profile, periodLogs, dailyLogs: sampleDays(today, 1) }, prediction, now, false);
  const status = { tracker_name: profile.name, permissions, shared_payload };
  return { profile: ROHAN, records: { ...linked({ incoming: [LINK] }), [STORAGE_KEYS.PARTNER_CYCLE_DATA]: status } };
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
    profile: expecting(today),
    records: withPeriods(today, samplePeriods(addDays(today, -148), 7)),
  }),
  afterPregnancy: (today) => ({
    profile: {
      pregnancyDueDate: addDays(today, -20),
      pregnancies: [{ from: addDays(today, -260), until: addDays(today, -15) }],
    },
    records: withPeriods(today, samplePeriods(addDays(today, -300), 7)),
  }),
  afterLoss: (today) => ({
    profile: {
      pregnancyDueDate: addDays(today, 173),
      pregnancies: [{ from: addDays(today, -65), until: addDays(today, -50) }],
    },
    records: withPeriods(today, [
      ...samplePeriods(addDays(today, -107), 7),
      { id: '1008', startDate: addDays(today, -11), endDate: addDays(today, -7), flow: 'medium' },
    ]),
  }),
  sharing: (today) => ({ records: { ...tracked(today, 12), ...linked({ outgoing: [LINK, INVITATION] }) } }),
  partner: (today) => following(today, 24),
  partnerShownLittle: (today) => following(today, 24, { share_cycle_phase: false, share_fertility: false }),
  partnerExpecting: (today) => following(today, 149, {}, expecting(today)),
  invitedPartner: () => ({ profile: ROHAN, records: linked({ incoming: [INVITATION] }) }),
  lonePartner: () => ({ profile: ROHAN }),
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
  return { records, now: morningOf(today), isRefused: records[AUTH_TOKEN_KEY] === MADE_UP_TOKEN };
}
