// The server reads this file too, so the pictures stand apart, in petPoses.ts.

export type PetId = 'ziru' | 'mimi' | 'rosie';

/** Whom she meets when she pats before she has chosen. */
export const ADOPTED_BY_PAT: PetId = 'ziru';
/**
 * No pet previews all of these: only ziru lists sleeping, and only mimi lists open_eyes. The
 * fitting tables are partial by pose, so the compiler does not ask for offsets when a pose is
 * added here.
 */
export type PetPose = 'master' | 'front' | 'standing' | 'sleeping' | 'side' | 'open_eyes';
/**
 * Each pet's emotionPoseMap and EMOTIONAL_STATE_META are full records over these names. A new
 * state compiles only once every pet has a pose for it and it has labels and colours.
 */
export type PetEmotionalState = 'radiant' | 'happy' | 'calm' | 'playful' | 'affectionate' | 'sleepy' | 'celebrating';

export type PetPalette = { primary: string; softBg: string; secondary: string; deep: string };

/** An accessory's centre and side as fractions of the square stage's side; the rotation runs clockwise. */
export type PetAccessoryAnchor = { x: number; y: number; scale: number; rotationDeg: number };

/**
 * The labels belong to the pet and pose together, not to the pose alone: master reads "Warm Pose"
 * for ziru, "Blissful" for mimi and "Resting Calm" for rosie.
 */
export type PetPreviewPose = { pose: PetPose; labelEn: string; labelHi: string };

/**
 * Everything known about one companion, as plain data. Texts come in English and Hindi pairs, and
 * where a field has no language suffix but its partner ends in Hi, it holds the English.
 */
export type PetSpec = {
  /**
   * Must equal the key of the entry in PET_CATALOG. The compiler accepts any PetId here, but
   * fittedAnchor finds its offsets by this field, so a mismatch would dress the pet with another
   * one's corrections.
   */
  id: PetId;
  name: string;
  nameHi: string;
  species: string;
  speciesHi: string;
  titleEn: string;
  titleHi: string;
  personalityEn: string;
  personalityHi: string;
  bioEn: string;
  bioHi: string;
  /**
   * Runs parallel to traitsHi: the same number of traits in the same order, so that an index means
   * the same trait in both.
   */
  traitsEn: string[];
  traitsHi: string[];
  palette: PetPalette;
  /** The share of the picture's height, from the top, that counts as the head. */
  headSplitRatio: number;
  /**
   * In all three entries this is also the first preview pose and the pose for calm. Nothing
   * enforces that, so a change to one of them needs a look at the others.
   */
  defaultPose: PetPose;
  previewPoses: PetPreviewPose[];
  /**
   * Several states may share a pose, so a pose does not tell the state. A pet without a sleeping
   * preview uses another picture for sleepy: mimi her side pose, rosie her master pose.
   */
  emotionPoseMap: Record<PetEmotionalState, PetPose>;
  /**
   * One anchor for each slot, whatever the pose; fittedAnchor adds the rest. On a stage 200 wide,
   * x 0.65, y 0.21 and scale 0.24 mean a centre at 130, 42 and a side of 48. These keys also
   * define AccessorySlot, so a new slot starts here.
   */
  anchors: Record<'bow' | 'crown' | 'scarf' | 'seasonal', PetAccessoryAnchor>;
};

/**
 * In every entry below, bgDark is the same colour as color at 0.22 opacity, so what lies behind
 * shows through, while bgLight is opaque. A new color needs its red, green and blue written again
 * in bgDark.
 */
export type EmotionalStateMeta = { labelEn: string; labelHi: string; color: string; bgLight: string; bgDark: string };

/**
 * The keys are stored on phones and synced as selectedPet, so a pet's shown name can change freely
 * but its key cannot. A new pet needs an entry here and one in the fitting tables, both of which
 * the compiler demands.
 */
export const PET_CATALOG: Record<PetId, PetSpec> = {
  ziru: {
    id: 'ziru',
    name: 'Ziru',
    nameHi: 'ज़ीरू',
    species: 'Cat',
    speciesHi: 'बिल्ली',
    titleEn: 'White Cat Companion',
    titleHi: 'सफेद बिल्ली साथी',
    personalityEn: 'Playful, Warm & Affectionate',
    personalityHi: 'चंचल, स्नेही और प्यारी',
    bioEn: 'Ziru loves gentle head pats, cozy curled naps, and celebrating every quiet self-care moment with you.',
    bioHi: 'ज़ीरू को सिर पर प्यार भरा स्पर्श, सुकून भरी झपकी और आपके हर आत्म-देखभाल पल का जश्न मनाना पसंद है।',
    traitsEn: ['Playful', 'Affectionate', 'Purrs softly'],
    traitsHi: ['चंचल', 'स्नेही', 'मीठी म्याऊं'],
    palette: { primary: '#E86C88', softBg: '#F7EAEF', secondary: '#EA9CB0', deep: '#6C3483' },
    headSplitRatio: 0.56,
    defaultPose: 'master',
    previewPoses: [
      { pose: 'master', labelEn: 'Warm Pose', labelHi: 'मुख्य रूप' },
      { pose: 'front', labelEn: 'Front', labelHi: 'सामने' },
      { pose: 'standing', labelEn: 'Playful', labelHi: 'चंचल' },
      { pose: 'sleeping', labelEn: 'Cozy Nap', labelHi: 'विश्राम' },
      { pose: 'side', labelEn: 'Profile', labelHi: 'साइड व्यू' },
    ],
    emotionPoseMap: {
      radiant: 'standing',
      happy: 'master',
      calm: 'master',
      playful: 'standing',
      affectionate: 'front',
      sleepy: 'sleeping',
      celebrating: 'standing',
    },
    anchors: {
      bow: { x: 0.65, y: 0.21, scale: 0.24, rotationDeg: 10 },
      crown: { x: 0.52, y: 0.17, scale: 0.36, rotationDeg: -4 },
      scarf: { x: 0.57, y: 0.58, scale: 0.32, rotationDeg: 0 },
      seasonal: { x: 0.31, y: 0.2, scale: 0.24, rotationDeg: -8 },
    },
  },
  mimi: {
    id: 'mimi',
    name: 'Mimi',
    nameHi: 'मीमी',
    species: 'Bunny',
    speciesHi: 'खरगोश',
    titleEn: 'Lop Bunny Companion',
    titleHi: 'लॉप बनी साथी',
    personalityEn: 'Gentle, Loving & Empathetic',
    personalityHi: 'कोमल, स्नेही और संवेदनशील',
    bioEn:
      'Mimi holds a soft lotus heart close and brings comforting warmth to your breathing pauses and daily check-ins.',
    bioHi: 'मीमी अपने पास एक कोमल कमल-हृदय रखती है और आपकी श्वास व दैनिक विश्राम के पलों में सुकून लाती है।',
    traitsEn: ['Gentle', 'Empathetic', 'Warm hugs'],
    traitsHi: ['कोमल', 'सहानुभूतिपूर्ण', 'प्यारा आलिंगन'],
    palette: { primary: '#E66380', softBg: '#FCEAE9', secondary: '#F09B8E', deep: '#B83B5E' },
    headSplitRatio: 0.52,
    defaultPose: 'open_eyes',
    previewPoses: [
      { pose: 'open_eyes', labelEn: 'Bright Eyes', labelHi: 'खिलती आँखें' },
      { pose: 'master', labelEn: 'Blissful', labelHi: 'प्रसन्न' },
      { pose: 'front', labelEn: 'Front', labelHi: 'सामने' },
      { pose: 'side', labelEn: 'Profile', labelHi: 'साइड व्यू' },
    ],
    emotionPoseMap: {
      radiant: 'master',
      happy: 'master',
      calm: 'open_eyes',
      playful: 'front',
      affectionate: 'master',
      sleepy: 'side',
      celebrating: 'master',
    },
    anchors: {
      bow: { x: 0.64, y: 0.19, scale: 0.23, rotationDeg: 14 },
      crown: { x: 0.5, y: 0.13, scale: 0.36, rotationDeg: 0 },
      scarf: { x: 0.52, y: 0.49, scale: 0.3, rotationDeg: 0 },
      seasonal: { x: 0.31, y: 0.18, scale: 0.24, rotationDeg: -6 },
    },
  },
  rosie: {
    id: 'rosie',
    name: 'Rosie',
    nameHi: 'रोसी',
    species: 'Deer',
    speciesHi: 'हिरण',
    titleEn: 'Flower Fawn Companion',
    titleHi: 'फ्लावर फ़ॉन साथी',
    personalityEn: 'Calm, Grounding & Mindful',
    personalityHi: 'शांत, स्थिर और सचेत',
    bioEn: 'Rosie brings peaceful woodland serenity to mindful breathing, quiet meditation, and unhurried rest.',
    bioHi: 'रोसी शांत श्वास अभ्यास, ध्यान और सुकून भरे विश्राम में मधुर प्राकृतिक शांति लाती है।',
    traitsEn: ['Mindful', 'Grounding', 'Serene'],
    traitsHi: ['सचेत', 'स्थिर', 'शांत ऊर्जा'],
    palette: { primary: '#DE5D7E', softBg: '#F9ECE8', secondary: '#DDA17B', deep: '#8C5446' },
    headSplitRatio: 0.58,
    defaultPose: 'master',
    previewPoses: [
      { pose: 'master', labelEn: 'Resting Calm', labelHi: 'शांत मुद्रा' },
      { pose: 'front', labelEn: 'Front', labelHi: 'सामने' },
      { pose: 'standing', labelEn: 'Playful', labelHi: 'चंचल' },
      { pose: 'side', labelEn: 'Profile', labelHi: 'साइड व्यू' },
    ],
    emotionPoseMap: {
      radiant: 'standing',
      happy: 'front',
      calm: 'master',
      playful: 'standing',
      affectionate: 'front',
      sleepy: 'master',
      celebrating: 'standing',
    },
    anchors: {
      bow: { x: 0.66, y: 0.32, scale: 0.22, rotationDeg: 14 },
      crown: { x: 0.53, y: 0.26, scale: 0.36, rotationDeg: -2 },
      scarf: { x: 0.52, y: 0.62, scale: 0.31, rotationDeg: 0 },
      seasonal: { x: 0.31, y: 0.22, scale: 0.24, rotationDeg: -6 },
    },
  },
};

/**
 * Follows the order in which the entries are written above: ziru, mimi, rosie. The items are the
 * catalogue's own objects and not copies, and readonly covers only the list.
 */
export const PET_LIST: readonly PetSpec[] = Object.values(PET_CATALOG);

/**
 * The labels are worded for display and can differ from the keys: happy shows as "Cheerful", calm
 * as "Peaceful" and sleepy as "Cozy & Restful".
 */
export const EMOTIONAL_STATE_META: Record<PetEmotionalState, EmotionalStateMeta> = {
  radiant: {
    labelEn: 'Radiant',
    labelHi: 'प्रफुल्लित',
    color: '#DB2777',
    bgLight: '#FCE7F3',
    bgDark: 'rgba(219, 39, 119, 0.22)',
  },
  happy: {
    labelEn: 'Cheerful',
    labelHi: 'प्रसन्न',
    color: '#E11D48',
    bgLight: '#FFE4E6',
    bgDark: 'rgba(225, 29, 72, 0.22)',
  },
  calm: {
    labelEn: 'Peaceful',
    labelHi: 'शांत',
    color: '#059669',
    bgLight: '#ECFDF5',
    bgDark: 'rgba(5, 150, 105, 0.22)',
  },
  playful: {
    labelEn: 'Playful',
    labelHi: 'चंचल',
    color: '#7C3AED',
    bgLight: '#F3E8FF',
    bgDark: 'rgba(124, 58, 237, 0.22)',
  },
  affectionate: {
    labelEn: 'Affectionate',
    labelHi: 'स्नेही',
    color: '#EC4899',
    bgLight: '#FDF2F8',
    bgDark: 'rgba(236, 72, 153, 0.22)',
  },
  sleepy: {
    labelEn: 'Cozy & Restful',
    labelHi: 'आरामदायक',
    color: '#4F46E5',
    bgLight: '#EEF2FF',
    bgDark: 'rgba(79, 70, 229, 0.22)',
  },
  celebrating: {
    labelEn: 'Celebrating',
    labelHi: 'उत्साहित',
    color: '#D97706',
    bgLight: '#FEF3C7',
    bgDark: 'rgba(217, 119, 6, 0.22)',
  },
};
