import { Minus, Plus } from 'lucide-react-native';
import { View } from 'react-native';
import { roundHalfUp } from '@/base/rounding';
import { WATER_COLOR } from '@/cycle/useLogPalette';
import { useLanguage } from '@/i18n/LanguageProvider';
import { formatLitres, MAX_WATER_ML, steppedWater, WATER_GOAL_ML } from '@/storage/water';
import { Button } from '@/ui/controls/Button';
import { Field } from '@/ui/controls/Field';
import { Badge } from '@/ui/display/Badge';
import { ProgressBar } from '@/ui/display/ProgressBar';
import { Label } from '@/ui/text/Label';
import { FormGroup } from './FormGroup';

const STEPS = [
  { ml: -250, en: 'Subtract 250 ml', hi: '250 मिली घटाएं' },
  { ml: 250, en: 'Add 250 ml', hi: '250 मिली जोड़ें' },
  { ml: 500, en: 'Add 500 ml', hi: '500 मिली जोड़ें' },
];

const readWaterMl = (typed: string) => Math.min(MAX_WATER_ML, Number(typed.replace(/\D/g, '')));

const percentOf = (waterMl: number) => Math.min(100, roundHalfUp((waterMl * 100) / WATER_GOAL_ML));

export function WaterEntry({ waterMl, onChange }: { waterMl: number; onChange: (waterMl: number) => void }) {
  const { pick } = useLanguage();
  return (
    <FormGroup label={pick('Water', 'पानी')} aside={<WaterAmount waterMl={waterMl} />}>
      <WaterControls
        waterMl={waterMl}
        texts={{ placeholder: pick('Enter ml', 'पानी की मात्रा दर्ज करें'), minus: '250 ml' }}
        onStep={(stepMl) => onChange(steppedWater(waterMl, stepMl))}
        onType={onChange}
      />
    </FormGroup>
  );
}

export function WaterAmount({ waterMl }: { waterMl: number }) {
  const { pick } = useLanguage();
  const isGoalMet = waterMl >= WATER_GOAL_ML;
  return (
    <View className="flex-row items-center gap-2">
      <Label className="font-extrabold">
        {formatLitres(waterMl)}
        <Label className="text-xs font-semibold text-muted-foreground">{` / ${formatLitres(WATER_GOAL_ML)}`}</Label>
      </Label>
      <Badge label={isGoalMet ? pick('Goal', 'पूरा') : `${percentOf(waterMl)}%`} tone={isGoalMet ? 'success' : 'info'} />
    </View>
  );
}

export type WaterControlsProps = {
  waterMl: number;
  texts: { placeholder: string; minus: string };
  onStep: (stepMl: number) => void;
  onType: (waterMl: number) => void;
  onLeave?: () => void;
};

/** The bar, the steps and the amount field, for a column that sets them apart. */
export function WaterControls({ waterMl, texts, onStep, onType, onLeave }: WaterControlsProps) {
  const { language, pick } = useLanguage();
  return (
    <>
      <ProgressBar accessibilityLabel={pick('Water', 'पानी')} value={percentOf(waterMl)} tone={WATER_COLOR} />
      <View className="mt-0.5 flex-row gap-2">
        {STEPS.map((step) => (
          <Button
            key={step.ml}
            label={step.ml < 0 ? texts.minus : `${step.ml} ml`}
            accessibilityLabel={step[language]}
            icon={step.ml < 0 ? Minus : Plus}
            variant="soft"
            size="sm"
            tone={step.ml < 0 ? 'neutral' : 'info'}
            className="flex-auto px-1"
            onPress={() => onStep(step.ml)}
          />
        ))}
      </View>
      <Field
        placeholder={texts.placeholder}
        keyboardType="number-pad"
        maxLength={4}
        inputClassName="min-h-11"
        trailing={<Label className="font-semibold text-muted-foreground">ml</Label>}
        value={waterMl > 0 ? String(waterMl) : ''}
        onChangeText={(typed) => onType(readWaterMl(typed))}
        onBlur={onLeave}
      />
    </>
  );
}
