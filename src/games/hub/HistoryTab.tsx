/*
 * Lists the played sessions in the order they arrive, or a short note when there are none. The
 * parent passes in today, so all rows word their time against the same day rather than reading the
 * clock one by one.
 */
import { View } from 'react-native';
import type { DateKey } from '@/base/dates';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Card } from '@/ui/display/Card';
import { useTone } from '@/ui/look/tones';
import { Caption } from '@/ui/text/Caption';
import { Heading } from '@/ui/text/Heading';
import { Label } from '@/ui/text/Label';
import { GAME_REGISTRY } from '../gameRegistry';
import type { GameHistoryEntry } from '../types';
import { GameIcon } from './GameIcon';
import { whenPlayed } from './hubData';

/**
 * Entry ids serve as React keys and so must be unique within the list. Sorting or trimming has to
 * happen before the history gets here.
 */
export function HistoryTab({ history, today }: { history: GameHistoryEntry[]; today: DateKey }) {
  const { pick } = useLanguage();
  return (
    <Card className="gap-4 rounded-3xl">
      <Heading size="sm" aria-level={2} className="font-extrabold">
        {pick('Recent Game Sessions', 'हाल के गेम सत्र')}
      </Heading>
      {history.length === 0 && (
        <Caption className="text-[13px]">{pick('No games played yet.', 'अभी तक कोई गेम नहीं खेला गया।')}</Caption>
      )}
      {history.map((entry) => (
        <Session key={entry.id} entry={entry} today={today} />
      ))}
    </Card>
  );
}

/**
 * The row is a single accessible element, so a screen reader announces the name, XP, result and
 * time together.
 */
function Session({ entry, today }: { entry: GameHistoryEntry; today: DateKey }) {
  const { pick, language } = useLanguage();
  const { colors } = useTheme();
  const { text } = useTone();
  // The entry's game must still be in the registry, because destructuring a missing one would
  // throw. The score line further down appears when details is null or undefined; an empty details
  // string would be shown as it is.
  const { name, nameHi } = GAME_REGISTRY[entry.gameId];
  const muted = { color: colors.textSecondary };

  return (
    <View accessible className="flex-row items-center gap-3">
      <GameIcon gameId={entry.gameId} />
      <View className="flex-1">
        <View className="flex-row gap-2">
          <Label className="flex-1 font-bold">{pick(name, nameHi)}</Label>
          <Label className="text-[13px] font-extrabold" style={{ color: text }}>{`+${entry.xpEarned} XP`}</Label>
        </View>
        <View className="flex-row flex-wrap justify-between gap-x-2">
          <Label numberOfLines={1} className="text-xs leading-[18px]" style={muted}>
            {entry.details ?? `${pick('Score', 'स्कोर')}: ${entry.score}`}
          </Label>
          <Label className="text-xs leading-[18px]" style={muted}>
            {whenPlayed(entry, today, language)}
          </Label>
        </View>
      </View>
    </View>
  );
}
