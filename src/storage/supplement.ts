/** Stands among a day's `physicalSymptoms` when she took her supplement, but is no symptom. */
export const SUPPLEMENT_ENTRY = 'iron_supplement';
