/*
 * Walks the app's navigation as a tree, once for each mode, and checks every step there and back.
 * A table tells for each route where one must stand and what to tap; the walk picks the ways that
 * start where it is, taps one, expects the heading of that screen, goes on from there and then
 * presses back. All of a mode's walk shares one page, so a branch has to end where it began, or
 * the next tap finds nothing.
 */
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import type { ScreenRoute } from '@/base/routeNames';
import { homeOf, tabsOf } from '@/shell/navigation';
import type { AppMode } from '@/storage/types';
import { scenario } from './support/scenarios';
import { browserSuite, openFromMenu, see } from './support/suite';

const app = browserSuite();

/** Where she stands ("home" is that of her mode) and what she taps there; a tab of the bottom bar begins with "#". */
type Way = { from: ScreenRoute | 'home'; tap: string | RegExp; isInMenu?: true; modes?: AppMode[] };

const TRACKERS: AppMode[] = ['period', 'mother'];
/**
 * The item becomes the start of a pattern, so "Wellness" finds an entry with more text after it. A
 * character with a meaning in patterns would have to be escaped.
 */
const menu = (item: string): Way => ({ from: 'home', tap: `^${item}`, isInMenu: true });
/**
 * Without modes the field is undefined, which explore replaces by the mode being walked: such a
 * row is expected in every mode.
 */
const settings = (row: string, modes?: AppMode[]): Way => ({ from: 'Settings', tap: row, modes });

/**
 * The key type demands an entry for each route but the two dashboards, so a new route fails the
 * type check until it is listed. The ways must form no circle: explore doesn't remember where it
 * has been and would never end.
 */
const WAYS: Record<Exclude<ScreenRoute, 'Dashboard' | 'PartnerDashboard'>, Way[]> = {
  Calendar: [{ from: 'home', tap: '#Calendar', modes: TRACKERS }],
  DailyLog: [{ from: 'Calendar', tap: 'Open daily log' }],
  PartnerCalendar: [{ from: 'home', tap: '#Calendar', modes: ['partner'] }],
  Reports: [{ from: 'home', tap: '#Reports', modes: TRACKERS }],
  Settings: [{ from: 'home', tap: '#Settings' }],
  Store: [{ from: 'home', tap: '#Store' }, settings('Care Store')],
  PregnancyMode: [{ from: 'home', tap: 'Manage Pregnancy Mode', modes: ['mother'] }],
  WellnessInsights: [{ ...menu('Wellness'), modes: TRACKERS }],
  TodoList: [menu('To-Do List')],
  RelaxingGame: [menu('Relaxation')],
  GameStudio: [{ from: 'RelaxingGame', tap: 'Flower Match' }],
  PetCompanion: [menu('Pet Companion')],
  Leaderboard: [menu('Streak & Leaderboard')],
  ReferralCentre: [menu('Refer & Earn')],
  ProfileSecurity: [settings('Profile & Security')],
  LanguageAppearance: [settings('Language & appearance')],
  Theme: [{ from: 'LanguageAppearance', tap: 'App theme' }],
  WidgetCustomizer: [{ from: 'Theme', tap: /^Home Screen Widgets/ }],
  PredictionSettings: [settings('Cycle & prediction', TRACKERS)],
  Notifications: [settings('Notifications')],
  PetSelection: [settings('Pet Companion')],
  DataBackupPrivacy: [settings('Backup & restore')],
  CloudSync: [{ from: 'GiftTokenWallet', tap: 'Sign In or Create Account' }],
  SecretDiary: [settings('Secret Diary', TRACKERS)],
  PartnerSharing: [settings('Partner care')],
  Partners: [settings('Doctors & resources')],
  RewardsCatalogue: [settings('Gifts & Rewards')],
  CareUpgrades: [{ from: 'RewardsCatalogue', tap: 'Care Perks & Upgrades' }],
  GiftTokenWallet: [{ from: 'RewardsCatalogue', tap: 'Wallet' }],
  HelpSupport: [settings('Help & support')],
  AboutLegal: [settings('About & legal')],
  PrivacyPolicy: [{ from: 'AboutLegal', tap: /^Privacy Policy \(In-App/ }],
  TermsOfService: [{ from: 'AboutLegal', tap: /^Terms of Service/ }],
  About: [{ from: 'AboutLegal', tap: /^About Miravel/ }],
  AboutTamrel: [{ from: 'AboutLegal', tap: /^About Tamrel/ }],
};

function take(page: Page, { tap, isInMenu }: Way) {
  if (isInMenu) return openFromMenu(page, new RegExp(tap));
  // "#Settings" seeks the tab "Settings", while "Care Store" seeks a button of exactly that name.
  // For a regular expression Playwright ignores `exact`. A click on several matches would throw,
  // so the last one is taken.
  const isTab = typeof tap === 'string' && tap.startsWith('#');
  return page
    .getByRole(isTab ? 'tab' : 'button', { name: isTab ? tap.slice(1) : tap, exact: true })
    .last()
    .click();
}

/** Takes every way out of a screen, and those that follow, and returns from each by the back key. */
async function explore(page: Page, mode: AppMode, place: string, arrivedBy?: Way) {
  const seeScreen = (route: string) => see(page.getByTestId(`screen-${route}`).getByRole('heading'));
  const home = homeOf(mode);
  for (const [route, ways] of Object.entries(WAYS)) {
    for (const way of ways.filter(({ from, modes = [mode] }) => from === place && modes.includes(mode))) {
      await take(page, way);
      await seeScreen(route);
      await explore(page, mode, route, way);
      await page.goBack();
      // A tab starts the history anew, so back from one leads home.
      const isTab = tabsOf(mode).some((tab) => tab === route);
      await seeScreen(isTab || place === 'home' ? home : place);
      // The remaining ways start at `place`, but the page now shows the home, so the tap that led
      // here is repeated. This needs a way that itself starts at home, as "#Settings" does for the
      // Store row.
      if (isTab && arrivedBy) await take(page, arrivedBy);
    }
  }
}

for (const [mode, data] of [
  ['period', 'regular'],
  ['mother', 'pregnant'],
  ['partner', 'lonePartner'],
] as const) {
  test(`in ${mode} mode every screen is reached by taps, and back leads to where she came from`, async () => {
    await explore(await app.open({ ...scenario(data), reducedMotion: 'reduce' }), mode, 'home');
  });
}
