import type { DateKey } from '@/base/dates';
import { isOwnKey } from '@/base/guards';
import { MAIN_TABS, PARTNER_TABS, type RouteName, SUB_SCREENS, type TabRoute } from '@/base/routeNames';
import type { AppMode } from '@/storage/types';

/** Where the user is. Every move is a pure function from one of these to the next. */
export type Navigation = {
  appMode: AppMode;
  history: readonly RouteName[];
  gameId: string;
  /** Outlives the step back from the daily log, but no step forward. */
  logDay?: DateKey;
  /** Held while the backup screen shows, or until the first run ends. */
  incomingBackupUri?: string;
  sidebarOpen: boolean;
  logSheetOpen: boolean;
  exitDialogOpen: boolean;
};

export type Move = (step: (from: Navigation) => Navigation) => void;

export const START: Navigation = {
  appMode: 'period',
  history: ['Dashboard'],
  gameId: 'cycle_2048',
  sidebarOpen: false,
  logSheetOpen: false,
  exitDialogOpen: false,
};

type Redirects = Record<string, TabRoute>;

const TO_TRACKER: Redirects = { PartnerDashboard: 'Dashboard', PartnerCalendar: 'Calendar' };
const TO_PARTNER: Redirects = {
  Dashboard: 'PartnerDashboard',
  Log: 'PartnerDashboard',
  DailyLog: 'PartnerDashboard',
  Reports: 'PartnerDashboard',
  Calendar: 'PartnerCalendar',
};
/** What the way into Partner Mode leaves behind. Afterwards a partner may open the last three, and stays there. */
const LEFT_BY_PARTNER: Redirects = {
  ...TO_PARTNER,
  PredictionSettings: 'PartnerDashboard',
  PregnancyMode: 'PartnerDashboard',
  WellnessInsights: 'PartnerDashboard',
};
const BREATHING_ALIASES = ['BreathingGarden', 'Breathing', 'CalmBreathe'];

const redirect = (table: Redirects, route: RouteName) => (isOwnKey(table, route) ? table[route] : undefined);
const tabInPlaceOf = (route: RouteName, mode: AppMode) => redirect(mode === 'partner' ? TO_PARTNER : TO_TRACKER, route);
const isAmong = (routes: readonly RouteName[], route: RouteName) => routes.includes(route);

export const tabsOf = (mode: AppMode): readonly TabRoute[] => (mode === 'partner' ? PARTNER_TABS : MAIN_TABS);

export const homeOf = (mode: AppMode) => (mode === 'partner' ? 'PartnerDashboard' : 'Dashboard');

export const activeRouteOf = ({ history }: Navigation): RouteName => history.at(-1) ?? 'Dashboard';

export const isSubScreen = (route: RouteName, mode: AppMode): boolean =>
  mode === 'partner' ? !isAmong(PARTNER_TABS, route) : isAmong(SUB_SCREENS, route);

export function navigate(from: Navigation, wanted: RouteName): Navigation {
  const route = tabInPlaceOf(wanted, from.appMode) ?? wanted;
  if (route === 'Log') return { ...from, sidebarOpen: false, logSheetOpen: true };
  if (BREATHING_ALIASES.includes(route)) return openGame(from, 'breathing');
  const history = isAmong(tabsOf(from.appMode), route) ? [route] : [...from.history, route];
  return { ...from, sidebarOpen: false, logDay: undefined, incomingBackupUri: undefined, history };
}

/** It takes the place of a game that is open, or Back would lead to the new game once more. */
export function openGame(from: Navigation, gameId: string): Navigation {
  const history = from.history.filter((route) => route !== 'GameStudio');
  return navigate({ ...from, gameId, history }, 'GameStudio');
}

/** The selection has done its work, so Back never leads there again, nor to the companion a second time. */
export function showChosenPet(from: Navigation): Navigation {
  if (activeRouteOf(from) !== 'PetSelection') return from;
  const history = from.history.filter((route) => route !== 'PetSelection' && route !== 'PetCompanion');
  return navigate({ ...from, history }, 'PetCompanion');
}

export const openDailyLog = (from: Navigation, logDay?: DateKey): Navigation => ({
  ...navigate(from, 'DailyLog'),
  logDay,
});

export const openBackup = (from: Navigation, incomingBackupUri: string): Navigation => ({
  ...(activeRouteOf(from) === 'DataBackupPrivacy' ? from : navigate(from, 'DataBackupPrivacy')),
  incomingBackupUri,
});

/** One step back; from a tab, that is the mode's home. The mode may have changed since the step was taken. */
export function goBack(from: Navigation): Navigation {
  if (from.history.length <= 1) return navigate(from, homeOf(from.appMode));
  const back = { ...from, incomingBackupUri: undefined, history: from.history.slice(0, -1) };
  const tab = tabInPlaceOf(activeRouteOf(back), from.appMode);
  return tab ? navigate(back, tab) : back;
}

export function pressBackKey(from: Navigation): Navigation {
  const isAtHome = from.history.length <= 1 && activeRouteOf(from) === homeOf(from.appMode);
  return isAtHome ? { ...from, exitDialogOpen: true } : goBack(from);
}

/** Brings the history in line with a new mode. Any other change of the profile leaves everybody where they are. */
export function followMode(from: Navigation, appMode: AppMode): Navigation {
  if (appMode === from.appMode) return from;
  const isPartner = appMode === 'partner';
  const tab = redirect(isPartner ? LEFT_BY_PARTNER : TO_TRACKER, activeRouteOf(from));
  return {
    ...from,
    appMode,
    logSheetOpen: from.logSheetOpen && !isPartner,
    history: tab ? [tab] : from.history,
  };
}

/** With a finished profile: a backup file that has waited for it opens now, though not for a partner. */
export function enterShell(from: Navigation, appMode: AppMode): Navigation {
  const entered = followMode(from, appMode);
  const file = entered.incomingBackupUri;
  if (!file) return entered;
  return appMode === 'partner' ? { ...entered, incomingBackupUri: undefined } : openBackup(entered, file);
}

/** Without a finished profile there is nowhere to be; a backup file that was opened waits for the first one. */
export const leaveShell = ({ gameId, incomingBackupUri }: Navigation): Navigation => ({
  ...START,
  gameId,
  incomingBackupUri,
});
