/*
 * Loads a report for the chosen timeframe and lays it out as cards, with sheets for logging and
 * sharing on top. A load ends in either a report or an error, and the screen shows a skeleton, the
 * message or the cards accordingly. A change of timeframe, language or day calls for a new load,
 * as do a saved log and the retry button. The unfolding of the details and of the history is held
 * here, so it outlasts the cards being redrawn.
 */
import { CircleAlert, RotateCw } from 'lucide-react-native';
import { useDeferredValue, useState } from 'react';
import { AdMobBannerCard } from '@/ads/AdMobBannerCard';
import { useLanguage } from '@/i18n/LanguageProvider';
import { readLogOpening } from '@/logging/logOpening';
import { PeriodLogModal } from '@/logging/PeriodLogModal';
import type { Opening } from '@/logging/periodLog/entry';
import { useStoreLoad } from '@/storage/useStoreReload';
import { Button } from '@/ui/controls/Button';
import { EmptyState } from '@/ui/display/EmptyState';
import { useToday } from '@/ui/lifecycle/useToday';
import { Page } from '@/ui/page/Page';
import { periodOf } from './figures';
import { HealthCard } from './screen/HealthCard';
import { HistoryCard } from './screen/HistoryCard';
import { loadReport } from './screen/loadReport';
import { ReportHeader } from './screen/ReportHeader';
import { ReportSkeleton } from './screen/ReportSkeleton';
import { RhythmCard } from './screen/RhythmCard';
import { SummaryCard } from './screen/SummaryCard';
import { ShareCard } from './sharing/ShareCard';
import { SharingSheets } from './sharing/SharingSheets';
import { useReportSharing } from './sharing/useReportSharing';
import type { ReportTimeframe } from './types';

export function ReportsScreen() {
  const { language, pick } = useLanguage();
  const today = useToday();
  const [timeframe, setTimeframe] = useState<ReportTimeframe>('all_time');
  const [areDetailsOpen, setDetailsOpen] = useState(false);
  const [showsAllPeriods, setShowsAllPeriods] = useState(false);
  // Undefined means that the log sheet is closed. Otherwise the value is spread into the sheet as
  // props and decides how it opens: with a period to add, without one, or on an existing entry to
  // edit.
  const [logSheet, setLogSheet] = useState<Opening>();
  // The string names everything the report depends on, such as "all_time en" and the day. An input
  // added to loadReport has to be added here too, or a change of it would not lead to a new load.
  const { value, reload } = useStoreLoad(() => loadReport(timeframe, language), `${timeframe} ${language} ${today}`);
  // After a failed load report is undefined, which hides the lower cards at once, even while the
  // deferred copy still holds the previous report.
  const { report, error } = value ?? {};
  // What lies below the fold follows the first figures instead of holding them up.
  const reportBelow = useDeferredValue(report);
  // Gets the current report, not the deferred one, so that what is shared matches the newest
  // figures.
  const sharing = useReportSharing(report);

  function selectTimeframe(chosen: ReportTimeframe) {
    setTimeframe(chosen);
    // Another timeframe brings another list, so the history starts folded again; the details are
    // left as they were.
    setShowsAllPeriods(false);
  }

  const handleOpenAddPeriod = () => setLogSheet({ initialIncludePeriod: true });

  return (
    <>
      <Page bounces={false} className="pt-3">
        <ReportHeader
          report={report}
          isLoading={!value}
          timeframe={timeframe}
          onSelect={selectTimeframe}
          onLog={() => readLogOpening().then(setLogSheet)}
        />
        {!value && <ReportSkeleton />}
        {error && (
          <EmptyState
            accessibilityRole="alert"
            icon={CircleAlert}
            tone="destructive"
            title={pick("Your report couldn't be made", 'आपकी रिपोर्ट नहीं बन पाई')}
            message={pick(error.message, error.messageHi)}
          >
            <Button label={pick('Try again', 'फिर से कोशिश करें')} icon={RotateCw} onPress={reload} />
          </EmptyState>
        )}
        {report && (
          <>
            <SummaryCard report={report} />
            <RhythmCard report={report} isOpen={areDetailsOpen} onToggle={() => setDetailsOpen(!areDetailsOpen)} />
          </>
        )}
        {report && reportBelow && (
          <>
            <HealthCard report={reportBelow} onLog={() => setLogSheet({ initialIncludePeriod: false })} />
            <HistoryCard
              report={reportBelow}
              showsAll={showsAllPeriods}
              onToggle={() => setShowsAllPeriods(!showsAllPeriods)}
              onAdd={handleOpenAddPeriod}
              onEdit={(entry) => setLogSheet({ logToEdit: periodOf(entry) })}
            />
            <ShareCard sharing={sharing} />
            <AdMobBannerCard />
          </>
        )}
      </Page>
      <PeriodLogModal
        visible={logSheet !== undefined}
        {...logSheet}
        onSaved={reload}
        onClose={() => setLogSheet(undefined)}
      />
      {report && <SharingSheets sharing={sharing} summary={report.doctorSummary} />}
    </>
  );
}
