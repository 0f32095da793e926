import { BatteryCharging, Heart, Smile, Sparkles } from 'lucide-react-native';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { roundHalfUp } from '@/base/rounding';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useResponsiveLayout } from '@/theme/responsive';
import { useTheme } from '@/theme/ThemeProvider';
import { hexWithAlpha } from '@/theme/themes';
import { Badge } from '@/ui/display/Badge';
import { Card } from '@/ui/display/Card';
import { Divider } from '@/ui/display/Divider';
import { Icon, type IconSource } from '@/ui/display/Icon';
import { ProgressBar } from '@/ui/display/ProgressBar';
import { useLegible } from '@/ui/look/legible';
import { Caption } from '@/ui/text/Caption';
import { Label } from '@/ui/text/Label';
import type { PetLevelProgress, PetState } from '../types';
import { AFFECTION_MILESTONES, COSMETIC_CATALOG } from '../wardrobe';

type StatLook = { icon: IconSource; color: string; fill: string; track: string };

const JOY: StatLook = { icon: Smile, color: '#D97706', fill: '#F59E0B', track: '#FEF3C7' };
const AFFECTION: StatLook = { icon: Heart, color: '#E11D48', fill: '#E11D48', track: '#FFE4E6' };
const ENERGY: StatLook = { icon: BatteryCharging, color: '#059669', fill: '#10B981', track: '#D1FAE5' };
const XP_TRACK = '#F3E8EF';

const NAP_BELOW_ENERGY = 35;
const LAST_UNLOCK_LEVEL = Math.max(
  ...COSMETIC_CATALOG.map(({ unlockRule }) => (unlockRule.type === 'level' ? unlockRule.threshold : 0)),
);

type PetStatBarsProps = { petState: PetState; levelProgress: PetLevelProgress; accentColor: string };

export function PetStatBars({ petState, levelProgress, accentColor }: PetStatBarsProps) {
  return (
    <Card className="gap-0 rounded-3xl p-0">
      <View className="rounded-t-[23px] p-4" style={{ backgroundColor: hexWithAlpha(accentColor, 0.05) }}>
        <Experience progress={levelProgress} color={accentColor} />
      </View>
      <View className="gap-3.5 p-4">
        <Joy happiness={petState.happiness} />
        <Divider />
        <Affection points={petState.affectionPoints} />
        <Divider />
        <Energy energy={petState.energy} />
      </View>
    </Card>
  );
}

function Experience({ progress, color }: { progress: PetLevelProgress; color: string }) {
  const { pick } = useLanguage();
  const legible = useLegible();
  const { level, totalXp, xpIntoCurrentLevel, xpNeededForNextLevel, progressPercent } = progress;
  const total = pick(`${totalXp} total XP`, `कुल ${totalXp} XP`);
  const promise = pick('Unlocks more cosmetics as you grow together', `स्तर ${level + 1} पर नई चीज़ें अनलॉक होंगी`);
  return (
    <Stat
      look={{ icon: Sparkles, color, fill: color, track: XP_TRACK }}
      title={pick(`Level ${level} • Experience`, `स्तर ${level} • अनुभव`)}
      percent={progressPercent}
      caption={level < LAST_UNLOCK_LEVEL ? `${total} • ${promise}` : total}
    >
      <Badge
        label={`${xpIntoCurrentLevel}/${xpNeededForNextLevel} XP`}
        tone={legible(color)}
        style={{ backgroundColor: hexWithAlpha(color, 0.1) }}
      />
    </Stat>
  );
}

function Joy({ happiness }: { happiness: number }) {
  const { pick } = useLanguage();
  return (
    <Stat
      look={JOY}
      title={pick('Companion Joy', 'पालतू की खुशी')}
      percent={happiness}
      caption={pick(
        "Reflects your pet's playful cheer only — never a measure of your own mood.",
        'यह सिर्फ़ आपके पालतू की चंचल खुशी है — आपके अपने मूड का पैमाना कभी नहीं।',
      )}
    />
  );
}

function Affection({ points }: { points: number }) {
  const { pick } = useLanguage();
  const { isSmallPhone } = useResponsiveLayout();
  const next = AFFECTION_MILESTONES.find((milestone) => milestone.points > points);
  return (
    <Stat
      look={AFFECTION}
      title={pick('Affection Bond', 'स्नेह का बंधन')}
      percent={next ? roundHalfUp((100 * points) / next.points) : 100}
      value={next && !isSmallPhone ? `${points} / ${next.points}` : pick(`${points} pts`, `${points} अंक`)}
      caption={
        next
          ? pick(`Next milestone (${next.points}): ${next.titleEn}`, `अगला पड़ाव (${next.points}): ${next.titleHi}`)
          : pick('All affection milestones reached together!', 'स्नेह के सारे पड़ाव साथ मिलकर पूरे हुए!')
      }
    />
  );
}

function Energy({ energy }: { energy: number }) {
  const { pick } = useLanguage();
  const caption =
    energy < NAP_BELOW_ENERGY
      ? pick(
          'Ready for a cozy nap — energy restores calmly whenever you rest or step away.',
          'प्यारी सी झपकी का समय — आराम करने या कुछ देर दूर रहने पर ऊर्जा लौट आती है।',
        )
      : pick(
          'Energy naturally refills while resting or taking breaks.',
          'आराम या विराम के दौरान ऊर्जा अपने आप भर जाती है।',
        );
  return <Stat look={ENERGY} title={pick('Rest & Energy', 'आराम और ऊर्जा')} percent={energy} caption={caption} />;
}

type StatProps = {
  look: StatLook;
  title: string;
  percent: number;
  /** In place of the percentage; so are the children. */
  value?: string;
  caption: string;
  children?: ReactNode;
};

function Stat({ look, title, percent, value, caption, children }: StatProps) {
  const { isDark } = useTheme();
  const legible = useLegible();
  return (
    <View className="gap-2">
      <View className="flex-row items-center gap-2">
        <Icon icon={look.icon} size={17} color={look.color} />
        <Label className="flex-1 font-bold">{title}</Label>
        {children ?? (
          <Label className="font-extrabold" style={{ color: legible(look.color) }}>
            {value ?? `${percent}%`}
          </Label>
        )}
      </View>
      <ProgressBar
        accessibilityLabel={title}
        value={percent}
        tone={look.fill}
        style={{ backgroundColor: isDark ? hexWithAlpha('#FFFFFF', 0.1) : look.track }}
      />
      <Caption>{caption}</Caption>
    </View>
  );
}
