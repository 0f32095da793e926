// A vault may come from any version of the app, so nothing in it is taken on trust: a section of the wrong
// kind reads as an empty one.

import { isRecord } from '@/base/guards';

export type Fields = Record<string, unknown>;

export const fieldsOf = (value: unknown): Fields => (isRecord(value) ? value : {});

export const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

export const recordsOf = (value: unknown): Fields[] => listOf(value).filter(isRecord);

/** Totals come as numbers or as decimal text. */
export const numberOf = (value: unknown): number => Number(value) || 0;

export const hasId = ({ id }: Fields): boolean => id !== undefined && id !== null && id !== '';

export function periodKey(period: Fields): string {
  if (period.startDate) return String(period.startDate);
  return hasId(period) ? String(period.id) : JSON.stringify(period);
}

export function noteKey(note: Fields): string {
  return hasId(note) ? String(note.id) : `${note.createdAt ?? ''}:${note.title ?? ''}`;
}
