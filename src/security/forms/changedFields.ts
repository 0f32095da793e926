/** What she has changed since the form opened. A save writes only that, since a sync may have changed the rest. */
export function changedFields<Values extends object>(first: Values, typed: Values): Partial<Values> {
  const changed = Object.entries(typed).filter(([field, value]) => value !== first[field as keyof Values]);
  return Object.fromEntries(changed) as Partial<Values>;
}
