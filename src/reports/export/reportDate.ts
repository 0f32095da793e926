import type { CycleReport } from '../types';

/** The day on which the report was made, in UTC. */
export const reportDate = (report: CycleReport): string => report.generatedAt.slice(0, 10);
