import { CircleAlert, CircleCheck, Info, TriangleAlert } from 'lucide-react-native';
import { useEffect, useRef } from 'react';
import { Animated, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { useClock, useTimer } from '../lifecycle/clock';
import { useIsInFront } from '../lifecycle/useIsInFront';
import { useTone } from '../look/tones';
import { Haptics } from '../motion/haptics';
import { springTo, timeTo, useMotionValue } from '../motion/motion';
import { useReducedMotion } from '../motion/useReducedMotion';
import { Text } from '../text/Text';
import { InTopWindow } from './toastHosts';
import type { ToastState } from './useToast';

export type { ToastState } from './useToast';

const SHOW_MS = 3000;
const FADE_OUT_MS = 200;

const LOOKS = {
  success: { icon: CircleCheck, tone: 'success', haptic: 'success' },
  error: { icon: CircleAlert, tone: 'destructive', haptic: 'error' },
  info: { icon: Info, tone: 'info', haptic: 'light' },
  warning: { icon: TriangleAlert, tone: 'warning', haptic: 'warning' },
} as const;

const lookOf = ({ type }: ToastState) => LOOKS[type] ?? LOOKS.success;
const keyOf = ({ serial, type, message }: ToastState) => `${serial} ${type} ${message}`;

const PLACE = { position: 'absolute', top: 52, left: 16, right: 16, zIndex: 9999, alignItems: 'center' } as const;

type ModernToastProps = { toast: ToastState; onHide: (serial?: number) => void };

/**
 * The banner that reports an outcome, also above an open sheet. Its time runs only while she can see it.
 * It calls `onHide` when it has faded out, not when its owner hides it.
 */
export function ModernToast({ toast, onHide }: ModernToastProps) {
  if (!toast.visible) return null;
  // The key starts every message afresh, and ends the one before it without a word.
  return <Message key={keyOf(toast)} toast={toast} onHide={onHide} />;
}

/** Felt once, though its banner is drawn anew on the page when the sheet that showed it closes. */
function Message({ toast, onHide }: ModernToastProps) {
  const { haptic } = lookOf(toast);
  const isInFront = useIsInFront();
  const wasFelt = useRef(false);
  useEffect(() => {
    if (!isInFront || wasFelt.current) return;
    wasFelt.current = true;
    Haptics[haptic]();
  }, [haptic, isInFront]);
  return (
    <InTopWindow>
      <Banner key={keyOf(toast)} toast={toast} onHide={onHide} />
    </InTopWindow>
  );
}

function Banner({ toast, onHide }: ModernToastProps) {
  const { icon: Drawing, tone } = lookOf(toast);
  const { colors } = useTheme();
  const { strong, soft, border } = useTone(tone);
  const opacity = useMotionValue(0);
  const offset = useMotionValue(useReducedMotion() ? 0 : -40);
  const timeLeft = useMotionValue(1);
  const isInFront = useIsInFront();
  const shown = useClock();

  useTimer(() => timeTo(opacity, 0, FADE_OUT_MS).start(), SHOW_MS);
  useTimer(() => onHide(toast.serial), SHOW_MS + FADE_OUT_MS);

  useEffect(() => {
    const leftMs = SHOW_MS - shown.elapsedMs();
    if (!isInFront || leftMs <= 0) return;
    const entry = Animated.parallel(
      [
        timeTo(opacity, 1, 240),
        springTo(offset, 0, { damping: 16, stiffness: 180, mass: 1 }),
        timeTo(timeLeft, 0, leftMs, { isInteraction: false }),
      ],
      { stopTogether: false },
    );
    entry.start();
    return () => entry.stop();
  }, [opacity, offset, timeLeft, shown, isInFront]);

  return (
    <Animated.View style={[PLACE, { opacity, pointerEvents: 'none', transform: [{ translateY: offset }] }]}>
      {/* The dark themes' tints are translucent; the page must not show through the words. */}
      <View
        className="w-full max-w-[608px] rounded-2xl"
        style={{ backgroundColor: colors.card, boxShadow: '0 6px 20px rgba(0, 0, 0, 0.14)' }}
      >
        <View
          accessibilityRole="alert"
          accessibilityLiveRegion="polite"
          className="overflow-hidden rounded-2xl border p-3.5"
          style={{ backgroundColor: soft, borderColor: border }}
        >
          <View className="flex-row items-center gap-2.5">
            <Drawing size={20} color={strong} />
            <Text className="min-w-0 flex-1 text-[13px] font-extrabold leading-5" style={{ color: strong }}>
              {toast.message}
            </Text>
          </View>
          <View className="mt-2.5 h-[3px] overflow-hidden rounded-full" style={{ backgroundColor: 'rgba(0,0,0,0.06)' }}>
            <Animated.View
              style={{ flex: 1, backgroundColor: strong, transformOrigin: 'left', transform: [{ scaleX: timeLeft }] }}
            />
          </View>
        </View>
      </View>
    </Animated.View>
  );
}
