import { CircleDotDashed, Droplet, Droplets, Flame, Play, Square } from 'lucide-react-native';
import { View } from 'react-native';
import { useLogPalette } from '@/cycle/useLogPalette';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { FlowLevel } from '@/storage/types';
import { Touchable } from '@/ui/controls/Touchable';
import { Divider } from '@/ui/display/Divider';
import type { IconComponent } from '@/ui/display/Icon';
import { PanelCard } from '@/ui/display/PanelCard';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { isSameFlow } from '../shared/dayForm';
import { FormGroup } from '../shared/FormGroup';
import { ChoiceTile } from './ChoiceTile';
import type { PeriodMark, PeriodMarks } from './periodMarks';

const MARKS = {
  start: { icon: Play, phase: 'period', en: ['Start', 'Period Start'], hi: ['प्रारंभ', 'पीरियड प्रारंभ'] },
  end: { icon: Square, phase: 'pms', en: ['End', 'Period End'], hi: ['समाप्त', 'पीरियड समाप्त'] },
} as const;

const FilledFlame: IconComponent = (props) => <Flame {...props} fill={props.color} />;

const FLOWS = [
  { value: 'spotting', icon: CircleDotDashed, en: 'Spotting', hi: 'हल्का धब्बा' },
  { value: 'light', icon: Droplet, en: 'Light', hi: 'हल्का' },
  { value: 'medium', icon: Droplets, en: 'Medium', hi: 'मध्यम' },
  { value: 'heavy', icon: Flame, en: 'Heavy', hi: 'भारी' },
  { value: 'disaster', icon: FilledFlame, en: 'Very heavy', hi: 'अत्यधिक' },
] as const;

type PeriodCardProps = {
  marks: PeriodMarks;
  flow: FlowLevel | null;
  onToggle: (mark: PeriodMark) => void;
  onFlow: (flow: FlowLevel | null) => void;
};

export function PeriodCard({ marks, flow, onToggle, onFlow }: PeriodCardProps) {
  const { language, pick } = useLanguage();
  return (
    <PanelCard>
      <View className="flex-row items-center gap-2">
        <Heading size="sm" className="flex-1 font-extrabold">
          {pick('Period', 'पीरियड')}
        </Heading>
        <MarkChip mark="start" isOn={marks.start} onToggle={onToggle} />
        <MarkChip mark="end" isOn={marks.end} onToggle={onToggle} />
      </View>
      <Divider />
      <FormGroup label={pick('Flow', 'प्रवाह')}>
        <View className="flex-row flex-wrap gap-1.5">
          {FLOWS.map(({ value, icon, ...labels }) => (
            <ChoiceTile
              key={value}
              label={labels[language]}
              icon={icon}
              className="grow basis-[30%]"
              isOn={isSameFlow(value, flow)}
              onPress={() => onFlow(isSameFlow(value, flow) ? null : value)}
            />
          ))}
        </View>
      </FormGroup>
    </PanelCard>
  );
}

function MarkChip({ mark, isOn, onToggle }: { mark: PeriodMark; isOn: boolean } & Pick<PeriodCardProps, 'onToggle'>) {
  const { language } = useLanguage();
  const { icon: Sign, phase, ...texts } = MARKS[mark];
  const [text, label] = texts[language];
  const colors = useLogPalette()[phase];
  const ink = isOn ? '#FFFFFF' : colors.text;
  return (
    <Touchable
      accessibilityRole="checkbox"
      accessibilityLabel={label}
      aria-checked={isOn}
      haptic="heavy"
      className="min-h-11 flex-row items-center gap-1.5 rounded-full px-4"
      style={{ backgroundColor: isOn ? colors.stroke : colors.softBg }}
      onPress={() => onToggle(mark)}
    >
      <Sign size={12} color={ink} fill={ink} />
      <Label className="text-[13px] font-bold leading-5" style={{ color: ink }}>
        {text}
      </Label>
    </Touchable>
  );
}
