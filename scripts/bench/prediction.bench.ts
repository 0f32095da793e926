// Every open screen predicts anew after each change, and a calendar asks for the status of some forty days.
import { parseDateKey } from '@/base/dates';
import { getDayStatusType } from '@/prediction/dayStatus';
import { readPeriods } from '@/prediction/history';
import { predictCycle } from '@/prediction/predictCycle';
import { SAMPLE_PROFILE, samplePeriods } from '../../test/sampleData';
import { medianMs } from './harness';

/** No period covers this day, so its status has to look at them all. */
const TODAY = parseDateKey('2025-01-15');

async function main() {
  const rows: Record<string, object> = {};
  for (const years of [1, 10, 30]) {
    const logs = samplePeriods('2025-01-01', years * 13);
    const predict = () => predictCycle(SAMPLE_PROFILE, readPeriods(logs), TODAY, false);
    const prediction = predict();
    rows[`${years} y`] = {
      'a prediction': await medianMs(predict),
      "a day's status": await medianMs(() => getDayStatusType(TODAY, logs, prediction), 3),
    };
  }
  console.table(rows);
}

void main();
