/*
 * Lays the games out as rows of cards that enter one after another, and reports the id of a
 * pressed card through onOpenGame. Names, texts and colours come from the registry, while the line
 * at the foot of a card comes from the player's own data through bestsOf.
 */
import { ChevronRight } from 'lucide-react-native';
import { View } from 'react-native';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Badge } from '@/ui/display/Badge';
import { Card } from '@/ui/display/Card';
import { Glow } from '@/ui/display/Glow';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { Animated3DPressCard } from '@/ui/motion/Animated3DPressCard';
import { FittedLine } from '@/ui/text/FittedLine';
import { Label } from '@/ui/text/Label';
import { useGameColors } from '../gameColors';
import { GAME_IDS, GAME_REGISTRY, type GameId } from '../gameRegistry';
import { GameIcon } from './GameIcon';
import { bestsOf, type HubData } from './hubData';

/**
 * Split once at load, as the ids are fixed. The last slice is open-ended, so a game added to the
 * registry's ids lands in the third row rather than vanishing.
 */
const ROWS = [GAME_IDS.slice(0, 2), GAME_IDS.slice(2, 4), GAME_IDS.slice(4)];

type GamesTabProps = { data: HubData; onOpenGame: (gameId: GameId) => void };

export function GamesTab(props: GamesTabProps) {
  // The delay grows with the row index: 80, 150 and 220 for the three rows. The joined ids make a
  // stable key because no two rows share a game.
  return (
    <View className="gap-3">
      {ROWS.map((row, nth) => (
        <Animated3DEntrance key={row.join()} delay={80 + 70 * nth} distance={14} className="flex-row gap-3">
          {row.map((gameId) => (
            <GameCard key={gameId} gameId={gameId} {...props} />
          ))}
        </Animated3DEntrance>
      ))}
    </View>
  );
}

/**
 * The whole card is one press target and is announced by the game's name, so the chevron is just
 * an ornament and has no handler.
 */
function GameCard({ gameId, data, onOpenGame }: GamesTabProps & { gameId: GameId }) {
  const { pick, language } = useLanguage();
  const { colors } = useTheme();
  const { shade, ink } = useGameColors();
  const game = GAME_REGISTRY[gameId];
  const name = pick(game.name, game.nameHi);
  // May be empty. The ternary below then renders null, since React Native rejects a bare string,
  // even an empty one, placed directly in a View.
  const badge = pick(game.badgeEn, game.badgeHi);
  // The text, badge and chevron use the accent after ink has adapted it, while the glow takes the
  // raw accent because nothing has to be read from it.
  const color = ink(game.accentColor);

  return (
    <Animated3DPressCard accessibilityLabel={name} containerStyle={{ flex: 1 }} onPress={() => onOpenGame(gameId)}>
      <Card className="grow gap-2 rounded-[28px] p-3">
        <Glow color={game.accentColor} opacity={0.14} />
        <View className="flex-row flex-wrap items-start justify-between gap-1">
          <GameIcon gameId={gameId} />
          {badge ? <Badge size="sm" tone={color} label={badge} /> : null}
        </View>
        <View className="grow gap-0.5">
          <Label className="font-extrabold">{name}</Label>
          <Label className="text-xs leading-[17px]" style={{ color: colors.textSecondary }}>
            {pick(game.description, game.descriptionHi)}
          </Label>
        </View>
        <View
          className="flex-row items-center rounded-full border py-1 pl-2.5 pr-1.5"
          style={{ backgroundColor: shade(game.bgLight, '#2B1A28'), borderColor: shade('#FCE7F3', '#4A2A44') }}
        >
          <View className="flex-1">
            <FittedLine className="text-xs font-bold leading-[18px]" style={{ color }}>
              {bestsOf(gameId, data, language).badge}
            </FittedLine>
          </View>
          <ChevronRight size={14} color={color} />
        </View>
      </Card>
    </Animated3DPressCard>
  );
}
