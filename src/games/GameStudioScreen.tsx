import { RotateCcw } from 'lucide-react-native';
import { type ComponentType, useState } from 'react';
import { View } from 'react-native';
import { AdMobBannerCard } from '@/ads/AdMobBannerCard';
import { isOwnKey } from '@/base/guards';
import type { ScreenNavigationProps } from '@/base/routeNames';
import { formatClock } from '@/base/timeFormats';
import { useLanguage } from '@/i18n/LanguageProvider';
import { MiravelIconButton } from '@/ui/controls/MiravelIconButton';
import { type Clock, useClock, useSeconds } from '@/ui/lifecycle/clock';
import { useToast } from '@/ui/overlays/useToast';
import { Page, type PageProps } from '@/ui/page/Page';
import { MemoryBloomGame } from './bloom/MemoryBloomGame';
import { BreathingGardenGame } from './breathing/BreathingGardenGame';
import { BubblePopperGame } from './bubbles/BubblePopperGame';
import { Cycle2048Game } from './cycle2048/Cycle2048Game';
import { FlowerMemoryGame } from './flowers/FlowerMemoryGame';
import { GAME_REGISTRY, type GameId } from './gameRegistry';
import { LanternMatrixGame } from './lanterns/LanternMatrixGame';
import { type GameProps, useColumnWidth } from './play/Stage';
import { ShowErrorContext } from './play/useFinish';

/** Each has a folder: pure rules, the component that plays them, and its pieces. `play/` holds what all of them share. */
const GAMES: Record<GameId, ComponentType<GameProps>> = {
  cycle_2048: Cycle2048Game,
  lantern_matrix: LanternMatrixGame,
  bubbles: BubblePopperGame,
  flower_match: FlowerMemoryGame,
  breathing: BreathingGardenGame,
  memory_bloom: MemoryBloomGame,
};

type StudioProps = Pick<ScreenNavigationProps, 'gameId' | 'onBack'>;

/** A link may change the game while one is open: the new one starts with a clock of its own. */
export function GameStudioScreen(props: StudioProps) {
  return <Studio key={props.gameId} {...props} />;
}

function Studio({ gameId, onBack }: StudioProps) {
  const { pick } = useLanguage();
  const toast = useToast();
  const clock = useClock();
  const width = useColumnWidth();
  const [restarts, setRestarts] = useState(0);
  const [isGestureActive, setGestureActive] = useState(false);
  const entry = isOwnKey(GAME_REGISTRY, gameId) ? GAME_REGISTRY[gameId] : undefined;
  const Game = entry && GAMES[entry.id];

  function restart() {
    setRestarts(restarts + 1);
    setGestureActive(false);
    clock.reset();
  }

  return (
    <TimedPage
      clock={clock}
      title={entry ? pick(entry.name, entry.nameHi) : pick('Game Studio', 'गेम स्टूडियो')}
      onBack={onBack}
      backLabel={pick('Back', 'पीछे जाएं')}
      rightSlot={
        <MiravelIconButton
          icon={RotateCcw}
          accessibilityLabel={pick('Restart Game', 'पुनः प्रारंभ करें')}
          className="-m-0.5"
          onPress={restart}
        />
      }
      toast={toast}
      scrollEnabled={!isGestureActive}
      bottomSpace={40}
      className="items-center gap-10"
    >
      <ShowErrorContext value={toast.error}>
        {Game && <Game key={restarts} onExitGame={onBack} onGestureActiveChange={setGestureActive} />}
      </ShowErrorContext>
      <View className="mt-auto" style={{ width }}>
        <AdMobBannerCard networkOnly compact slotWidth={width} />
      </View>
    </TimedPage>
  );
}

/** Apart from the screen, so that a tick leaves the page's children as they are. */
function TimedPage({ clock, ...page }: PageProps & { clock: Clock }) {
  return <Page {...page} subtitle={formatClock(useSeconds(clock))} />;
}
