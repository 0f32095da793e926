/*
 * Writes the texts of the live view outside React: the age of the last sync, and label, value and
 * hint for each stat tile. Language and current time come in as arguments, so a test can call
 * these functions directly.
 */
import { type Day, formatClockTime, formatDate, MINUTE_MS } from '@/base/dates';
import { dayCount } from '@/base/text';
import { symptomIn } from '@/storage/symptoms';
import type { AppLanguage } from '@/storage/types';
import type { ShownCycle } from '../shownCycle';

export type PartnerStatTile = {
  id: 'nextPeriod' | 'fertility' | 'mood' | 'symptoms';
  label: string;
  value: string;
  hint?: string;
};

/**
 * A missing day and an empty result both end as `undefined`, which leaves callers one empty case
 * to handle.
 */
export const safeFormatShortDate = (day: Day | undefined, language: AppLanguage): string | undefined =>
  (day && formatDate(day, 'MMM d', language)) || undefined;

export function formatLastUpdated(moment: string | undefined, nowMs: number, language: AppLanguage): string {
  // A missing moment becomes an invalid date, just like a text that can't be parsed, and its time
  // is NaN. The NaN check must come first: NaN fails both comparisons after it and would fall
  // through to the date format.
  const sentAt = new Date(moment ?? Number.NaN);
  // Rounds to the nearest minute: 20 seconds give 0 and "Just now", 90 seconds give "2m ago", and
  // from 59.5 minutes on the date and time appear. A moment ahead of this clock gives zero or
  // less, so "Just now" as well.
  const minutes = Math.round((nowMs - sentAt.getTime()) / MINUTE_MS);
  if (Number.isNaN(minutes)) return { en: 'Synced', hi: 'सिंक सक्रिय' }[language];
  if (minutes < 1) return { en: 'Just now', hi: 'अभी अपडेट हुआ' }[language];
  if (minutes < 60) return { en: `${minutes}m ago`, hi: `${minutes} मि पहले` }[language];
  return `${safeFormatShortDate(sentAt, language)}, ${formatClockTime(sentAt)}`;
}

/** A tile for each thing that is shown, in their order. */
export function statTilesOf(shown: ShownCycle, language: AppLanguage): PartnerStatTile[] {
  const { nextPeriod, fertility, mood, symptoms } = shown;
  const pick = (en: string, hi: string) => (language === 'hi' ? hi : en);
  const tiles: PartnerStatTile[] = [];

  if (nextPeriod) {
    const { date, daysUntil, isLate, daysLate } = nextPeriod;
    tiles.push({
      id: 'nextPeriod',
      label: pick('Next Period', 'अगला पीरियड'),
      value: isLate ? pick(`${daysLate}d Late`, `${daysLate} दिन देरी`) : formatDate(date, 'MMM d', language),
      hint: isLate
        ? pick('Check in gently', 'अतिरिक्त देखभाल दें')
        : pick(`in ${dayCount(daysUntil)}`, `${daysUntil} दिन शेष`),
    });
  }
  if (fertility) {
    tiles.push({
      id: 'fertility',
      label: pick('Fertility', 'उर्वर स्थिति'),
      value: fertility.isFertile ? pick('Fertile Window', 'अधिक') : pick('Low Window', 'कम'),
      hint: pick('Ovulation: ', 'ओव्यूलेशन: ') + formatDate(fertility.ovulationDate, 'MMM d', language),
    });
  }
  // `undefined` means no tile, while `null` still gets one that says "Not logged".
  if (mood !== undefined) {
    tiles.push({
      id: 'mood',
      label: pick("Today's Mood", 'आज का मूड'),
      value: mood ?? pick('Not logged', 'दर्ज नहीं'),
      hint: mood ? pick('Logged today', 'आज साझा किया गया') : pick('Awaiting check-in', 'प्रतीक्षा में'),
    });
  }
  // An empty list still gets a tile: the value is "None", and the empty join gives way to the
  // comforting hint. Three symptoms show "3" but name the first two only.
  if (symptoms) {
    tiles.push({
      id: 'symptoms',
      label: pick('Symptoms', 'साझा लक्षण'),
      value: symptoms.length > 0 ? String(symptoms.length) : pick('None', 'कोई नहीं'),
      hint:
        symptoms
          .slice(0, 2)
          .map((label) => symptomIn(language, label))
          .join(', ') || pick('Feeling comfortable', 'आरामदायक दिन'),
    });
  }
  return tiles;
}
