import { Baby, HeartHandshake, Sparkles } from 'lucide-react-native';

/** The app's modes in the order in which she is offered them. Their texts are the keys `appMode.<mode>…`. */
export const APP_MODES = [
  { mode: 'period', icon: Sparkles, tone: 'accent' },
  { mode: 'mother', icon: Baby, tone: 'purple' },
  { mode: 'partner', icon: HeartHandshake, tone: 'info' },
] as const;

export type AppModeOption = (typeof APP_MODES)[number];
