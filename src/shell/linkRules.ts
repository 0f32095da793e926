import type { RouteName } from '@/base/routeNames';
import { type Navigation, navigate, openBackup, openGame } from './navigation';

type LinkRule = { matches: (link: string) => boolean; open: (from: Navigation, link: string) => Navigation };

const containing =
  (...keywords: string[]) =>
  (link: string) =>
    keywords.some((keyword) => link.includes(keyword));
const opening = (route: RouteName) => (from: Navigation) => navigate(from, route);

/** The app is registered for backup files alone, so any file that reaches it is one, whatever its name. */
export const isFileAddress = (link: string): boolean => /^(file|content):/i.test(link);

const SHARED_RULES: LinkRule[] = [
  { matches: containing('gift-wallet'), open: opening('GiftTokenWallet') },
  { matches: containing('rewards-catalog'), open: opening('RewardsCatalogue') },
  { matches: containing('widget-customizer', 'widgets'), open: opening('WidgetCustomizer') },
  { matches: containing('calendar'), open: opening('Calendar') },
];

/** The house ads lead to these too, in every mode. */
const PASTIMES: LinkRule[] = [
  { matches: containing('wellness', 'breathing'), open: opening('WellnessInsights') },
  {
    matches: containing('gamestudio', 'game-studio'),
    open: (from, link) => openGame(from, /[?&]gameId=(\w+)/.exec(link)?.[1] ?? from.gameId),
  },
  { matches: containing('relax', 'game'), open: opening('RelaxingGame') },
];

const PARTNER_RULES: LinkRule[] = [
  { matches: isFileAddress, open: opening('PartnerDashboard') },
  ...SHARED_RULES,
  ...PASTIMES,
  { matches: () => true, open: opening('PartnerDashboard') },
];

const TRACKER_RULES: LinkRule[] = [
  { matches: isFileAddress, open: openBackup },
  ...SHARED_RULES,
  { matches: containing('todo'), open: opening('TodoList') },
  ...PASTIMES,
  { matches: containing('hydration', 'mood', 'log'), open: opening('Log') },
  { matches: (link) => link.toLowerCase().includes('.miravel'), open: openBackup },
  { matches: containing('cycle', 'dashboard'), open: opening('Dashboard') },
];

/** Opens what the first matching rule names; a link that matches none changes nothing. */
export function followLink(from: Navigation, link: string): Navigation {
  const rules = from.appMode === 'partner' ? PARTNER_RULES : TRACKER_RULES;
  return rules.find(({ matches }) => matches(link))?.open(from, link) ?? from;
}
