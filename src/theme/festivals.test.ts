import { parseDateKey } from '@/base/dates';
import { keyValueStore } from '@/platform/keyValueStore';
import { FESTIVAL_EFFECTS_ENABLED, FestivalService, getCalendarFestivalEvent } from '@/theme/festivals';
import { getSeasonalLogoSource } from '@/theme/seasonalLogo';

jest.mock('../../assets/logo.png', () => 'normal');
jest.mock('../../assets/logo_christmas.png', () => 'christmas');
jest.mock('../../assets/logo_newyear.png', () => 'new year');

const on = (day: string) => parseDateKey(`2025-${day}`);

it.each([
  ['11-24', undefined],
  ['11-25', 'christmas'],
  ['12-31', 'christmas'],
  ['01-01', 'new_year'],
  ['01-11', undefined],
  ['03-10', 'womens_day'],
  ['03-11', 'holi'],
  ['11-15', 'diwali'],
])('the festival of %s is %s', (day, id) => {
  expect(getCalendarFestivalEvent(on(day))?.id).toBe(id);
});

it.each([
  ['none', 'christmas', '12-20', undefined],
  ['holi', 'christmas', '12-20', 'holi'],
  ['auto', 'christmas', '03-20', 'christmas'],
  ['auto', 'dark', '03-20', 'holi'],
  ['constructor', 'pink', '03-20', 'holi'], // no festival's id
] as const)('override %s and theme %s on %s give %s', async (override, theme, day, id) => {
  await FestivalService.setOverride(override);
  expect((await FestivalService.getActiveEvent(theme, on(day)))?.id).toBe(id);
});

it.each([
  ['false', false],
  ['off', true],
])('with "%s" stored, effects on is %s', async (stored, enabled) => {
  await keyValueStore.setItem(FESTIVAL_EFFECTS_ENABLED, stored);
  expect(await FestivalService.areEffectsEnabled()).toBe(enabled);
});

it('follows the calendar with effects on when the store is unreadable', async () => {
  jest.spyOn(keyValueStore, 'getItem').mockRejectedValue(new Error('disk'));
  expect(await FestivalService.getOverride()).toBe('auto');
  expect(await FestivalService.areEffectsEnabled()).toBe(true);
});

it.each([
  ['11-30', 'normal'],
  ['12-25', 'christmas'],
  ['12-26', 'normal'],
  ['12-28', 'normal'],
  ['12-29', 'new year'],
  ['01-02', 'new year'], // over the end of the year
  ['01-03', 'normal'],
])('the logo of %s is the %s one', (day, logo) => {
  expect(getSeasonalLogoSource(on(day))).toBe(logo);
});
