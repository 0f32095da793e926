/*
 * Draws two pieces that report cards are put together from: an animated card with an optional
 * title row, and a strip of captioned figures. Neither keeps state, so what shows follows from the
 * props and, in the strip, the theme's colours. The card takes any node as its body, so a strip
 * can be handed to it as a child.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { cn } from '@/ui/look/cn';
import { Animated3DEntrance } from '@/ui/motion/Animated3DEntrance';
import { FittedLine } from '@/ui/text/FittedLine';
import { Heading } from '@/ui/text/Heading';
import { CardSurface } from '../CardSurface';

/**
 * Shared by all cards, so that one differs from the next in its delay alone.
 */
const RISE = 12;

type ReportCardProps = { delay: number; title?: string; badge?: ReactNode; action?: ReactNode; children: ReactNode };

/**
 * The badge and the action live inside the title row, so without a title, or with an empty one,
 * neither is drawn. The title and badge wrap together in the stretching part, which keeps the
 * action at the far end.
 */
export function ReportCard({ delay, title, badge, action, children }: ReportCardProps) {
  return (
    <Animated3DEntrance delay={delay} distance={RISE}>
      <CardSurface>
        {title ? (
          <View className="flex-row items-center gap-2">
            <View className="flex-1 flex-row flex-wrap items-center gap-x-2">
              <Heading size="sm" aria-level={2} className="shrink font-extrabold">
                {title}
              </Heading>
              {badge}
            </View>
            {action}
          </View>
        ) : null}
        {children}
      </CardSurface>
    </Animated3DEntrance>
  );
}

/**
 * The caption doubles as the React key, so it must be unique within one row. A missing colour
 * falls back to the theme's primary text colour.
 */
type Figure = { caption: string; value: string | number; color?: string };

/** Figures side by side on one strip. In a narrow column a text shrinks rather than breaks. */
export function FigureRow({ figures, captionsAbove = false }: { figures: Figure[]; captionsAbove?: boolean }) {
  const { colors } = useTheme();
  // The value comes first in the tree either way; captionsAbove merely reverses the column. The
  // border is skipped at index 0, so three figures get two dividers.
  return (
    <View className="flex-row rounded-2xl py-3" style={{ backgroundColor: colors.cardSecondary }}>
      {figures.map(({ caption, value, color = colors.textPrimary }, index) => (
        <View
          key={caption}
          accessible
          className={cn('flex-1 px-1', captionsAbove && 'flex-col-reverse', index > 0 && 'border-l')}
          style={{ borderColor: colors.border }}
        >
          <FittedLine className="text-center text-[17px] font-extrabold leading-[26px]" style={{ color }}>
            {value}
          </FittedLine>
          <FittedLine
            className="text-center text-[11px] font-semibold leading-[18px]"
            style={{ color: colors.textSecondary }}
          >
            {caption}
          </FittedLine>
        </View>
      ))}
    </View>
  );
}
