import { type DateKey, todayKey } from '@/base/dates';
import { isFiniteNumber } from '@/base/guards';
import { textOf } from '@/base/text';
import { type PendingWidgetActions, widgetModule } from '@/platform/widgetModule';
import { StorageService } from '@/storage/storageService';
import type { DailyLog } from '@/storage/types';
import { waterAmountMl, withWater } from '@/storage/water';

type Taps = { date: DateKey; waterMl: number; mood: string };

/** The widgets hand each tap over only once, so it waits here until it is stored. */
const unsaved: Taps[] = [];

function tapsIn({ waterDeltaMl, pendingMood }: PendingWidgetActions): Taps[] {
  const waterMl = isFiniteNumber(waterDeltaMl) ? Math.max(0, waterDeltaMl) : 0;
  const mood = textOf(pendingMood);
  return waterMl || mood ? [{ date: todayKey(), waterMl, mood }] : [];
}

function withTaps(day: DailyLog, { waterMl, mood }: Taps): DailyLog {
  const watered = waterMl ? withWater(day, waterAmountMl(day) + waterMl) : day;
  const moods = day.mentalMoods ?? [];
  return mood && !moods.includes(mood) ? { ...watered, mentalMoods: [mood, ...moods] } : watered;
}

async function save(taps: Taps): Promise<void> {
  const { date } = taps;
  let isChanged = false;
  try {
    await StorageService.updateDailyLog(date, (day, isNew) => {
      const tapped = withTaps(isNew ? { date, waterMl: 0, waterGlasses: 0, mentalMoods: [] } : day, taps);
      isChanged = tapped !== day;
      return tapped;
    });
  } catch (error) {
    unsaved.push(taps);
    throw error;
  }
  if (isChanged) StorageService.notifyListeners();
}

/** Adds what was tapped on the widgets to the daily log, with what an earlier run could not store. */
export async function applyWidgetActions(): Promise<void> {
  const handedOver = tapsIn((await widgetModule.getPendingWidgetActions()) ?? {});
  await Promise.all([...unsaved.splice(0), ...handedOver].map(save));
}
