/** The day of a server's time in the phone's own format; empty when there is none. */
export function localDateOf(time: string | null | undefined): string {
  const date = new Date(time || Number.NaN);
  return Number.isNaN(date.getTime()) ? '' : date.toLocaleDateString();
}
