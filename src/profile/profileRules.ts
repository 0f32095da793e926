import { type DateKey, isDateKey } from '@/base/dates';
import type { Bilingual } from '@/base/text';
import { PHOTO_FILE_PREFIX } from '@/storage/keptFiles';

/** What the edit sheet changes. An empty text is "not given". */
export type ProfileDetails = { name: string; nickname: string; birthDate: string; avatarUri?: string };

export type DateParts = { year: string; month: string; day: string };

const PLACEHOLDER_NAMES = ['User', 'Miravel', 'Miravel User'];
const EARLIEST_BIRTH_DATE = '1920-01-01';
const DATE_FORM = /^(\d{4})-(\d{2})-(\d{2})$/;

const WRONG_DATE_FORM = { en: 'Use YYYY-MM-DD format', hi: 'प्रारूप YYYY-MM-DD होना चाहिए' };
const NO_BIRTH_DATE = { en: 'Enter a valid past date', hi: 'मान्य जन्म तिथि दर्ज करें' };
const NO_NAME = { en: 'Name is required', hi: 'नाम आवश्यक है' };

export function shownNameOf(profileName = '', accountName?: string): string {
  return profileName && !PLACEHOLDER_NAMES.includes(profileName) ? profileName : accountName || profileName;
}

function checkBirthDate(text: string, today: DateKey): Bilingual | undefined {
  if (!text) return undefined;
  if (!DATE_FORM.test(text)) return WRONG_DATE_FORM;
  return isDateKey(text) && text >= EARLIEST_BIRTH_DATE && text <= today ? undefined : NO_BIRTH_DATE;
}

export type ProfileMessages = { name?: Bilingual; birthDate?: Bilingual };

export function validateProfileForm({ name, birthDate }: ProfileDetails, today: DateKey): ProfileMessages {
  return { name: name.trim() ? undefined : NO_NAME, birthDate: checkBirthDate(birthDate.trim(), today) };
}

export function datePartsOf(text: string): DateParts {
  const [, year = '', month = '', day = ''] = DATE_FORM.exec(text.trim()) ?? [];
  return { year, month, day };
}

export const dateTextOf = ({ year, month, day }: DateParts): string =>
  `${year.padStart(4, '0')}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`;

export function photoFileName(pickedName: string, now: number): string {
  const extension = /\.([A-Za-z0-9]+)(?:\?|$)/.exec(pickedName)?.[1] ?? 'jpg';
  return `${PHOTO_FILE_PREFIX}${now}.${extension}`;
}
