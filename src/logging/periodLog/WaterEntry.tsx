import { Minus, Plus } from 'lucide-react-native';
import { View } from 'react-native';
import { clamp, roundHalfUp } from '@/base/rounding';
import { WATER_COLOR } from '@/cycle/useLogPalette';
import { useLanguage } from '@/i18n/LanguageProvider';
import { formatLitres, MAX_WATER_ML, WATER_GOAL_ML } from '@/storage/water';
import { Button } from '@/ui/controls/Button';
import { Field } from '@/ui/controls/Field';
import { Badge } from '@/ui/display/Badge';
import { ProgressBar } from '@/ui/display/ProgressBar';
import { Label } from '@/ui/text/Label';
import { readWaterMl } from './extras';
import { FormGroup } from './FormGroup';

const STEPS = [
  { ml: -250, en: 'Subtract 250 ml', hi: '250 मिली घटाएं' },
  { ml: 250, en: 'Add 250 ml', hi: '250 मिली जोड़ें' },
  { ml: 500, en: 'Add 500 ml', hi: '500 मिली जोड़ें' },
];

export function WaterEntry({ waterMl, onChange }: { waterMl: number; onChange: (waterMl: number) => void }) {
  const { language, pick } = useLanguage();
  const percent = Math.min(100, roundHalfUp((waterMl * 100) / WATER_GOAL_ML));
  const isGoalMet = waterMl >= WATER_GOAL_ML;
  const label = pick('Water', 'पानी');

  const amount = (
    <View className="flex-row items-center gap-2">
      <Label className="font-extrabold">
        {formatLitres(waterMl)}
        <Label className="text-xs font-semibold text-muted-foreground">{` / ${formatLitres(WATER_GOAL_ML)}`}</Label>
      </Label>
      <Badge label={isGoalMet ? pick('Goal', 'पूरा') : `${percent}%`} tone={isGoalMet ? 'success' : 'info'} />
    </View>
  );

  return (
    <FormGroup label={label} aside={amount}>
      <ProgressBar accessibilityLabel={label} value={percent} tone={WATER_COLOR} />
      <View className="mt-0.5 flex-row gap-2">
        {STEPS.map((step) => (
          <Button
            key={step.ml}
            label={`${Math.abs(step.ml)} ml`}
            accessibilityLabel={step[language]}
            icon={step.ml < 0 ? Minus : Plus}
            variant="soft"
            size="sm"
            tone={step.ml < 0 ? 'neutral' : 'info'}
            className="flex-1 px-1"
            onPress={() => onChange(clamp(waterMl + step.ml, 0, MAX_WATER_ML))}
          />
        ))}
      </View>
      <Field
        placeholder={pick('Enter ml', 'पानी की मात्रा दर्ज करें')}
        keyboardType="number-pad"
        maxLength={4}
        inputClassName="min-h-11"
        trailing={<Label className="font-semibold text-muted-foreground">ml</Label>}
        value={waterMl > 0 ? String(waterMl) : ''}
        onChangeText={(typed) => onChange(readWaterMl(typed))}
      />
    </FormGroup>
  );
}
