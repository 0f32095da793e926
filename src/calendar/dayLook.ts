/*
 * Decides the colours, border and dot of a calendar day, without drawing anything. The status
 * gives a base look from the phase palette, and `dayLook` then replaces all of it for a selected
 * day or parts of it for today and for a record.
 */
import { WATER_COLOR } from '@/cycle/useLogPalette';
import type { DayStatus } from '@/prediction/types';
import { getCyclePhasePalette, getThemeColors, hexWithAlpha, type PhaseColorSet } from '@/theme/themes';

const CLEAR = 'transparent';
const WHITE = '#FFFFFF';

export type DayLook = {
  background: string;
  border: string;
  borderWidth: number;
  number: string;
  dot: string;
  isDotHollow: boolean;
};

export type DayFacts = { status: DayStatus; isSelected: boolean; isToday: boolean; hasRecord: boolean };

/**
 * Only the dark theme takes the dark palette; christmas gets the light one like the rest.
 */
function statusLook(status: DayStatus, themeMode: string): DayLook {
  const isDark = themeMode === 'dark';
  const { period, ovulation, pms } = getCyclePhasePalette(isDark);
  const filled = ({ softBg, border, text, stroke }: PhaseColorSet): DayLook => ({
    background: softBg,
    border,
    borderWidth: 1,
    number: text,
    dot: stroke,
    isDotHollow: false,
  });
  // A filled look with a fainter background made from the stroke. On light themes #E11D48 becomes
  // rgba(225, 29, 72, 0.08); on dark the caller's opacity counts.
  const tinted = (set: PhaseColorSet, opacityOnDark: number): DayLook => ({
    ...filled(set),
    background: hexWithAlpha(set.stroke, isDark ? opacityOnDark : 0.08),
    // The christmas theme's navy card shows through the tint, and the light palette's text can't be read on it.
    number: themeMode === 'christmas' ? set.border : set.text,
  });

  // There is no default, so under strict null checks a new status without a case won't compile.
  switch (status) {
    case 'period-logged':
      return filled(period);
    case 'period-predicted':
      return { ...tinted(period, 0.14), isDotHollow: true };
    case 'ovulation':
      return { ...filled(ovulation), isDotHollow: true };
    case 'fertile':
      return { ...tinted(ovulation, 0.12), borderWidth: 0 };
    case 'pms':
      return filled(pms);
    case 'normal':
      return plain(CLEAR, getThemeColors(themeMode).textPrimary, CLEAR);
  }
}

function plain(background: string, number: string, dot: string): DayLook {
  return { background, border: CLEAR, borderWidth: 0, number, dot, isDotHollow: false };
}

/** A day's place in the cycle, overlaid by the first that holds: it is selected, it is today, it has a record. */
export function dayLook({ status, isSelected, isToday, hasRecord }: DayFacts, themeMode: string): DayLook {
  const accent = getThemeColors(themeMode).primary;
  // Returns before the status is looked at, so a selected day shows neither its phase nor whether
  // it has a record; its white dot is there either way.
  if (isSelected) return plain(accent, WHITE, WHITE);
  const look = statusLook(status, themeMode);
  // Background, number and the hollow dot stay those of the status. The dot takes the accent even
  // when there is a record.
  if (isToday) return { ...look, border: accent, borderWidth: 2, dot: accent };
  // A record changes only the dot's colour: a predicted day keeps its hollow ring, and a normal
  // day's clear dot becomes visible.
  return hasRecord ? { ...look, dot: WATER_COLOR } : look;
}
