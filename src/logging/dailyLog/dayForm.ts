import type { CervicalMucus, DailyLog, FlowLevel, IntercourseLog } from '@/storage/types';
import { type Extras, extrasOf, hasMeasurements, withEdits } from '../periodLog/extras';

export type Intimacy = { option: NonNullable<IntercourseLog['option']> | 'none'; hasOrgasm: boolean; count: number };

/** A day as the screen shows it. A flow, mucus or symptom that has no chip is held like any other. */
export type DayForm = Extras & Intimacy & { flow: FlowLevel | null; mucus: CervicalMucus | null };

export type FieldEdits = Partial<Omit<DayForm, 'symptoms' | 'waterMl'>>;

/** Only what she has changed, down to the single symptom: the rest belongs to the record as it is stored by then. */
export type DayEdits = FieldEdits & { waterMl?: number; symptomMarks: { label: string; isOn: boolean }[] };

export function formOf(stored: DailyLog | undefined, { symptomMarks, ...fields }: DayEdits): DayForm {
  const extras = extrasOf(stored);
  const unmarked = extras.symptoms.filter((symptom) => !symptomMarks.some(({ label }) => label === symptom));
  return {
    ...extras,
    flow: stored?.flow ?? null,
    mucus: stored?.cervicalMucus ?? null,
    option: stored?.intercourse?.option ?? 'none',
    hasOrgasm: stored?.intercourse?.femaleOrgasm ?? false,
    count: stored?.intercourse?.count ?? 0,
    ...fields,
    symptoms: [...unmarked, ...symptomMarks.filter(({ isOn }) => isOn).map(({ label }) => label)],
  };
}

export const hasIntimacy = ({ option, hasOrgasm, count }: Intimacy): boolean =>
  option !== 'none' || hasOrgasm || count > 0;

function intercourseOf(intimacy: Intimacy): IntercourseLog {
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
    ...withEdits(stored, { ...edits, symptoms: form.symptoms }),
    flow: form.flow ?? undefined,
    cervicalMucus: form.mucus ?? undefined,
    intercourse: (!isIntimacyEdited && stored.intercourse) || intercourseOf(form),
  };
}

/** How many of the page's eight subjects hold something. */
export function countLogged(form: DayForm, hasPeriodMark: boolean): number {
  const { flow, waterMl, symptoms, notes, mucus } = form;
  const own = [flow, waterMl, symptoms.length, notes.trim(), hasIntimacy(form), mucus, hasMeasurements(form)];
  return [hasPeriodMark, ...own].filter(Boolean).length;
}
