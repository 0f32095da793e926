import type { DateKey } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import { StorageService } from '@/storage/storageService';
import type { DailyLog } from '@/storage/types';
import { waterAmountMl, withWater } from '@/storage/water';
import { steppedWater } from '../periodLog/extras';
import { type DayEdits, type FieldEdits, formOf, withDayEdits } from './dayForm';

export type DayDraft = ReturnType<typeof createDayDraft>;

/** One day while she edits it. Each day has a draft of its own, so a late read or write can't reach another. */
export function createDayDraft(day: DateKey) {
  let stored: DailyLog | undefined;
  let edits: DayEdits = { symptomMarks: [] };
  /** In the amount field, and not yet written. */
  let typedMl: number | undefined;
  /** The water writes under way. They show at once, and one that fails takes its amount back. */
  let pendingWater: ((waterMl: number) => number)[] = [];
  let form = formOf(stored, edits);
  let onChange: (() => void) | undefined;

  function show() {
    const waterMl = typedMl ?? pendingWater.reduce((ml, change) => change(ml), waterAmountMl(stored));
    form = formOf(stored, { ...edits, waterMl });
    onChange?.();
  }

  function edit(changed: Partial<DayEdits>) {
    edits = { ...edits, ...changed };
    show();
  }

  async function writeWater(change: (waterMl: number) => number): Promise<void> {
    typedMl = undefined;
    pendingWater = [...pendingWater, change];
    show();
    await StorageService.updateDailyLog(day, (record) => withWater(record, change(waterAmountMl(record))))
      .then((written) => {
        stored = withWater(stored ?? written, waterAmountMl(written));
      })
      .finally(() => {
        pendingWater = pendingWater.filter((one) => one !== change);
        show();
      });
  }

  return {
    day,
    getForm: () => form,

    subscribe(listener: () => void) {
      onChange = listener;
      return () => {
        onChange = undefined;
      };
    },

    /** A failed read leaves the day looking empty, which a save doesn't mistake for what is stored. */
    async load(): Promise<void> {
      // As a change that changes nothing, it waits for the water that is still being written.
      stored = await StorageService.updateDailyLog(day, (record) => record).catch(ignoreFailure);
      show();
    },

    edit: (fields: FieldEdits) => edit(fields),

    toggleSymptom(label: string) {
      const others = edits.symptomMarks.filter((mark) => mark.label !== label);
      edit({ symptomMarks: [...others, { label, isOn: !form.symptoms.includes(label) }] });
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
      const saved = typedMl === undefined ? edits : { ...edits, waterMl: typedMl };
      await StorageService.updateDailyLog(day, (record) => withDayEdits(record, saved));
    },
  };
}
