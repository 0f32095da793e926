/*
 * Draws the icon of a game, either bare or on a tile tinted with the game's registry colours.
 */
import { Binary, Brain, Droplet, Layers, Sparkles, Wind } from 'lucide-react-native';
import { isOwnKey } from '@/base/guards';
import { Icon } from '@/ui/display/Icon';
import { IconTile } from '@/ui/display/IconTile';
import { useGameColors } from '../gameColors';
import { GAME_REGISTRY, type GameId } from '../gameRegistry';

const ICONS = {
  cycle_2048: Layers,
  lantern_matrix: Binary,
  bubbles: Droplet,
  flower_match: Sparkles,
  breathing: Wind,
  memory_bloom: Brain,
};

/**
 * Takes a plain string, so the own-key check must come before the lookup: an unknown id, or an
 * inherited name such as "toString", gives undefined.
 */
export const renderGameIcon = (gameId: string, size: number, color: string) =>
  isOwnKey(ICONS, gameId) ? <Icon icon={ICONS[gameId]} size={size} color={color} /> : undefined;

/** A game's icon on its tint. */
export function GameIcon({ gameId, size = 40 }: { gameId: GameId; size?: number }) {
  const { shade, ink } = useGameColors();
  // The icon is half the tile, so the default 40 holds one of 20.
  const { accentColor, bgLight } = GAME_REGISTRY[gameId];
  return (
    <IconTile
      icon={renderGameIcon(gameId, size / 2, ink(accentColor))}
      size={size}
      tone={accentColor}
      background={shade<string | undefined>(bgLight, undefined)}
    />
  );
}
