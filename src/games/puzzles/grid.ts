/** Rows from the top, each from the left. */
export type Grid<Value> = readonly (readonly Value[])[];

export type Cell = readonly [row: number, column: number];

export const cloneGrid = <Value>(grid: Grid<Value>): Value[][] => grid.map((row) => [...row]);

export const squareGrid = <Value>(size: number, value: Value): Value[][] =>
  Array.from({ length: size }, () => Array.from({ length: size }, () => value));

export const mapGrid = <Value>(grid: Grid<Value>, change: (value: Value, row: number, column: number) => Value) =>
  grid.map((values, row) => values.map((value, column) => change(value, row, column)));
