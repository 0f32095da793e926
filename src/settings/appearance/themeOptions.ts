import { Flower2, Heart, type LucideIcon, Moon, Snowflake, Sparkles, Sun } from 'lucide-react-native';
import type { ThemeMode } from '@/theme/themes';

type ThemeOption = {
  id: ThemeMode;
  icon: LucideIcon;
  labelEn: string;
  labelHi: string;
  desc: string;
  descHi: string;
  /** For rows and badges, where the label is too long. */
  short?: { nameEn?: string; nameHi?: string };
};

export const THEME_OPTIONS: readonly ThemeOption[] = [
  {
    id: 'christmas',
    icon: Snowflake,
    labelEn: 'Christmas Winter',
    labelHi: 'क्रिसमस विंटर',
    desc: 'Festive pine night, crimson & interactive snow',
    descHi: 'उत्सव पाइन नाइट, क्रिमसन और इंटरैक्टिव स्नो',
  },
  {
    id: 'pink',
    icon: Heart,
    labelEn: 'Rose Pink',
    labelHi: 'गुलाबी',
    desc: 'Soft, delicate rose pink accents',
    descHi: 'सॉफ्ट गुलाबी एक्सेंट्स',
  },
  {
    id: 'light',
    icon: Sun,
    labelEn: 'Sunlight',
    labelHi: 'सनलाइट',
    desc: 'Bright, clean & high-contrast light mode',
    descHi: 'उज्ज्वल और स्पष्ट लाइट मोड',
  },
  {
    id: 'dark',
    icon: Moon,
    labelEn: 'Midnight',
    labelHi: 'मिडनाइट डार्क',
    desc: 'Sleek, eye-friendly midnight dark mode',
    descHi: 'आँखों के लिए आरामदायक डार्क मोड',
    short: { nameHi: 'डार्क' },
  },
  {
    id: 'purple',
    icon: Sparkles,
    labelEn: 'Royal Purple',
    labelHi: 'रॉयल पर्पल',
    desc: 'Royal, elegant deep violet tones',
    descHi: 'रॉयल वॉयलेट टोन',
    short: { nameEn: 'Purple', nameHi: 'पर्पल' },
  },
  {
    id: 'lavender',
    icon: Flower2,
    labelEn: 'Soft Lavender',
    labelHi: 'सॉफ्ट लैवेंडर',
    desc: 'Calming, peaceful pastel lavender theme',
    descHi: 'शांत पेस्टल लैवेंडर थीम',
  },
];

export const APPEARANCE_THEME_OPTIONS = THEME_OPTIONS.map(({ id, icon, labelEn, labelHi, short }) => ({
  id,
  icon,
  nameEn: labelEn,
  nameHi: labelHi,
  ...short,
}));

/** An unknown theme is drawn in pink, and named so. */
export function shortThemeName(mode: string, isHi: boolean): string {
  const option = APPEARANCE_THEME_OPTIONS.find(({ id }) => id === mode);
  if (!option) return shortThemeName('pink', isHi);
  return isHi ? option.nameHi : option.nameEn;
}
