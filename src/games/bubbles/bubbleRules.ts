/**
 * The running score of a game, which pop turns into the next one without changing the old. A game
 * starts from NO_POPS, and the wave is worked out from the popped count rather than stored.
 * Nothing here measures time: a caller has to set combo back to 0 when the window has passed.
 */
export type BubbleTally = { score: number; popped: number; combo: number; bestCombo: number };

export const NO_POPS: BubbleTally = { score: 0, popped: 0, combo: 0, bestCombo: 0 };

export const ORBS_PER_WAVE = 15;
/** A pop within this time of the last one carries the combo on. */
export const COMBO_WINDOW_MS = 2200;

const POINTS = { plain: 10, bonus: 25, perComboStep: 3 };
/**
 * Caps the combo's share of a pop at 8 × 3 = 24 points, while the combo itself counts on.
 */
const MOST_COMBO_STEPS = 8;

export function pop({ score, popped, combo, bestCombo }: BubbleTally, isBonus: boolean): BubbleTally {
  // The combo from before this pop counts, so the first pop of a run earns no extra.
  const points = (isBonus ? POINTS.bonus : POINTS.plain) + POINTS.perComboStep * Math.min(combo, MOST_COMBO_STEPS);
  return { score: score + points, popped: popped + 1, combo: combo + 1, bestCombo: Math.max(bestCombo, combo + 1) };
}

/**
 * Waves count from 1: 14 pops are still wave 1, and the 15th opens wave 2.
 */
export const waveOf = (popped: number) => Math.floor(popped / ORBS_PER_WAVE) + 1;

export const BUBBLE_PACE_MODES = [
  { key: 'pearl', labelEn: 'Pearl', labelHi: 'मोती' },
  { key: 'botanical', labelEn: 'Blooms', labelHi: 'पुष्प' },
  { key: 'slow', labelEn: 'Slow', labelHi: 'धीमा' },
] as const;

/**
 * Derived from the list, so a mode added there joins the type as well.
 */
export type BubblePaceMode = (typeof BUBBLE_PACE_MODES)[number]['key'];

export const BUBBLE_AFFIRMATIONS = {
  en: [
    'Soften your shoulders and exhale slowly.',
    'Sending warmth, gentle comfort, and peace.',
    'Take it slow today — rest is real progress.',
    'Quiet focus brings steady calm to your mind.',
    'Honor your pace and what your body needs.',
    'You deserve gentle care in every phase.',
  ],
  hi: [
    'कंधों को ढीला छोड़ें और गहरी सांस लें।',
    'आपको ढेर सारा सुकून, प्रेम और शांति।',
    'आज खुद के लिए थोड़ा धीमा चलना बिल्कुल सही है।',
    'शांत एकाग्रता से भीतर गहरा सुकून आता है।',
    'अपने शरीर की ज़रूरत और लय का सम्मान करें।',
    'हर चरण में कोमल देखभाल आपका हक है।',
  ],
};
