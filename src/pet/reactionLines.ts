/*
 * Holds the companion's lines in English and Hindi and turns a chosen one into a message with a
 * pose. `touchLine` picks the line for a touch, while those for the daily reward and the
 * activities are exported as they are. A line remains a template until `speak` fills in the names
 * and settles the pose. Lines shared by all companions therefore carry placeholders, and those
 * under `byPet` have the name written out.
 */
import type { Bilingual } from '@/base/text';
import type { PetActivityId } from './activities';
import type { PetEmotionalState, PetId, PetPose, PetSpec } from './petCatalog';
import type { PetReaction, PetReactionType, PetTouchKind } from './types';

/** What the companion says, in a pose of its own or in the one with which she shows a mood. */
export type ReactionLine = Bilingual & ({ pose: PetPose } | { poseOf: PetEmotionalState });

/**
 * `poseOf` names a mood, not a picture, so each companion strikes the pose that her own
 * `emotionPoseMap` gives for it.
 */
const COMBO_LINE: ReactionLine = {
  en: '{name} does a joyful sparkle spin!',
  hi: '{nameHi} खुशी से चमकदार चक्कर लगाती है!',
  poseOf: 'celebrating',
};

/** A mood that has a line of its own goes before the companion's. */
type TouchLines = { byMood?: Partial<Record<PetEmotionalState, ReactionLine>>; byPet: Record<PetId, ReactionLine> };

/**
 * `special` is left out because its one line serves every companion and mood. For the other kinds
 * the types demand a line per companion, which is what makes the fallback in `touchLine` complete;
 * `byMood` may stay sparse or be absent, as under `affectionate`.
 */
const TOUCH_LINES: Record<Exclude<PetTouchKind, 'special'>, TouchLines> = {
  affectionate: {
    byPet: {
      ziru: {
        en: 'Ziru purrs warmly and leans into your hand',
        hi: 'ज़ीरू प्यार से घुरघुराती है और स्नेह जताती है',
        pose: 'front',
      },
      mimi: {
        en: 'Mimi hugs her lotus heart and beams with love',
        hi: 'मीमी अपना कमल-हृदय थामे स्नेह से मुस्कुराती है',
        pose: 'master',
      },
      rosie: {
        en: 'Rosie nuzzles softly with peaceful warmth',
        hi: 'रोसी कोमल शांति के साथ स्नेह दिखाती है',
        pose: 'front',
      },
    },
  },
  playful: {
    byMood: {
      sleepy: {
        en: '{name} gives a sleepy, cozy wiggle',
        hi: '{nameHi} नींद में प्यारी-सी अंगड़ाई लेती है',
        poseOf: 'sleepy',
      },
    },
    byPet: {
      ziru: {
        en: 'Ziru pounces playfully with a happy tail curl!',
        hi: 'ज़ीरू चंचलता से उछलकर खेलती है!',
        poseOf: 'playful',
      },
      mimi: {
        en: 'Mimi wiggles her lop ears playfully!',
        hi: 'मीमी चंचलता से अपने कान हिलाती है!',
        poseOf: 'playful',
      },
      rosie: {
        en: 'Rosie prances lightly with joyful steps!',
        hi: 'रोसी हल्की-सी प्यारी छलांग लगाती है!',
        poseOf: 'playful',
      },
    },
  },
  happy: {
    byMood: {
      sleepy: {
        en: '{name} blinks sleepily and smiles at your pat',
        hi: '{nameHi} आराम से पलकें झपकाती है और मुस्कुराती है',
        poseOf: 'sleepy',
      },
      radiant: {
        en: '{name} sparkles brightly at your gentle pat!',
        hi: '{nameHi} आपके प्यारे स्पर्श से चमक उठती है!',
        poseOf: 'happy',
      },
    },
    byPet: {
      ziru: {
        en: 'Ziru tilts her head happily for more pats!',
        hi: 'ज़ीरू प्यार से सिर झुकाकर खुश होती है!',
        poseOf: 'happy',
      },
      mimi: {
        en: 'Mimi closes her eyes in pure happy bliss!',
        hi: 'मीमी खुशी से अपनी आँखें बंद कर मुस्कुराती है!',
        poseOf: 'happy',
      },
      rosie: {
        en: 'Rosie blooms happily under your gentle pat!',
        hi: 'रोसी आपके स्पर्श से खिल उठती है!',
        poseOf: 'happy',
      },
    },
  },
};

export const DAILY_REWARD_LINE: ReactionLine = {
  en: 'Warm daily greeting from {name}!',
  hi: '{nameHi} की ओर से स्नेही दैनिक स्वागत!',
  poseOf: 'celebrating',
};

/**
 * `kind` and the pose are chosen separately: `breathing` counts as celebrating but is shown in the
 * happy pose. An activity added to `PetActivityId` doesn't compile until it has an entry here.
 */
export const ACTIVITY_LINES: Record<PetActivityId, ReactionLine & { kind: PetReactionType }> = {
  give_affection: {
    kind: 'affectionate',
    en: '{name} radiates warmth from your cuddle!',
    hi: '{nameHi} आपके स्नेह से खिल उठी है!',
    poseOf: 'affectionate',
  },
  play_together: {
    kind: 'playful',
    en: '{name} loved catching sparkles with you!',
    hi: '{nameHi} को आपके साथ खेलकर बहुत आनंद आया!',
    poseOf: 'playful',
  },
  rest_together: {
    kind: 'resting',
    en: '{name} rests peacefully and feels refreshed.',
    hi: '{nameHi} शांत विश्राम से तरोताज़ा महसूस कर रही है।',
    poseOf: 'sleepy',
  },
  meditation: {
    kind: 'resting',
    en: '{name} enjoyed a serene mindful pause with you.',
    hi: '{nameHi} ने आपके साथ शांत ध्यान का आनंद लिया।',
    poseOf: 'calm',
  },
  breathing: {
    kind: 'celebrating',
    en: '{name} breathes calmly alongside you!',
    hi: '{nameHi} ने आपके साथ शांत श्वास अभ्यास किया!',
    poseOf: 'happy',
  },
  wellness_checkin: {
    kind: 'celebrating',
    en: '{name} cheers for your gentle daily intention!',
    hi: '{nameHi} आपके आज के कोमल संकल्प का स्वागत करती है!',
    poseOf: 'celebrating',
  },
};

/**
 * The mood has to be the one from before the reaction. Once `computeEmotionalState` has answered a
 * playful reaction with 'playful', the sleepy line could no longer match. A happy touch finds the
 * shared sparkling line when the mood is radiant, but Mimi's own line when it is calm.
 */
export function touchLine(kind: PetTouchKind, petId: PetId, moodBefore: PetEmotionalState): ReactionLine {
  // This return has to come first: it narrows `kind` to the keys that `TOUCH_LINES` holds.
  if (kind === 'special') return COMBO_LINE;
  const { byMood, byPet } = TOUCH_LINES[kind];
  return byMood?.[moodBefore] ?? byPet[petId];
}

export type Speech = Pick<PetReaction, 'pose' | 'messageEn' | 'messageHi'>;

/**
 * `replace` with a string swaps only the first match, so a line can hold its placeholder once per
 * language: {name} in the English text, {nameHi} in the Hindi. A line without one passes through
 * unchanged. A fixed `pose` is used as it stands; otherwise the mood is looked up in the
 * companion's own map.
 */
export function speak(pet: PetSpec, line: ReactionLine): Speech {
  return {
    pose: 'pose' in line ? line.pose : pet.emotionPoseMap[line.poseOf],
    messageEn: line.en.replace('{name}', pet.name),
    messageHi: line.hi.replace('{nameHi}', pet.nameHi),
  };
}
