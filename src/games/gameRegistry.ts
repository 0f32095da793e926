/**
 * Names the games and holds what is needed to present each one: texts in two languages, an icon
 * and colours. `GameId` is derived from the list of ids, and the registry has to have an entry for
 * each of them. The ids are also keys in the stored records, so after a renaming the old results
 * are no longer found. The order of the list is the order of the games in the performance record.
 */
export const GAME_IDS = [
  'cycle_2048',
  'lantern_matrix',
  'bubbles',
  'flower_match',
  'breathing',
  'memory_bloom',
] as const;

/**
 * Rests on the `as const` above, without which this would be plain `string`.
 */
export type GameId = (typeof GAME_IDS)[number];

export type GameRegistryEntry = {
  id: GameId;
  name: string;
  nameHi: string;
  description: string;
  descriptionHi: string;
  /** The name of a line icon. */
  icon: 'Layers' | 'Cpu' | 'Droplet' | 'Sparkles' | 'Wind' | 'Brain';
  accentColor: string;
  /** The tint behind the icon and the badges. */
  bgLight: string;
  /**
   * Optional, as four of the six games have no badge. The two that have one give it in both
   * languages.
   */
  badgeEn?: string;
  badgeHi?: string;
};

/**
 * The type demands an entry for each id, but not that the `id` inside agrees with its key, so take
 * care when copying one.
 */
export const GAME_REGISTRY: Record<GameId, GameRegistryEntry> = {
  cycle_2048: {
    id: 'cycle_2048',
    name: 'Didez Urazidi 2048',
    nameHi: 'दिदेज़ उराज़िदी 2048',
    description: 'Slide & merge hormone chapters',
    descriptionHi: 'हार्मोन अध्याय मिलाएं और चक्र विज्ञान जानें',
    icon: 'Layers',
    accentColor: '#E11D48',
    bgLight: '#FFE4E6',
    badgeEn: 'Story • 2048',
    badgeHi: 'कहानी • 2048',
  },
  lantern_matrix: {
    id: 'lantern_matrix',
    name: 'Chakra Bit Grid',
    nameHi: 'बिट संतुलन ग्रिड',
    description: 'GF(2) bit-toggle matrix & somatic story',
    descriptionHi: 'बिट-टॉगल तर्क से सभी बिंदुओं को संतुलित करें',
    icon: 'Cpu',
    accentColor: '#7C3AED',
    bgLight: '#EDE9FE',
    badgeEn: 'Bit Logic',
    badgeHi: 'बिट तर्क',
  },
  bubbles: {
    id: 'bubbles',
    name: 'Bubble Popper',
    nameHi: 'बबल पॉपर',
    description: 'Pop bubbles & feel lighter',
    descriptionHi: 'बबल्स फोड़ें और हल्का महसूस करें',
    icon: 'Droplet',
    accentColor: '#F43F5E',
    bgLight: '#FFF1F2',
  },
  flower_match: {
    id: 'flower_match',
    name: 'Flower Match',
    nameHi: 'फ्लावर मैच',
    description: 'Match flowers & focus',
    descriptionHi: 'फूलों का मिलान करें और ध्यान केंद्रित करें',
    icon: 'Sparkles',
    accentColor: '#E11D48',
    bgLight: '#FFF0F5',
  },
  breathing: {
    id: 'breathing',
    name: 'Breathing Garden',
    nameHi: 'ब्रीदिंग गार्डन',
    description: 'Breathe & relax',
    descriptionHi: 'धीमी सांस लें और तनाव दूर करें',
    icon: 'Wind',
    accentColor: '#059669',
    bgLight: '#D1FAE5',
  },
  memory_bloom: {
    id: 'memory_bloom',
    name: 'Memory Bloom',
    nameHi: 'मेमोरी ब्लूम',
    description: 'Repeat glowing bloom patterns',
    descriptionHi: 'चमकते फूलों के क्रम को दोहराएं',
    icon: 'Brain',
    accentColor: '#0284C7',
    bgLight: '#E0F2FE',
  },
};
