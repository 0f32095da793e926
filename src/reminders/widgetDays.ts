import { addDays, daysInMonth, toDateKey } from '@/base/dates';
import { findPeriodCovering, findPeriodLasting } from '@/storage/periodCoverage';
import { datedPeriods } from '@/storage/pregnancy';
import type { DailyLogs, PeriodLog } from '@/storage/types';

const LONGEST_STREAK_DAYS = 30;

/** The run of logged days up to today, which she may not have logged yet. Never less than 1. */
export function streakDays(dailyLogs: DailyLogs, today: Date): number {
  let days = 0;
  for (let back = 0; back < LONGEST_STREAK_DAYS; back++) {
    if (dailyLogs[toDateKey(addDays(today, -back))]) days += 1;
    else if (back > 0) break;
  }
  return Math.max(1, days);
}

/** A bit for each day of this week that has come or is logged: Monday is 64, Sunday 1. */
export function weekBits(dailyLogs: DailyLogs, today: Date): number {
  const sinceMonday = (today.getDay() + 6) % 7;
  let bits = 0;
  for (let weekday = 0; weekday < 7; weekday++) {
    const isLit = weekday <= sinceMonday || dailyLogs[toDateKey(addDays(today, weekday - sinceMonday))];
    if (isLit) bits |= 1 << (6 - weekday);
  }
  return bits;
}

/** The day numbers of a run of days that begins in today's month, as far as that month goes. */
export function daysOfMonth(first: Date, count: number, today: Date): number[] {
  if (first.getFullYear() !== today.getFullYear() || first.getMonth() !== today.getMonth()) return [];
  const lastDay = daysInMonth(today.getFullYear(), today.getMonth());
  return Array.from({ length: count }, (_, index) => first.getDate() + index).filter((day) => day <= lastDay);
}

/** The days that she has bled this month. */
export function periodDaysOfMonth(periodLogs: readonly PeriodLog[], usualDays: number, today: Date): number[] {
  const periods = datedPeriods(periodLogs);
  return Array.from({ length: today.getDate() }, (_, index) => index + 1).filter((date) => {
    const day = toDateKey(addDays(today, date - today.getDate()));
    return findPeriodCovering(periods, day) ?? findPeriodLasting(periods, day, usualDays);
  });
}
