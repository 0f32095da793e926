import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useLogPalette } from '@/cycle/useLogPalette';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { FlowLevel } from '@/storage/types';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable } from '@/ui/controls/Touchable';
import { Label } from '@/ui/text/Label';
import { isSameFlow } from '../shared/dayForm';
import { FormGroup } from '../shared/FormGroup';
import { FLOWS } from './labels';

const WHITE = '#FFFFFF';
const DROP_WIDTH = 11;
const dropAt = (x: number) => `M${x + 5.5} 1.5c1.4 2.4 4 4.6 4 7.3a4 4 0 0 1-8 0c0-2.7 2.6-4.9 4-7.3z`;

export function FlowChoice({ value, onChange }: { value: FlowLevel | null; onChange: (flow: FlowLevel) => void }) {
  const { language, pick } = useLanguage();
  const { colors } = useTheme();
  const { period } = useLogPalette();
  const { isSmallPhone } = useResponsiveLayout();

  return (
    <FormGroup label={pick('Flow', 'प्रवाह')}>
      <View className="flex-row flex-wrap gap-1.5">
        {FLOWS.map((flow) => {
          const isChosen = isSameFlow(flow.value, value);
          return (
            <Touchable
              key={flow.value}
              aria-selected={isChosen}
              className="min-h-[52px] grow items-center gap-1 rounded-2xl pb-1.5 pt-2.5"
              style={{
                flexBasis: isSmallPhone ? '30%' : '15%',
                backgroundColor: isChosen ? period.stroke : colors.cardSecondary,
              }}
              onPress={() => onChange(flow.value)}
            >
              <Drops count={flow.drops} color={isChosen ? WHITE : period.stroke} />
              <Label
                className="text-center text-[11px] font-semibold leading-4"
                style={{ color: isChosen ? WHITE : colors.textPrimary }}
              >
                {flow[language]}
              </Label>
            </Touchable>
          );
        })}
      </View>
    </FormGroup>
  );
}

function Drops({ count, color }: { count: number; color: string }) {
  const outlines = Array.from({ length: Math.max(1, count) }, (_, index) => dropAt(index * DROP_WIDTH));
  return (
    <Svg width={outlines.length * DROP_WIDTH} height={14}>
      <Path
        d={outlines.join('')}
        fill={count ? color : 'none'}
        stroke={color}
        strokeWidth={1.2}
        strokeLinejoin="round"
      />
    </Svg>
  );
}
