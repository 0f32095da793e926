import { UNTRACKED_WORDING } from '@/prediction/phases';
import { pregnanciesOf } from '@/storage/pregnancy';
import type { UserProfile } from '@/storage/types';

const BEFORE_FIRST_PERIOD = {
  en: { ...UNTRACKED_WORDING.en, inRing: 'Your cycle will appear here' },
  hi: { ...UNTRACKED_WORDING.hi, inRing: 'आपका चक्र यहाँ दिखेगा' },
};

/** The app doesn't know how the pregnancy ended, so these words must do for a birth and for a loss. */
const AFTER_PREGNANCY = {
  en: {
    title: 'In Your Own Time',
    description: "Whenever your period comes, log it and we'll go on from there.",
    inRing: 'No days to count for now',
  },
  hi: {
    title: 'कोई जल्दी नहीं',
    description: 'जब भी पीरियड आए, उसे दर्ज करें। हम वहीं से आगे बढ़ेंगे।',
    inRing: 'अभी दिन गिनने की ज़रूरत नहीं',
  },
};

/** What stands in the place of a cycle while there is no period to count from. She may never have logged one. */
export const restingTexts = (profile: UserProfile | null | undefined, hasPeriods: boolean) =>
  hasPeriods || pregnanciesOf(profile).length > 0 ? AFTER_PREGNANCY : BEFORE_FIRST_PERIOD;
