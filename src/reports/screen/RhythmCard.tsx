/*
 * Shows how even the cycles are: their number, spread and consistency, the report's first insight
 * and, when opened, details on data and forecast. `measuredFigures` decides which figures exist,
 * and its nulls become placeholders or drop the badge. The open state belongs to the caller, which
 * gets each tap through `onToggle`.
 */
import { ChevronDown, ChevronUp, Lightbulb, TriangleAlert } from 'lucide-react-native';
import { View } from 'react-native';
import type { Bilingual } from '@/base/text';
import { NO_FIGURE } from '@/cycle/wording';
import { useLanguage } from '@/i18n/LanguageProvider';
import type { CycleRegularity } from '@/prediction/types';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Badge } from '@/ui/display/Badge';
import { Divider } from '@/ui/display/Divider';
import { Notice } from '@/ui/display/Notice';
import { useTone } from '@/ui/look/tones';
import { Label } from '@/ui/text/Label';
import { RECENT_CYCLES } from '../engine/cycleMetrics';
import { THIN_HISTORY_MESSAGES } from '../engine/insights';
import { measuredFigures } from '../figures';
import type { CycleReport } from '../types';
import { FigureRow, ReportCard } from './pieces';

/**
 * Three levels, while the badge in the title knows two: "slightly-variable" reads "Moderate" here
 * and "Variable" there.
 */
const CONSISTENCY: Record<CycleRegularity, Bilingual> = {
  regular: { en: 'High', hi: 'उच्च' },
  'slightly-variable': { en: 'Moderate', hi: 'मध्यम' },
  irregular: { en: 'Variable', hi: 'परिवर्तनशील' },
};

/** The words for a limited history speak of one cycle, which that tier doesn't promise. */
function leadingInsight({ insights: [insight], cycleMetrics }: CycleReport) {
  // Zero or two cycles count as miscounted, exactly one doesn't. Without insights `insight` is
  // undefined, which makes this false and passes the undefined on, so that no notice is shown.
  const isMiscounted = insight?.category === 'DATA_QUALITY' && cycleMetrics.totalCyclesAnalyzed !== 1;
  // The order of the spreads matters: the replacement words have to come last to win, while the
  // other fields stay those of the insight.
  return isMiscounted ? { ...insight, ...THIN_HISTORY_MESSAGES.insufficient } : insight;
}

type RhythmCardProps = { report: CycleReport; isOpen: boolean; onToggle: () => void };

export function RhythmCard({ report, isOpen, onToggle }: RhythmCardProps) {
  const { pick, language } = useLanguage();
  // Both are null below two cycles. `spread` needs the comparison with null further down, because
  // 0 is a real result and shows as "±0d". `regularity` is a word, so a truth test is enough.
  const { regularity, spread } = measuredFigures(report);
  const insight = leadingInsight(report);

  return (
    <ReportCard
      delay={70}
      title={pick('Cycle Rhythm', 'चक्र नियमितता')}
      badge={
        regularity &&
        (regularity === 'regular' ? (
          <Badge tone="success" label={pick('Regular', 'नियमित')} />
        ) : (
          <Badge tone="warning" label={pick('Variable', 'परिवर्तनशील')} />
        ))
      }
      action={
        <Button
          label={isOpen ? pick('Less', 'कम देखें') : pick('Details', 'विवरण')}
          aria-expanded={isOpen}
          trailingIcon={isOpen ? ChevronUp : ChevronDown}
          variant="link"
          size="sm"
          onPress={onToggle}
        />
      }
    >
      <FigureRow
        captionsAbove
        figures={[
          { caption: pick('Cycles', 'विश्लेषित चक्र'), value: report.cycleMetrics.totalCyclesAnalyzed },
          {
            caption: pick('Variation', 'भिन्नता'),
            value: spread === null ? NO_FIGURE : pick(`±${spread}d`, `±${spread} दि`),
          },
          { caption: pick('Consistency', 'स्थिरता'), value: regularity ? CONSISTENCY[regularity][language] : NO_FIGURE },
        ]}
      />
      {insight && (
        <Notice
          icon={Lightbulb}
          title={pick(insight.title, insight.titleHi)}
          message={pick(insight.message, insight.messageHi)}
          style={{ borderWidth: 0 }}
        />
      )}
      {isOpen && <Details report={report} />}
    </ReportCard>
  );
}

/**
 * Mounted only while the card is open. Without predictions the confidence reads "Limited", and the
 * warning can't appear.
 */
function Details({ report }: { report: CycleReport }) {
  const { cycleMetrics, dataQuality, predictions } = report;
  // These two are null only when no cycle was analysed, but the row asks for `RECENT_CYCLES` of
  // them before it prints either. The 3 in its caption is plain text and has to be changed
  // together with that constant.
  const { recent, historical } = measuredFigures(report);
  const { pick } = useLanguage();
  const accent = useTone();
  return (
    <View className="gap-3">
      <Divider />
      <Detail name={pick('Data Quality', 'डेटा गुणवत्ता')} value={pick(dataQuality.label, dataQuality.labelHi)} />
      <Detail
        name={pick('Recent 3 / Baseline', 'हाल के 3 चक्र / आधार')}
        value={cycleMetrics.totalCyclesAnalyzed < RECENT_CYCLES ? NO_FIGURE : `${recent}d / ${historical}d`}
      />
      <Detail
        name={pick('Confidence', 'अनुमान विश्वसनीयता')}
        value={predictions?.confidenceBadgeText ?? pick('Limited', 'सीमित')}
        color={accent.text}
      />
      {predictions?.pcosAlertFlag && (
        <Notice
          tone="destructive"
          icon={TriangleAlert}
          message={pick(
            'Extended cycle variance detected. Consider reviewing with your clinician.',
            '35+ दिनों के चक्र या अनियमितता दर्ज की गई है।',
          )}
        />
      )}
    </View>
  );
}

function Detail({ name, value, color }: { name: string; value: string; color?: string }) {
  const { colors } = useTheme();
  // Name and value are read out as one element. The value takes the remaining width, so a long one
  // wraps within its own column.
  return (
    <View accessible className="flex-row gap-4">
      <Label className="text-[13px] leading-5" style={{ color: colors.textSecondary }}>
        {name}
      </Label>
      <Label
        className="flex-1 text-right text-[13px] font-bold leading-5"
        style={{ color: color ?? colors.textPrimary }}
      >
        {value}
      </Label>
    </View>
  );
}
