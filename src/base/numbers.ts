export const sum = (values: number[]): number => values.reduce((total, value) => total + value, 0);

export const mean = (values: number[]): number => sum(values) / values.length;

export const ascending = (values: number[]): number[] => [...values].sort((a, b) => a - b);

/** Of an even count, the greater of the two in the middle; of no values, none. */
export const upperMedian = (values: number[]): number | undefined => ascending(values)[Math.floor(values.length / 2)];
