/*
 * Turns the shown cycle into a small grid of cards. `statTilesOf` decides which tiles exist and
 * writes their texts; the code here splits them into rows and adds icon and colours by tile id.
 * What isn't shown has no tile in the list, so the others close up and leave no hole.
 */
import { CalendarHeart, HeartPulse, Smile, Sparkle } from 'lucide-react-native';
import { View } from 'react-native';
import { usePhasePalette } from '@/cycle/cycleColors';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { IconTile } from '@/ui/display/IconTile';
import { PanelCard } from '@/ui/display/PanelCard';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { FittedLine } from '@/ui/text/FittedLine';
import { Label } from '@/ui/text/Label';
import type { ShownCycle } from '../shownCycle';
import { type PartnerStatTile, statTilesOf } from './liveTexts';

/** Two to a row; a lone one takes all of it. */
export function StatTiles({ shown }: { shown: ShownCycle }) {
  const tiles = statTilesOf(shown, useLanguage().language);
  // Two slices are enough because there are four tiles at most, one for each id. Three tiles give
  // rows of 2 and 1; two give a single row, as the filter drops the empty second one. A fifth tile
  // would make the second row three wide.
  const rows = [tiles.slice(0, 2), tiles.slice(2)].filter((row) => row.length > 0);
  if (rows.length === 0) return null;
  return (
    <Animated3DEntrance delay={100} distance={16} className="gap-3">
      {rows.map((row) => (
        <View key={row[0]?.id} className="flex-row gap-3">
          {row.map((tile) => (
            <Tile key={tile.id} {...tile} isFertile={tile.id === 'fertility' && shown.fertility?.isFertile} />
          ))}
        </View>
      ))}
    </Animated3DEntrance>
  );
}

function Tile({ id, label, value, hint, isFertile }: PartnerStatTile & { isFertile?: boolean }) {
  const { colors, theme } = useTheme();
  const { period, ovulation, pms } = usePhasePalette();
  const { destructiveLight, purpleLight, info, infoLight, warningLight } = theme.semantics;
  // The table is built inside the component because its colours come from hooks. It needs an entry
  // for each id of `PartnerStatTile`: under strict type checks, a new id without one fails to
  // compile at the lookup.
  const { icon, tintColor, bgColor, borderColor } = {
    nextPeriod: {
      icon: CalendarHeart,
      tintColor: period.stroke,
      bgColor: destructiveLight,
      borderColor: period.border,
    },
    fertility: { icon: Sparkle, tintColor: ovulation.stroke, bgColor: purpleLight, borderColor: ovulation.border },
    mood: { icon: Smile, tintColor: info, bgColor: infoLight, borderColor: colors.border },
    symptoms: { icon: HeartPulse, tintColor: pms.stroke, bgColor: warningLight, borderColor: pms.border },
  }[id];

  // `accessible` groups the card, so a screen reader treats label, value and hint as one element.
  return (
    <PanelCard accessible className="min-w-0 flex-1 gap-0.5" style={{ borderColor }}>
      <View className="mb-1.5 flex-row items-center gap-2">
        <IconTile icon={icon} tone={tintColor} background={bgColor} size={28} />
        <FittedLine className="flex-1 text-xs font-semibold leading-[18px]" style={{ color: colors.textSecondary }}>
          {label}
        </FittedLine>
      </View>
      <FittedLine className="text-lg font-extrabold" style={isFertile && { color: ovulation.text }}>
        {value}
      </FittedLine>
      {hint ? (
        <Label numberOfLines={2} className="text-xs leading-[18px] text-muted-foreground">
          {hint}
        </Label>
      ) : null}
    </PanelCard>
  );
}
