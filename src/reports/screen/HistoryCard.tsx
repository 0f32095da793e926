/*
 * Lists a report's periods as rows that open for editing, or invites a first entry when there are
 * none. `historyRows` settles what may be shown of each period, and the components here only put
 * its nulls and its pregnancy marker into words. Whether the list is expanded is the caller's
 * state, passed in as `showsAll` and changed through `onToggle`.
 */
import { ChevronRight, Plus } from 'lucide-react-native';
import { View } from 'react-native';
import { readableDate } from '@/base/dates';
import type { Bilingual } from '@/base/text';
import { NO_FIGURE } from '@/cycle/wording';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Touchable } from '@/ui/controls/Touchable';
import { Badge } from '@/ui/display/Badge';
import { useSlices } from '@/ui/lifecycle/useSlices';
import { Label } from '@/ui/text/Label';
import { type HistoryRow, historyRows, periodCountText } from '../figures';
import type { CycleReport, PeriodHistoryEntry } from '../types';
import { ReportCard } from './pieces';

/**
 * Serves both as the length of the collapsed list and as the size given to `useSlices`. With
 * exactly 5 rows there is no toggle; with 8, the button offers "Show all (8)".
 */
const RECENT = 5;
const DATES = 'text-[13px] font-semibold leading-5';

type OnEdit = { onEdit: (entry: PeriodHistoryEntry) => void };
type HistoryCardProps = OnEdit & { report: CycleReport; showsAll: boolean; onToggle: () => void; onAdd: () => void };

export function HistoryCard({ report, showsAll, onToggle, onAdd, onEdit }: HistoryCardProps) {
  const { t, pick } = useLanguage();
  const { colors } = useTheme();
  // The rows keep the order of `periodHistory`, newest first. The collapsed list relies on that,
  // as it cuts from the front.
  const rows = historyRows(report);
  const total = rows.length;

  return (
    <ReportCard
      delay={150}
      title={pick('Period History', 'पीरियड इतिहास')}
      badge={<Badge label={periodCountText(report)} />}
      action={
        <Button
          label={pick('Add', 'जोड़ें')}
          accessibilityLabel={t('dashboard.logPeriod')}
          icon={Plus}
          variant="soft"
          size="sm"
          onPress={onAdd}
        />
      }
    >
      {total === 0 ? (
        <>
          <Label className="text-center text-[13px] leading-5" style={{ color: colors.textSecondary }}>
            {t('empty.noPeriodHistory')}
          </Label>
          <Button label={t('dashboard.logPeriod')} icon={Plus} onPress={onAdd} />
        </>
      ) : (
        <View className="-mb-2 -mt-1">
          <PeriodRows rows={showsAll ? rows : rows.slice(0, RECENT)} onEdit={onEdit} />
          {total > RECENT && (
            <View className="border-t border-border pt-1">
              <Button
                label={showsAll ? pick('Show less', 'कम दिखाएं') : pick(`Show all (${total})`, `सभी ${total} देखें`)}
                aria-expanded={showsAll}
                variant="link"
                onPress={onToggle}
              />
            </View>
          )}
        </View>
      )}
    </ReportCard>
  );
}

/**
 * A component of its own, so that `useSlices` lives and goes with the list. `HistoryCard` mounts
 * it only when there are rows, and a hook can't be called under a condition.
 */
function PeriodRows({ rows, onEdit }: OnEdit & { rows: HistoryRow[] }) {
  return useSlices(rows, RECENT).map((row) => <PeriodRow key={row.entry.id} row={row} onEdit={onEdit} />);
}

/**
 * A gap of 28 reads "28d". Null means that there is no gap to state, and reads "Start". It is
 * compared with null, not tested for truth, so a gap of 0 would still show as a number. A
 * pregnancy gets the placeholder here, because the row explains it under the dates.
 */
function gapText(gap: HistoryRow['gap']): Bilingual {
  if (gap === 'pregnancy') return { en: NO_FIGURE, hi: NO_FIGURE };
  return gap === null ? { en: 'Start', hi: 'प्रथम' } : { en: `${gap}d`, hi: `${gap}d` };
}

/**
 * Hands the untouched `entry` to `onEdit`, not the row's cleaned values, so the editor gets the
 * record's id and notes.
 */
function PeriodRow({ row: { entry, end, days, gap, isBleeding }, onEdit }: OnEdit & { row: HistoryRow }) {
  const { pick, language } = useLanguage();
  const { colors } = useTheme();
  // A narrow row breaks between the dates, not within one.
  const dateOf = (day: string) => readableDate(day, language).replaceAll(' ', '\u00a0');
  // A null `end` leaves the start date alone, without a dash. For a period still running, `end` is
  // a word and goes through `dateOf` like a date. `historyRows` marks the gap as a pregnancy for a
  // bleeding too, so `isBleeding` only chooses between the two captions.
  return (
    <Touchable
      className="min-h-12 flex-row items-center gap-2 border-t border-border py-2"
      onPress={() => onEdit(entry)}
    >
      <View className="h-1.5 w-1.5 rounded-full" style={{ backgroundColor: colors.primary }} />
      <View className="flex-1">
        <Label className={DATES}>
          {dateOf(entry.startDate)}
          {end !== null && ` – ${dateOf(end)}`}
        </Label>
        {gap === 'pregnancy' && (
          <Label className="text-xs leading-[18px]" style={{ color: colors.textSecondary }}>
            {isBleeding
              ? pick('In or after a pregnancy', 'गर्भावस्था में या उसके बाद')
              : pick('Gap held a pregnancy', 'अंतराल में गर्भावस्था')}
          </Label>
        )}
      </View>
      <Badge label={days === null ? NO_FIGURE : pick(`${days}d`, `${days} दि`)} size="sm" />
      <Label className="min-w-8 text-right text-xs leading-5" style={{ color: colors.textSecondary }}>
        {gapText(gap)[language]}
      </Label>
      <ChevronRight size={16} color={colors.textMuted} />
    </Touchable>
  );
}
