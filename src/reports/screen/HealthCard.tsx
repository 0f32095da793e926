/*
 * Shows the symptom total, the averages for water and temperature, the latest weight, and bars for
 * the leading symptoms of a report. `HealthCard` takes the first symptom's count as the full width
 * and passes it to the bars, so the list has to arrive with the highest count first. It keeps no
 * state, and logging is left to the caller through `onLog`.
 */
import { Activity, Cloud, Flame, Moon, Plus, Sparkles, Zap } from 'lucide-react-native';
import { View } from 'react-native';
import { sum } from '@/base/numbers';
import { countOf } from '@/base/text';
import { usePhasePalette } from '@/cycle/cycleColors';
import { NO_FIGURE } from '@/cycle/wording';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { useAccent } from '@/theme/useAccent';
import { Button } from '@/ui/controls/Button';
import { ProgressBar } from '@/ui/display/ProgressBar';
import { Label } from '@/ui/text/Label';
import type { CycleReport, SymptomStat } from '../types';
import { FigureRow, ReportCard } from './pieces';

/**
 * Limits the bars only. The symptom total above them adds up the whole list.
 */
const BARS = 4;

/**
 * Zero is treated like null, so an average of 0 shows the placeholder and not "0L".
 */
const measured = (value: number | null, unit: string) => (value ? `${value}${unit}` : NO_FIGURE);

export function HealthCard({ report, onLog }: { report: CycleReport; onLog: () => void }) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const { symptoms, healthMetrics } = report;
  // The fallback of 1 keeps the division in `SymptomBar` from running on an empty list's undefined
  // or on zero.
  const topCount = symptoms[0]?.count || 1;

  return (
    <ReportCard
      delay={110}
      title={pick('Health & Symptoms', 'स्वास्थ्य व लक्षण')}
      action={
        <Button
          label={pick('Log', 'लक्षण')}
          accessibilityLabel={pick('Log symptoms', 'लक्षण जोड़ें')}
          icon={Plus}
          variant="soft"
          size="sm"
          onPress={onLog}
        />
      }
    >
      <FigureRow
        figures={[
          { caption: pick('Symptoms', 'लक्षण'), value: sum(symptoms.map(({ count }) => count)) },
          { caption: pick('Water', 'जल'), value: measured(healthMetrics.averageWaterLiters, 'L') },
          { caption: pick('Temp', 'तापमान'), value: measured(healthMetrics.averageTemperatureC, '°') },
          { caption: pick('Weight', 'वजन'), value: measured(healthMetrics.latestWeightKg, 'kg') },
        ]}
      />
      {symptoms.slice(0, BARS).map((symptom) => (
        <SymptomBar key={symptom.id} symptom={symptom} topCount={topCount} />
      ))}
      {symptoms.length === 0 && (
        <Label className="text-center text-[13px] leading-5" style={{ color: colors.textSecondary }}>
          {pick('No symptoms recorded in this range.', 'अभी कोई लक्षण दर्ज नहीं है।')}
        </Label>
      )}
    </ReportCard>
  );
}

/**
 * Picks the icon by looking for a word within the lowercased name, so "Bloating" matches "bloat".
 * It needs the English name, since the words are English.
 */
function SymptomIcon({ name }: { name: string }) {
  const { colors, theme } = useTheme();
  const { pms, period } = usePhasePalette();
  const { warning, info } = theme.semantics;
  // The first match wins: a name with both "fatigue" and "headache" gets the moon. Names without a
  // match fall back to the flame. `Drawing` is capitalised because JSX takes a lowercase tag for a
  // built-in element.
  const { Drawing, color } = [
    { word: 'cramp', Drawing: Zap, color: colors.primary },
    { word: 'fatigue', Drawing: Moon, color: pms.stroke },
    { word: 'headache', Drawing: Activity, color: warning },
    { word: 'bloat', Drawing: Cloud, color: info },
    { word: 'acne', Drawing: Sparkles, color: period.stroke },
  ].find(({ word }) => name.toLowerCase().includes(word)) ?? { Drawing: Flame, color: warning };
  return <Drawing size={18} color={color} />;
}

/**
 * The width is relative to the top symptom, not to the total: with a top count of 8, a count of 3
 * gives 37.5, rounded to 38. The label carries the real count, as the percentage alone would
 * mislead a listener.
 */
function SymptomBar({ symptom: { name, nameHi, count }, topCount }: { symptom: SymptomStat; topCount: number }) {
  const { pick } = useLanguage();
  const { soft } = useAccent();
  return (
    <View className="flex-row items-center gap-3">
      <SymptomIcon name={name} />
      <View className="flex-1 gap-1">
        {/* The bar says both to a screen reader. */}
        <View aria-hidden className="flex-row gap-3">
          <Label className="flex-1 text-[13px] font-semibold leading-5">{pick(name, nameHi)}</Label>
          <Label className="text-[13px] font-bold leading-5">{`${count}x`}</Label>
        </View>
        <ProgressBar
          accessibilityLabel={pick(`${name}, ${countOf(count, 'time')}`, `${nameHi}, ${count} बार`)}
          value={Math.round((count / topCount) * 100)}
          className="h-1.5"
          style={{ backgroundColor: soft }}
        />
      </View>
    </View>
  );
}
