import { CalendarDays, Check, ChevronDown } from 'lucide-react-native';
import { type ReactNode, useState } from 'react';
import { Keyboard, View } from 'react-native';
import type { DateKey } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { MiravelCalendar } from '@/ui/calendar/MiravelCalendar';
import { Button } from '@/ui/controls/Button';
import { Touchable } from '@/ui/controls/Touchable';
import { useToday } from '@/ui/lifecycle/useToday';
import { Text } from '@/ui/text/Text';
import { StepButton } from './buttons';
import { Sheet } from './Sheet';
import { FieldLabel } from './texts';

type DateChoiceProps = {
  label: string;
  /** Empty while she has chosen none. */
  value: DateKey;
  onChange: (day: DateKey) => void;
  /** A day of the month on which the calendar opens while she has chosen none; today when absent. */
  opensOn?: DateKey;
  /** Takes back a date that she may leave out. */
  onClear?: () => void;
  sheetTitle: string;
  doneLabel: string;
  /** Stands above the calendar. */
  summary?: ReactNode;
  closesOnChoice?: boolean;
};

/** A day up to today: a box like a text field, which opens a calendar at the month of its value. */
export function DateChoice({
  label,
  value,
  opensOn,
  onChange,
  onClear,
  sheetTitle,
  doneLabel,
  summary,
  closesOnChoice,
}: DateChoiceProps) {
  const { colors } = useTheme();
  const { pick } = useLanguage();
  const today = useToday();
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  const shownValue = value || 'YYYY-MM-DD';

  function open() {
    Keyboard.dismiss();
    setOpen(true);
  }

  function choose(day: DateKey) {
    onChange(day);
    if (closesOnChoice) close();
  }

  return (
    <View className="gap-1.5">
      <FieldLabel
        label={label}
        rightAction={
          onClear && (
            <Button
              variant="link"
              size="sm"
              label={pick('Clear', 'खाली करें')}
              className="-my-2 pl-3"
              onPress={onClear}
            />
          )
        }
      />
      <Touchable
        accessibilityLabel={`${label}, ${shownValue}`}
        className="min-h-[50px] flex-row items-center gap-2.5 rounded-2xl border px-3.5"
        style={{ backgroundColor: colors.inputBg, borderColor: colors.border }}
        onPress={open}
      >
        <CalendarDays size={18} color={colors.primary} />
        <Text
          className="flex-1 text-[15px] font-medium"
          style={{ color: value ? colors.textPrimary : colors.textMuted }}
        >
          {shownValue}
        </Text>
        <ChevronDown size={18} color={colors.textMuted} />
      </Touchable>
      <Sheet
        isOpen={isOpen}
        title={sheetTitle}
        maxWidth={540}
        onClose={close}
        footer={<StepButton icon={Check} label={doneLabel} disabled={!value} onPress={close} />}
      >
        {summary}
        <MiravelCalendar mode="picker" selectedDate={value} opensOn={opensOn} maxDate={today} onSelectDate={choose} />
      </Sheet>
    </View>
  );
}
