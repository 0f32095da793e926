/*
 * Shows food and workout advice for a cycle phase, or an invitation to log a period when no phase
 * is known yet. PhaseCard looks its texts up by language and phase and lays them out by phone
 * size, then gives the food and workout lines to one Advice tile each. AwaitedPhaseCard shares the
 * portrait and glow but needs no guide. Neither card loads data: the phase comes in from the
 * parent.
 */
import { Droplet, Dumbbell, Utensils } from 'lucide-react-native';
import { Image, View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { useAccent } from '@/theme/useAccent';
import { Badge } from '@/ui/display/Badge';
import { Glow } from '@/ui/display/Glow';
import { Icon, type IconComponent } from '@/ui/display/Icon';
import { cn } from '@/ui/look/cn';
import { type Tone, useTone } from '@/ui/look/tones';
import { InfoParagraph } from '@/ui/page/SettingsPieces';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { CardSurface } from '../CardSurface';
import { type GuidedPhase, PHASE_GUIDES } from './phaseGuides';

const PORTRAIT = require('../../../assets/wellness/portrait.png');
/**
 * A radius of 40, half of 80, makes the square a circle. Both cards put the soft accent colour
 * behind the portrait.
 */
const DISC = { width: 80, height: 80, borderRadius: 40 };

export function PhaseCard({ phase }: { phase: GuidedPhase }) {
  const { pick, language } = useLanguage();
  const { accent, soft } = useAccent();
  const { isSmallPhone } = useResponsiveLayout();
  // The lookup has an entry for each GuidedPhase only. The results 'awaited', 'pregnancy' and
  // 'none' of loadGuidedPhase must be sorted out before this card is drawn.
  const guide = PHASE_GUIDES[language][phase];
  // Built once and placed by two opposite conditions, so it appears exactly once: beside the
  // portrait on a larger phone, across the full width below it on a small one.
  const description = <InfoParagraph>{guide.desc}</InfoParagraph>;

  return (
    <CardSurface>
      <Glow color={accent} opacity={0.12} />
      <Badge label={guide.phase} icon={Droplet} size={isSmallPhone ? 'sm' : 'md'} className="self-start" />
      <View className="-mt-1 flex-row gap-3">
        <View className="flex-1 justify-center gap-1.5">
          <Heading aria-level={2} className="font-extrabold">
            {guide.title}
          </Heading>
          {!isSmallPhone && description}
        </View>
        <Image aria-hidden source={PORTRAIT} style={[DISC, { backgroundColor: soft }]} />
      </View>
      {/* A small phone has no room for texts side by side. */}
      {isSmallPhone && description}
      <View className={isSmallPhone ? 'gap-2' : 'flex-row gap-2'}>
        <Advice icon={Utensils} title={pick('Best Foods', 'श्रेष्ठ पोषण')} text={guide.food} />
        <Advice icon={Dumbbell} tone="purple" title={pick('Ideal Workout', 'आदर्श व्यायाम')} text={guide.workout} />
      </View>
    </CardSurface>
  );
}

/**
 * Fits the 'awaited' result of loadGuidedPhase, for which PHASE_GUIDES has no entry.
 */
export function AwaitedPhaseCard() {
  const { pick } = useLanguage();
  const { accent, soft } = useAccent();
  return (
    <CardSurface className="flex-row items-center gap-3">
      <Glow color={accent} opacity={0.12} />
      <View className="flex-1 gap-1.5">
        <Heading aria-level={2} className="font-extrabold">
          {pick('At Your Own Pace', 'अपनी गति से')}
        </Heading>
        <InfoParagraph>
          {pick(
            'Once you log a period, food and movement for each phase appear here.',
            'पीरियड दर्ज करने पर हर चरण के लिए खान-पान और व्यायाम के सुझाव यहाँ दिखेंगे।',
          )}
        </InfoParagraph>
      </View>
      <Image aria-hidden source={PORTRAIT} style={[DISC, { backgroundColor: soft }]} />
    </CardSurface>
  );
}

/**
 * Being accessible as a whole, a tile is read out as one item, title and text together. Tiles
 * share the width only when they stand in a row; on a small phone they are stacked. The text is
 * cut after three lines, so guide texts have to stay short.
 */
function Advice({ icon, tone, title, text }: { icon: IconComponent; tone?: Tone; title: string; text: string }) {
  const { colors } = useTheme();
  const { isSmallPhone } = useResponsiveLayout();
  // The food tile passes no tone and gets the default of useTone.
  const { strong } = useTone(tone);
  return (
    <View
      accessible
      className={cn('gap-1 rounded-2xl p-2.5', !isSmallPhone && 'flex-1')}
      style={{ backgroundColor: colors.cardSecondary }}
    >
      <View className="flex-row items-center gap-1.5">
        <Icon icon={icon} size={15} color={strong} />
        <Label className="flex-1 text-xs font-bold leading-[18px]">{title}</Label>
      </View>
      <Label numberOfLines={3} className="text-xs leading-[18px]" style={{ color: colors.textSecondary }}>
        {text}
      </Label>
    </View>
  );
}
