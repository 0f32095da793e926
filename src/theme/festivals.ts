import { isOwnKey } from '@/base/guards';
import { keyValueStore } from '@/platform/keyValueStore';
import { LASTING_KEYS } from '@/storage/keys';
import { readTextOrNull } from '@/storage/records';
import type { ThemeMode } from '@/theme/themes';

export type FestivalId = 'christmas' | 'new_year' | 'womens_day' | 'holi' | 'diwali';
export type FestivalAnimationType = 'snow_skyshoot' | 'fireworks' | 'petals' | 'none';
export type FestivalOverride = 'auto' | 'none' | FestivalId;

export type SeasonalToDo = {
  id: string;
  titleEn: string;
  titleHi: string;
  category: 'wellness' | 'partner' | 'cycle';
};

/** A festival runs every year from its start to its end, both included. Months count from 1. */
export type FestivalEvent = {
  id: FestivalId;
  nameEn: string;
  nameHi: string;
  badgeEn: string;
  badgeHi: string;
  greetingEn: string;
  greetingHi: string;
  subGreetingEn: string;
  subGreetingHi: string;
  ctaEn: string;
  ctaHi: string;
  recommendedTheme: ThemeMode;
  accentColor: string;
  secondaryAccentColor: string;
  bannerBg: string;
  bannerBorder: string;
  animationType: FestivalAnimationType;
  startMonth: number;
  startDay: number;
  endMonth: number;
  endDay: number;
  seasonalToDos: SeasonalToDo[];
};

export const FESTIVAL_EVENTS: Record<FestivalId, FestivalEvent> = {
  christmas: {
    id: 'christmas',
    nameEn: 'Christmas & Winter Care',
    nameHi: 'क्रिसमस और विंटर केयर',
    badgeEn: '❄️ Christmas Special',
    badgeHi: '❄️ क्रिसमस स्पेशल',
    greetingEn: 'Merry Christmas & Warm Care ✨',
    greetingHi: 'मेरी क्रिसमस और शुभ देखभाल ✨',
    subGreetingEn: 'Tap the sky for shooting stars & festive snow!',
    subGreetingHi: 'शूटिंग स्टार्स और बर्फ़ देखने के लिए ऊपर टैप करें!',
    ctaEn: 'Try Christmas Theme',
    ctaHi: 'क्रिसमस थीम लगाएँ',
    recommendedTheme: 'christmas',
    accentColor: '#E11D48',
    secondaryAccentColor: '#FBBF24',
    bannerBg: '#13263F',
    bannerBorder: '#2D4A6E',
    animationType: 'snow_skyshoot',
    startMonth: 11,
    startDay: 25,
    endMonth: 12,
    endDay: 31,
    seasonalToDos: [
      {
        id: 'xmas_warm_tea',
        titleEn: 'Sip warm ginger-tulsi tea for winter cramps',
        titleHi: 'सर्दियों के क्रैम्प्स के लिए अदरक-तुलसी की गर्म चाय पिएँ',
        category: 'wellness',
      },
      {
        id: 'xmas_hydration',
        titleEn: 'Winter hydration check: 7+ warm water glasses',
        titleHi: 'विंटर हाइड्रेशन: 7+ गिलास गुनगुना पानी पिएँ',
        category: 'wellness',
      },
      {
        id: 'xmas_partner_card',
        titleEn: 'Send a festive Partner Care card to your loved one',
        titleHi: 'अपने पार्टनर को क्रिसमस केयर कार्ड भेजें',
        category: 'partner',
      },
    ],
  },
  new_year: {
    id: 'new_year',
    nameEn: 'New Year Wellness',
    nameHi: 'नव वर्ष वेलनेस',
    badgeEn: '🎆 Happy New Year',
    badgeHi: '🎆 नव वर्ष शुभकामनाएँ',
    greetingEn: 'New Year, Mindful Cycle Care 🎆',
    greetingHi: 'नया साल, नई सेहत की शुरुआत 🎆',
    subGreetingEn: 'Start your streak & unlock Care Coins in 2027',
    subGreetingHi: 'अपनी स्ट्रीक शुरू करें और केयर कॉइन्स कमाएँ',
    ctaEn: 'Celebrate',
    ctaHi: 'जश्न मनाएँ',
    recommendedTheme: 'purple',
    accentColor: '#A855F7',
    secondaryAccentColor: '#F59E0B',
    bannerBg: '#231942',
    bannerBorder: '#433375',
    animationType: 'fireworks',
    startMonth: 1,
    startDay: 1,
    endMonth: 1,
    endDay: 10,
    seasonalToDos: [
      {
        id: 'ny_goal',
        titleEn: 'Log your first cycle & set a 7-day wellness streak',
        titleHi: 'अपना पहला चक्र लॉग करें और 7-दिन की स्ट्रीक सेट करें',
        category: 'cycle',
      },
    ],
  },
  womens_day: {
    id: 'womens_day',
    nameEn: "Women's Day Celebration",
    nameHi: 'महिला दिवस विशेष',
    badgeEn: '🌸 Women’s Day',
    badgeHi: '🌸 महिला दिवस',
    greetingEn: 'Celebrating You Every Day 🌸',
    greetingHi: 'हर दिन आपकी सेहत का उत्सव 🌸',
    subGreetingEn: 'Share a verified health card with sisters & friends',
    subGreetingHi: 'अपनी सहेलियों के साथ हेल्थ कार्ड साझा करें',
    ctaEn: 'Share Care',
    ctaHi: 'शेयर करें',
    recommendedTheme: 'pink',
    accentColor: '#C21453',
    secondaryAccentColor: '#F472B6',
    bannerBg: '#FDF2F5',
    bannerBorder: '#FBCFE8',
    animationType: 'petals',
    startMonth: 3,
    startDay: 1,
    endMonth: 3,
    endDay: 10,
    seasonalToDos: [],
  },
  holi: {
    id: 'holi',
    nameEn: 'Holi Color & Care',
    nameHi: 'होली रंग और केयर',
    badgeEn: '🎨 Happy Holi',
    badgeHi: '🎨 होली मुबारक',
    greetingEn: 'Stay Hydrated & Vibrant This Holi 🎨',
    greetingHi: 'इस होली सेहतमंद और खुश रहें 🎨',
    subGreetingEn: 'Gentle skin & cycle hydration reminders active',
    subGreetingHi: 'त्वचा और हाइड्रेशन रिमाइंडर सक्रिय हैं',
    ctaEn: 'Explore Colors',
    ctaHi: 'रंग देखें',
    recommendedTheme: 'lavender',
    accentColor: '#8B5CF6',
    secondaryAccentColor: '#EC4899',
    bannerBg: '#F5F3FF',
    bannerBorder: '#DDD6FE',
    animationType: 'petals',
    startMonth: 3,
    startDay: 11,
    endMonth: 3,
    endDay: 28,
    seasonalToDos: [],
  },
  diwali: {
    id: 'diwali',
    nameEn: 'Diwali Light & Peace',
    nameHi: 'दीपावली शुभ केयर',
    badgeEn: '🪔 Happy Diwali',
    badgeHi: '🪔 शुभ दीपावली',
    greetingEn: 'Bright & Peaceful Diwali ✨',
    greetingHi: 'रोशन और सुखद दीपावली ✨',
    subGreetingEn: 'Rest well & enjoy mindful festive moments',
    subGreetingHi: 'अच्छी नींद लें और त्योहार का आनंद लें',
    ctaEn: 'Festive Mode',
    ctaHi: 'फेस्टिव मोड',
    recommendedTheme: 'light',
    accentColor: '#FF9500',
    secondaryAccentColor: '#FBBF24',
    bannerBg: '#FFF7ED',
    bannerBorder: '#FED7AA',
    animationType: 'fireworks',
    startMonth: 10,
    startDay: 15,
    endMonth: 11,
    endDay: 15,
    seasonalToDos: [],
  },
};

type YearlyRange = Pick<FestivalEvent, 'startMonth' | 'startDay' | 'endMonth' | 'endDay'>;

/** Whether the local date lies in the range, which may run over the end of the year. */
export function isInYearlyRange(range: YearlyRange, date: Date): boolean {
  const day = (date.getMonth() + 1) * 100 + date.getDate();
  const start = range.startMonth * 100 + range.startDay;
  const end = range.endMonth * 100 + range.endDay;
  return start <= end ? day >= start && day <= end : day >= start || day <= end;
}

export function getCalendarFestivalEvent(date = new Date()): FestivalEvent | null {
  return Object.values(FESTIVAL_EVENTS).find((event) => isInYearlyRange(event, date)) ?? null;
}

// Plain texts, not JSON, and outside the store's own prefixes: erasing all data keeps them.
export const FESTIVAL_OVERRIDE = LASTING_KEYS.FESTIVAL_OVERRIDE;
export const FESTIVAL_EFFECTS_ENABLED = LASTING_KEYS.FESTIVAL_EFFECTS;

export const FestivalService = {
  async getOverride(): Promise<FestivalOverride> {
    const stored = await readTextOrNull(FESTIVAL_OVERRIDE);
    return stored === 'none' || isOwnKey(FESTIVAL_EVENTS, stored) ? stored : 'auto';
  },

  async setOverride(value: string): Promise<void> {
    await keyValueStore.setItem(FESTIVAL_OVERRIDE, value);
  },

  async areEffectsEnabled(): Promise<boolean> {
    return (await readTextOrNull(FESTIVAL_EFFECTS_ENABLED)) !== 'false';
  },

  async setEffectsEnabled(enabled: boolean): Promise<void> {
    await keyValueStore.setItem(FESTIVAL_EFFECTS_ENABLED, String(enabled));
  },

  /** The override beats the theme, and the theme beats the date. */
  async getActiveEvent(themeMode: ThemeMode, date = new Date()): Promise<FestivalEvent | null> {
    const override = await FestivalService.getOverride();
    if (override === 'none') return null;
    if (override !== 'auto') return FESTIVAL_EVENTS[override];
    return themeMode === 'christmas' ? FESTIVAL_EVENTS.christmas : getCalendarFestivalEvent(date);
  },
};
