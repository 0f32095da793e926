import { Baby, CalendarDays } from 'lucide-react-native';
import { View } from 'react-native';
import { usePhasePalette } from '@/cycle/cycleColors';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Badge } from '@/ui/display/Badge';
import { RowLabel } from '@/ui/display/RowLabel';
import { useTone } from '@/ui/look/tones';
import { Label } from '@/ui/text/Label';
import type { CycleReport } from '../types';
import { NO_FIGURE, periodCountText } from './figures';
import { ProgressRing } from './ProgressRing';
import { FigureRow, ReportCard } from './pieces';

const USUAL_CYCLE_DAYS = 28;

export function SummaryCard({ report, isPaused }: { report: CycleReport; isPaused: boolean }) {
  const { pick } = useLanguage();
  const accent = useTone();
  const { period, pms, ovulation } = usePhasePalette();
  const { cycleMetrics, predictions } = report;
  const nextIn = predictions && !isPaused ? `${predictions.daysUntilNextPeriod}d` : NO_FIGURE;

  return (
    <ReportCard delay={30}>
      {isPaused ? (
        <View className="flex-row">
          <RowLabel
            icon={Baby}
            tone="purple"
            title={pick('Pregnancy', 'गर्भावस्था')}
            subtitle={pick('Cycle predictions are paused.', 'चक्र के अनुमान अभी रुके हुए हैं।')}
          />
        </View>
      ) : (
        <Outlook report={report} />
      )}
      <FigureRow
        figures={[
          { caption: pick('Periods', 'पीरियड'), value: periodCountText(report), color: accent.text },
          { caption: pick('Avg Cycle', 'औसत चक्र'), value: `${cycleMetrics.averageCycleLength}d`, color: pms.stroke },
          { caption: pick('Period', 'अवधि'), value: `${cycleMetrics.averagePeriodDuration}d`, color: period.stroke },
          // The ring's amber is too pale to read.
          { caption: pick('Next In', 'शेष दिन'), value: nextIn, color: ovulation.text },
        ]}
      />
    </ReportCard>
  );
}

function Outlook({ report: { cycleMetrics, predictions } }: { report: CycleReport }) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  return (
    <View className="flex-row items-center gap-4">
      <ProgressRing
        day={predictions?.currentCycleDay || 1}
        length={cycleMetrics.averageCycleLength || USUAL_CYCLE_DAYS}
      />
      <View className="flex-1 gap-1">
        <Badge label={predictions?.currentPhase ?? pick('Cycle Active', 'ट्रैकिंग सक्रिय')} className="self-start" />
        <Label className={predictions ? 'text-xl font-extrabold' : 'text-base font-extrabold'}>
          {predictions
            ? `${pick('Next', 'अगला')}: ${predictions.nextPeriodFormatted}`
            : pick('Log a period to predict', 'प्रारंभ करने के लिए लॉग करें')}
        </Label>
        <View className="flex-row gap-1.5">
          <View className="pt-[3px]">
            <CalendarDays size={14} color={colors.textSecondary} />
          </View>
          <Label className="flex-1 text-[13px] leading-5" style={{ color: colors.textSecondary }}>
            {predictions
              ? `${pick('Ovulation', 'ओव्यूलेशन')}: ${predictions.ovulationFormatted}`
              : pick('Predictions calibrate automatically', 'डेटा जुड़ते ही पूर्वानुमान')}
          </Label>
        </View>
      </View>
    </View>
  );
}
