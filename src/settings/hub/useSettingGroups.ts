import {
  Bell,
  Building2,
  Calendar,
  Gift,
  Layers,
  LifeBuoy,
  Lock,
  Palette,
  ShoppingBag,
  Sparkles,
  Users,
} from 'lucide-react-native';
import { APP_VERSION } from '@/base/config';
import { formatDate, isDateKey } from '@/base/dates';
import type { RouteName } from '@/base/routeNames';
import { useLanguage } from '@/i18n/LanguageProvider';
import { usePetCompanion } from '@/pet/PetCompanionProvider';
import { DEFAULT_CYCLE_DAYS } from '@/storage/defaultLengths';
import { resolveAppMode } from '@/storage/profile';
import type { UserProfile } from '@/storage/types';
import { useTheme } from '@/theme/ThemeProvider';
import { FilledHeart } from '@/ui/display/FilledHeart';
import { shortThemeName } from '../appearance/themeOptions';
import type { RowEntry } from './rows';

type Actions = { onNavigate: (route: RouteName) => void; onChooseMode: () => void };

const NOT_FOR_PARTNER = ['cycle-prediction', 'secret-diary'];

export function useSettingGroups(profile: UserProfile | null, { onNavigate, onChooseMode }: Actions) {
  const { t, pick, isHi } = useLanguage();
  const { themeMode } = useTheme();
  const { activePetSpec } = usePetCompanion();
  const dueDay = profile?.pregnancyDueDate?.slice(0, 10);
  const mode = resolveAppMode(profile);
  const isPartner = mode === 'partner';
  const to = (route: RouteName) => () => onNavigate(route);

  const groups: { label: string; rows: RowEntry[] }[] = [
    {
      label: t('settings.preferences'),
      rows: [
        {
          key: 'app-mode',
          title: t('appMode.title'),
          icon: Layers,
          tone: 'purple',
          badgeText: t(`appMode.${mode}Short`),
          badgeColor: 'accent',
          valueText: mode === 'mother' && isDateKey(dueDay) ? formatDate(dueDay, 'dd MMM') : undefined,
          onPress: onChooseMode,
        },
        {
          key: 'language-appearance',
          title: t('settings.languageAppearance'),
          icon: Palette,
          valueText: `${pick('English', 'हिन्दी')} · ${shortThemeName(themeMode, isHi)}`,
          onPress: to('LanguageAppearance'),
        },
        {
          key: 'cycle-prediction',
          title: t('settings.cyclePrediction'),
          icon: Calendar,
          tone: 'purple',
          valueText: profile ? `${profile.avgCycleLength || DEFAULT_CYCLE_DAYS}${pick('d', ' दि')}` : undefined,
          onPress: to('PredictionSettings'),
        },
        {
          key: 'notifications',
          title: t('settings.notifications'),
          icon: Bell,
          tone: 'warning',
          onPress: to('Notifications'),
        },
        {
          key: 'pet-companion',
          title: pick('Pet Companion', 'पालतू'),
          icon: Sparkles,
          valueText: activePetSpec ? pick(activePetSpec.name, activePetSpec.nameHi) : pick('Choose', 'चुनें'),
          onPress: to('PetSelection'),
        },
      ],
    },
    {
      label: t('settings.privacyData'),
      rows: [
        {
          key: 'backup-restore',
          title: t('settings.backupRestore'),
          icon: Lock,
          tone: 'success',
          onPress: to('DataBackupPrivacy'),
        },
        { key: 'secret-diary', title: t('navigation.secretDiary'), icon: Lock, onPress: to('SecretDiary') },
        {
          key: 'partner-sharing',
          title: t('settings.partnerCare'),
          icon: Users,
          tone: 'destructive',
          badgeText: isPartner ? t('appMode.partnerShort') : undefined,
          badgeColor: 'destructive',
          onPress: to('PartnerSharing'),
        },
      ],
    },
    {
      label: t('settings.servicesSupport'),
      rows: [
        { key: 'store', title: t('navigation.store'), icon: ShoppingBag, tone: 'purple', onPress: to('Store') },
        {
          key: 'doctors',
          title: t('settings.doctorsResources'),
          icon: Building2,
          tone: 'info',
          onPress: to('Partners'),
        },
        {
          key: 'rewards-catalogue',
          title: pick('Gifts & Rewards', 'गिफ्ट और रिवॉर्ड्स'),
          icon: Gift,
          badgeText: pick('Free', 'मुफ़्त'),
          badgeColor: 'accent',
          onPress: to('RewardsCatalogue'),
        },
        {
          key: 'help-support',
          title: t('settings.helpSupport'),
          icon: LifeBuoy,
          tone: 'warning',
          onPress: to('HelpSupport'),
        },
      ],
    },
    {
      label: t('about'),
      rows: [
        {
          key: 'about-legal',
          title: t('settings.aboutLegal'),
          icon: FilledHeart,
          valueText: `v${APP_VERSION}`,
          onPress: to('AboutLegal'),
        },
      ],
    },
  ];

  if (!isPartner) return groups;
  return groups.map(({ label, rows }) => ({ label, rows: rows.filter(({ key }) => !NOT_FOR_PARTNER.includes(key)) }));
}
