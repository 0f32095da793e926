/*
 * Shows the page title with a button for logging, a line that sums up the loaded report, and the
 * tabs for its timeframe. It holds no state: the chosen timeframe comes from the caller, and a tap
 * goes back through `onSelect`.
 */
import { Plus } from 'lucide-react-native';
import { View } from 'react-native';
import { type Bilingual, countOf } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Skeleton } from '@/ui/display/Skeleton';
import { SettingsSegmentedTabs } from '@/ui/page/SettingsPieces';
import { FittedLine } from '@/ui/text/FittedLine';
import { Heading } from '@/ui/text/Heading';
import type { CycleReport, ReportTimeframe } from '../types';

/**
 * The tabs appear in this order. The type also allows "custom", which has no tab, so nothing here
 * matches while it is active.
 */
const TIMEFRAMES: (Bilingual & { key: ReportTimeframe })[] = [
  { key: 'all_time', en: 'All', hi: 'सभी' },
  { key: '1y', en: '1Y', hi: '1 वर्ष' },
  { key: '6m', en: '6M', hi: '6 माह' },
  { key: '3m', en: '3M', hi: '3 माह' },
];

/**
 * Counts the periods of all time, even when the label next to it names a shorter timeframe.
 */
const subtitleOf = ({ cycleMetrics, reportingPeriod }: CycleReport): Bilingual => ({
  en: `${countOf(cycleMetrics.allTimePeriodsCount, 'total period')} logged • ${reportingPeriod.label}`,
  hi: `${cycleMetrics.allTimePeriodsCount} कुल पीरियड लॉग • ${reportingPeriod.labelHi}`,
});

type ReportHeaderProps = {
  report: CycleReport | null | undefined;
  isLoading: boolean;
  timeframe: ReportTimeframe;
  onSelect: (timeframe: ReportTimeframe) => void;
  onLog: () => void;
};

export function ReportHeader({ report, isLoading, timeframe, onSelect, onLog }: ReportHeaderProps) {
  const { t, pick, language } = useLanguage();
  const { colors } = useTheme();
  // The line under the title keeps a minimum height, so the tabs don't jump when the text replaces
  // the skeleton. `isLoading` and `report` are tested separately: with neither, as after a failed
  // load, the space stays blank.
  return (
    <View>
      <View className="flex-row items-center justify-between gap-3">
        <Heading size="xl" aria-level={1} className="shrink font-extrabold">
          {t('reports.title')}
        </Heading>
        <Button
          label={pick('Log', 'जोड़ें')}
          accessibilityLabel={t('dashboard.logPeriod')}
          icon={Plus}
          className="rounded-full"
          onPress={onLog}
        />
      </View>
      <View className="mb-2.5 min-h-6 justify-center">
        {isLoading && <Skeleton className="h-3 w-3/5" />}
        {report && (
          <FittedLine className="text-[13px] leading-5" style={{ color: colors.textSecondary }}>
            {subtitleOf(report)[language]}
          </FittedLine>
        )}
      </View>
      <SettingsSegmentedTabs
        tabs={TIMEFRAMES.map((tab) => ({ key: tab.key, label: tab[language] }))}
        activeTab={timeframe}
        onSelect={onSelect}
      />
    </View>
  );
}
