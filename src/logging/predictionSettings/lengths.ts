import { Droplets, RefreshCw, Sparkles } from 'lucide-react-native';
import { en } from '@/i18n/en';
import { hi } from '@/i18n/hi';
import { DEFAULT_LUTEAL_DAYS } from '@/prediction/forecast';
import { DEFAULT_CYCLE_DAYS, DEFAULT_PERIOD_DAYS } from '@/storage/defaultLengths';
import type { UserProfile } from '@/storage/types';

export const MIN_DAYS = 1;
export const MAX_DAYS = 100;

/** By their fields in the profile. */
export const LENGTHS = {
  avgPeriodLength: {
    title: { en: en['profile.periodLength'], hi: hi['profile.periodLength'] },
    icon: Droplets,
    tone: 'accent',
    usualDays: DEFAULT_PERIOD_DAYS,
    quickPicks: [3, 4, 5, 6, 7],
  },
  avgCycleLength: {
    title: { en: en['profile.cycleLength'], hi: hi['profile.cycleLength'] },
    icon: RefreshCw,
    tone: 'info',
    usualDays: DEFAULT_CYCLE_DAYS,
    quickPicks: [24, 28, 30, 32, 35],
  },
  lutealPhaseLength: {
    title: { en: 'Luteal phase', hi: 'ल्यूटियल चरण' },
    icon: Sparkles,
    tone: 'purple',
    usualDays: DEFAULT_LUTEAL_DAYS,
    quickPicks: [12, 13, 14, 15, 16],
  },
};

export type Length = keyof typeof LENGTHS;

export const daysOf = (profile: UserProfile | null, length: Length): number =>
  profile?.[length] || LENGTHS[length].usualDays;
