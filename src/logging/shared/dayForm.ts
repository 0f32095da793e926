import { isSameSymptom, symptomsOf } from '@/storage/symptoms';
import type { DailyLog, FlowLevel, IntercourseLog } from '@/storage/types';
import { steppedWater, waterAmountMl, withWater } from '@/storage/water';
import { hasMeasurements, MEASURED, type Measured, measuredOf, withMeasured } from './measured';

export type Intimacy = { option: NonNullable<IntercourseLog['option']> | 'none'; hasOrgasm: boolean; count: number };

/** The fields of a day that hold one value out of several. One that is added here is shown, saved and counted. */
const CHOSEN = ['flow', 'cervicalMucus'] as const satisfies (keyof DailyLog)[];

type Chosen = { [Name in (typeof CHOSEN)[number]]: NonNullable<DailyLog[Name]> | null };
type Choices = Measured & Intimacy & Chosen;

/** A day as the sheet and the daily log show it. A flow, mucus or symptom that has no chip is held like any other. */
export type DayForm = Choices & { waterMl: number; symptoms: string[]; notes: string };

/** What a control reports: its new value, or the symptom that was tapped. */
export type FormChange = Partial<Omit<DayForm, 'symptoms'>> & { symptom?: string };

/** Only what she has changed, so that it can be added to the day as it is stored by the time she saves. */
export type DayEdits = Partial<Choices> & {
  symptomMarks?: { label: string; isOn: boolean }[];
  addedMl?: number;
  /** `seen` is the stored note that she had before her as she typed. */
  note?: { seen: string; typed: string };
};

const holdsLines = (note: string, lines: string): boolean => `\n${note}\n`.includes(`\n${lines.trim()}\n`);

/** One note after the other, unless one holds the other already. */
export function joinNotes(first = '', second = ''): string {
  if (!first || holdsLines(second, first)) return second;
  return !second.trim() || holdsLines(first, second) ? first : `${first}\n${second}`;
}

/** She replaces only a note that she has seen. */
function notesOf({ notes = '' }: DailyLog, { note }: DayEdits): string {
  if (!note) return notes;
  const { seen, typed } = note;
  if (notes === seen) return typed;
  return joinNotes(notes, seen && typed.startsWith(`${seen}\n`) ? typed.slice(seen.length + 1) : typed);
}

const chosenOf = (day: DailyLog) => Object.fromEntries(CHOSEN.map((name) => [name, day[name] ?? null])) as Chosen;

const withChosen = (day: DailyLog, form: Chosen): DailyLog => ({
  ...day,
  ...Object.fromEntries(CHOSEN.map((name) => [name, form[name] ?? undefined])),
});

function withSymptomMarks(stored: DailyLog, { symptomMarks = [] }: DayEdits): DailyLog {
  const unmarked = (stored.physicalSymptoms ?? []).filter(
    (entry) => !symptomMarks.some(({ label }) => isSameSymptom(label, entry)),
  );
  const marked = symptomMarks.filter(({ isOn }) => isOn).map(({ label }) => label);
  return { ...stored, physicalSymptoms: [...unmarked, ...marked] };
}

export function formOf(stored: DailyLog, edits: DayEdits): DayForm {
  const { symptomMarks, addedMl = 0, note, ...choices } = edits;
  return {
    ...measuredOf(stored),
    ...chosenOf(stored),
    option: stored.intercourse?.option ?? 'none',
    hasOrgasm: stored.intercourse?.femaleOrgasm ?? false,
    count: stored.intercourse?.count ?? 0,
    ...choices,
    waterMl: steppedWater(waterAmountMl(stored), addedMl),
    symptoms: symptomsOf(withSymptomMarks(stored, edits)),
    notes: notesOf(stored, edits),
  };
}

/** False also for edits that she has taken back. */
export const changesDay = (stored: DailyLog, edits: DayEdits): boolean =>
  JSON.stringify(formOf(stored, edits)) !== JSON.stringify(formOf(stored, {}));

/** The edits after one more change, which she made with the record `seen` before her. */
export function withChange(edits: DayEdits, seen: DailyLog, change: FormChange): DayEdits {
  const { symptom, waterMl, notes, ...choices } = change;
  const changed = { ...edits, ...choices };
  if (waterMl !== undefined) changed.addedMl = waterMl - waterAmountMl(seen);
  if (notes !== undefined) changed.note = { seen: seen.notes ?? '', typed: notes };
  if (symptom !== undefined) {
    const others = edits.symptomMarks?.filter(({ label }) => !isSameSymptom(label, symptom)) ?? [];
    changed.symptomMarks = [...others, { label: symptom, isOn: !hasSymptom(formOf(seen, edits), symptom) }];
  }
  return changed;
}

/** What she has entered since a save took `saved`, to be added to the day that this save has stored. */
export function editsSince(saved: DayEdits, { symptomMarks, addedMl = 0, note, ...choices }: DayEdits): DayEdits {
  const isNew = ([name, value]: [string, unknown]) => value !== saved[name as keyof Choices];
  const typed = note && note.typed !== saved.note?.typed ? note : undefined;
  return {
    ...Object.fromEntries(Object.entries(choices).filter(isNew)),
    symptomMarks: symptomMarks?.filter((mark) => !saved.symptomMarks?.includes(mark)),
    addedMl: addedMl - (saved.addedMl ?? 0),
    note: typed && { ...typed, seen: saved.note ? saved.note.typed.trim() : typed.seen },
  };
}

/** For edits that she takes along to another day: what she removed was the first one's. */
export function withoutRemovals(edits: DayEdits): DayEdits {
  const kept = { ...edits, symptomMarks: edits.symptomMarks?.filter(({ isOn }) => isOn) };
  for (const name of MEASURED) if (!kept[name]?.trim()) delete kept[name];
  return { ...kept, addedMl: Math.max(0, edits.addedMl ?? 0) };
}

export const hasSymptom = ({ symptoms }: DayForm, label: string): boolean =>
  symptoms.some((one) => isSameSymptom(one, label));

/** The sheet and the daily log each store the heaviest flow under a name of their own. */
export const isSameFlow = (a: FlowLevel, b: FlowLevel | null): boolean =>
  a === b || [a, b].every((flow) => flow === 'very_heavy' || flow === 'disaster');

export const hasIntimacy = ({ option, hasOrgasm, count }: Intimacy): boolean =>
  option !== 'none' || hasOrgasm || count > 0;

export function intercourseOf(intimacy: Intimacy): IntercourseLog {
  const { option, hasOrgasm, count } = intimacy;
  return {
    hasHad: hasIntimacy(intimacy),
    option: option === 'none' ? undefined : option,
    femaleOrgasm: hasOrgasm,
    count,
  };
}

export function withDayEdits(stored: DailyLog, edits: DayEdits): DailyLog {
  const form = formOf(stored, edits);
  const isIntimacyEdited = (edits.option ?? edits.hasOrgasm ?? edits.count) !== undefined;
  return {
    ...withWater(withMeasured(withChosen(withSymptomMarks(stored, edits), form), edits), form.waterMl),
    mentalMoods: stored.mentalMoods ?? [],
    intercourse: isIntimacyEdited ? intercourseOf(form) : stored.intercourse,
    notes: form.notes.trim() || undefined,
  };
}

/** How many of the page's subjects hold something. */
export function countLogged(form: DayForm, hasPeriodMark: boolean): number {
  const chosen = CHOSEN.map((name) => form[name]);
  const others = [form.waterMl, form.symptoms.length, form.notes.trim(), hasIntimacy(form), hasMeasurements(form)];
  return [hasPeriodMark, ...chosen, ...others].filter(Boolean).length;
}
