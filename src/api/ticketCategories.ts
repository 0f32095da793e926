/** The server offers these, and the app falls back on them when it can't ask. */
export const TICKET_CATEGORIES = {
  sync_issue: 'Cloud Sync or Data Restore Issue',
  app_lock_bug: 'App Lock / Secret PIN Issue',
  cycle_prediction: 'Cycle or Ovulation Prediction Question',
  privacy_question: 'Privacy & Encryption Inquiry',
  general_help: 'General Help / Bug Report',
};
