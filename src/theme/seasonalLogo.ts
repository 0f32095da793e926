import type { ImageSourcePropType } from 'react-native';
import { isInYearlyRange } from '@/theme/festivals';

const CHRISTMAS_DAYS = { startMonth: 12, startDay: 1, endMonth: 12, endDay: 25 };
const NEW_YEAR_DAYS = { startMonth: 12, startDay: 29, endMonth: 1, endDay: 2 };

/** Goes by the date alone: neither the theme nor the festival settings change the logo. */
export function getSeasonalLogoSource(date = new Date()): ImageSourcePropType {
  if (isInYearlyRange(CHRISTMAS_DAYS, date)) return require('../../assets/logo_christmas.png');
  if (isInYearlyRange(NEW_YEAR_DAYS, date)) return require('../../assets/logo_newyear.png');
  return require('../../assets/logo.png');
}
