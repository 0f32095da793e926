/*
 * Shows a sheet of lantern chapters grouped by grid size, each chapter a row with its title and
 * par. The sheet keeps no state of its own: the parent says whether it is open, which chapter is
 * being played and which are cleared, and hears of a choice or a close through callbacks. A press
 * on a row only reports the chapter, so closing the sheet after a choice is up to the parent.
 */
import { Check, CircleCheck } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { useAccent } from '@/theme/useAccent';
import { Touchable } from '@/ui/controls/Touchable';
import { inkOn } from '@/ui/look/tones';
import { MiravelBottomSheet } from '@/ui/overlays/MiravelBottomSheet';
import { Label } from '@/ui/text/Label';
import { SectionTitle } from '@/ui/text/SectionTitle';
import { useGameColors } from '../gameColors';
import { LANTERN_CHAPTERS, type LanternChapter } from '../puzzles/lanternChapters';

/**
 * Each size picks its chapters out of `LANTERN_CHAPTERS`. A chapter of a size not listed here
 * would not appear in the sheet.
 */
const GROUPS = [
  { size: 3, en: '3×3 Grid — Beginner', hi: '3×3 ग्रिड — परिचयात्मक' },
  { size: 4, en: '4×4 Grid — Intermediate', hi: '4×4 ग्रिड — मध्यम' },
  { size: 5, en: '5×5 Grid — Master', hi: '5×5 ग्रिड — विशेषज्ञ' },
];

type ChapterPickerProps = {
  visible: boolean;
  /**
   * Must be the very object from `LANTERN_CHAPTERS`, because rows compare by identity. An equal
   * copy would mark no row as current.
   */
  current: LanternChapter;
  /**
   * Holds chapter numbers, not positions in the list.
   */
  cleared: number[];
  /**
   * Gets the position in the whole of `LANTERN_CHAPTERS`, not within a size group: if three 3×3
   * chapters stood first, the first 4×4 row would report 3, not 0.
   */
  onChoose: (index: number) => void;
  onClose: () => void;
};

export function ChapterPicker({ visible, current, cleared, onChoose, onClose }: ChapterPickerProps) {
  const { pick } = useLanguage();
  return (
    <MiravelBottomSheet
      visible={visible}
      onClose={onClose}
      height="large"
      title={pick('Select Level & Grid', 'स्तर और ग्रिड चुनें')}
      subtitle={pick('3×3, 4×4 and 5×5 Matrix Chapters', '3×3, 4×4 और 5×5 मैट्रिक्स अध्याय')}
    >
      {GROUPS.map(({ size, en, hi }) => (
        <View key={size} className="gap-2">
          <SectionTitle>{pick(en, hi)}</SectionTitle>
          {LANTERN_CHAPTERS.filter((chapter) => chapter.size === size).map((chapter) => (
            <ChapterRow
              key={chapter.chapter}
              chapter={chapter}
              isCurrent={chapter === current}
              isCleared={cleared.includes(chapter.chapter)}
              onPress={() => onChoose(LANTERN_CHAPTERS.indexOf(chapter))}
            />
          ))}
        </View>
      ))}
    </MiravelBottomSheet>
  );
}

type ChapterRowProps = { chapter: LanternChapter; isCurrent: boolean; isCleared: boolean; onPress: () => void };

function ChapterRow({ chapter, isCurrent, isCleared, onPress }: ChapterRowProps) {
  const { pick } = useLanguage();
  const { colors, theme } = useTheme();
  const { accent, tint } = useAccent();
  const { shade } = useGameColors();
  const title = pick(chapter.titleEn, chapter.titleHi);
  const par = pick(`Par: ${chapter.parMoves} moves`, `लक्ष्य: ${chapter.parMoves} चालें`);
  // Puts the two icons at the end of the row into words for screen readers. A mark that does not
  // apply is `false` and is filtered out before the label is joined.
  const marks = [isCleared && pick('Cleared', 'पूरा हुआ'), isCurrent && pick('Current', 'मौजूदा')];

  return (
    <Touchable
      accessibilityLabel={[title, par, ...marks].filter(Boolean).join(', ')}
      className="flex-row items-center gap-3 rounded-2xl border p-2.5"
      style={{
        backgroundColor: isCurrent ? tint(shade(0.1, 0.22)) : colors.cardSecondary,
        borderColor: isCurrent ? accent : 'transparent',
      }}
      onPress={onPress}
    >
      <View
        className="h-9 w-9 items-center justify-center rounded-xl"
        style={{ backgroundColor: isCurrent ? accent : colors.card }}
      >
        <Label className="font-extrabold" style={{ color: isCurrent ? inkOn(accent) : colors.textPrimary }}>
          {chapter.chapter}
        </Label>
      </View>
      <View className="flex-1">
        <Label className="font-bold">{title}</Label>
        <Label className="text-xs leading-[18px]" style={{ color: colors.textSecondary }}>
          {par}
        </Label>
      </View>
      {isCleared && <CircleCheck size={18} color={theme.semantics.success} />}
      {isCurrent && <Check size={18} color={accent} />}
    </Touchable>
  );
}
