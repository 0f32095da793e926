/*
 * Lists the flowers that the cards of the matching game are made from, with a picture key, a
 * border colour and texts in English and Hindi. `buildDeck` in flowerRules.ts shuffles a copy of
 * the list, takes as many flowers as the difficulty has pairs, and spreads the fields of each into
 * two cards. The type of `flowerKey` ties an entry to a picture in gameArt.ts, so a flower without
 * one doesn't compile. The list has to be at least as long as the largest `pairs`: hard takes 18
 * of the 21, and a shorter list would deal too few cards without an error.
 */
import type { FlowerKey } from '../gameArt';

/**
 * A card in the deck is one of these with `id`, `isFlipped` and `isMatched` added. A field of one
 * of those names here would be overwritten.
 */
export type FlowerMatchFlower = {
  /**
   * Two cards with the same key are a pair, so no two entries may share one. The colour can't
   * serve for this: lotus and cherry both have #EC4899.
   */
  flowerKey: FlowerKey;
  /** The card's border while it lies open as a pick. */
  accentHex: string;
  /**
   * The name needn't follow the key: 'cherry' is called Sakura and 'lily' Water Lily.
   */
  nameEn: string;
  nameHi: string;
  /**
   * `pickCard` puts the whole card into the deal's hint, so whoever shows the hint has the name
   * and the note without a lookup in this list.
   */
  noteEn: string;
  noteHi: string;
};

// biome-ignore format: a flower to a line
export const FLOWER_MATCH_FLOWERS: readonly FlowerMatchFlower[] = [
  { flowerKey: 'lotus', accentHex: '#EC4899', nameEn: 'Lotus', nameHi: 'कमल', noteEn: 'Soft serenity & mindful grounding.', noteHi: 'शांत एकाग्रता और भीतर का संतुलन।' },
  { flowerKey: 'rose', accentHex: '#E11D48', nameEn: 'Rose', nameHi: 'गुलाब', noteEn: 'Warm heart calm & soothing balance.', noteHi: 'हृदय को सुकून और कोमल विश्राम।' },
  { flowerKey: 'sunflower', accentHex: '#D97706', nameEn: 'Sunflower', nameHi: 'सूरजमुखी', noteEn: 'Golden warmth for steady focus.', noteHi: 'सुनहरी ऊर्जा और सकारात्मक ध्यान।' },
  { flowerKey: 'daisy', accentHex: '#CA8A04', nameEn: 'Daisy', nameHi: 'डेज़ी', noteEn: 'Fresh clarity & lighthearted calm.', noteHi: 'मन की स्पष्टता और हल्कापन।' },
  { flowerKey: 'lavender', accentHex: '#8B5CF6', nameEn: 'Lavender', nameHi: 'लैवेंडर', noteEn: 'Settles tension & slows your breath.', noteHi: 'तनाव कम कर सांसों को धीमा करता है।' },
  { flowerKey: 'orchid', accentHex: '#A855F7', nameEn: 'Orchid', nameHi: 'ऑर्किड', noteEn: 'Quiet elegance & unhurried poise.', noteHi: 'सहज संतुलन और शांत सौम्यता।' },
  { flowerKey: 'hibiscus', accentHex: '#DB2777', nameEn: 'Hibiscus', nameHi: 'गुड़हल', noteEn: 'Radiant vitality & restorative flow.', noteHi: 'नई स्फूर्ति और शांत प्रवाह।' },
  { flowerKey: 'tulip', accentHex: '#F43F5E', nameEn: 'Tulip', nameHi: 'ट्यूलिप', noteEn: 'Gentle renewal with every breath.', noteHi: 'हर सांस के साथ नया ताज़ापन।' },
  { flowerKey: 'cherry', accentHex: '#EC4899', nameEn: 'Sakura', nameHi: 'गुलबहार', noteEn: 'Present-moment beauty & softness.', noteHi: 'वर्तमान पल की कोमल सुंदरता।' },
  { flowerKey: 'marigold', accentHex: '#EA580C', nameEn: 'Marigold', nameHi: 'गेंदा', noteEn: 'Sunlit comfort & uplifting peace.', noteHi: 'सुनहरा सुकून और मधुर शांति।' },
  { flowerKey: 'peony', accentHex: '#E879F9', nameEn: 'Peony', nameHi: 'पियोनी', noteEn: 'Warm compassion & restful ease.', noteHi: 'स्वयं के प्रति कोमल करुणा और आराम।' },
  { flowerKey: 'clover', accentHex: '#16A34A', nameEn: 'Clover', nameHi: 'क्लोवर', noteEn: 'Lucky stillness & grounded energy.', noteHi: 'स्थिरता और प्राकृतिक संतुलन।' },
  { flowerKey: 'jasmine', accentHex: '#0284C7', nameEn: 'Jasmine', nameHi: 'चमेली', noteEn: 'Moonlit calm for peaceful rest.', noteHi: 'रात्रि जैसी गहरी शांति और सुकून।' },
  { flowerKey: 'bellflower', accentHex: '#6366F1', nameEn: 'Bellflower', nameHi: 'घंटी फूल', noteEn: 'Delicate chime of quiet awareness.', noteHi: 'सजग मन की मधुर अनुभूति।' },
  { flowerKey: 'dahlia', accentHex: '#D946EF', nameEn: 'Dahlia', nameHi: 'डहेलिया', noteEn: 'Poised symmetry & calm strength.', noteHi: 'संतुलित शक्ति और मन की दृढ़ता।' },
  { flowerKey: 'lily', accentHex: '#0EA5E9', nameEn: 'Water Lily', nameHi: 'कुमुदिनी', noteEn: 'Cool stillness on calm waters.', noteHi: 'शांत जल जैसी शीतल निर्मलता।' },
  { flowerKey: 'poppy', accentHex: '#DC2626', nameEn: 'Poppy', nameHi: 'पोस्ता', noteEn: 'Deep breath & unhurried stillness.', noteHi: 'गहरी सांस और शांत ठहराव।' },
  { flowerKey: 'magnolia', accentHex: '#059669', nameEn: 'Magnolia', nameHi: 'चंपा', noteEn: 'Steadfast grace & gentle warmth.', noteHi: 'सौम्य गरिमा और आत्मीय सुकून।' },
  { flowerKey: 'iris', accentHex: '#4F46E5', nameEn: 'Blue Iris', nameHi: 'नीलकमल', noteEn: 'Clear intuition & tranquil wisdom.', noteHi: 'निर्मल अंतर्दृष्टि और गहन शांति।' },
  { flowerKey: 'camellia', accentHex: '#FB7185', nameEn: 'Camellia', nameHi: 'कैमेलिया', noteEn: 'Soft devotion & kind patience.', noteHi: 'स्नेहपूर्ण धैर्य और कोमल देखभाल।' },
  { flowerKey: 'plumeria', accentHex: '#F59E0B', nameEn: 'Plumeria', nameHi: 'चंपक', noteEn: 'Breezy serenity & gentle joy.', noteHi: 'ताज़गी भरा सुकून और सहज आनंद।' },
];
