import type { ReactNode } from 'react';
import { Image, type ImageProps, type ImageSourcePropType, View, type ViewProps } from 'react-native';
import { clamp } from '@/base/rounding';
import { useResponsiveLayout } from '@/theme/responsive';
import { useAccent } from '@/theme/useAccent';
import { Card } from '@/ui/display/Card';
import { cn } from '@/ui/look/cn';
import { useGameColors } from '../gameColors';

/** What the studio hands a game. */
export type GameProps = {
  onExitGame?: () => void;
  /** While a drag on the board is under way, the page doesn't scroll. */
  onGestureActiveChange?: (isActive: boolean) => void;
};

const WIDEST = 440;

export function useColumnWidth(): number {
  const { contentMaxWidth, pageHorizontalPadding } = useResponsiveLayout();
  return Math.min(WIDEST, contentMaxWidth - 2 * pageHorizontalPadding);
}

/** A board of many small pieces reaches into the page's margins. */
export function useWideStageWidth(widest = WIDEST): number {
  return clamp(useResponsiveLayout().contentMaxWidth - 16, 264, widest);
}

/** The column in which a game stands. */
export function Stage({ width, ...rest }: ViewProps & { width: number }) {
  return <View {...rest} className="gap-3" style={{ width }} />;
}

/** The style of a circle that clips its content. */
export const disc = (size: number) =>
  ({ width: size, height: size, borderRadius: size / 2, overflow: 'hidden' }) as const;

/** Covers its parent. A browser would give it the size of its file, were none said. */
export function Picture({ style, ...rest }: ImageProps) {
  return (
    <Image
      resizeMode="cover"
      fadeDuration={0}
      {...rest}
      style={[{ position: 'absolute', width: '100%', height: '100%' }, style]}
    />
  );
}

/** Draws a picture a little larger than its frame, so that no edge shows. */
export const BLEED = { transform: [{ scale: 1.04 }] };

type BoardCardProps = ViewProps & {
  scene: ImageSourcePropType;
  sceneLabel: string;
  sceneOpacity?: number;
  children: ReactNode;
};

/** The card under a game's pieces, with its scene shining through. */
export function BoardCard({
  scene,
  sceneLabel,
  sceneOpacity = 0.14,
  className,
  style,
  children,
  ...rest
}: BoardCardProps) {
  const { tint } = useAccent();
  const { shade } = useGameColors();
  return (
    <Card
      noSnow
      {...rest}
      className={cn('items-center gap-0 overflow-hidden rounded-3xl p-0 web:select-none', className)}
      style={[{ borderColor: tint(shade(0.2, 0.35)) }, style]}
    >
      <View pointerEvents="none" className="absolute inset-0" style={{ opacity: sceneOpacity + shade(0, 0.04) }}>
        <Picture source={scene} accessibilityLabel={sceneLabel} />
      </View>
      {children}
    </Card>
  );
}

/** Lays pieces of one size out in rows. */
export function PieceGrid({
  columns,
  size,
  gap,
  children,
}: {
  columns: number;
  size: number;
  gap: number;
  children: ReactNode;
}) {
  // The spare point keeps a row whole where the screen rounds its pixels.
  const width = columns * size + (columns - 1) * gap + 1;
  return (
    <View className="flex-row flex-wrap justify-center" style={{ width, gap }}>
      {children}
    </View>
  );
}
