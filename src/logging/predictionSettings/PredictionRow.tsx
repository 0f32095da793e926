import { ChevronRight } from 'lucide-react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable } from '@/ui/controls/Touchable';
import { Badge } from '@/ui/display/Badge';
import { RowLabel } from '@/ui/display/RowLabel';
import { LENGTHS, type Length } from './lengths';

export function PredictionRow({ length, days, onPress }: { length: Length; days: number; onPress: () => void }) {
  const { t, language } = useLanguage();
  const { colors } = useTheme();
  const { title, icon, tone } = LENGTHS[length];
  const value = `${days} ${t('days')}`;
  return (
    <Touchable
      accessibilityLabel={title[language]}
      accessibilityHint={value}
      className="flex-row items-center gap-2 py-3"
      onPress={onPress}
    >
      <RowLabel title={title[language]} icon={icon} tone={tone} />
      <Badge label={value} className="py-1" />
      <ChevronRight size={18} color={colors.textMuted} />
    </Touchable>
  );
}
