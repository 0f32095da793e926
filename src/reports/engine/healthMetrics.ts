/*
 * Reduces the daily logs to averages, totals and changes for the health part of a report. Each
 * figure passes through one filter that drops unusable readings first, so a day without a value
 * does not pull an average down. Where nothing usable remains the result is null, not zero, and
 * later steps rely on that to leave the subject out.
 */
import { mean, sum } from '@/base/numbers';
import { roundHalfUp, roundToTenth } from '@/base/rounding';
import { symptomsOf } from '@/storage/symptoms';
import type { DailyLog, DailyLogs } from '@/storage/types';
import { GLASS_ML, WATER_GOAL_ML } from '@/storage/water';
import type { HealthMetrics } from '../types';
import { daysOldestFirst } from './chronology';

/** A higher one is a fever. */
const HIGHEST_BASAL_CELSIUS = 37.5;

/** The readings that lie between the bounds; what lies on or beyond them is unset or a slip of the finger. */
export function readings(
  days: DailyLog[],
  read: (day: DailyLog) => number | undefined,
  above = 0,
  below = Number.POSITIVE_INFINITY,
): number[] {
  // A missing value becomes NaN, which fails both comparisons, so it needs no check of its own.
  return days.map((day) => Number(read(day))).filter((value) => value > above && value < below);
}

const averageOf = (values: number[]): number | null => (values.length > 0 ? roundToTenth(mean(values)) : null);

function waterFigures(days: DailyLog[]) {
  // A waterMl of 0 or none falls back to the glasses; if those are missing too, the 0 is filtered
  // out.
  const amounts = readings(days, (day) => day.waterMl || (day.waterGlasses ?? 0) * GLASS_ML);
  const ml = amounts.length > 0 ? roundHalfUp(mean(amounts)) : null;
  const litres = ml === null ? null : roundToTenth(ml / 1000);
  return {
    averageWaterMl: ml,
    averageWaterLiters: litres,
    waterAverageLiters: litres,
    waterGoalCompletionPercent: ml === null ? null : Math.min(100, roundHalfUp((ml / WATER_GOAL_ML) * 100)),
  };
}

function weightFigures(oldestFirst: DailyLog[]) {
  const weights = readings(oldestFirst, (day) => day.weightKg, 20, 250);
  // The first and last readings are the earliest and latest only because the caller passes the
  // days oldest first. Readings of 61.5 and then 60.12 give a latest weight of 60.1 and a change
  // of -1.4.
  const [earliest, latest] = [weights[0], weights.at(-1)];
  if (earliest === undefined || latest === undefined) return { latestWeightKg: null, weightDeltaKg: null };
  const latestWeightKg = roundToTenth(latest);
  return { latestWeightKg, weightDeltaKg: roundToTenth(latestWeightKg - earliest) };
}

export function calculateHealthMetrics(dailyLogs: DailyLogs): HealthMetrics {
  const days = Object.values(dailyLogs);
  // Fevers stay in the general average but not in the basal one: 36.5 and 38.5 average 37.5, while
  // the basal figure is 36.5.
  const temperatures = readings(days, (day) => day.temperatureC, 34, 42);
  return {
    totalSymptomsLogged: sum(days.map((day) => symptomsOf(day).length)),
    ...waterFigures(days),
    averageSleepHours: averageOf(readings(days, (day) => day.sleepHours)),
    averageTemperatureC: averageOf(temperatures),
    bbtAverageCelsius: averageOf(temperatures.filter((celsius) => celsius <= HIGHEST_BASAL_CELSIUS)),
    ...weightFigures(daysOldestFirst(dailyLogs)),
    intercourseLoggedDays: days.filter((day) => day.intercourse?.hasHad).length,
    activeLoggedDaysCount: days.length,
  };
}
