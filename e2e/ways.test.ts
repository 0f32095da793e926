import { test } from 'node:test';
import type { Page } from 'playwright-core';
import type { ScreenRoute } from '@/base/routeNames';
import { homeOf, tabsOf } from '@/shell/navigation';
import type { AppMode } from '@/storage/types';
import { scenario } from './support/scenarios';
import { browserSuite, see, seeNo } from './support/suite';

const app = browserSuite();

/** Where she stands ("home" is that of her mode) and what she taps there; a tab of the bottom bar begins with "#". */
type Way = { from: ScreenRoute | 'home'; taps: (string | RegExp)[]; modes?: AppMode[] };

const TRACKERS: AppMode[] = ['period', 'mother'];
const menu = (item: string): Way => ({ from: 'home', taps: [/menu/i, new RegExp(`^${item}`)] });
const settings = (row: string, modes?: AppMode[]): Way => ({ from: 'Settings', taps: [row], modes });

const WAYS: Record<Exclude<ScreenRoute, 'Dashboard' | 'PartnerDashboard'>, Way[]> = {
  Calendar: [{ from: 'home', taps: ['#Calendar'], modes: TRACKERS }],
  DailyLog: [{ from: 'Calendar', taps: ['Open daily log'] }],
  PartnerCalendar: [{ from: 'home', taps: ['#Calendar'], modes: ['partner'] }],
  Reports: [{ from: 'home', taps: ['#Reports'], modes: TRACKERS }],
  Settings: [{ from: 'home', taps: ['#Settings'] }],
  Store: [{ from: 'home', taps: ['#Store'] }, settings('Care Store')],
  PregnancyMode: [{ from: 'home', taps: ['Manage Pregnancy Mode'], modes: ['mother'] }],
  WellnessInsights: [{ ...menu('Wellness'), modes: TRACKERS }],
  TodoList: [menu('To-Do List')],
  RelaxingGame: [menu('Relaxation')],
  GameStudio: [{ from: 'RelaxingGame', taps: ['Flower Match'] }],
  PetCompanion: [menu('Pet Companion')],
  Leaderboard: [menu('Streak & Leaderboard')],
  ReferralCentre: [menu('Refer & Earn')],
  ProfileSecurity: [settings('Profile & Security')],
  LanguageAppearance: [settings('Language & appearance')],
  Theme: [{ from: 'LanguageAppearance', taps: ['App theme'] }],
  WidgetCustomizer: [{ from: 'Theme', taps: [/^Home Screen Widgets/] }],
  PredictionSettings: [settings('Cycle & prediction', TRACKERS)],
  Notifications: [settings('Notifications')],
  PetSelection: [settings('Pet Companion')],
  DataBackupPrivacy: [settings('Backup & restore')],
  CloudSync: [{ from: 'GiftTokenWallet', taps: ['Sign In or Create Account'] }],
  SecretDiary: [settings('Secret Diary', TRACKERS)],
  PartnerSharing: [settings('Partner care')],
  Partners: [settings('Doctors & resources')],
  RewardsCatalogue: [settings('Gifts & Rewards')],
  CareUpgrades: [{ from: 'RewardsCatalogue', taps: ['Care Perks & Upgrades'] }],
  GiftTokenWallet: [{ from: 'RewardsCatalogue', taps: ['Wallet'] }],
  HelpSupport: [settings('Help & support')],
  AboutLegal: [settings('About & legal')],
  PrivacyPolicy: [{ from: 'AboutLegal', taps: [/^Privacy Policy \(In-App/] }],
  TermsOfService: [{ from: 'AboutLegal', taps: [/^Terms of Service/] }],
  About: [{ from: 'AboutLegal', taps: [/^About Miravel/] }],
  AboutTamrel: [{ from: 'AboutLegal', taps: [/^About Tamrel/] }],
};

async function tapAll(page: Page, { taps }: Way) {
  for (const name of taps) {
    const isTab = typeof name === 'string' && name.startsWith('#');
    const options = { name: isTab ? name.slice(1) : name, exact: true };
    await page
      .getByRole(isTab ? 'tab' : 'button', options)
      .last()
      .click();
  }
}

/** Takes every way out of a screen, and those that follow, and returns from each by the back key. */
async function explore(page: Page, mode: AppMode, place: string, arrivedBy?: Way) {
  const seeScreen = (route: string) => see(page.getByTestId(`screen-${route}`).getByRole('heading'));
  const home = homeOf(mode);
  for (const [route, ways] of Object.entries(WAYS)) {
    for (const way of ways.filter(({ from, modes = [mode] }) => from === place && modes.includes(mode))) {
      await tapAll(page, way);
      await seeScreen(route);
      // The menu takes the back key until it has slid away.
      await seeNo(page.getByTestId('side-menu'));
      await explore(page, mode, route, way);
      await page.goBack();
      // A tab starts the history anew, so back from one leads home.
      const isTab = tabsOf(mode).some((tab) => tab === route);
      await seeScreen(isTab || place === 'home' ? home : place);
      if (isTab && arrivedBy) await tapAll(page, arrivedBy);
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
