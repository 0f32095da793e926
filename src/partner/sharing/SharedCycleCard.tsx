/*
 * Shows a follower the cycle of the person they are linked to, or says that there is none yet.
 * SharedCycleCard draws the frame with name, state and disconnect button, and hands the cycle to
 * Details once one has come. Details picks the sections for which there is data, using Stage for
 * the large line and countdownText for the wait until the next period. NoCycleCard stands in when
 * no link exists. Everything here is display only, and ending the link is left to the caller.
 */
import { Activity, CalendarDays, Droplets, Gift, Heart, ShieldCheck, Users } from 'lucide-react-native';
import { View } from 'react-native';
import { readableDate, toDateKey } from '@/base/dates';
import { type Bilingual, dayCount } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Dot } from '@/ui/display/Dot';
import { EmptyState } from '@/ui/display/EmptyState';
import { IconTile } from '@/ui/display/IconTile';
import { Notice } from '@/ui/display/Notice';
import { PanelCard } from '@/ui/display/PanelCard';
import { StatTile } from '@/ui/display/StatTile';
import { useTone } from '@/ui/look/tones';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { InfoParagraph } from '@/ui/page/SettingsPieces';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { NoDatesLine } from '../pieces';
import { hasDates, type ShownCycle } from '../shownCycle';
import { AWAITING_HER_SYNC, cycleDayText, cycleOf, daysToDueDate, PREGNANCY_JOURNEY, weekText } from '../wording';
import { DisconnectButton } from './sheets';

/**
 * A null shown means that the link exists but no cycle has arrived; shown.awaited is a separate
 * case, in which there is an object to draw but the state line still says Connected.
 */
type SharedCycleCardProps = { shown: ShownCycle | null; name?: string; onDisconnect: () => void };

/** The link through which this account follows somebody. It can be ended before a cycle has come, too. */
export function SharedCycleCard({ shown, name, onDisconnect }: SharedCycleCardProps) {
  const { pick, language } = useLanguage();
  const { success, destructive } = useTheme().theme.semantics;
  const { border } = useTone();
  // The disconnect button sits in the header, outside Details, so it is there with or without a
  // cycle. "Live Synced" needs both a shown cycle and awaited being false. An empty name falls
  // back to a general title.
  return (
    <Animated3DEntrance delay={40}>
      <PanelCard style={{ borderColor: border }}>
        <View className="flex-row items-center gap-3">
          <IconTile
            icon={<Heart size={18} color={destructive} fill={destructive} />}
            tone="destructive"
            style={{ borderRadius: 20 }}
          />
          <View className="min-w-0 flex-1">
            <Heading size="sm">
              {name ? cycleOf(name)[language] : pick("Partner's Cycle", 'साथी का चक्र डैशबोर्ड')}
            </Heading>
            <View className="-my-1.5 flex-row items-center gap-1.5">
              <Dot color={success} size={6} />
              <Label className="flex-1 text-xs font-semibold leading-[18px]" style={{ color: success }}>
                {shown && !shown.awaited ? pick('Live Synced', 'लाइव सिंक सक्रिय') : pick('Connected', 'जुड़ा हुआ')}
              </Label>
              <DisconnectButton onPress={onDisconnect} />
            </View>
          </View>
        </View>
        {shown ? <Details shown={shown} /> : <InfoParagraph>{AWAITING_HER_SYNC[language]}</InfoParagraph>}
      </PanelCard>
    </Animated3DEntrance>
  );
}

/**
 * Returns both languages and leaves the choice to the caller. The order of the tests matters:
 * lateness is checked first, so daysUntil is not looked at for a late period.
 */
function countdownText({ isLate, daysLate, daysUntil }: NonNullable<ShownCycle['nextPeriod']>): Bilingual {
  // With daysLate 3 the Hindi text is "3 दिन देरी"; the English one leaves the wording of the
  // number to dayCount.
  if (isLate) return { en: `${dayCount(daysLate)} late`, hi: `${daysLate} दिन देरी` };
  if (daysUntil === 0) return { en: 'Expected today', hi: 'आज अनुमानित' };
  // Reached only when the period is neither late nor due today. With daysUntil 5 the Hindi text is
  // "5 दिन शेष".
  return { en: `in ${dayCount(daysUntil)}`, hi: `${daysUntil} दिन शेष` };
}

/**
 * The sections are independent of each other, so several can appear together, and a cycle without
 * dates still gets its tip and the closing line under the NoDatesLine.
 */
function Details({ shown }: { shown: ShownCycle }) {
  const { pregnancy, phase, cycleDay, nextPeriod, fertility, care } = shown;
  const { pick, language } = useLanguage();
  const { success } = useTheme().theme.semantics;
  // Common to both tiles. The minimum width makes the row wrap: side by side they need 264 points
  // plus the gap, and on anything narrower the second tile moves below the first.
  const tile = { className: 'min-w-[132px] p-3', valueClassName: 'text-[15px] leading-[22px]' };

  // A pregnancy without a week number gets the general title, but daysLeft is compared with
  // undefined, so 0 days left still produces its line. The next block uses a ternary with null
  // rather than &&, because a cycleDay of 0 would otherwise be rendered as a bare number, which
  // React Native does not allow outside a Text. With a cycle day but no phase the title is "Cycle
  // Active"; with a phase but no day the second line is left out.
  return (
    <>
      {!hasDates(shown) && <NoDatesLine {...shown} />}
      {pregnancy && (
        <Stage
          title={(pregnancy.week ? weekText(pregnancy.week) : PREGNANCY_JOURNEY)[language]}
          line={pregnancy.daysLeft === undefined ? undefined : daysToDueDate(pregnancy.daysLeft)[language]}
        />
      )}
      {phase || cycleDay ? (
        <Stage
          title={phase?.name ?? pick('Cycle Active', 'चक्र सक्रिय')}
          line={cycleDay ? cycleDayText(cycleDay)[language] : undefined}
        />
      ) : null}
      {(nextPeriod || fertility) && (
        <View className="flex-row flex-wrap gap-2.5">
          {nextPeriod && (
            <StatTile
              {...tile}
              icon={Droplets}
              label={pick('Next Period', 'आगामी माहवारी')}
              value={readableDate(toDateKey(nextPeriod.date), language)}
              caption={countdownText(nextPeriod)[language]}
            />
          )}
          {fertility && (
            <StatTile
              {...tile}
              icon={CalendarDays}
              tone="info"
              label={pick('Ovulation Window', 'अनुमानित ओव्यूलेशन')}
              value={readableDate(toDateKey(fertility.ovulationDate), language)}
              caption={
                fertility.isFertile ? pick('High Fertility', 'सबसे उर्वर दिन') : pick('Standard Window', 'सामान्य दिन')
              }
            />
          )}
        </View>
      )}
      {care?.tip ? (
        <Notice
          tone="success"
          icon={Gift}
          title={pick('How You Can Support Today:', 'आज आप कैसे सहयोग कर सकते हैं:')}
          message={care.tip}
        />
      ) : null}
      <View className="flex-row items-center gap-2">
        <ShieldCheck size={14} color={success} />
        <Label className="flex-1 text-[11px] leading-4 text-muted-foreground">
          {pick(
            'Smart caching skips updates unless cycle data changes.',
            'स्मार्ट कैशिंग: डेटा न बदलने पर बैटरी व डेटा की बचत।',
          )}
        </Label>
      </View>
    </>
  );
}

/**
 * The accessible flag joins title and line into one element, so a screen reader speaks them
 * together. An undefined or empty line takes up no space.
 */
function Stage({ title, line }: { title: string; line?: string }) {
  const { soft, text } = useTone();
  return (
    <View accessible className="flex-row items-center gap-3 rounded-2xl p-3.5" style={{ backgroundColor: soft }}>
      <Activity size={22} color={text} />
      <View className="flex-1">
        <Label className="text-base font-extrabold" style={{ color: text }}>
          {title}
        </Label>
        {line ? <Label className="text-[13px] font-medium">{line}</Label> : null}
      </View>
    </View>
  );
}

/**
 * Its text points to a code field above, so it relies on being placed below CodeCard, as the
 * sharing screen does.
 */
export function NoCycleCard() {
  const { pick } = useLanguage();
  return (
    <PanelCard>
      <EmptyState
        icon={Users}
        tone="neutral"
        className="py-4"
        title={pick('No Linked Partner Cycle Yet', 'कोई सक्रिय साथी चक्र नहीं')}
        message={pick(
          "Enter your partner's invite code above to view cycle milestones and support tips.",
          'ऊपर निमंत्रण कोड दर्ज करें ताकि साथी की चक्र स्थिति यहाँ दिखाई दे।',
        )}
      />
    </PanelCard>
  );
}
