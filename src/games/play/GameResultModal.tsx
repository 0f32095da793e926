/*
 * Shows how a game ended in a sheet with a title, a trophy, a score card, unlocked achievements
 * and two buttons. It opens only when it is visible and has a result, so a parent may leave it
 * visible and let the result decide. The result is passed down whole; optional parts that are
 * missing drop out or give way to general texts. The sheet keeps no state: playing again and going
 * back are callbacks, and it is the parent who clears the result or hides the sheet.
 */
import { Award, Clock, Flame, RotateCw, Sparkles } from 'lucide-react-native';
import { useWindowDimensions, View } from 'react-native';
import { dayCount } from '@/base/text';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { useAccent } from '@/theme/useAccent';
import { Button } from '@/ui/controls/Button';
import { CloseButton } from '@/ui/controls/CloseButton';
import { Badge } from '@/ui/display/Badge';
import { Divider } from '@/ui/display/Divider';
import { glyph } from '@/ui/display/glyphs';
import { Icon, type IconSource } from '@/ui/display/Icon';
import { IconTile } from '@/ui/display/IconTile';
import { Notice } from '@/ui/display/Notice';
import { useTone } from '@/ui/look/tones';
import { ActionsheetScrollView } from '@/ui/overlays/Actionsheet';
import { PlainSheet } from '@/ui/overlays/PlainSheet';
import { TitleRow } from '@/ui/overlays/sheet/TitleRow';
import { Label } from '@/ui/text/Label';
import { SectionTitle } from '@/ui/text/SectionTitle';
import { getAchievementIconName } from '../achievementCatalog';
import { AMBER, useGameColors } from '../gameColors';
import type { GameAchievement } from '../types';
import { TrophyBadge } from './TrophyBadge';

/** The game's own texts come in her language. */
export type GameResult = {
  title?: string;
  subtitle?: string;
  score: number;
  isPersonalBest?: boolean;
  /**
   * Gets its badge only when the game is not a personal best too; that badge takes precedence.
   */
  isHighScore?: boolean;
  /**
   * 0 counts as a value and gets a row. Leave the field out to have no row.
   */
  previousBest?: number;
  allTimeHigh?: number;
  primaryStatLabel?: string;
  primaryStatValue?: number | string;
  timeTakenFormatted?: string;
  xpEarned: number;
  streakDays?: number;
  unlockedAchievements?: GameAchievement[];
  /**
   * Adds the notice about the lost XP but does not touch the XP row, which prints `xpEarned` as
   * given. Whoever sets this must pass a matching number.
   */
  isUnsaved?: boolean;
};

type Actions = {
  /**
   * `Summary` calls this and `onBackToGames` through arrow functions, so the press event never
   * reaches them as an argument.
   */
  onPlayAgain: () => void;
  /** Also every other way of closing the sheet. */
  onBackToGames: () => void;
};

/** The handle, the title and the two buttons. */
const FRAME_HEIGHT = 230;

type ResultProps = Actions & {
  visible: boolean;
  result?: GameResult;
  /** The game ends by a move, not by a button: she may already be tapping at the next. */
  comesUnasked?: boolean;
};

export function GameResultModal({ visible, result, comesUnasked, ...actions }: ResultProps) {
  // `Summary` is mounted only with a result, so the parts below can rely on one and need no check
  // of their own.
  return (
    <PlainSheet
      comesUnasked={comesUnasked}
      isOpen={visible && result !== undefined}
      onClose={actions.onBackToGames}
      className="max-w-[520px] gap-0 self-center px-5"
    >
      {result && <Summary result={result} {...actions} />}
    </PlainSheet>
  );
}

function Summary({ result, onPlayAgain, onBackToGames }: Actions & { result: GameResult }) {
  const { pick } = useLanguage();
  // Comes from a hook so that the height limit below follows a rotation or a resized window.
  const { height } = useWindowDimensions();
  // Without achievements the list is empty, and the length check then leaves out the heading as
  // well.
  const { unlockedAchievements = [] } = result;

  // The scrolling part may take 54% of the window, or less where the frame needs the room: a
  // height of 800 gives min(432, 474) = 432, and 600 gives min(324, 298) = 298. The title and the
  // buttons stand outside it, so they stay in place on a small screen while the results scroll.
  return (
    <>
      <TitleRow
        title={result.title ?? pick('Game Complete!', 'गेम पूरा हुआ!')}
        subtitle={result.subtitle ?? pick('Great job! You played mindfully.', 'शानदार प्रदर्शन! आपने बहुत अच्छा किया।')}
      >
        <CloseButton onPress={() => onBackToGames()} />
      </TitleRow>
      <ActionsheetScrollView
        tabIndex={0}
        showsVerticalScrollIndicator={false}
        style={{ maxHeight: Math.min(0.54 * height, 0.88 * height - FRAME_HEIGHT) }}
        contentContainerClassName="gap-3 pb-3 pt-4"
      >
        <TrophyBadge result={result} />
        {result.isUnsaved && (
          <Notice
            tone="destructive"
            message={pick(
              "This game couldn't be saved, so it earned no XP.",
              'यह गेम सहेजा नहीं जा सका, इसलिए XP नहीं मिला।',
            )}
          />
        )}
        <ScoreCard result={result} />
        {unlockedAchievements.length > 0 && (
          <SectionTitle>{pick('Achievements Unlocked', 'उपलब्धियां अनलॉक हुईं')}</SectionTitle>
        )}
        {unlockedAchievements.map((achievement) => (
          <Unlocked key={achievement.id} achievement={achievement} />
        ))}
      </ActionsheetScrollView>
      <Divider className="w-full" />
      <View className="mt-auto w-full gap-2 pt-3">
        <Button size="lg" icon={RotateCw} label={pick('Play Again', 'पुनः खेलें')} onPress={() => onPlayAgain()} />
        <Button variant="outline" label={pick('Back to Games', 'गेम्स पर वापस जाएं')} onPress={() => onBackToGames()} />
      </View>
    </>
  );
}

function ScoreCard({ result }: { result: GameResult }) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const { shade } = useGameColors();
  const { strong, text } = useTone();
  // A missing streak counts as 0, and 0 days hide the row.
  const { isPersonalBest, isHighScore, primaryStatLabel, timeTakenFormatted, streakDays = 0 } = result;
  // The result knows the high from before this game.
  const allTimeHigh = result.allTimeHigh === undefined ? undefined : Math.max(result.allTimeHigh, result.score);

  // A `Row` without a value removes itself, so optional figures are passed on unchecked, and an
  // empty time is turned into undefined for the same end. The streak is tested with `> 0` because
  // that yields `false`, which draws nothing; a bare 0 would be rendered as text outside a text
  // element, which React Native does not allow.
  return (
    <View className="gap-2 rounded-3xl px-4 py-3" style={{ backgroundColor: colors.cardSecondary }}>
      <View className="flex-row items-center gap-2">
        <Award size={20} color={strong} />
        <Label className="flex-1 text-base font-bold">{pick('Score', 'स्कोर')}</Label>
        <View className="items-end">
          <Label className="text-3xl font-extrabold" style={{ color: text }}>
            {result.score}
          </Label>
          {isPersonalBest && <Badge variant="solid" label={pick('New Personal Best!', 'नया रिकॉर्ड!')} />}
          {!isPersonalBest && isHighScore && (
            <Badge variant="solid" tone={AMBER} label={pick('New High Score!', 'हाई स्कोर!')} />
          )}
        </View>
      </View>
      <Row label={pick('Previous Best', 'पिछला रिकॉर्ड')} value={result.previousBest} />
      <Row label={pick('All-Time High', 'सर्वश्रेष्ठ हाई स्कोर')} value={allTimeHigh} />
      {primaryStatLabel ? <Row label={primaryStatLabel} value={result.primaryStatValue} /> : null}
      <Row icon={Clock} label={pick('Time Taken', 'समय लगा')} value={timeTakenFormatted || undefined} />
      <Divider />
      <Row icon={Sparkles} color={text} label={pick('XP Earned', 'XP प्राप्त हुआ')} value={`+${result.xpEarned} XP`} />
      {streakDays > 0 && (
        <Row
          icon={Flame}
          color={shade('#C2410C', '#FB923C')}
          label={pick('Current Streak', 'वर्तमान स्ट्रीक')}
          value={pick(dayCount(streakDays), `${streakDays} दिन`)}
        />
      )}
    </View>
  );
}

type RowProps = { label: string; value: number | string | undefined; icon?: IconSource; color?: string };

function Row({ label, value, icon, color }: RowProps) {
  // The hook stands before the early return, because React needs the same hooks on every render
  // even if the value comes and goes.
  const { colors } = useTheme();
  // Only undefined hides the row, so a previous best of 0 is still shown.
  if (value === undefined) return null;
  // `accessible` joins label and value into one element, so a screen reader speaks them together.
  // A given colour applies to the icon and the value, while the label keeps the secondary colour.
  return (
    <View accessible className="flex-row items-center gap-1.5">
      <Icon icon={icon} size={14} color={color ?? colors.textSecondary} />
      <Label className="flex-1 text-[13px] leading-5" style={{ color: colors.textSecondary }}>
        {label}
      </Label>
      <Label className="font-bold" style={{ color: color ?? colors.textPrimary }}>
        {value}
      </Label>
    </View>
  );
}

function Unlocked({ achievement }: { achievement: GameAchievement }) {
  const { pick } = useLanguage();
  const { colors } = useTheme();
  const { tint } = useAccent();
  const { shade } = useGameColors();
  const { text } = useTone();
  // The background and the border are a weak and a stronger tint of the same accent. The icon is
  // looked up by the achievement's id, whereas its texts come from the achievement itself in both
  // languages.
  return (
    <View
      accessible
      className="flex-row items-center gap-3 rounded-2xl border p-2.5"
      style={{ backgroundColor: tint(shade(0.07, 0.16)), borderColor: tint(0.35) }}
    >
      <IconTile icon={glyph(getAchievementIconName(achievement.id))} size={36} background={colors.primaryLight} />
      <View className="flex-1">
        <Label className="font-bold" style={{ color: text }}>
          {pick(achievement.title, achievement.titleHi)}
        </Label>
        <Label className="text-xs leading-[18px]" style={{ color: colors.textSecondary }}>
          {pick(achievement.description, achievement.descriptionHi)}
        </Label>
      </View>
    </View>
  );
}
