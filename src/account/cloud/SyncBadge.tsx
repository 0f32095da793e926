import { Check, CloudAlert, CloudUpload, RefreshCw } from 'lucide-react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { Badge } from '@/ui/display/Badge';
import { Skeleton } from '@/ui/display/Skeleton';
import type { BackupState } from './useAccountStatus';

const BADGES = {
  synced: { tone: 'success', icon: Check, en: 'Synced', hi: 'सिंक सक्रिय' },
  never: { tone: 'warning', icon: CloudUpload, en: 'Not synced yet', hi: 'अभी सिंक नहीं हुआ' },
  ahead: { tone: 'warning', icon: CloudUpload, en: 'Changes not synced', hi: 'बदलाव सिंक नहीं हुए' },
  unconfirmed: { tone: 'warning', icon: CloudAlert, en: 'Backup not confirmed', hi: 'बैकअप की पुष्टि नहीं हुई' },
  'restore-owed': { tone: 'warning', icon: CloudAlert, en: 'Backup not restored', hi: 'बैकअप रीस्टोर नहीं हुआ' },
  working: { tone: 'neutral', icon: RefreshCw, en: 'Syncing…', hi: 'सिंक हो रहा है…' },
};

type SyncBadgeProps = { state: BackupState | 'working' | undefined; syncedLabel?: string };

export function SyncBadge({ state, syncedLabel }: SyncBadgeProps) {
  const { language } = useLanguage();
  if (!state) return <Skeleton className="h-6 w-20 rounded-full" />;
  const { tone, icon, ...name } = BADGES[state];
  const label = (state === 'synced' && syncedLabel) || name[language];
  return <Badge wraps accessibilityLiveRegion="polite" className="self-start" tone={tone} icon={icon} label={label} />;
}
