/**
 * Describes a breathing exercise of 4 seconds in, 7 held and 8 out, and tells which step a given
 * second falls in. It keeps no clock: the caller passes the elapsed seconds.
 */
const INHALE = {
  seconds: 4,
  en: { label: 'Inhale', guidance: 'Inhale slowly through your nose...' },
  hi: { label: 'सांस लें', guidance: 'नाक से धीरे-धीरे सांस अंदर लें...' },
};
const HOLD = {
  seconds: 7,
  en: { label: 'Hold', guidance: 'Hold your breath comfortably...' },
  hi: { label: 'रोकें', guidance: 'सांस को आराम से रोककर रखें...' },
};
const EXHALE = {
  seconds: 8,
  en: { label: 'Exhale', guidance: 'Exhale completely through your mouth...' },
  hi: { label: 'सांस छोड़ें', guidance: 'मुंह से धीरे-धीरे सांस छोड़ें...' },
};

/**
 * Ends at 11, and the whole breath at 19.
 */
const HOLD_ENDS = INHALE.seconds + HOLD.seconds;
const BREATH_SECONDS = HOLD_ENDS + EXHALE.seconds;

/** Where the exercise stands after so many whole seconds. Each step counts down to 1. */
export function breathAt(elapsedSeconds: number) {
  // Starts over after each breath: 30 becomes 11, the first second of the exhale, with 8 left.
  const second = elapsedSeconds % BREATH_SECONDS;
  if (second < INHALE.seconds) return { step: INHALE, secondsLeft: INHALE.seconds - second };
  if (second < HOLD_ENDS) return { step: HOLD, secondsLeft: HOLD_ENDS - second };
  return { step: EXHALE, secondsLeft: BREATH_SECONDS - second };
}
