import { Droplets, Egg, Moon, Sprout } from 'lucide-react-native';
import { View } from 'react-native';
import type { DayStatus } from '@/prediction/types';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable } from '../controls/Touchable';
import { Icon, type IconComponent } from '../display/Icon';
import { cn } from '../look/cn';
import { Label } from '../text/Label';
import type { GridDay } from './MonthGrid';

type Paint = [background: string, border: string, number: string];
type StatusLook = { marker: IconComponent; markerColor: string; usual: Paint; dark: Paint };

const WHITE = '#FFFFFF';

const STATUS_LOOKS: Partial<Record<DayStatus, StatusLook>> = {
  'period-logged': {
    marker: Droplets,
    markerColor: '#E11D48',
    usual: ['#FFE4E6', '#FDA4AF', '#BE123C'],
    dark: ['rgba(225, 29, 72, 0.22)', '#E11D48', '#FDA4AF'],
  },
  'period-predicted': {
    marker: Droplets,
    markerColor: '#DB2777',
    usual: ['#FDF2F8', '#F472B6', '#BE185D'],
    dark: ['rgba(219, 39, 119, 0.15)', '#DB2777', '#F472B6'],
  },
  ovulation: {
    marker: Egg,
    markerColor: '#B45309',
    usual: ['#FEF3C7', '#FCD34D', '#B45309'],
    dark: ['rgba(217, 119, 6, 0.22)', '#F59E0B', '#FCD34D'],
  },
  fertile: {
    marker: Sprout,
    markerColor: '#854D0E',
    usual: ['#FEF9C3', '#FDE047', '#854D0E'],
    dark: ['rgba(202, 138, 4, 0.15)', '#EAB308', '#FDE047'],
  },
  pms: {
    marker: Moon,
    markerColor: '#6D28D9',
    usual: ['#F5F3FF', '#C4B5FD', '#6D28D9'],
    dark: ['rgba(124, 58, 237, 0.18)', '#8B5CF6', '#C4B5FD'],
  },
};

type DayCellProps = {
  day: GridDay;
  /** Absent where days aren't marked at all. */
  status?: DayStatus;
  isSelected: boolean;
  isToday: boolean;
  isDisabled: boolean;
  onPress: () => void;
};

export function DayCell({ day, status, isSelected, isToday, isDisabled, onPress }: DayCellProps) {
  const { colors, themeMode } = useTheme();
  const look = status && STATUS_LOOKS[status];
  const [background, border, number]: Paint = look?.[themeMode === 'dark' ? 'dark' : 'usual'] ?? [
    colors.card,
    'transparent',
    colors.textPrimary,
  ];
  const unselected = isDisabled
    ? { fill: colors.cardSecondary, ink: colors.textMuted }
    : { fill: background, ink: number };
  const { fill, ink } = isSelected ? { fill: colors.primary, ink: WHITE } : unselected;
  const standsOut = isSelected || isToday;

  return (
    <Touchable
      accessibilityLabel={isDisabled ? `${day.key} (disabled)` : day.key}
      aria-selected={isSelected}
      disabled={isDisabled}
      className={cn('h-11 items-center justify-center rounded-xl active:opacity-70', isDisabled && 'opacity-35')}
      style={{
        backgroundColor: fill,
        borderColor: standsOut ? colors.primary : border,
        borderWidth: standsOut ? 1.5 : 1,
      }}
      onPress={onPress}
    >
      <View className={status ? 'h-2.5' : 'h-1'}>
        {look && <Icon icon={look.marker} size={10} color={isSelected ? WHITE : look.markerColor} />}
      </View>
      <Label className={standsOut ? 'font-extrabold' : 'font-semibold'} style={{ color: ink }}>
        {day.date.getDate()}
      </Label>
      <View
        className="h-1 w-1 rounded-full"
        style={isToday && { backgroundColor: isSelected ? WHITE : colors.primary }}
      />
    </Touchable>
  );
}
