import {
  Apple,
  Baby,
  Bed,
  Brain,
  BriefcaseMedical,
  Bubbles,
  CalendarHeart,
  Clover,
  Coffee,
  Droplet,
  Flame,
  Flower,
  Flower2,
  Footprints,
  Gift,
  GlassWater,
  Grid3x3,
  HandHeart,
  Heart,
  HeartPulse,
  Hourglass,
  HouseHeart,
  KeyRound,
  LayoutGrid,
  Leaf,
  Milk,
  Moon,
  MoonStar,
  NotebookPen,
  Rose,
  ShieldCheck,
  Smile,
  Snowflake,
  Sparkles,
  Sprout,
  Sun,
  Target,
  Trophy,
  Utensils,
  Waves,
} from 'lucide-react-native';
import { isOwnKey } from '@/base/guards';
import { Butterfly } from './Butterfly';
import type { IconComponent } from './Icon';

/** Catalogues and stored records name their pictures in words; these are the icons we draw for them. */
const GLYPHS = {
  // Gifts
  bed: Bed,
  'bottle-tonic-outline': Milk,
  'cup-water': GlassWater,
  fire: Flame,
  'gift-outline': Gift,
  'notebook-outline': NotebookPen,
  'shield-check-outline': ShieldCheck,
  sleep: Moon,
  snowflake: Snowflake,
  spa: Flower2,
  tea: Coffee,
  waves: Waves,

  // The partner's home
  'baby-face-outline': Baby,
  'calendar-heart': CalendarHeart,
  'emoticon-happy-outline': Smile,
  'food-apple-outline': Apple,
  'hand-heart-outline': HandHeart,
  'heart-outline': Heart,
  'heart-pulse': HeartPulse,
  'home-heart': HouseHeart,
  'hospital-box-outline': BriefcaseMedical,
  'silverware-fork-knife': Utensils,
  walk: Footprints,
  'weather-night': MoonStar,

  // Achievements
  brain: Brain,
  'chart-bubble': Bubbles,
  flower: Flower,
  'flower-tulip': Rose,
  grid: LayoutGrid,
  'key-variant': KeyRound,
  leaf: Leaf,
  matrix: Grid3x3,
  shimmer: Sparkles,
  target: Target,
  'timer-sand': Hourglass,
  trophy: Trophy,
  'trophy-award': Trophy,

  // The orbs of the bubble game
  'brightness-5': Sun,
  butterfly: Butterfly,
  'cards-heart': Heart,
  clover: Clover,
  'flower-outline': Flower,
  sprout: Sprout,
  water: Droplet,
} satisfies Record<string, IconComponent>;

export type GlyphName = keyof typeof GLYPHS;

/** The icon for a name. One that we don't know, from a newer server or an older record, gets sparkles. */
export const glyph = (name: GlyphName | (string & {})): IconComponent =>
  isOwnKey(GLYPHS, name) ? GLYPHS[name] : Sparkles;
