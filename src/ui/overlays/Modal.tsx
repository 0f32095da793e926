import { createContext, type ReactNode, use } from 'react';
import { Animated, Easing, ScrollView, type ScrollViewProps, View, type ViewProps } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Touchable, type TouchableProps } from '../controls/Touchable';
import { cn, variants } from '../look/cn';
import { timeTo, useMotionValue, usePresence } from '../motion/motion';
import { useReducedMotion } from '../motion/useReducedMotion';
import { useKeyboardReach } from '../page/useKeyboardMetrics';
import { Backdrop } from './Backdrop';
import { Window } from './Window';

const FADE_MS = 200;
const WIDTHS = {
  xs: 'w-[60%] max-w-[360px]',
  sm: 'w-[70%] max-w-[420px]',
  md: 'w-[80%] max-w-[510px]',
  lg: 'w-[90%] max-w-[640px]',
  full: 'w-full',
};
const contentStyle = variants('max-h-[90%] overflow-hidden rounded-3xl border p-6', { size: WIDTHS });

type Dialog = { fade: Animated.Value; zoom: Animated.Value; size: keyof typeof WIDTHS; onClose: () => void };
const DialogContext = createContext<Dialog | null>(null);

function useDialog(): Dialog {
  const dialog = use(DialogContext);
  if (!dialog) throw new Error('The parts of a modal must be used within a Modal');
  return dialog;
}

type ModalProps = {
  isOpen: boolean;
  onClose: () => void;
  size?: Dialog['size'];
  className?: string;
  children: ReactNode;
};

/** A dialog in the middle of the screen: a `ModalBackdrop`, then a `ModalContent`. */
export function Modal({ isOpen, onClose, size = 'md', className, children }: ModalProps) {
  const isCalm = useReducedMotion();
  const fade = useMotionValue(0);
  const zoom = useMotionValue(0.9);
  const isShown = usePresence(isOpen, {
    enter: () =>
      Animated.parallel([timeTo(fade, 1, FADE_MS, { easing: Easing.linear }), timeTo(zoom, 1, isCalm ? 0 : FADE_MS)]),
    exit: () => timeTo(fade, 0, FADE_MS, { easing: Easing.linear }),
    onGone: () => zoom.setValue(0.9),
  });

  if (!isShown) return null;
  return (
    <Window onRequestClose={onClose} isLeaving={!isOpen} className={cn('items-center justify-center', className)}>
      <DialogContext value={{ fade, zoom, size, onClose }}>{children}</DialogContext>
    </Window>
  );
}

export function ModalBackdrop({ color }: { color?: string }) {
  const { fade, onClose } = useDialog();
  return <Backdrop opacity={fade} color={color} onPress={() => onClose()} />;
}

const STAGE = { flex: 1, width: '100%', alignItems: 'center', justifyContent: 'center' } as const;

export function ModalContent({ className, style, ...rest }: ViewProps) {
  const { fade, zoom, size } = useDialog();
  const { colors } = useTheme();
  const keyboard = useKeyboardReach();
  return (
    <Animated.View
      pointerEvents="box-none"
      style={[STAGE, { paddingBottom: keyboard, opacity: fade, transform: [{ scale: zoom }] }]}
    >
      <View
        {...rest}
        className={contentStyle({ size }, className)}
        style={[{ backgroundColor: colors.card, borderColor: colors.border }, style]}
      />
    </Animated.View>
  );
}

export function ModalHeader({ className, ...rest }: ViewProps) {
  return <View {...rest} className={cn('flex-row items-center justify-between', className)} />;
}

export function ModalBody({ className, ...rest }: ScrollViewProps) {
  const look = cn('mb-6 mt-2 grow-0', className);
  return <ScrollView scrollEnabled={false} keyboardShouldPersistTaps="handled" {...rest} className={look} />;
}

export function ModalFooter({ className, ...rest }: ViewProps) {
  return <View {...rest} className={cn('flex-row items-center justify-end gap-2', className)} />;
}

export function ModalCloseButton({ className, ...rest }: TouchableProps) {
  const { onClose } = useDialog();
  return <Touchable hitSlop={12} onPress={() => onClose()} {...rest} className={cn('z-10 rounded', className)} />;
}
