import { isRecord } from '@/base/guards';
import { STORAGE_KEYS } from './keys';
import { notifyListeners } from './notices';
import { applyChange, changeRecords, readRecord, readRecordOr } from './records';
import type { DailyLog, DailyLogs } from './types';

const KEY = STORAGE_KEYS.DAILY_LOGS;

export function emptyDailyLog(date: string): DailyLog {
  return { date, physicalSymptoms: [], mentalMoods: [] };
}

function updateDailyLog(date: string, change: (day: DailyLog, isNew: boolean) => DailyLog): Promise<DailyLog> {
  return changeRecords(async (turn) => {
    const days = await turn.readOr<DailyLogs>(KEY, {});
    const stored = days[date];
    const { value, isUntouched } = applyChange(stored ?? emptyDailyLog(date), (day) => change(day, !stored));
    if (isUntouched) return value;
    const day = { ...value, date };
    days[date] = day;
    await turn.write(KEY, days);
    notifyListeners();
    return day;
  });
}

export const dailyLogStore = {
  getDailyLogs: () => readRecordOr<DailyLogs>(KEY, {}),

  /** Rejects when the read fails, for callers that must not take that for days without entries. */
  readDailyLogs: async () => (await readRecord<DailyLogs>(KEY, isRecord)) ?? {},

  /**
   * Changes one day, starting from an empty one when it has no record, and gives the result.
   * Handing the day back writes nothing and sends no notice.
   */
  updateDailyLog,

  async saveDailyLog(log: DailyLog): Promise<void> {
    await updateDailyLog(log.date, () => log);
  },
};
