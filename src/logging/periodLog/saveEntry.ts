import { isDateKey } from '@/base/dates';
import { validatePeriodDates } from '@/storage/periodDates';
import { StorageService } from '@/storage/storageService';
import type { PeriodLog } from '@/storage/types';
import { type Entry, targetDayOf } from './entry';
import { isWorthARecord, withEdits } from './extras';

/** The period that an entry is saved as: the edited one, or a new one that has only its id so far. */
type SavedAs = Pick<PeriodLog, 'id' | 'notes'>;

async function notesOfPeriod(entry: Entry, ownNotes: string | undefined): Promise<string | undefined> {
  if (entry.isLaterDay) return ownNotes;
  return entry.edits.notes ?? (ownNotes || (await StorageService.getDailyLogs())[targetDayOf(entry)]?.notes);
}

async function savePeriod(entry: Entry, { id, notes: ownNotes }: SavedAs): Promise<void> {
  const notes = await notesOfPeriod(entry, ownNotes);
  await StorageService.addOrUpdatePeriodLog({
    id,
    startDate: entry.start.trim(),
    endDate: entry.end.trim() || undefined,
    flow: entry.flow,
    notes: notes?.trim() || undefined,
  });
}

async function saveDay(entry: Entry): Promise<void> {
  const day = targetDayOf(entry);
  if (!isDateKey(day)) return;
  // The dates that she saves may leave out the day on which she opened the period.
  const isPeriodDay = entry.includesPeriod && day >= entry.start && (!entry.end || day <= entry.end);
  await StorageService.updateDailyLog(day, (stored, isNew) => {
    if (isNew && !isWorthARecord(entry.edits)) return stored;
    const keepsFlow = !isPeriodDay || (entry.isFlowUntouched && stored.flow);
    return withEdits(stored, entry.edits, keepsFlow ? stored.flow : entry.flow);
  });
}

/** Stores the period, then the day. Gives the reason when the dates are refused; rejects when a write fails. */
export async function saveEntry(entry: Entry, period: SavedAs, isHi: boolean): Promise<string | undefined> {
  if (entry.includesPeriod) {
    // Read anew: a sync may have brought a period while the sheet was open.
    const periods = await StorageService.getPeriodLogs();
    const { isValid, error } = validatePeriodDates(entry.start, entry.end, periods, period.id, isHi);
    if (!isValid) return error || (isHi ? 'कृपया मान्य तिथि चुनें' : 'Please select a valid date');
    await savePeriod(entry, period);
  }
  await saveDay(entry);
  return undefined;
}
