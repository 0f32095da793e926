/*
 * Writes a count of seconds as text. Callers pass whole seconds, since a fraction would be
 * printed: 75.5 gives "01:15.5".
 */
import { padTwo } from './text';

const minutesIn = (seconds: number) => Math.floor(seconds / 60);

/** 01:15 */
export const formatClock = (seconds: number) => `${padTwo(minutesIn(seconds))}:${padTwo(seconds % 60)}`;

/** 1:15 */
export const formatDuration = (seconds: number) => `${minutesIn(seconds)}:${padTwo(seconds % 60)}`;

/** 1m 15s */
export const formatWithUnits = (seconds: number) => `${minutesIn(seconds)}m ${seconds % 60}s`;

/** 1h 2m, or 59m */
export function formatPlayTime(seconds: number): string {
  // Leftover seconds are dropped: 3725 gives 62 minutes, so "1h 2m".
  const minutes = minutesIn(seconds);
  return minutes < 60 ? `${minutes}m` : `${Math.floor(minutes / 60)}h ${minutes % 60}m`;
}
