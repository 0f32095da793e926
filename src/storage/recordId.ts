/** The time in milliseconds as an id, counted up until no record of the list has it. */
export function freeTimeId(records: readonly { id: string }[], nowMs: number): string {
  const taken = new Set(records.map(({ id }) => id));
  let id = nowMs;
  while (taken.has(String(id))) id += 1;
  return String(id);
}
