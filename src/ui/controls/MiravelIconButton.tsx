import { View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon, type IconSource } from '../display/Icon';
import { cn } from '../look/cn';
import { Label } from '../text/Label';
import { Touchable, type TouchableProps } from './Touchable';

const SMALLEST = 44;
const DIAMETERS = { sm: SMALLEST, md: SMALLEST, lg: 50 };

type IconButtonProps = Omit<TouchableProps, 'children'> & {
  icon: IconSource;
  variant?: 'card' | 'outline' | 'primary' | 'soft' | 'ghost';
  size?: number | keyof typeof DIAMETERS;
  /** A dot, shown while there is no count. */
  badge?: boolean;
  badgeCount?: number;
};

export function MiravelIconButton(props: IconButtonProps) {
  const { icon, variant = 'card', size = SMALLEST, badge = false, badgeCount = 0, className, style, ...rest } = props;
  const { colors } = useTheme();
  const diameter = typeof size === 'number' ? Math.max(size, SMALLEST) : DIAMETERS[size];
  const { ink, ...look } = {
    card: { backgroundColor: colors.card, borderWidth: 0.5, ink: colors.textPrimary },
    outline: { backgroundColor: colors.cardSecondary, borderWidth: 1, ink: colors.textPrimary },
    primary: { backgroundColor: colors.primary, borderWidth: 0, ink: '#FFFFFF' },
    soft: { backgroundColor: colors.primaryLight, borderWidth: 0, ink: colors.primary },
    ghost: { backgroundColor: 'transparent', borderWidth: 0, ink: colors.textPrimary },
  }[variant];

  return (
    <Touchable
      {...rest}
      className={cn('items-center justify-center rounded-full', rest.disabled && 'opacity-50', className)}
      style={[{ width: diameter, height: diameter, borderColor: colors.border }, look, style]}
    >
      <Icon icon={icon} size={20} color={ink} />
      {badgeCount > 0 && (
        <View
          className="absolute -right-0.5 -top-0.5 h-[17px] min-w-[17px] items-center justify-center rounded-full border px-1"
          style={{ backgroundColor: '#E11D48', borderColor: look.backgroundColor }}
        >
          <Label className="text-[9px] font-black leading-[12px] text-white">
            {badgeCount > 9 ? '9+' : badgeCount}
          </Label>
        </View>
      )}
      {badge && badgeCount <= 0 && (
        <View
          className="absolute right-[5px] top-[5px] h-2 w-2 rounded-full border"
          style={{ backgroundColor: colors.primary, borderColor: colors.card }}
        />
      )}
    </Touchable>
  );
}
