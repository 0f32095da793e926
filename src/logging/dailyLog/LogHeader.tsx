import { CalendarDays, Check, ChevronLeft, ChevronRight } from 'lucide-react-native';
import { View } from 'react-native';
import { addMonths, type DateKey, formatDate, todayKey } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { CloseButton } from '@/ui/controls/CloseButton';
import { Touchable } from '@/ui/controls/Touchable';
import { cn } from '@/ui/look/cn';
import { RoundButton } from '@/ui/page/homeButtons';
import { FittedLine } from '@/ui/text/FittedLine';
import { useMonthSwipe } from './useMonthSwipe';

const ARROW = 'h-10 w-7 items-center justify-center';

type MonthProps = { day: DateKey; onSelect: (day: DateKey) => void };

export function LogHeader({ day, onSelect, onClose, onSave }: MonthProps & Record<'onClose' | 'onSave', () => void>) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  return (
    <View className="flex-row items-center gap-1.5 pb-1">
      <CloseButton color={colors.textPrimary} className="border border-border bg-card" onPress={() => onClose()} />
      <MonthNavigation day={day} onSelect={onSelect} />
      <RoundButton accessibilityLabel={pick('Jump to Today', 'आज पर जाएं')} onPress={() => onSelect(todayKey())}>
        <CalendarDays size={17} color={colors.textPrimary} />
      </RoundButton>
      <RoundButton
        accessibilityLabel={pick('Save Log', 'सहेजें')}
        haptic="none"
        style={{ backgroundColor: colors.primary, borderColor: colors.primary }}
        onPress={onSave}
      >
        <Check size={18} strokeWidth={2.6} color="#FFFFFF" />
      </RoundButton>
    </View>
  );
}

function MonthNavigation({ day, onSelect }: MonthProps) {
  const { language, pick } = useLanguage();
  const { colors } = useTheme();
  const { isSmallPhone } = useResponsiveLayout();
  const swipe = useMonthSwipe(day, onSelect);
  const handlePrevMonth = () => onSelect(addMonths(day, -1));
  const handleNextMonth = () => onSelect(addMonths(day, 1));

  return (
    <View className="flex-1 flex-row items-center rounded-full border border-border bg-card">
      <Touchable
        accessibilityLabel={pick('Previous Month', 'पिछला महीना')}
        hitSlop={8}
        className={ARROW}
        onPress={handlePrevMonth}
      >
        <ChevronLeft size={18} color={colors.textSecondary} />
      </Touchable>
      <View {...swipe} testID="month-title" className="min-h-10 flex-1 justify-center web:touch-none web:select-none">
        <FittedLine
          accessibilityRole="header"
          accessibilityLiveRegion="polite"
          className={cn('text-center font-extrabold leading-6', isSmallPhone ? 'text-[13px]' : 'text-[15px]')}
        >
          {formatDate(day, 'MMMM yyyy', language)}
        </FittedLine>
      </View>
      <Touchable
        accessibilityLabel={pick('Next Month', 'अगला महीना')}
        hitSlop={8}
        className={ARROW}
        onPress={handleNextMonth}
      >
        <ChevronRight size={18} color={colors.textSecondary} />
      </Touchable>
    </View>
  );
}
