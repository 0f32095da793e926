/*
 * Holds the side menu as data and answers two questions about it: which items a mode gets, and
 * whether an item is active on a route. SECTIONS is the fixed source, in the order in which it is
 * shown; menuFor derives a filtered copy from it, and isActiveOn judges a single item.
 */
import {
  Activity,
  Building2,
  CircleQuestionMark,
  Gift,
  Heart,
  Info,
  Lock,
  type LucideIcon,
  Sparkles,
  SquareCheckBig,
  Trophy,
  Users,
} from 'lucide-react-native';
import type { RouteName } from '@/base/routeNames';
import type { TranslationKey } from '@/i18n/en';
import type { AppMode } from '@/storage/types';
import { WORKBENCH_MENU } from '../workbench';

export type MenuItem = {
  route: RouteName;
  /** The routes on which the item counts as active, when these are more than its own. */
  matchRoutes?: RouteName[];
  /**
   * A key goes through the translations; a pair carries its English and Hindi texts itself.
   */
  label: TranslationKey | { en: string; hi: string };
  icon: LucideIcon;
  /**
   * Hides the item in partner mode alone, so mother mode still shows it.
   */
  isForTrackerOnly?: boolean;
};

type MenuSection = { id: string; title: TranslationKey; items: MenuItem[] };

const SECTIONS: MenuSection[] = [
  {
    id: 'wellness',
    title: 'navigation.sectionWellness',
    items: [
      { route: 'WellnessInsights', label: 'navigation.wellness', icon: Activity },
      { route: 'TodoList', label: { en: 'To-Do List', hi: 'टू-डू चेकलिस्ट' }, icon: SquareCheckBig },
      { route: 'RelaxingGame', label: 'navigation.relaxation', icon: Sparkles },
      {
        route: 'PetCompanion',
        matchRoutes: ['PetCompanion', 'PetSelection'],
        label: 'navigation.petCompanion',
        icon: Heart,
      },
      { route: 'Leaderboard', label: { en: 'Streak & Leaderboard', hi: 'स्ट्रीक और रैंकिंग' }, icon: Trophy },
      { route: 'SecretDiary', label: 'navigation.secretDiary', icon: Lock, isForTrackerOnly: true },
      { route: 'PartnerSharing', label: 'navigation.partnerCare', icon: Users, isForTrackerOnly: true },
      { route: 'Partners', label: 'navigation.doctorsResources', icon: Building2 },
    ],
  },
  {
    id: 'support',
    title: 'navigation.sectionSupport',
    items: [
      { route: 'RewardsCatalogue', label: { en: 'Gifts & Rewards', hi: 'गिफ्ट्स और रिवॉर्ड्स' }, icon: Gift },
      { route: 'ReferralCentre', label: { en: 'Refer & Earn Tokens', hi: 'रेफर करें और टोकन कमाएं' }, icon: Sparkles },
      { route: 'HelpSupport', label: 'navigation.helpSupport', icon: CircleQuestionMark },
      {
        route: 'AboutLegal',
        matchRoutes: ['AboutLegal', 'About', 'AboutTamrel', 'PrivacyPolicy', 'TermsOfService'],
        label: 'settings.aboutLegal',
        icon: Info,
      },
      ...WORKBENCH_MENU,
    ],
  },
];

/**
 * Of the eight wellness items a partner gets six, without SecretDiary and PartnerSharing. The
 * sections are copied, so SECTIONS stays whole for the next mode.
 */
export function menuFor(mode: AppMode): MenuSection[] {
  const isShown = ({ isForTrackerOnly }: MenuItem) => !(isForTrackerOnly && mode === 'partner');
  return SECTIONS.map((section) => ({ ...section, items: section.items.filter(isShown) }));
}

/**
 * matchRoutes replaces the item's own route instead of adding to it, which is why PetCompanion
 * lists itself beside PetSelection. Routes are compared, not screens: on ProfileSecurity the
 * Leaderboard item stays inactive, though both open the same screen.
 */
export const isActiveOn = ({ route, matchRoutes = [route] }: MenuItem, activeRoute: RouteName): boolean =>
  matchRoutes.includes(activeRoute);
