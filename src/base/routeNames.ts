import type { DateKey } from './dates';

export const MAIN_TABS = ['Dashboard', 'Calendar', 'Store', 'Reports', 'Settings'] as const;

export const PARTNER_TABS = ['PartnerDashboard', 'PartnerCalendar', 'Store', 'PartnerSharing', 'Settings'] as const;

/** The routes that period and mother mode show without the bottom bar. */
export const SUB_SCREENS = [
  'PrivacyPolicy',
  'TermsOfService',
  'About',
  'AboutTamrel',
  'Notifications',
  'SecretDiary',
  'ProfileSecurity',
  'Leaderboard',
  'Theme',
  'WellnessInsights',
  'TodoList',
  'RelaxingGame',
  'GameStudio',
  'DailyLog',
  'PredictionSettings',
  'PregnancyMode',
  'CloudSync',
  'Partners',
  'PartnerSharing',
  'HelpSupport',
  'WidgetCustomizer',
  'LanguageAppearance',
  'DataBackupPrivacy',
  'AboutLegal',
  'PetCompanion',
  'PetSelection',
  'CareUpgrades',
  'ReferralCentre',
  'GiftTokenWallet',
  'RewardsCatalogue',
] as const;

export type TabRoute = (typeof MAIN_TABS)[number] | (typeof PARTNER_TABS)[number];

export type ScreenRoute = TabRoute | (typeof SUB_SCREENS)[number];

export const SCREEN_ROUTES: readonly ScreenRoute[] = [...new Set([...MAIN_TABS, ...PARTNER_TABS, ...SUB_SCREENS])];

/** Any text is accepted, since links and server notifications name routes too; an unknown one shows the home. */
export type RouteName = ScreenRoute | 'Log' | 'BreathingGarden' | (string & {});

/** What the navigator hands a screen; each screen picks the ones it uses. */
export type ScreenNavigationProps = {
  onNavigate: (route: RouteName) => void;
  onBack: () => void;
  onOpenSidebar: () => void;
  onLogout: () => void;
  onOpenGame: (gameId: string) => void;
  gameId: string;
  onOpenDailyLog: (day: DateKey) => void;
  /** The day that the daily log opens on, and that the calendar shows when she comes back from it. */
  logDay?: DateKey;
  incomingBackupUri?: string;
  onBackupRestored?: () => void;
  initialTab?: string;
  onSelectComplete?: () => void;
};
