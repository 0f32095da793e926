/*
 * Draws the large dashboard card that names the current phase and opens the period log. One test,
 * whether the cycle is paused, picks between two bodies: the resting texts with a RestingRing, or
 * the phase name with a CycleRing and its PhaseChips legend. Lateness changes the heading and the
 * button's variant, while an active period changes the button's wording and icon. The card keeps
 * no state: its taps leave through onNavigate and onLogPeriod.
 */
import { HeartHandshake, Pencil, Plus } from 'lucide-react-native';
import { View } from 'react-native';
import { CycleRing } from '@/cycle/CycleRing';
import { RestingRing } from '@/cycle/RestingRing';
import { restingTexts } from '@/cycle/restingTexts';
import { useLanguage } from '@/i18n/LanguageProvider';
import { isCyclePaused } from '@/prediction/cyclePause';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Touchable } from '@/ui/controls/Touchable';
import { Badge } from '@/ui/display/Badge';
import { Card } from '@/ui/display/Card';
import { Glow } from '@/ui/display/Glow';
import { FittedLine } from '@/ui/text/FittedLine';
import { Label } from '@/ui/text/Label';
import type { HomeCycle } from '../homeData';
import { PhaseChips } from './PhaseChips';
import type { Navigate } from './pieces';

/**
 * Both rings take this size, so the request stays the same when a cycle pauses or resumes.
 */
const RING_SIZE = 220;

type CycleHeroProps = Navigate & { cycle: HomeCycle; onLogPeriod: () => void };

export function CycleHero({ cycle, onNavigate, onLogPeriod }: CycleHeroProps) {
  const { prediction } = cycle;
  const { isLate, isPeriodActive, phaseDisplayName, phaseDescription } = prediction;
  const { language, pick } = useLanguage();
  const { colors, isDark } = useTheme();
  const { cardPadding, isSmallPhone } = useResponsiveLayout();
  // This value is also the flag for the paused layout: undefined means an active cycle, and the
  // JSX below tests it rather than asking isCyclePaused again.
  const resting = isCyclePaused(cycle) ? restingTexts(cycle.profile, cycle.hasPeriods)[language] : undefined;
  // While late, the phase's name is a message that wouldn't end the sentence.
  const phase = isLate ? pick('Current Cycle', 'मौजूदा चक्र') : phaseDisplayName;

  // The small line and the heading form one sentence, so they must change together. English reads
  // "YOU'RE IN YOUR" and then the phase; Hindi needs its verb after the phase, hence the longer
  // second argument. The description falls from the resting text to the phase text to a general
  // tip, and || makes an empty string fall through as well. Resting text has no line limit, while
  // the other texts stop at three lines.
  return (
    <Card className="gap-3 rounded-[28px]" style={{ padding: cardPadding }}>
      <Glow color={colors.primary} opacity={isDark ? 0.2 : 0.11} />
      <View>
        <View className="flex-row items-center gap-2">
          <FittedLine className="flex-1 text-[11px] font-bold leading-4 tracking-wider text-muted-foreground">
            {resting ? pick('YOUR CYCLE', 'आपका चक्र') : pick("YOU'RE IN YOUR", 'आप अपने')}
          </FittedLine>
          <Touchable hitSlop={10} onPress={() => onNavigate('PartnerSharing')}>
            <Badge label={pick('Partner Care', 'पार्टनर केयर')} icon={HeartHandshake} className="py-1" />
          </Touchable>
        </View>
        <FittedLine role="heading" className="text-xl font-extrabold leading-[30px]">
          {resting?.title ?? pick(phase, `${phase} में हैं`)}
        </FittedLine>
      </View>
      {resting ? (
        <RestingRing size={RING_SIZE} caption={resting.inRing} />
      ) : (
        <>
          <CycleRing prediction={prediction} size={RING_SIZE} showPhaseBadge={false} hideButton />
          <PhaseChips />
        </>
      )}
      <Label
        numberOfLines={resting ? undefined : 3}
        className="text-center text-[13px] font-medium leading-5"
        style={{ color: colors.textSecondary }}
      >
        {resting?.description ||
          phaseDescription ||
          pick(
            'Support your body with rest, nourishment, and hydration.',
            'अपने चक्र चरण के अनुसार ऊर्जा और खानपान का ध्यान रखें।',
          )}
      </Label>
      <Button
        label={
          isPeriodActive
            ? pick('Update Period Log', 'पीरियड रिकॉर्ड अपडेट करें')
            : pick('Log Period / Symptoms', 'पीरियड / लक्षण दर्ज करें')
        }
        icon={isPeriodActive ? Pencil : Plus}
        variant={isLate ? 'destructive' : 'primary'}
        size="lg"
        className="px-2"
        labelClassName={isSmallPhone ? 'text-[13px]' : 'text-[15px]'}
        onPress={() => onLogPeriod()}
      />
    </Card>
  );
}
