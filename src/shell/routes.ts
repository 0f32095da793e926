/*
 * Ties the names in ScreenRoute to screens and picks the one to render for a route and a mode.
 * Apart from the dashboard, the entries written out here hand lazyPart a function with a dynamic
 * import, so building the table runs none of those imports. The dashboard is imported outright,
 * and its part waits for HeadStart.read() before it yields the component. screenFor looks a route
 * up in the table and falls back on homeOf(mode) for a name that isn't a key of it. Onboarding,
 * the overlays and the lock are exported beside the table.
 */
import { isOwnKey } from '@/base/guards';
import type { RouteName, ScreenNavigationProps, ScreenRoute } from '@/base/routeNames';
import { DashboardScreen } from '@/dashboard/DashboardScreen';
import { HeadStart } from '@/dashboard/headStart';
import type { AppMode } from '@/storage/types';
import { awaitedPart, type LazyPart, lazyPart } from '@/ui/lifecycle/lazyPart';
import { homeOf } from './navigation';
import { WORKBENCH_SCREENS } from './workbench';

/**
 * One props type for the whole table, so a caller can render whatever screenFor returns without
 * knowing which screen it got.
 */
type Screen = LazyPart<ScreenNavigationProps>;

/** The one screen whose code is part of the first load. */
const HOME: Screen = awaitedPart(() => HeadStart.read().then(() => DashboardScreen));

/**
 * Made once and entered under both ProfileSecurity and Leaderboard, so the two routes give the
 * identical part. A second lazyPart call would make a separate one for the same screen.
 */
const PROFILE: Screen = lazyPart(async () => (await import('@/profile/ProfileSecurityScreen')).ProfileSecurityScreen);

/**
 * The Record type makes the compiler ask for an entry for every ScreenRoute. A dynamic import
 * resolves to the whole module, hence the named export picked from each. The table is built once,
 * when the module loads; parts made during a render would be new ones each time. WORKBENCH_SCREENS
 * is spread last, so a key it shares with an entry above would replace that entry. screenFor tests
 * for own keys, because a plain lookup would also find inherited names such as toString.
 */
const SCREENS: Record<ScreenRoute, Screen> = {
  Dashboard: HOME,
  Calendar: lazyPart(async () => (await import('@/calendar/CalendarScreen')).CalendarScreen),
  ProfileSecurity: PROFILE,
  Leaderboard: PROFILE,
  CloudSync: lazyPart(async () => (await import('@/account/CloudSyncScreen')).CloudSyncScreen),
  DataBackupPrivacy: lazyPart(async () => (await import('@/account/DataBackupPrivacyScreen')).DataBackupPrivacyScreen),
  SecretDiary: lazyPart(async () => (await import('@/security/diary/SecretDiaryScreen')).SecretDiaryScreen),
  DailyLog: lazyPart(async () => (await import('@/logging/LogScreen')).LogScreen),
  PredictionSettings: lazyPart(
    async () => (await import('@/logging/PredictionSettingsScreen')).PredictionSettingsScreen,
  ),
  PregnancyMode: lazyPart(async () => (await import('@/logging/PregnancyModeScreen')).PregnancyModeScreen),
  Reports: lazyPart(async () => (await import('@/reports/ReportsScreen')).ReportsScreen),
  WellnessInsights: lazyPart(async () => (await import('@/reports/WellnessInsightsScreen')).WellnessInsightsScreen),
  PetCompanion: lazyPart(async () => (await import('@/pet/PetCompanionScreen')).PetCompanionScreen),
  PetSelection: lazyPart(async () => (await import('@/pet/PetSelectionScreen')).PetSelectionScreen),
  RelaxingGame: lazyPart(async () => (await import('@/games/RelaxingGameScreen')).RelaxingGameScreen),
  GameStudio: lazyPart(async () => (await import('@/games/GameStudioScreen')).GameStudioScreen),
  Notifications: lazyPart(async () => (await import('@/reminders/NotificationsScreen')).NotificationsScreen),
  TodoList: lazyPart(async () => (await import('@/reminders/TodoListScreen')).TodoListScreen),
  WidgetCustomizer: lazyPart(async () => (await import('@/reminders/WidgetCustomizerScreen')).WidgetCustomizerScreen),
  RewardsCatalogue: lazyPart(
    async () => (await import('@/rewards/catalogue/RewardsCatalogueScreen')).RewardsCatalogueScreen,
  ),
  Store: lazyPart(async () => (await import('@/rewards/store/StoreScreen')).StoreScreen),
  Partners: lazyPart(async () => (await import('@/rewards/resources/PartnersScreen')).PartnersScreen),
  CareUpgrades: lazyPart(async () => (await import('@/rewards/CareUpgradesScreen')).CareUpgradesScreen),
  ReferralCentre: lazyPart(async () => (await import('@/rewards/referrals/ReferralCentreScreen')).ReferralCentreScreen),
  GiftTokenWallet: lazyPart(async () => (await import('@/rewards/wallet/GiftTokenWalletScreen')).GiftTokenWalletScreen),
  Settings: lazyPart(async () => (await import('@/settings/SettingsScreen')).SettingsScreen),
  LanguageAppearance: lazyPart(
    async () => (await import('@/settings/LanguageAppearanceScreen')).LanguageAppearanceScreen,
  ),
  Theme: lazyPart(async () => (await import('@/settings/ThemeScreen')).ThemeScreen),
  HelpSupport: lazyPart(async () => (await import('@/settings/HelpSupportScreen')).HelpSupportScreen),
  AboutLegal: lazyPart(async () => (await import('@/settings/AboutLegalScreen')).AboutLegalScreen),
  PrivacyPolicy: lazyPart(async () => (await import('@/settings/PrivacyPolicyScreen')).PrivacyPolicyScreen),
  TermsOfService: lazyPart(async () => (await import('@/settings/TermsOfServiceScreen')).TermsOfServiceScreen),
  About: lazyPart(async () => (await import('@/settings/AboutScreen')).AboutScreen),
  AboutTamrel: lazyPart(async () => (await import('@/settings/AboutTamrelScreen')).AboutTamrelScreen),
  PartnerDashboard: lazyPart(
    async () => (await import('@/partner/home/PartnerDashboardScreen')).PartnerDashboardScreen,
  ),
  PartnerCalendar: lazyPart(
    async () => (await import('@/partner/calendar/PartnerCalendarScreen')).PartnerCalendarScreen,
  ),
  PartnerSharing: lazyPart(async () => (await import('@/partner/sharing/PartnerSharingScreen')).PartnerSharingScreen),
  ...WORKBENCH_SCREENS,
};

/**
 * Has no entry of its own among the routes above. Without the Screen annotation its props follow
 * from OnboardingScreen, not from the navigation props that routed screens take.
 */
export const ONBOARDING = lazyPart(
  async () => (await import('@/account/onboarding/OnboardingScreen')).OnboardingScreen,
);
/**
 * Goes through a dynamic import too, so this module doesn't tie the overlays' code to its own
 * loading.
 */
export const SHELL_OVERLAYS = lazyPart(async () => (await import('./ShellOverlays')).ShellOverlays);
/**
 * Exported by itself, so that showing the lock doesn't depend on which route is current.
 */
export const APP_LOCK = lazyPart(async () => (await import('@/security/lock/AppLockScreen')).AppLockScreen);

/** An unknown route, which a link may name, shows the home of the mode. */
export const screenFor = (route: RouteName, mode: AppMode): Screen =>
  SCREENS[isOwnKey(SCREENS, route) ? route : homeOf(mode)];
