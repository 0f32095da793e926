/*
 * Sums up the current cycle: the dates expected next, the averages measured so far and, on
 * request, an alert and the confidence of the estimate. Whether the cycle is paused decides most
 * of it: a pause replaces the forecast with a short explanation and takes away the details, while
 * the averages stay, since they rest on logged periods alone. The forecast and the details read
 * the prediction; the averages are calculated here from the periods. The only state is whether the
 * details are open.
 */
import { ChevronDown, ChevronUp, TriangleAlert } from 'lucide-react-native';
import { useState } from 'react';
import { View } from 'react-native';
import { formatDate } from '@/base/dates';
import { dayCount } from '@/base/text';
import { restingTexts } from '@/cycle/restingTexts';
import { useLogPalette } from '@/cycle/useLogPalette';
import { NO_FIGURE } from '@/cycle/wording';
import { useLanguage } from '@/i18n/LanguageProvider';
import { isCyclePaused } from '@/prediction/cyclePause';
import { hasRecordedPcosPattern } from '@/prediction/learning';
import type { TrackedCycle } from '@/prediction/trackedCycle';
import type { ConfidenceTier, CyclePrediction } from '@/prediction/types';
import { calculateCycleMetrics } from '@/reports/engine/cycleMetrics';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Badge } from '@/ui/display/Badge';
import { Divider } from '@/ui/display/Divider';
import { Notice } from '@/ui/display/Notice';
import { PanelCard } from '@/ui/display/PanelCard';
import { StatTile } from '@/ui/display/StatTile';
import { cn } from '@/ui/look/cn';
import type { Tone } from '@/ui/look/tones';
import { Heading } from '@/ui/text/Heading';
import { Text } from '@/ui/text/Text';

/**
 * A tier that isn't listed falls back to the destructive tone where the badge is drawn.
 */
const CONFIDENCE_TONES: Partial<Record<ConfidenceTier, Tone>> = { high: 'success', moderate: 'warning' };
/**
 * Both ends belong to the usual range: 21 and 35 days are usual, 20 is shorter and 36 longer. The
 * period's range below works the same way.
 */
const USUAL_CYCLE_DAYS = { from: 21, to: 35 };
const USUAL_PERIOD_DAYS = { from: 2, to: 7 };
/**
 * Handed to `calculateCycleMetrics` for both lengths and then looked for in its averages. A real
 * length is above 0, so it can't be mistaken for a missing one.
 */
const NOT_MEASURED = 0;
/**
 * Shared by the four tiles and spread first, so that what a tile sets after it wins.
 */
const TILE = { className: 'justify-between p-3', valueClassName: 'text-[15px] leading-[22px]' };

type InsightsProps = { prediction: CyclePrediction };

/** The current cycle, whatever month is shown. */
export function InsightsCard({
  prediction,
  profile,
  periods,
}: InsightsProps & Pick<TrackedCycle, 'profile' | 'periods'>) {
  const { t } = useLanguage();
  const [showsDetails, setShowsDetails] = useState(false);
  // Each part that looks ahead hangs on this, the open details included: if a pause begins while
  // they are open, they go, although `showsDetails` stays true.
  const expectsPeriod = !isCyclePaused({ profile, prediction });
  // The flag of the prediction isn't enough; the profile and the logged periods must bear the
  // pattern out as well. They are looked at only when the flag is set.
  const hasLongCycles = prediction.pcosAlertFlag && hasRecordedPcosPattern(profile, periods);
  return (
    <PanelCard>
      <View className="flex-row items-center justify-between gap-2">
        <Heading size="sm" className="shrink font-extrabold">
          {t('calendar.cycleInsights')}
        </Heading>
        {expectsPeriod && (
          <Button
            label={t('calendar.viewDetails')}
            trailingIcon={showsDetails ? ChevronUp : ChevronDown}
            aria-expanded={showsDetails}
            variant="link"
            size="sm"
            haptic="light"
            className="-my-1.5"
            onPress={() => setShowsDetails(!showsDetails)}
          />
        )}
      </View>
      {!expectsPeriod && <NoForecast profile={profile} periods={periods} />}
      <View className="gap-2">
        {expectsPeriod && <ForecastTiles prediction={prediction} />}
        <AverageTiles periods={periods} />
      </View>
      {expectsPeriod && showsDetails && (prediction.isLate || hasLongCycles) && (
        <CycleAlert prediction={prediction} hasLongCycles={hasLongCycles} />
      )}
      {expectsPeriod && showsDetails && <Confidence prediction={prediction} />}
    </PanelCard>
  );
}

/**
 * Pregnancy mode is asked about first and has its own sentence. For the other pauses the text
 * depends on the profile and on whether any period has been logged; a missing profile takes this
 * second way.
 */
function NoForecast({ profile, periods }: Pick<TrackedCycle, 'profile' | 'periods'>) {
  const { language, pick } = useLanguage();
  const { colors } = useTheme();
  return (
    <Text className="text-[13px] leading-5" style={{ color: colors.textSecondary }}>
      {profile?.isPregnancyMode
        ? pick('Cycle predictions rest in pregnancy mode.', 'गर्भावस्था मोड में चक्र के अनुमान रुके रहते हैं।')
        : restingTexts(profile, periods.length > 0)[language].description}
    </Text>
  );
}

/**
 * On a small phone the two tiles stand one below the other, otherwise side by side.
 */
function ForecastTiles({ prediction }: InsightsProps) {
  const { t, language, pick } = useLanguage();
  const { period, ovulation } = useLogPalette();
  const { isSmallPhone } = useResponsiveLayout();
  // `isLate` chooses which count is shown: with `daysLate` at 3 the caption is "3d late",
  // otherwise it tells the days left. The dates above it are those of the prediction in both
  // cases.
  const { isLate, daysLate, daysUntilNextPeriod } = prediction;
  const day = (date: Date) => formatDate(date, 'MMM d', language);
  // Each end carries its month, so a range across a month's end stays clear, such as "Mar 30 – Apr
  // 3".
  const range = (from: Date, to: Date) => `${day(from)} – ${day(to)}`;
  // Half of a small phone is too narrow for a range of dates.
  const tile = { ...TILE, className: cn(TILE.className, isSmallPhone && 'flex-auto') };

  return (
    <View className={cn('gap-2', !isSmallPhone && 'flex-row')}>
      <StatTile
        {...tile}
        label={t('calendar.nextPeriod')}
        value={range(prediction.nextPeriodDate, prediction.expectedNextPeriodEndDate)}
        caption={
          isLate
            ? pick(`${daysLate}d late`, `${daysLate} दिन देरी`)
            : pick(`${dayCount(daysUntilNextPeriod)} left`, `${daysUntilNextPeriod} दिन शेष`)
        }
        tone={period.stroke}
      />
      <StatTile
        {...tile}
        label={t('calendar.ovulation')}
        value={day(prediction.ovulationDate)}
        caption={range(prediction.fertileWindowStart, prediction.fertileWindowEnd)}
        tone={ovulation.stroke}
      />
    </View>
  );
}

/**
 * Works from the logged periods alone, so it can be shown during a pause too.
 */
function AverageTiles({ periods }: Pick<TrackedCycle, 'periods'>) {
  const { t, pick } = useLanguage();
  const { pms } = useLogPalette();
  // As in her report. The prediction's lengths are what it expects next, and weigh her latest cycles more.
  const { averageCycleLength, averagePeriodDuration } = calculateCycleMetrics(periods, NOT_MEASURED, NOT_MEASURED);

  // Gives the value and the caption together, ready to spread into a tile. An average of 28 days
  // against the cycle's range gives "28 days" with the usual caption, and 38 gives "Longer than
  // usual".
  function describe(days: number, usual: { from: number; to: number }, usualCaption: string) {
    // Must come before the comparisons: 0 is below either range and would be called shorter than
    // usual.
    if (days === NOT_MEASURED) return { value: NO_FIGURE, caption: pick('Not measured yet', 'अभी मापा नहीं गया') };
    const value = `${days} ${pick('days', 'दिन')}`;
    if (days < usual.from) return { value, caption: pick('Shorter than usual', 'सामान्य से छोटा') };
    return { value, caption: days > usual.to ? pick('Longer than usual', 'सामान्य से लंबा') : usualCaption };
  }

  return (
    <View className="flex-row gap-2">
      <StatTile
        {...TILE}
        label={t('calendar.avgCycle')}
        {...describe(averageCycleLength, USUAL_CYCLE_DAYS, t('calendar.normalRange'))}
        tone={pms.stroke}
      />
      <StatTile
        {...TILE}
        label={t('calendar.avgPeriod')}
        {...describe(averagePeriodDuration, USUAL_PERIOD_DAYS, t('calendar.typicalFlow'))}
      />
    </View>
  );
}

/**
 * Drawn only when the period is late or the cycles are long. Long cycles take the title when both
 * hold, so the delay title means a late period without that pattern.
 */
function CycleAlert({ prediction, hasLongCycles }: InsightsProps & { hasLongCycles: boolean }) {
  const { pick } = useLanguage();
  const title = hasLongCycles
    ? pick('Extended Cycle Notice', 'लंबे चक्र की सूचना')
    : pick('Cycle Delay Notice', 'चक्र में देरी');
  // `||` rather than `??`, so an empty subtitle gives way to the general sentence just as a
  // missing one does.
  const message =
    prediction.delayRecommendation?.subtitle ||
    pick(
      'Cycle variance can happen due to stress, travel, or hormonal shifts.',
      'तनाव या दिनचर्या के कारण चक्र में अंतर संभव है।',
    );
  return <Notice tone="destructive" icon={TriangleAlert} title={title} message={message} />;
}

/**
 * The suggestion is tested in its English form for both languages. The ternary turns an empty one
 * into null; with `&&` the empty string itself would land in a View, and React Native wants text
 * inside a Text.
 */
function Confidence({ prediction }: InsightsProps) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  return (
    <View className="gap-2 rounded-2xl border p-3" style={{ borderColor: colors.border }}>
      <View className="flex-row flex-wrap items-center justify-between gap-2">
        <Text size="sm" bold>
          {pick('Estimation Confidence', 'अनुमान विश्वसनीयता')}
        </Text>
        <Badge
          label={prediction.confidenceBadgeText}
          tone={CONFIDENCE_TONES[prediction.confidenceTier] ?? 'destructive'}
        />
      </View>
      <Text className="text-[13px] leading-5" style={{ color: colors.textSecondary }}>
        {prediction.confidenceExplanation}
      </Text>
      {prediction.intelligentSuggestion ? (
        <>
          <Divider />
          <Text className="text-[13px] font-medium leading-5">
            {pick(prediction.intelligentSuggestion, prediction.intelligentSuggestionHi)}
          </Text>
        </>
      ) : null}
    </View>
  );
}
