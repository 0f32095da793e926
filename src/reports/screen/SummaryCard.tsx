/*
 * Sums up a report at the top: where the current cycle stands and when the next period is due,
 * above a row of key figures. `SummaryCard` swaps the forecast for a notice while predictions are
 * paused, and otherwise leaves it to `Outlook`, which also covers a report without predictions.
 * The averages follow the chosen timeframe, while the ring uses the length behind the forecast, so
 * the two may differ.
 */
import { Baby, CalendarDays } from 'lucide-react-native';
import { View } from 'react-native';
import { usePhasePalette } from '@/cycle/cycleColors';
import { restingTexts } from '@/cycle/restingTexts';
import { NO_FIGURE, PREGNANCY } from '@/cycle/wording';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Badge } from '@/ui/display/Badge';
import { RowLabel } from '@/ui/display/RowLabel';
import { useTone } from '@/ui/look/tones';
import { Label } from '@/ui/text/Label';
import { measuredFigures, periodCountText } from '../figures';
import type { CycleReport, PredictionSummary } from '../types';
import { EmptyRing, ProgressRing } from './ProgressRing';
import { FigureRow, ReportCard } from './pieces';

/**
 * Only null gives the placeholder. Zero stays a figure: a period due today reads "0d".
 */
const inDays = (days: number | null) => (days === null ? NO_FIGURE : `${days}d`);

export function SummaryCard({ report }: { report: CycleReport }) {
  const { pick, language, t } = useLanguage();
  const accent = useTone();
  const { period, pms, ovulation } = usePhasePalette();
  const { predictions, pregnancy, isPaused } = report;
  // Null where nothing was measured, so the default averages that `cycleMetrics` holds for an
  // empty history aren't shown as hers.
  const { average, duration } = measuredFigures(report);
  // A late period has no days left to count, so it gets the placeholder, just like a missing
  // forecast.
  const nextIn = inDays(predictions && !predictions.isLate ? predictions.daysUntilNextPeriod : null);

  // The figures stay visible during a pause. `isPaused` decides on the notice and `pregnancy` only
  // on its title, so a pause without a pregnancy gets the title of the mother mode.
  return (
    <ReportCard delay={30}>
      {isPaused ? (
        <View className="flex-row">
          <RowLabel
            icon={Baby}
            tone="purple"
            title={pregnancy ? PREGNANCY[language] : t('appMode.motherTitle')}
            subtitle={pick('Cycle predictions are paused.', 'चक्र के अनुमान अभी रुके हुए हैं।')}
          />
        </View>
      ) : (
        <Outlook report={report} />
      )}
      <FigureRow
        figures={[
          { caption: pick('Periods', 'पीरियड'), value: periodCountText(report), color: accent.text },
          { caption: pick('Avg Cycle', 'औसत चक्र'), value: inDays(average), color: pms.stroke },
          { caption: pick('Period', 'अवधि'), value: inDays(duration), color: period.stroke },
          // The ring's amber is too pale to read.
          { caption: pick('Next In', 'शेष दिन'), value: nextIn, color: ovulation.text },
        ]}
      />
    </ReportCard>
  );
}

/** The cycle that the forecast counts on, as on the home. The average beside it follows the timeframe. */
const forecastLength = ({ currentCycleDay, daysUntilNextPeriod, daysLate }: PredictionSummary): number =>
  currentCycleDay - 1 + daysUntilNextPeriod - daysLate;

function Outlook({ report: { predictions, cycleMetrics } }: { report: CycleReport }) {
  const { pick, language } = useLanguage();
  const { colors } = useTheme();
  const lead = predictions?.isLate ? pick('Expected', 'अपेक्षित') : pick('Next', 'अगला');
  // Used only without predictions. The test takes the count of all time: with the one for the
  // timeframe, a short window without periods would ask her to log a first one although older ones
  // exist.
  const { title, description } =
    cycleMetrics.allTimePeriodsCount > 0
      ? restingTexts(null, true)[language]
      : {
          title: pick('Log a period to predict', 'प्रारंभ करने के लिए लॉग करें'),
          description: pick('Predictions calibrate automatically', 'डेटा जुड़ते ही पूर्वानुमान'),
        };
  // `forecastLength` takes the day before today and adds the days to come: day 18 with 11 days
  // left gives 18 - 1 + 11 = 28. Late days are taken off again, so day 31, with none left and 2
  // late, also gives 28. The ring's length thus stays put while the day runs past it.
  return (
    <View className="flex-row items-center gap-4">
      {predictions ? (
        <ProgressRing day={predictions.currentCycleDay} length={forecastLength(predictions)} />
      ) : (
        <EmptyRing />
      )}
      <View className="flex-1 gap-1">
        {predictions && <Badge label={predictions.currentPhase} wraps className="self-start" />}
        <Label className={predictions ? 'text-xl font-extrabold' : 'text-base font-extrabold'}>
          {predictions ? `${lead}: ${predictions.nextPeriodFormatted}` : title}
        </Label>
        <View className="flex-row gap-1.5">
          <View className="pt-[3px]">
            <CalendarDays size={14} color={colors.textSecondary} />
          </View>
          <Label className="flex-1 text-[13px] leading-5" style={{ color: colors.textSecondary }}>
            {predictions ? `${pick('Ovulation', 'ओव्यूलेशन')}: ${predictions.ovulationFormatted}` : description}
          </Label>
        </View>
      </View>
    </View>
  );
}
