/*
 * Lists the categories and moods of a diary note and finds an entry by its id, falling back to a
 * fixed one for an unknown id.
 */
import {
  BookOpen,
  CircleAlert,
  Cloud,
  CloudRain,
  Heart,
  Lock,
  Mail,
  Moon,
  Smile,
  Sparkles,
  Zap,
} from 'lucide-react-native';

/**
 * The first entry is the fallback of `categoryOf`, so reordering changes how unknown categories
 * show.
 */
export const DIARY_CATEGORIES = [
  { id: 'journal', label: 'Journal', labelHi: 'डायरी', icon: BookOpen, color: '#E11D48' },
  { id: 'symptom', label: 'Symptom', labelHi: 'लक्षण', icon: Heart, color: '#8B5CF6' },
  { id: 'secret', label: 'Secret', labelHi: 'गोपनीय', icon: Lock, color: '#D97706' },
  { id: 'dream', label: 'Dream', labelHi: 'सपने', icon: Cloud, color: '#059669' },
  { id: 'personal', label: 'Personal', labelHi: 'निजी', icon: Mail, color: '#0284C7' },
] as const;

/**
 * The second entry, Calm, is the fallback of `moodOf`; keep it in that place.
 */
export const DIARY_MOODS = [
  { id: 'happy', label: 'Happy', icon: Smile },
  { id: 'calm', label: 'Calm', icon: Sparkles },
  { id: 'pms', label: 'PMS', icon: CloudRain },
  { id: 'anxious', label: 'Anxious', icon: CircleAlert },
  { id: 'tired', label: 'Tired', icon: Moon },
  { id: 'energetic', label: 'Energetic', icon: Zap },
] as const;

/**
 * An empty or unknown id gives Journal.
 */
export const categoryOf = (id: string) => DIARY_CATEGORIES.find((one) => one.id === id) ?? DIARY_CATEGORIES[0];

/** Undefined for a note without a mood. */
export const moodOf = (id: string) => (id ? (DIARY_MOODS.find((one) => one.id === id) ?? DIARY_MOODS[1]) : undefined);
