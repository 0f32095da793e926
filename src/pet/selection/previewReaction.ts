import { NO_GAINS } from '../actions';
import type { PetEmotionalState, PetSpec } from '../petCatalog';
import type { PetReaction, PetTouchKind } from '../types';

const LINES: Record<PetTouchKind, { mood: PetEmotionalState; en: string; hi: string }> = {
  affectionate: { mood: 'affectionate', en: 'leans warmly into your hug', hi: 'प्यार से आपके गले लग जाती है' },
  special: { mood: 'celebrating', en: 'does a joyful sparkle spin!', hi: 'खुशी से झिलमिलाकर घूमती है!' },
  happy: { mood: 'happy', en: 'loves gentle head pats!', hi: 'को सिर सहलाना बहुत पसंद है!' },
  playful: { mood: 'playful', en: 'wiggles playfully!', hi: 'मस्ती में मटकती है!' },
};

/** Her answer to a touch before she is chosen: it earns nothing and is never stored. */
export function previewReaction(pet: PetSpec, kind: PetTouchKind, timestamp = Date.now()): PetReaction {
  const { mood, en, hi } = LINES[kind];
  return {
    id: String(timestamp),
    reactionType: kind,
    pose: pet.emotionPoseMap[mood],
    messageEn: `${pet.name} ${en}`,
    messageHi: `${pet.nameHi} ${hi}`,
    ...NO_GAINS,
    timestamp,
  };
}
