import { CircleAlert } from 'lucide-react-native';
import { type ReactNode, useRef, useState } from 'react';
import {
  Animated,
  Keyboard,
  Platform,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '@/theme/ThemeProvider';
import type { IconSource } from '../display/Icon';
import { Notice } from '../display/Notice';
import { Spinner } from '../display/Spinner';
import { Haptics } from '../motion/haptics';
import { springTo, timeTo, useMotionValue, usePresence } from '../motion/motion';
import { useDragGesture } from '../motion/useDragGesture';
import { useReducedMotion } from '../motion/useReducedMotion';
import { AboveKeyboardContext, ScrollView, type ScrollViewHandle } from '../page/ScrollView';
import { useKeyboardReach } from '../page/useKeyboardMetrics';
import { Backdrop } from './Backdrop';
import { ModernToast } from './ModernToast';
import { SHEET_COLUMN, sheetRoom } from './sheet/layout';
import { useSheetPalette } from './sheet/palette';
import { BottomSheetFooter, SheetHeader } from './sheet/pieces';
import { UntilSeen } from './sheet/UntilSeen';
import { useKeyboardLift } from './sheet/useKeyboardLift';
import type { Toast } from './useToast';
import { Window } from './Window';

export {
  BottomSheetFooter,
  BottomSheetFooter as BottomSheetActions,
  BottomSheetFooter as SheetFooter,
  SheetContent,
  SheetContent as BottomSheetContent,
  SheetHeader,
  SheetHeader as BottomSheetHeader,
} from './sheet/pieces';

const HEIGHT_SHARES = { compact: 0.46, medium: 0.68, large: 0.88, full: 0.96, auto: 0.88 };
const OPEN_SPRING = { damping: 24, stiffness: 280, mass: 0.85, overshootClamping: true };
const RETURN_SPRING = { damping: 22, stiffness: 300, overshootClamping: true };
const CLOSING_DRAG = { distance: 90, speed: 0.5 };
const ERROR_COLOR = '#F43F5E';
const BODY = { paddingHorizontal: 20, paddingVertical: 16, gap: 14 };
const PANEL = {
  borderTopLeftRadius: 20,
  borderTopRightRadius: 20,
  borderTopWidth: StyleSheet.hairlineWidth,
  overflow: 'hidden',
  boxShadow: '0 -4px 24px rgba(0, 0, 0, 0.12)',
} as const;

type BottomSheetProps = {
  visible: boolean;
  /** Called once the user has closed the sheet and it has slid away; never for `visible` turning false. */
  onClose: () => void;
  /** When given, the sheet stays at the user's close and calls this at once: the owner hides it, or steps back in it. */
  onRequestClose?: () => void;
  /** It may open while she is still tapping on what lies below. */
  comesUnasked?: boolean;
  height?: keyof typeof HEIGHT_SHARES;
  showDragHandle?: boolean;
  dismissOnBackdropPress?: boolean;
  children?: ReactNode;
  header?: ReactNode;
  footer?: ReactNode;
  scrollable?: boolean;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  keyboardAvoiding?: boolean;
  title?: string;
  subtitle?: string;
  wrapsHeader?: boolean;
  icon?: IconSource;
  iconBg?: string;
  showCloseButton?: boolean;
  actions?: ReactNode;
  errorMessage?: string | null;
  isLoading?: boolean;
  /** A toast of its own, which goes when the sheet does. */
  toast?: Toast;
};

/** A sheet of limited height that rides above the keyboard: the one for forms with text fields. */
export function MiravelBottomSheet(props: BottomSheetProps) {
  const { visible, onClose, onRequestClose, comesUnasked, toast, ...panel } = props;
  const { height } = useWindowDimensions();
  const palette = useSheetPalette();
  const isCalm = useReducedMotion();
  const fade = useMotionValue(0);
  const slide = useMotionValue(height);

  // A sheet that the user has closed stays closed until its owner has hidden it and shown it again.
  const [isDismissed, setDismissed] = useState(false);
  if (!visible && isDismissed) setDismissed(false);
  const isOpen = visible && !isDismissed;

  const isShown = usePresence(isOpen, {
    enter: () =>
      Animated.parallel([timeTo(fade, 1, 220), isCalm ? timeTo(slide, 0, 0) : springTo(slide, 0, OPEN_SPRING)], {
        stopTogether: false,
      }),
    exit: () => Animated.parallel([timeTo(fade, 0, 180), timeTo(slide, height, isCalm ? 0 : 200)]),
    onGone: isDismissed ? onClose : undefined,
  });

  function handleClose() {
    Haptics.selection();
    // As in `useLeaving`, whose question may follow.
    if (Platform.OS !== 'web') Keyboard.dismiss();
    if (onRequestClose) onRequestClose();
    else setDismissed(true);
  }

  if (!isShown) return null;
  return (
    <Window onRequestClose={handleClose} isLeaving={!isOpen} className="justify-end">
      <Backdrop
        opacity={fade}
        color={palette.backdrop}
        onPress={panel.dismissOnBackdropPress === false ? undefined : handleClose}
      />
      {comesUnasked && <UntilSeen />}
      <AboveKeyboardContext value={panel.keyboardAvoiding !== false}>
        <Panel {...panel} slide={slide} onClose={handleClose} />
      </AboveKeyboardContext>
      {toast && <ModernToast toast={toast} onHide={toast.hide} />}
    </Window>
  );
}

export const BottomSheet = MiravelBottomSheet;

type PanelProps = Omit<BottomSheetProps, 'visible'> & { slide: Animated.Value };

function Panel(props: PanelProps) {
  const { slide, onClose, height = 'auto', title, actions, errorMessage, contentContainerStyle } = props;
  const { showDragHandle = true, showCloseButton = true, scrollable = true, keyboardAvoiding = true } = props;
  const { colors } = useTheme();
  const palette = useSheetPalette();
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const keyboardReach = useKeyboardReach();
  const body = useRef<ScrollViewHandle>(null);

  const keyboard = keyboardAvoiding ? keyboardReach : 0;
  const footer = actions ? <BottomSheetFooter>{actions}</BottomSheetFooter> : props.footer;
  const { lift, onScroll } = useKeyboardLift(keyboard, window.height - keyboard - (footer ? 70 : 20), body);
  const spaceBelow = keyboard > 0 ? 8 : Math.max(insets.bottom, 16);
  const look = {
    maxHeight: Math.min(window.height * HEIGHT_SHARES[height], sheetRoom(window.height, insets.top, keyboard)),
    paddingBottom: footer ? 0 : spaceBelow,
    backgroundColor: colors.card,
    borderColor: colors.border,
    transform: [{ translateY: Animated.add(slide, lift) }],
  };

  const content = (
    <>
      {errorMessage ? (
        <Notice
          accessibilityRole="alert"
          tone={ERROR_COLOR}
          icon={CircleAlert}
          message={errorMessage}
          style={{ backgroundColor: palette.error, borderColor: ERROR_COLOR }}
        />
      ) : null}
      {props.isLoading ? <Spinner size="large" className="py-10" /> : props.children}
    </>
  );

  return (
    <Animated.View testID="bottom-sheet" style={[SHEET_COLUMN, PANEL, look, props.style]}>
      {showDragHandle ? <DragHandle slide={slide} onClose={onClose} /> : <View className="h-3" />}
      {props.header ??
        (title ? (
          <SheetHeader
            title={title}
            subtitle={props.subtitle}
            wraps={props.wrapsHeader}
            icon={props.icon}
            iconBg={props.iconBg}
            onClose={showCloseButton ? onClose : undefined}
          />
        ) : null)}
      {scrollable ? (
        <ScrollView
          ref={body}
          className="grow-0"
          contentContainerStyle={[BODY, contentContainerStyle]}
          showsVerticalScrollIndicator={false}
          bounces={false}
          scrollEventThrottle={16}
          onScroll={onScroll}
        >
          {content}
        </ScrollView>
      ) : (
        <View style={[BODY, { flexShrink: 1 }, contentContainerStyle]}>{content}</View>
      )}
      {footer}
    </Animated.View>
  );
}

function DragHandle({ slide, onClose }: Pick<PanelProps, 'slide' | 'onClose'>) {
  const palette = useSheetPalette();
  const settle = () => springTo(slide, 0, RETURN_SPRING).start();
  const drag = useDragGesture({
    onMove: ({ dy }) => slide.setValue(Math.max(0, dy)),
    onCancel: settle,
    onRelease({ dy, vy }) {
      // Also before a close, which the owner may refuse; the exit takes over from wherever the sheet is.
      settle();
      if (dy > CLOSING_DRAG.distance || vy > CLOSING_DRAG.speed) onClose();
    },
  });
  return (
    <View
      {...drag}
      testID="sheet-handle"
      hitSlop={{ bottom: 24 }}
      className="h-5 items-center justify-center web:cursor-grab web:touch-none web:select-none"
    >
      <View className="h-[5px] w-9 rounded-full" style={{ backgroundColor: palette.handle }} />
    </View>
  );
}
