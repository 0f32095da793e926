import type { DateKey } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import { emptyDailyLog } from '@/storage/dailyLogs';
import { StorageService } from '@/storage/storageService';
import type { DailyLog, DailyLogs } from '@/storage/types';
import { steppedWater, waterAmountMl, withWater } from '@/storage/water';
import { type DayEdits, editsSince, type FormChange, withChange } from '../shared/dayForm';
import { saveDay } from '../shared/saveDay';

type DayDraft = ReturnType<typeof createDayDraft>;

const NO_EDITS: DayEdits = {};

/** One day while she edits it. Each day has a draft of its own, so a late read or write can't reach another. */
function createDayDraft(day: DateKey, readDays: () => Promise<DailyLogs>) {
  let stored = emptyDailyLog(day);
  let edits = NO_EDITS;
  /** In the amount field, and not yet written. */
  let typedMl: number | undefined;
  /** The water writes under way. They show at once, and one that fails takes its amount back. */
  let pendingWater: ((waterMl: number) => number)[] = [];
  let lastWaterWrite: Promise<unknown> | undefined;
  let shown = { stored, edits, waterMl: 0 };
  let onChange: (() => void) | undefined;

  function show() {
    const waterMl = typedMl ?? pendingWater.reduce((ml, change) => change(ml), waterAmountMl(stored));
    shown = { stored, edits, waterMl };
    onChange?.();
  }

  async function writeWater(change: (waterMl: number) => number): Promise<void> {
    typedMl = undefined;
    pendingWater = [...pendingWater, change];
    show();
    const write = StorageService.updateDailyLog(day, (record) => withWater(record, change(waterAmountMl(record))))
      .then((written) => {
        stored = withWater(stored, waterAmountMl(written));
      })
      .finally(() => {
        pendingWater = pendingWater.filter((one) => one !== change);
        show();
      });
    lastWaterWrite = write.catch(ignoreFailure);
    await write;
  }

  return {
    day,
    getShown: () => shown,
    isEdited: () => edits !== NO_EDITS || typedMl !== undefined,

    subscribe(listener: () => void) {
      onChange = listener;
      return () => {
        onChange = undefined;
      };
    },

    /** A failed read leaves the day looking empty, which a save doesn't mistake for what is stored. */
    async load(): Promise<void> {
      await lastWaterWrite;
      const days = await readDays().catch(ignoreFailure);
      if (days) stored = days[day] ?? emptyDailyLog(day);
      show();
    },

    edit(seen: DailyLog, change: FormChange) {
      edits = withChange(edits, seen, change);
      show();
    },

    typeWater(waterMl: number) {
      typedMl = waterMl;
      show();
    },

    stepWater(stepMl: number): Promise<void> {
      const typed = typedMl;
      return writeWater((storedMl) => steppedWater(typed ?? storedMl, stepMl));
    },

    async writeTypedWater(): Promise<void> {
      const typed = typedMl;
      if (typed !== undefined) await writeWater(() => typed);
    },

    async save(): Promise<void> {
      await this.writeTypedWater();
      const saved = edits;
      stored = await saveDay(day, saved, { isWholeDay: true });
      edits = edits === saved ? NO_EDITS : editsSince(saved, edits);
      show();
    },
  };
}

/** The days that she has looked at. What she entered on one waits there until she saves. */
export function createDayDrafts() {
  const drafts = new Map<DateKey, DayDraft>();
  let days: Promise<DailyLogs> | undefined;
  const forgetDays = () => {
    days = undefined;
  };

  // One read for all days until the store changes: a swipe runs through dozens of them.
  function readDays() {
    days ??= StorageService.readDailyLogs();
    days.catch(forgetDays);
    return days;
  }

  return {
    followStore: () => StorageService.subscribe(forgetDays),
    edited: () => [...drafts.values()].filter((draft) => draft.isEdited()),

    of(day: DateKey): DayDraft {
      const draft = drafts.get(day) ?? createDayDraft(day, readDays);
      drafts.set(day, draft);
      return draft;
    },
  };
}
