/** A shelf of the wardrobe, and the slot in which exactly one of its items is worn. */
export type PetCosmeticCategory = 'bow' | 'scarf' | 'crown' | 'seasonal' | 'background' | 'effect';

export type PetEquippedCosmetics = Record<PetCosmeticCategory, string>;

export type PetCosmeticUnlockRule = { type: 'starter' | 'level' | 'affection'; threshold: number };

export type PetCosmetic = {
  /** Stored on phones and on the server: it stays as it is, also where the name has moved on. */
  id: string;
  category: PetCosmeticCategory;
  nameEn: string;
  nameHi: string;
  descEn: string;
  descHi: string;
  previewPrimary: string;
  previewSecondary: string;
  unlockRule: PetCosmeticUnlockRule;
  /** Leaves its slot empty. */
  isDefaultNone?: true;
};

export type AffectionMilestone = {
  /** The affection that reaches it, and its name in the pet's state. */
  points: number;
  id: string;
  titleEn: string;
  titleHi: string;
  subtitleEn: string;
  subtitleHi: string;
  xpBonus: number;
  unlockedCosmeticIds: string[];
};

export const COSMETIC_CATEGORIES: readonly { id: PetCosmeticCategory; labelEn: string; labelHi: string }[] = [
  { id: 'bow', labelEn: 'Bows', labelHi: 'बो' },
  { id: 'scarf', labelEn: 'Scarves', labelHi: 'स्कार्फ़' },
  { id: 'crown', labelEn: 'Crowns', labelHi: 'फूल मुकुट' },
  { id: 'seasonal', labelEn: 'Seasonal', labelHi: 'मौसमी' },
  { id: 'background', labelEn: 'Themes', labelHi: 'थीम' },
  { id: 'effect', labelEn: 'Effects', labelHi: 'इफ़ेक्ट्स' },
];

export const COSMETIC_CATALOG: readonly PetCosmetic[] = [
  {
    id: 'bow_none',
    category: 'bow',
    nameEn: 'Original Look',
    nameHi: 'मूल रूप',
    descEn: 'Keep the approved mascot styling unchanged.',
    descHi: 'शुभंकर का मूल स्वरूप बनाए रखें।',
    previewPrimary: '#E86C88',
    previewSecondary: '#FCE7F3',
    unlockRule: { type: 'starter', threshold: 0 },
    isDefaultNone: true,
  },
  {
    id: 'bow_sakura_ribbon',
    category: 'bow',
    nameEn: 'Sakura Silk Bow',
    nameHi: 'सकुरा सिल्क बो',
    descEn: 'A delicate sakura ribbon with pearl center.',
    descHi: 'मोती केंद्र के साथ कोमल सकुरा रिबन।',
    previewPrimary: '#F472B6',
    previewSecondary: '#FDF2F8',
    unlockRule: { type: 'starter', threshold: 0 },
  },
  {
    id: 'bow_lavender_velvet',
    category: 'bow',
    nameEn: 'Lavender Velvet Bow',
    nameHi: 'लैवेंडर मखमल बो',
    descEn: 'Soft lilac velvet bow with silver trim.',
    descHi: 'सिल्वर किनारी के साथ कोमल लैवेंडर बो।',
    previewPrimary: '#A855F7',
    previewSecondary: '#F3E8FF',
    unlockRule: { type: 'affection', threshold: 25 },
  },
  {
    id: 'bow_starlight_gold',
    category: 'bow',
    nameEn: 'Starlight Gold Bow',
    nameHi: 'स्टारलाइट गोल्ड बो',
    descEn: 'Warm golden satin bow with tiny star charm.',
    descHi: 'छोटे सितारे के साथ सुनहरा सैटिन बो।',
    previewPrimary: '#F59E0B',
    previewSecondary: '#FEF3C7',
    unlockRule: { type: 'level', threshold: 5 },
  },
  {
    id: 'scarf_none',
    category: 'scarf',
    nameEn: 'Original Look',
    nameHi: 'मूल रूप',
    descEn: 'Default mascot neck silhouette.',
    descHi: 'मूल गर्दन शैली।',
    previewPrimary: '#DE5D7E',
    previewSecondary: '#FCE7F3',
    unlockRule: { type: 'starter', threshold: 0 },
    isDefaultNone: true,
  },
  {
    id: 'scarf_rose_lotus',
    category: 'scarf',
    nameEn: 'Rose Lotus Scarf',
    nameHi: 'रोज़ लोटस स्कार्फ़',
    descEn: 'Plush rose scarf embroidered with a lotus crest.',
    descHi: 'कमल चिह्न के साथ मुलायम गुलाबी स्कार्फ़।',
    previewPrimary: '#E11D48',
    previewSecondary: '#FFE4E6',
    unlockRule: { type: 'affection', threshold: 20 },
  },
  {
    id: 'scarf_mint_breeze',
    category: 'scarf',
    nameEn: 'Mint Breeze Scarf',
    nameHi: 'मिंट ब्रीज़ स्कार्फ़',
    descEn: 'Cool sage-mint knit scarf for calm mornings.',
    descHi: 'शांत सुबह के लिए कोमल मिंट स्कार्फ़।',
    previewPrimary: '#10B981',
    previewSecondary: '#D1FAE5',
    unlockRule: { type: 'level', threshold: 3 },
  },
  {
    id: 'scarf_twilight_plum',
    category: 'scarf',
    nameEn: 'Twilight Plum Scarf',
    nameHi: 'ट्वाइलाइट प्लम स्कार्फ़',
    descEn: 'Cozy plum silk wrap with stitched starlight dots.',
    descHi: 'मुलायम प्लम सिल्क स्कार्फ़।',
    previewPrimary: '#7C3AED',
    previewSecondary: '#EDE9FE',
    unlockRule: { type: 'level', threshold: 6 },
  },
  {
    id: 'crown_none',
    category: 'crown',
    nameEn: 'Original Look',
    nameHi: 'मूल रूप',
    descEn: 'Default head silhouette.',
    descHi: 'मूल सिर शैली।',
    previewPrimary: '#F8A5BD',
    previewSecondary: '#FCE7F3',
    unlockRule: { type: 'starter', threshold: 0 },
    isDefaultNone: true,
  },
  {
    id: 'crown_daisy_meadow',
    category: 'crown',
    nameEn: 'Daisy Meadow Crown',
    nameHi: 'डेज़ी मीडो मुकुट',
    descEn: 'Woven daisies and fresh sage leaves.',
    descHi: 'ताजे डेज़ी फूलों और पत्तियों का मुकुट।',
    previewPrimary: '#FBBF24',
    previewSecondary: '#ECFDF5',
    unlockRule: { type: 'level', threshold: 2 },
  },
  {
    id: 'crown_cherry_blossom',
    category: 'crown',
    nameEn: 'Cherry Blossom Crown',
    nameHi: 'चेरी ब्लॉसम मुकुट',
    descEn: 'Five-petal sakura blossoms arranged softly.',
    descHi: 'कोमल चेरी ब्लॉसम फूलों का मुकुट।',
    previewPrimary: '#FB7185',
    previewSecondary: '#FFF1F2',
    unlockRule: { type: 'affection', threshold: 60 },
  },
  {
    id: 'crown_lotus_serenity',
    category: 'crown',
    nameEn: 'Golden Lotus Halo Crown',
    nameHi: 'स्वर्ण कमल मुकुट',
    descEn: 'Radiant lotus garland celebrating deep care.',
    descHi: 'गहरी देखभाल का प्रतीक स्वर्ण कमल मुकुट।',
    previewPrimary: '#D97706',
    previewSecondary: '#FEF3C7',
    unlockRule: { type: 'level', threshold: 7 },
  },
  {
    id: 'seasonal_none',
    category: 'seasonal',
    nameEn: 'None',
    nameHi: 'कोई नहीं',
    descEn: 'No seasonal accent active.',
    descHi: 'कोई मौसमी एक्सेसरी सक्रिय नहीं।',
    previewPrimary: '#9CA3AF',
    previewSecondary: '#F3F4F6',
    unlockRule: { type: 'starter', threshold: 0 },
    isDefaultNone: true,
  },
  {
    id: 'seasonal_spring_butterflies',
    category: 'seasonal',
    nameEn: 'Spring Butterflies',
    nameHi: 'वसंत तितलियाँ',
    descEn: 'Gentle pastel butterflies fluttering nearby.',
    descHi: 'आसपास मंडराती प्यारी तितलियाँ।',
    previewPrimary: '#EC4899',
    previewSecondary: '#FDF2F8',
    unlockRule: { type: 'affection', threshold: 40 },
  },
  {
    id: 'seasonal_autumn_leaves',
    category: 'seasonal',
    nameEn: 'Autumn Maple Charm',
    nameHi: 'शरद मेपल आकर्षण',
    descEn: 'Warm amber & cinnamon leaves floating softly.',
    descHi: 'सुनहरे शरदीय पत्तों की गर्माहट।',
    previewPrimary: '#EA580C',
    previewSecondary: '#FFEDD5',
    unlockRule: { type: 'level', threshold: 4 },
  },
  {
    id: 'seasonal_winter_earmuffs',
    category: 'seasonal',
    nameEn: 'Winter Snowflake Halo',
    nameHi: 'शीत स्नोफ़्लेक आभा',
    descEn: 'Soft snowflakes & cozy frost shimmer.',
    descHi: 'कोमल हिमकणों की सर्द चमक।',
    previewPrimary: '#0284C7',
    previewSecondary: '#E0F2FE',
    unlockRule: { type: 'level', threshold: 5 },
  },
  {
    id: 'seasonal_festive_diya',
    category: 'seasonal',
    nameEn: 'Festive Diya Glow',
    nameHi: 'उत्सव दीप चमक',
    descEn: 'Warm festive golden lantern & diya sparkles.',
    descHi: 'पावन सुनहरे दीपों की मधुर रोशनी।',
    previewPrimary: '#D97706',
    previewSecondary: '#FEF3C7',
    unlockRule: { type: 'affection', threshold: 120 },
  },
  {
    id: 'bg_pastel_sanctuary',
    category: 'background',
    nameEn: 'Pastel Sanctuary',
    nameHi: 'पेस्टल आंगन',
    descEn: 'Soft rose & cream halo sanctuary.',
    descHi: 'कोमल गुलाबी और क्रीम शांत पृष्ठभूमि।',
    previewPrimary: '#F472B6',
    previewSecondary: '#FFF1F5',
    unlockRule: { type: 'starter', threshold: 0 },
  },
  {
    id: 'bg_sakura_garden',
    category: 'background',
    nameEn: 'Sakura Garden',
    nameHi: 'सकुरा उपवन',
    descEn: 'Blooming cherry branches & soft sunlight.',
    descHi: 'खिलते सकुरा फूलों का शांत उद्यान।',
    previewPrimary: '#EC4899',
    previewSecondary: '#FCE7F3',
    unlockRule: { type: 'level', threshold: 2 },
  },
  {
    id: 'bg_moonlit_meadow',
    category: 'background',
    nameEn: 'Moonlit Meadow',
    nameHi: 'चांदनी घास का मैदान',
    descEn: 'Tranquil lavender hills beneath a gentle crescent moon.',
    descHi: 'चाँदनी रात में शांत लैवेंडर वादियाँ।',
    previewPrimary: '#7C3AED',
    previewSecondary: '#EDE9FE',
    unlockRule: { type: 'affection', threshold: 50 },
  },
  {
    id: 'bg_sunlit_forest',
    category: 'background',
    nameEn: 'Sunlit Forest',
    nameHi: 'धूप भरा जंगल',
    descEn: 'Soft mint canopy & golden dappled glow.',
    descHi: 'हरी पत्तियों और सुनहरी किरणों की शांति।',
    previewPrimary: '#10B981',
    previewSecondary: '#ECFDF5',
    unlockRule: { type: 'level', threshold: 4 },
  },
  {
    id: 'bg_starry_aurora',
    category: 'background',
    nameEn: 'Starry Aurora',
    nameHi: 'तारों भरी ऑरोरा',
    descEn: 'Dreamy twilight aurora ribbons and constellations.',
    descHi: 'तारों और इंद्रधनुषी आकाश का जादू।',
    previewPrimary: '#4F46E5',
    previewSecondary: '#E0E7FF',
    unlockRule: { type: 'level', threshold: 6 },
  },
  {
    id: 'fx_lotus_petals',
    category: 'effect',
    nameEn: 'Lotus Petals',
    nameHi: 'कमल पंखुड़ियाँ',
    descEn: 'Soft rose lotus petals drift gracefully on joy.',
    descHi: 'खुशी पर तैरती कोमल कमल पंखुड़ियाँ।',
    previewPrimary: '#F43F5E',
    previewSecondary: '#FFE4E6',
    unlockRule: { type: 'starter', threshold: 0 },
  },
  {
    id: 'fx_golden_sparkles',
    category: 'effect',
    nameEn: 'Starlight Sparkles',
    nameHi: 'स्टारलाइट चमक',
    descEn: 'Warm golden sparkles twinkle during celebrations.',
    descHi: 'जश्न के समय चमकते सुनहरे सितारे।',
    previewPrimary: '#F59E0B',
    previewSecondary: '#FEF3C7',
    unlockRule: { type: 'level', threshold: 3 },
  },
  {
    id: 'fx_floating_hearts',
    category: 'effect',
    nameEn: 'Radiant Hearts',
    nameHi: 'स्नेही हृदय',
    descEn: 'Gentle floating pink hearts shower your companion.',
    descHi: 'आपके पालतू के चारों ओर तैरते गुलाबी दिल।',
    previewPrimary: '#EC4899',
    previewSecondary: '#FCE7F3',
    unlockRule: { type: 'affection', threshold: 80 },
  },
  {
    id: 'fx_prism_aurora',
    category: 'effect',
    nameEn: 'Rainbow Shimmer',
    nameHi: 'इंद्रधनुषी चमक',
    descEn: 'Pastel prism confetti & gentle celebratory halo.',
    descHi: 'पेस्टल इंद्रधनुषी कन्फेटी और उत्सव चमक।',
    previewPrimary: '#8B5CF6',
    previewSecondary: '#EDE9FE',
    unlockRule: { type: 'level', threshold: 7 },
  },
];

export const COSMETIC_BY_ID: Record<string, PetCosmetic> = Object.fromEntries(
  COSMETIC_CATALOG.map((item) => [item.id, item]),
);

export const STARTER_COSMETIC_IDS: readonly string[] = COSMETIC_CATALOG.filter(
  ({ unlockRule }) => unlockRule.type === 'starter',
).map(({ id }) => id);

export const DEFAULT_EQUIPPED_COSMETICS: Readonly<PetEquippedCosmetics> = {
  bow: 'bow_none',
  scarf: 'scarf_none',
  crown: 'crown_none',
  seasonal: 'seasonal_none',
  background: 'bg_pastel_sanctuary',
  effect: 'fx_lotus_petals',
};

export const AFFECTION_MILESTONES: readonly AffectionMilestone[] = [
  {
    points: 25,
    id: 'first_bond',
    titleEn: 'First Gentle Bond',
    titleHi: 'पहला कोमल बंधन',
    subtitleEn: 'Unlocks Lavender Velvet Bow & bonus celebration XP.',
    subtitleHi: 'लैवेंडर मखमल बो और बोनस XP अनलॉक करता है।',
    xpBonus: 20,
    unlockedCosmeticIds: ['bow_lavender_velvet'],
  },
  {
    points: 60,
    id: 'warm_friends',
    titleEn: 'Warm Companions',
    titleHi: 'आत्मीय साथी',
    subtitleEn: 'Unlocks Cherry Blossom Crown & Moonlit Meadow.',
    subtitleHi: 'चेरी ब्लॉसम मुकुट और चांदनी मैदान अनलॉक करता है।',
    xpBonus: 35,
    unlockedCosmeticIds: ['crown_cherry_blossom'],
  },
  {
    points: 100,
    id: 'kindred_hearts',
    titleEn: 'Kindred Hearts',
    titleHi: 'हृदय से जुड़ाव',
    subtitleEn: 'Unlocks Radiant Hearts celebration effect.',
    subtitleHi: 'स्नेही हृदय उत्सव इफ़ेक्ट अनलॉक करता है।',
    xpBonus: 50,
    unlockedCosmeticIds: ['fx_floating_hearts'],
  },
  {
    points: 150,
    id: 'serene_harmony',
    titleEn: 'Serene Harmony',
    titleHi: 'मधुर सामंजस्य',
    subtitleEn: 'Unlocks Festive Diya Glow seasonal accessory.',
    subtitleHi: 'उत्सव दीप चमक मौसमी आकर्षण अनलॉक करता है।',
    xpBonus: 65,
    unlockedCosmeticIds: ['seasonal_festive_diya'],
  },
  {
    points: 250,
    id: 'radiant_sanctuary',
    titleEn: 'Radiant Sanctuary',
    titleHi: 'उज्ज्वल आश्रय',
    subtitleEn: 'Celebrates your gentle, unhurried companionship.',
    subtitleHi: 'आपकी शांत और स्नेही संगति का जश्न।',
    xpBonus: 90,
    unlockedCosmeticIds: [],
  },
];
