import { fingerprintOf } from './fingerprints';
import type { Fields } from './sections';

/** Each more doubles the mixes to try. */
const MOST_FIELDS_TO_TELL_APART = 6;

/**
 * A record that both sides have changed, with the changes of both, if each has changed other fields: then the earlier
 * record was a mix of the two, and its fingerprint tells which.
 */
export function withBothChanges(ours: Fields, theirs: Fields, earlier: string | undefined): Fields | undefined {
  const differing = Object.keys({ ...ours, ...theirs }).filter(
    (name) => fingerprintOf(ours[name]) !== fingerprintOf(theirs[name]),
  );
  if (!earlier || differing.length > MOST_FIELDS_TO_TELL_APART) return undefined;
  for (let mix = 0; mix < 2 ** differing.length; mix++) {
    const changedThere = differing.filter((_, index) => mix & (1 << index));
    const take = (side: Fields) => Object.fromEntries(changedThere.map((name) => [name, side[name]]));
    if (fingerprintOf({ ...theirs, ...take(ours) }) === earlier) return { ...ours, ...take(theirs) };
  }
  return undefined;
}
