// What a tap costs in JavaScript: a write parses and rewrites its whole record. The disk's own time isn't in it.
import { sampleDays, samplePeriods } from '../../test/sampleData';
import { installMemoryStore, medianMs } from './harness';

const TODAY = '2025-01-01';

async function main() {
  const values = installMemoryStore();
  // The stores are required after installMemoryStore has run; as imports they would be hoisted and
  // load ahead of it.
  const { STORAGE_KEYS }: typeof import('@/storage/keys') = require('@/storage/keys');
  const { dailyLogStore }: typeof import('@/storage/dailyLogs') = require('@/storage/dailyLogs');
  const { periodLogStore }: typeof import('@/storage/periodLogs') = require('@/storage/periodLogs');

  const rows: Record<string, object> = {};
  // The spans come to 365, 3650 and 10,950 days, with 13, 130 and 390 periods.
  for (const years of [1, 10, 30]) {
    const days = JSON.stringify(sampleDays(TODAY, years * 365));
    // Both records are replaced for each span, so what the timed writes left behind doesn't carry
    // over into the next. The text is kept in `days` for its length, which is taken before any
    // write.
    values.set(STORAGE_KEYS.DAILY_LOGS, days);
    values.set(STORAGE_KEYS.PERIOD_LOGS, JSON.stringify(samplePeriods(TODAY, years * 13)));
    rows[`${years} y`] = {
      'days stored': `${Math.round(days.length / 1000)} kB`,
      'read the days': await medianMs(dailyLogStore.getDailyLogs),
      'write a day': await medianMs(() => dailyLogStore.updateDailyLog(TODAY, (day) => ({ ...day, waterMl: 500 }))),
      'write a period': await medianMs(() => periodLogStore.addOrUpdatePeriodLog({ id: 'new', startDate: TODAY })),
    };
  }
  console.table(rows);
}

void main();
