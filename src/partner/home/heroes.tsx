/*
 * Draws the large card at the top of the live view, as `CycleHero` with phase, ring and legend or
 * as `PregnancyHero` with week and due date. Both cope with missing details piece by piece: a part
 * that isn't there is left out or gives way to a more general line. Both take the age of the last
 * sync from `useLastUpdated`, which keeps that text moving while the card stays open.
 */
import { Baby, Check } from 'lucide-react-native';
import { useState } from 'react';
import { View } from 'react-native';
import { CycleRing } from '@/cycle/CycleRing';
import { usePhasePalette, useTodayColor } from '@/cycle/cycleColors';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Badge } from '@/ui/display/Badge';
import { Card } from '@/ui/display/Card';
import { Glow } from '@/ui/display/Glow';
import { Legend } from '@/ui/display/Legend';
import { usePoll } from '@/ui/lifecycle/usePoll';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { NoDatesLine, PREGNANCY_VIOLET } from '../pieces';
import type { PartnerPregnancySummary } from '../pregnancyProgress';
import { hasDates, type ShownCycle } from '../shownCycle';
import { cycleDayText, cycleOf, daysToDueDate, PREGNANCY_JOURNEY, weekText } from '../wording';
import { formatLastUpdated } from './liveTexts';

/**
 * The age is shown in whole minutes, so a step of 20 seconds keeps the text at most about a third
 * of a minute behind.
 */
const CLOCK_STEP_MS = 20_000;

function useLastUpdated(moment: string | undefined): string {
  const { language } = useLanguage();
  // `Date.now` is passed, not called: React runs it for the first state only, not on each render.
  const [nowMs, setNowMs] = useState(Date.now);
  // Storing the new time renders the hero again and so works out the text anew. Without it, "Just
  // now" would stand until something else caused a render.
  usePoll(() => setNowMs(Date.now()), CLOCK_STEP_MS);
  return formatLastUpdated(moment, nowMs, language);
}

/**
 * Each part hangs on its own field. Without a phase the heading falls back to a general line with
 * her name, the day is written out only when there is no ring, and the "Live" badge is left out
 * while `shown.awaited` is set.
 */
export function CycleHero({ shown, name, caption }: { shown: ShownCycle; name: string; caption: string }) {
  const { ring, phase, cycleDay, nextPeriod, sent } = shown;
  const { t, pick, language } = useLanguage();
  const { colors, isDark } = useTheme();
  const { cardPadding, isCompact } = useResponsiveLayout();
  const { period, ovulation, pms } = usePhasePalette();
  // The hook has to run on each render and needs a phase, so a missing one counts as follicular.
  // That colour doesn't reach the screen: the glow and the heading use `phaseColor` only when
  // `phase` is set.
  const phaseColor = useTodayColor({ isLate: Boolean(nextPeriod?.isLate), currentPhase: phase?.key ?? 'follicular' });
  // Runs even without a moment, because hooks can't be conditional. The line that shows the text
  // is then left out by the check on `sent.lastUpdated`.
  const lastUpdated = useLastUpdated(sent.lastUpdated);

  return (
    <Card className="gap-3 rounded-[28px]" style={{ padding: cardPadding }}>
      <Glow color={phase ? phaseColor : colors.primary} opacity={isDark ? 0.2 : 0.11} />
      <View className="gap-0.5">
        <View className="flex-row items-center gap-2">
          <Label
            numberOfLines={1}
            className="flex-1 text-[13px] font-bold leading-5"
            style={{ color: colors.textSecondary }}
          >
            {caption}
          </Label>
          {!shown.awaited && <Badge label={pick('Live', 'लाइव')} icon={Check} tone="success" />}
        </View>
        <Heading
          size={nextPeriod?.isLate ? 'sm' : 'lg'}
          aria-level={2}
          className="font-extrabold"
          style={phase && { color: phaseColor }}
        >
          {phase?.name ?? cycleOf(name)[language]}
        </Heading>
        {!ring && cycleDay ? <Label className="font-semibold">{cycleDayText(cycleDay)[language]}</Label> : null}
      </View>
      {ring && (
        <>
          <CycleRing
            prediction={ring}
            size={isCompact ? 186 : 206}
            partnerName={isCompact ? undefined : name}
            showPhaseBadge={false}
            isPartnerView
            hideButton
          />
          <Legend
            entries={[
              { label: pick('Period', 'पीरियड'), color: period.stroke },
              { label: pick('Ovulation', 'ओव्यूलेशन'), color: ovulation.stroke },
              { label: pick('PMS', 'पीएमएस'), color: pms.stroke },
            ]}
          />
        </>
      )}
      {!hasDates(shown) && <NoDatesLine {...shown} />}
      {sent.lastUpdated ? (
        <Label className={`text-xs leading-[18px] text-muted-foreground ${ring ? 'text-center' : ''}`}>
          {`${t('partnerMode.liveSync')} • ${lastUpdated}`}
        </Label>
      ) : null}
    </Card>
  );
}

type PregnancyHeroProps = { pregnancy: PartnerPregnancySummary; caption: string; lastUpdated?: string };

/**
 * With no `week`, the heading is the general journey line; with no `trimester`, the small label
 * above the outlook reads "Due Date" instead.
 */
export function PregnancyHero({ pregnancy, caption, lastUpdated }: PregnancyHeroProps) {
  const { week, trimester, daysLeft, dueStr } = pregnancy;
  const { pick, language } = useLanguage();
  // Drawn without a condition, unlike in `CycleHero`: with no moment, the corner reads "Synced".
  const updated = useLastUpdated(lastUpdated);
  // Compared with `undefined` and not tested for truth, so that 0 days left still gets the wording
  // of `daysToDueDate`. Without a count the text of the due date stands in, and if that is missing
  // too, the card says "Active".
  const outlook = daysLeft === undefined ? dueStr : daysToDueDate(daysLeft)[language];

  return (
    <Card className="gap-4 rounded-[28px] p-5" style={PREGNANCY_VIOLET}>
      <Glow color="#F0ABFC" opacity={0.25} />
      <View className="flex-row flex-wrap items-center justify-between gap-2">
        <View className="rounded-full bg-black/20 px-3 py-1">
          <Label className="text-xs font-bold leading-[18px] text-white">
            {pick('Expecting • Live', 'माँ मोड • लाइव')}
          </Label>
        </View>
        <Label className="text-xs font-semibold leading-[18px] text-white">{updated}</Label>
      </View>
      <View>
        <Label numberOfLines={1} className="font-semibold" style={{ color: '#EDE9FE' }}>
          {caption}
        </Label>
        <Heading size="xl" aria-level={2} className="font-extrabold text-white">
          {(week ? weekText(week) : PREGNANCY_JOURNEY)[language]}
        </Heading>
      </View>
      <View accessible className="flex-row items-center gap-3.5 rounded-[20px] bg-black/15 px-4 py-3.5">
        <Baby size={30} color="#FFFFFF" strokeWidth={1.6} />
        <View className="flex-1">
          <Label className="text-xs font-semibold leading-[18px]" style={{ color: '#EDE9FE' }}>
            {trimester ? pick(`Trimester ${trimester}`, `तिमाही ${trimester}`) : pick('Due Date', 'प्रसव तिथि')}
          </Label>
          <Label className="text-base font-extrabold text-white">{outlook ?? pick('Active', 'अपडेट सक्रिय')}</Label>
        </View>
      </View>
    </Card>
  );
}
