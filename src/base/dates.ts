import { padTwo } from './text';

/** A day of the local calendar as "yyyy-MM-dd". Such texts compare in calendar order. */
export type DateKey = string;

/** A day, given by its key or by any moment in it. */
export type Day = DateKey | Date;

type Language = 'en' | 'hi';

export const MINUTE_MS = 60_000;
export const HOUR_MS = 60 * MINUTE_MS;
export const DAY_MS = 24 * HOUR_MS;

export const MONTH_NAMES = {
  en: 'January February March April May June July August September October November December'.split(' '),
  hi: 'जनवरी फ़रवरी मार्च अप्रैल मई जून जुलाई अगस्त सितंबर अक्टूबर नवंबर दिसंबर'.split(' '),
};

const SHORT_MONTH_NAMES = {
  en: MONTH_NAMES.en.map((name) => name.slice(0, 3)),
  hi: 'जन फ़र मार्च अप्रैल मई जून जुल अग सित अक्टू नव दिस'.split(' '),
};

/** Sunday first, as `Date.getDay` counts. */
const WEEKDAY_NAMES = {
  en: 'Sunday Monday Tuesday Wednesday Thursday Friday Saturday'.split(' '),
  hi: 'रविवार सोमवार मंगलवार बुधवार गुरुवार शुक्रवार शनिवार'.split(' '),
};

export const SHORT_WEEKDAY_NAMES = {
  en: WEEKDAY_NAMES.en.map((name) => name.slice(0, 3)),
  hi: 'रवि सोम मंगल बुध गुरु शुक्र शनि'.split(' '),
};

export function toDateKey(date: Date): DateKey {
  return `${String(date.getFullYear()).padStart(4, '0')}-${padTwo(date.getMonth() + 1)}-${padTwo(date.getDate())}`;
}

/** The day at Greenwich, for what must turn at the same moment everywhere. Her own days are local: `toDateKey`. */
export const utcDayOf = (moment: Date): string => moment.toISOString().slice(0, 10);

export const todayKey = (): DateKey => toDateKey(new Date());

/**
 * The time of a change, as ISO text. Merges keep the later change, so it comes after the time that it replaces even
 * when that was noted by a phone whose clock is ahead.
 */
export function timeOfChange(replaced: string, now = new Date()): string {
  const before = Date.parse(replaced);
  return (before >= now.getTime() ? new Date(before + 1) : now).toISOString();
}

/** The local midnight of a key; an invalid date for a text that doesn't begin with one. */
export function parseDateKey(key: DateKey): Date {
  const parts = /^(\d{4})-(\d{2})-(\d{2})/.exec(key);
  return parts ? new Date(Number(parts[1]), Number(parts[2]) - 1, Number(parts[3])) : new Date(Number.NaN);
}

/** Whether a value has the form of a key and names a day that exists. */
export const isDateKey = (value: unknown): value is DateKey =>
  typeof value === 'string' && /^\d{4}-\d{2}-\d{2}$/.test(value) && toDateKey(parseDateKey(value)) === value;

const toDate = (day: Day): Date => (typeof day === 'string' ? parseDateKey(day) : day);

export function startOfDay(day: Day): Date {
  const date = toDate(day);
  return new Date(date.getFullYear(), date.getMonth(), date.getDate());
}

/** Moves a day and answers in the form it was given: a key for a key, a moment at the same hour for a moment. */
function moved(day: Day, move: (date: Date) => void): Day {
  const date = new Date(toDate(day));
  move(date);
  return typeof day === 'string' ? toDateKey(date) : date;
}

export function addDays(day: DateKey, days: number): DateKey;
export function addDays(day: Date, days: number): Date;
export function addDays(day: Day, days: number): Day {
  return moved(day, (date) => date.setDate(date.getDate() + days));
}

/** `monthIndex` counts from 0 and may run over into other years. */
export const daysInMonth = (year: number, monthIndex: number): number => new Date(year, monthIndex + 1, 0).getDate();

/** Keeps the day of the month, lowered to the end of a shorter month. */
export function addMonths(day: DateKey, months: number): DateKey;
export function addMonths(day: Date, months: number): Date;
export function addMonths(day: Day, months: number): Day {
  return moved(day, (date) => {
    const month = date.getMonth() + months;
    date.setMonth(month, Math.min(date.getDate(), daysInMonth(date.getFullYear(), month)));
  });
}

/** The count of calendar days since 1 January 1970, which a change of the clocks leaves alone. */
export function dayNumber(day: Day): number {
  const date = toDate(day);
  return Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / DAY_MS;
}

/** Calendar days from one day to another; negative when `to` is the earlier one. */
export const daysBetween = (from: Day, to: Day): number => dayNumber(to) - dayNumber(from);

const PATTERN_FIELDS: Record<string, (date: Date, language: Language) => string | number | undefined> = {
  yyyy: (date) => date.getFullYear(),
  yy: (date) => padTwo(date.getFullYear() % 100),
  MMMM: (date, language) => MONTH_NAMES[language][date.getMonth()],
  MMM: (date, language) => SHORT_MONTH_NAMES[language][date.getMonth()],
  MM: (date) => padTwo(date.getMonth() + 1),
  dd: (date) => padTwo(date.getDate()),
  d: (date) => date.getDate(),
  EEEE: (date, language) => WEEKDAY_NAMES[language][date.getDay()],
  EEE: (date, language) => SHORT_WEEKDAY_NAMES[language][date.getDay()],
};
const PATTERN_FIELD = new RegExp(Object.keys(PATTERN_FIELDS).join('|'), 'g');

/** Writes a day by a pattern such as "EEEE, MMM d"; a day that isn't one gives the empty text. */
export function formatDate(day: Day, pattern: string, language: Language = 'en'): string {
  const date = toDate(day);
  if (Number.isNaN(date.getTime())) return '';
  return pattern.replace(PATTERN_FIELD, (field) => String(PATTERN_FIELDS[field]?.(date, language)));
}

/** "27 Oct 2026": how she reads a date wherever it isn't typed. A text that names no day stays as it is. */
export const readableDate = (day: string, language: Language): string => formatDate(day, 'd MMM yyyy', language) || day;

/** "1:05 PM", in both languages. */
export function formatClockTime(moment: Date): string {
  const hours = moment.getHours();
  return `${hours % 12 || 12}:${padTwo(moment.getMinutes())} ${hours < 12 ? 'AM' : 'PM'}`;
}

/** The day of a server's time in the phone's own format; empty when there is none. */
export function localDateOf(time: string | null | undefined): string {
  const date = new Date(time || Number.NaN);
  return Number.isNaN(date.getTime()) ? '' : date.toLocaleDateString();
}
