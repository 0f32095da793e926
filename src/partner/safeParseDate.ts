import { isDateKey, startOfDay } from '@/base/dates';

/** The start of the local day that an ISO day or moment names; null for anything else. */
export function safeParseDate(text: unknown): Date | null {
  if (typeof text !== 'string' || !isDateKey(text.slice(0, 10))) return null;
  const day = startOfDay(text.length === 10 ? text : new Date(text));
  return Number.isNaN(day.getTime()) ? null : day;
}
