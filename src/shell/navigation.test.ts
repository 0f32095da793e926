/*
 * Checks the pure navigation functions and the link rules on plain values, with no screen
 * rendered. A history is written as route names with spaces between, the open screen last, and
 * at() turns it into a full state based on START. Comparing whole states also shows that a move
 * resets the flags it should and touches nothing else.
 */
import type { AppMode } from '@/storage/types';
import { followLink } from './linkRules';
import { followMode, isSubScreen, type Navigation, navigate, pressBackKey, START, showChosenPet } from './navigation';

/**
 * Splitting on the space means that a route name can't contain one.
 */
const at = (appMode: AppMode, history: string): Navigation => ({ ...START, appMode, history: history.split(' ') });
const historyOf = ({ history }: Navigation) => history.join(' ');

// A tab replaces the history, while any other screen is added to it, even on top of itself. Routes
// of the other mode are first exchanged for their counterparts. The name 'constructor' exists on
// every plain object, so it shows that redirects are looked up among own keys only.
it.each<[AppMode, string, string, string]>([
  ['period', 'Dashboard Notifications', 'Calendar', 'Calendar'],
  ['period', 'Dashboard Notifications', 'Notifications', 'Dashboard Notifications Notifications'],
  ['period', 'Dashboard', 'PartnerSharing', 'Dashboard PartnerSharing'],
  ['period', 'Dashboard', 'constructor', 'Dashboard constructor'],
  ['mother', 'Settings', 'PartnerCalendar', 'Calendar'],
  ['partner', 'Store', 'PartnerSharing', 'PartnerSharing'],
  ['partner', 'Store', 'Log', 'PartnerDashboard'],
  ['partner', 'Store', 'DailyLog', 'PartnerDashboard'],
  ['partner', 'Store', 'Calendar', 'PartnerCalendar'],
])('in %s mode from [%s], %s leads to [%s]', (mode, history, route, expected) => {
  // Starts with the sidebar open and expects it closed, since at() takes that flag from START.
  const moved = navigate({ ...at(mode, history), sidebarOpen: true }, route);
  expect(moved).toEqual(at(mode, expected));
});

// The change of mode leaves the top screen in place here, so the entry below it may belong to the
// old mode. It is exchanged only on the step back: Dashboard becomes PartnerDashboard, while
// Settings has no counterpart and stays.
it.each<[AppMode, string, AppMode, string]>([
  ['period', 'Dashboard CloudSync', 'partner', 'PartnerDashboard'],
  ['period', 'Calendar ProfileSecurity', 'partner', 'PartnerCalendar'],
  ['partner', 'PartnerDashboard ProfileSecurity', 'period', 'Dashboard'],
  ['period', 'Settings CloudSync', 'partner', 'Settings'],
])('from %s mode at [%s], back after a change to %s mode leads to [%s]', (before, history, mode, expected) => {
  expect(pressBackKey(followMode(at(before, history), mode))).toEqual(at(mode, expected));
});

// The sheet is a flag and adds nothing to the history; an alias ends up as the game screen with
// its own gameId.
it('opens the log sheet over the screen, and the breathing game by its aliases', () => {
  expect(navigate(START, 'Log')).toEqual({ ...START, logSheetOpen: true });
  expect(navigate(START, 'CalmBreathe')).toEqual({ ...at('period', 'Dashboard GameStudio'), gameId: 'breathing' });
});

// Both pet screens are taken out before the companion is added, so the second case ends with it
// once, not twice.
it.each([
  ['Settings PetSelection', 'Settings PetCompanion'],
  ['Dashboard PetCompanion PetSelection', 'Dashboard PetCompanion'],
  ['Calendar', 'Calendar'], // she left while the choice was being stored
])('a companion chosen at [%s] leads to [%s]', (history, expected) => {
  expect(historyOf(showChosenPet(at('period', history)))).toBe(expected);
});

// From Theme the first press uncovers Store. That is a lone tab but not home, so the second press
// leads home, and the third leaves the history as it is and opens the dialog.
it('goes back through the history, then home, and only then asks whether to leave', () => {
  const onTab = pressBackKey(at('partner', 'Store Theme'));
  const atHome = pressBackKey(onTab);
  expect([onTab, atHome]).toEqual([at('partner', 'Store'), at('partner', 'PartnerDashboard')]);
  expect(pressBackKey(atHome).exitDialogOpen).toBe(true);
});

// Only the open screen decides. PregnancyMode is left for the partner's home, while Theme suits
// both modes and keeps its whole history. The log sheet closes on the way into partner mode and
// otherwise stays open.
it.each<[AppMode, string, AppMode, string]>([
  ['period', 'Settings PregnancyMode', 'partner', 'PartnerDashboard'],
  ['period', 'Calendar', 'partner', 'PartnerCalendar'],
  ['period', 'Settings Theme', 'partner', 'Settings Theme'],
  ['partner', 'PartnerCalendar', 'mother', 'Calendar'],
])('from %s mode at [%s], a profile in %s mode leads to [%s]', (before, history, mode, expected) => {
  const moved = followMode({ ...at(before, history), logSheetOpen: true }, mode);
  expect(moved).toEqual({ ...at(mode, expected), logSheetOpen: mode !== 'partner' });
});

// Checked with toBe, as the same object must come back. WellnessInsights is among the screens left
// on entering partner mode, so applying that table again would throw him out.
it('leaves a partner where he reads when only her cycle has changed', () => {
  const reading = at('partner', 'PartnerDashboard WellnessInsights');
  expect(followMode(reading, 'partner')).toBe(reading);
});

// Partner mode counts whatever is not a tab as a sub-screen; the other modes count only the listed
// ones.
it('keeps the bar on an unknown route in period mode only', () => {
  expect([isSubScreen('Nowhere', 'period'), isSubScreen('Nowhere', 'partner')]).toEqual([false, true]);
});

describe('links', () => {
  it.each<[AppMode, string, string]>([
    ['period', 'miravel://gift-wallet', 'Store GiftTokenWallet'],
    ['period', 'miravel://rewards-catalog', 'Store RewardsCatalogue'],
    ['period', 'miravel://todo?from=calendar', 'Calendar'],
    ['period', 'miravel://Calendar', 'Store'],
    ['period', 'miravel://breathing', 'Store WellnessInsights'],
    ['period', 'miravel://game', 'Store RelaxingGame'],
    ['period', 'miravel://cycle', 'Dashboard'],
    ['partner', 'miravel://widgets', 'Store WidgetCustomizer'],
    ['partner', 'miravel://calendar', 'PartnerCalendar'],
    ['partner', 'miravel://todo', 'PartnerDashboard'],
    ['partner', 'miravel://wellness', 'Store WellnessInsights'],
    ['partner', 'miravel://relax', 'Store RelaxingGame'],
    ['partner', 'file:///games/backup.miravel', 'PartnerDashboard'],
  ])('in %s mode %s leads to [%s]', (mode, link, expected) => {
    expect(historyOf(followLink(at(mode, 'Store'), link))).toBe(expected);
  });

  it('finds "log" inside another word', () => {
    expect(followLink(START, 'miravel://catalog').logSheetOpen).toBe(true);
  });

  // Without a gameId in the link, the last game is kept, which in START is cycle_2048.
  it.each([
    ['miravel://gamestudio?x=1&gameId=memory_bloom', 'memory_bloom'],
    ['miravel://game-studio', 'cycle_2048'],
  ])('%s opens the game %s', (link, gameId) => {
    expect(followLink(START, link)).toEqual({ ...at('period', 'Dashboard GameStudio'), gameId });
  });

  // The old GameStudio entry is removed before the new one is added, so the history keeps its
  // length and only gameId changes.
  it('puts a game in the place of the one that is open', () => {
    const moved = followLink(at('period', 'Dashboard RelaxingGame GameStudio'), 'miravel://gamestudio?gameId=bubbles');
    expect(moved).toEqual({ ...at('period', 'Dashboard RelaxingGame GameStudio'), gameId: 'bubbles' });
  });

  // The first link also contains "calendar", "game" and "log", the second has no file ending, and
  // the third is known by its ending alone, in capitals.
  it.each(['file:///games/calendar-log.miravel', 'content://downloads/4711', 'https://files.test/mine.MIRAVEL'])(
    '%s is a backup to restore',
    (link) => {
      // The address is passed on unchanged, in its own case, for the backup screen to read.
      const expected = { ...at('period', 'Dashboard DataBackupPrivacy'), incomingBackupUri: link };
      expect(followLink(START, link)).toEqual(expected);
    },
  );
});
