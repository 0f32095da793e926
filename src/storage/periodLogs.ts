import { STORAGE_KEYS } from './keys';
import { notifyListeners } from './notices';
import { withMarks, withoutMarks } from './pregnancy';
import { profileStore } from './profile';
import { applyChange, changeRecords, readRecord, readRecordOr, type StoreTurn } from './records';
import type { PeriodLog, UserProfile } from './types';

const KEY = STORAGE_KEYS.PERIOD_LOGS;

function byStartDate(a: PeriodLog, b: PeriodLog): number {
  if (a.startDate === b.startDate) return 0;
  return a.startDate < b.startDate ? -1 : 1;
}

/** The list with `log` merged into the entry of its id, or added; earliest period first. */
export function withPeriod(logs: readonly PeriodLog[], log: PeriodLog): PeriodLog[] {
  const index = logs.findIndex(({ id }) => id === log.id);
  if (index < 0) return [...logs, log].sort(byStartDate);
  const edit = {
    startDate: log.startDate,
    endDate: log.endDate || undefined,
    flow: log.flow || undefined,
    notes: log.notes || undefined,
  };
  return logs.map((one, at) => (at === index ? { ...one, ...edit } : one)).sort(byStartDate);
}

export async function writePeriodLogs(turn: StoreTurn, logs: PeriodLog[]): Promise<void> {
  await turn.write(KEY, logs.map(withoutMarks));
  notifyListeners();
}

function updatePeriodLogs(change: (stored: PeriodLog[]) => PeriodLog[]): Promise<PeriodLog[]> {
  return changeRecords(async (turn) => {
    const { value, isUntouched } = applyChange(await turn.readOr<PeriodLog[]>(KEY, []), change);
    if (!isUntouched) await writePeriodLogs(turn, value);
    return value;
  });
}

/** Handed both reads under way, since the home waits for them. */
async function readMarked(logs: Promise<PeriodLog[] | null>, profile: Promise<UserProfile | null>) {
  const [periods, known] = await Promise.all([logs, profile]);
  return withMarks(periods ?? [], known);
}

export const periodLogStore = {
  getPeriodLogs: () => readMarked(readRecordOr<PeriodLog[]>(KEY, []), profileStore.getProfile()),

  /** Rejects when the read fails, for callers that must not take that for an empty history. */
  readPeriodLogs: () => readMarked(readRecord<PeriodLog[]>(KEY, Array.isArray), profileStore.readProfile()),

  savePeriodLogs: (logs: PeriodLog[]) => changeRecords((turn) => writePeriodLogs(turn, logs)),

  /** Stores the list in the order given. Handing it back writes nothing and sends no notice. */
  updatePeriodLogs,

  async addOrUpdatePeriodLog(log: PeriodLog): Promise<void> {
    await updatePeriodLogs((logs) => withPeriod(logs, log));
  },

  async deletePeriodLog(id: string): Promise<void> {
    await updatePeriodLogs((logs) => logs.filter((log) => log.id !== id));
  },
};
