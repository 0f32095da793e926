import { createContext, type ReactNode, use, useId } from 'react';
import {
  Animated,
  FlatList,
  type FlatListProps,
  Platform,
  ScrollView,
  type ScrollViewProps,
  SectionList,
  type SectionListProps,
  useWindowDimensions,
  View,
  type ViewProps,
  VirtualizedList,
  type VirtualizedListProps,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useLanguage } from '@/i18n/LanguageProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { BROWSER_KEYS, Touchable, type TouchableProps } from '../controls/Touchable';
import { isStray } from '../controls/tapRun';
import { Icon, type IconComponent } from '../display/Icon';
import { cn } from '../look/cn';
import { springTo, timeTo, useMotionValue, usePresence } from '../motion/motion';
import { useDragGesture } from '../motion/useDragGesture';
import { useReducedMotion } from '../motion/useReducedMotion';
import { useKeyboardReach } from '../page/useKeyboardMetrics';
import { Heading } from '../text/Heading';
import { Text } from '../text/Text';
import type { FlaggedTextProps } from '../text/textLook';
import { Backdrop } from './Backdrop';
import { SHEET_COLUMN, sheetRoom } from './sheet/layout';
import {
  ACTIONSHEET_SPRING,
  ActionsheetPullToTopContext,
  useActionsheetPullToTop,
  usePullToTop,
} from './sheet/pullToTop';
import { Window } from './Window';

export {
  ActionsheetPullToTopContext,
  type ActionsheetPullToTopValue,
  useActionsheetPullToTop,
} from './sheet/pullToTop';

const FADE_MS = 200;
const FULL_HEIGHT_SHARE = 0.94;
// Out of sight is gone: waiting for the last fraction of a point would keep the screen below from being touched.
const EXIT_SPRING = { ...ACTIONSHEET_SPRING, restDisplacementThreshold: 60, restSpeedThreshold: 2000 };

type Sheet = { fade: Animated.Value; slide: Animated.Value; onClose: () => void };
const SheetContext = createContext<Sheet | null>(null);

function useSheet(): Sheet {
  const sheet = use(SheetContext);
  if (!sheet) throw new Error('The parts of an action sheet must be used within an Actionsheet');
  return sheet;
}

type ActionsheetProps = {
  isOpen: boolean;
  onClose: () => void;
  /** It has slid out of sight: the moment for a sheet that follows it. */
  onGone?: () => void;
  className?: string;
  children: ReactNode;
};

/** A sheet as high as its content, which its handle pulls to the top. Most callers want `SheetFrame` around it. */
export function Actionsheet({ isOpen, onClose, onGone, className, children }: ActionsheetProps) {
  const { height } = useWindowDimensions();
  const isCalm = useReducedMotion();
  const fade = useMotionValue(0);
  const slide = useMotionValue(height);
  const isShown = usePresence(isOpen, {
    enter: () =>
      Animated.parallel(
        [timeTo(fade, 1, FADE_MS), isCalm ? timeTo(slide, 0, 0) : springTo(slide, 0, ACTIONSHEET_SPRING)],
        {
          stopTogether: false,
        },
      ),
    exit: () =>
      Animated.parallel([
        timeTo(fade, 0, FADE_MS),
        isCalm ? timeTo(slide, height, 0) : springTo(slide, height, EXIT_SPRING),
      ]),
    onGone,
  });

  if (!isShown) return null;
  return (
    <Window onRequestClose={onClose} isLeaving={!isOpen} className={cn('items-center justify-end', className)}>
      <SheetContext value={{ fade, slide, onClose }}>{children}</SheetContext>
    </Window>
  );
}

/** The sheet's root carries no look of its own, so the unstyled one is the same. */
export const UIActionsheet = Actionsheet;

export function ActionsheetBackdrop() {
  const { fade, onClose } = useSheet();
  return <Backdrop opacity={fade} onPress={() => onClose()} />;
}

type ContentProps = ViewProps & { defaultExpanded?: boolean; enablePullToTop?: boolean; maxHeightShare?: number };

export function ActionsheetContent(props: ContentProps) {
  const { defaultExpanded = false, enablePullToTop = true, maxHeightShare, className, style, ...rest } = props;
  const { slide, onClose } = useSheet();
  const { colors } = useTheme();
  const { height } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const keyboard = useKeyboardReach();
  const pull = usePullToTop({ enabled: enablePullToTop, defaultExpanded, slide, onClose });

  const fullHeight =
    keyboard > 0 ? sheetRoom(height, insets.top, keyboard) : Math.round(height * (maxHeightShare ?? FULL_HEIGHT_SHARE));
  const surface = {
    backgroundColor: colors.card,
    borderColor: colors.border,
    paddingBottom: keyboard > 0 ? 12 : insets.bottom + 16,
  };
  const size = { minHeight: enablePullToTop && pull.isExpanded ? fullHeight : 0, maxHeight: fullHeight };

  return (
    <Animated.View style={[SHEET_COLUMN, { marginBottom: keyboard, transform: [{ translateY: slide }] }]}>
      <ActionsheetPullToTopContext value={pull}>
        <View
          {...rest}
          className={cn(
            'w-full items-center rounded-t-3xl border-t px-4 pt-1 web:transition-[min-height] web:duration-300',
            className,
          )}
          style={[surface, style, size]}
        />
      </ActionsheetPullToTopContext>
    </Animated.View>
  );
}

const HANDLE_REACH = { top: 15, bottom: 15, left: 40, right: 40 };
const NO_DRAG = { onMove() {}, onRelease() {}, onCancel() {} };

type HandleProps = ViewProps & { onPress?: () => void };

export function ActionsheetDragIndicatorWrapper({ onPress, className, style, ...rest }: HandleProps) {
  const { pick } = useLanguage();
  const pull = useActionsheetPullToTop();
  const tap = () => (onPress ?? pull?.toggleExpand)?.();
  const id = useId();
  const drag = useDragGesture(pull?.dragWithTap((event) => isStray(id, event) || tap()) ?? NO_DRAG);
  const handle = {
    accessibilityLabel: pull?.isExpanded ? pick('Collapse sheet', 'शीट छोटी करें') : pick('Expand sheet', 'शीट बड़ी करें'),
    hitSlop: HANDLE_REACH,
    className: cn('w-full items-center web:cursor-grab web:touch-none web:select-none', className),
    style: [{ paddingVertical: 10 }, style],
    ...rest,
  };

  if (!pull?.panResponderProps.onResponderMove) return <Touchable haptic="none" onPress={tap} {...handle} />;
  // The gesture reports taps too; a pressable under it would report each of them a second time.
  // In a browser, keys and screen readers send a click that no pointer made, which the gesture never sees.
  const browserKeys = { ...BROWSER_KEYS, onClick: ({ detail }: { detail?: number }) => detail === 0 && tap() };
  return (
    <View
      accessible
      accessibilityRole="button"
      accessibilityActions={[{ name: 'activate' }]}
      onAccessibilityAction={tap}
      {...(Platform.OS === 'web' && browserKeys)}
      {...drag}
      {...handle}
    />
  );
}

export function ActionsheetDragIndicator({ className, style, ...rest }: ViewProps) {
  const pill = { width: 64, height: 5, borderRadius: 3, opacity: 0.8 };
  return <View {...rest} className={cn('bg-muted-foreground/40', className)} style={[pill, style]} />;
}

export function ActionsheetItem({ className, ...rest }: TouchableProps) {
  const look = 'min-h-11 w-full flex-row items-center gap-2 rounded-xl p-3 active:bg-accent web:hover:bg-accent';
  return <Touchable {...rest} className={cn(look, rest.disabled && 'opacity-40', className)} />;
}

export function ActionsheetItemText(props: FlaggedTextProps) {
  return <Text size="sm" {...props} />;
}

export function ActionsheetSectionHeaderText({ className, ...rest }: FlaggedTextProps) {
  const look = 'p-3 text-xs uppercase leading-5 text-muted-foreground';
  return <Heading {...rest} className={cn(look, !rest.bold && 'font-semibold', className)} />;
}

type ActionsheetIconProps = { as: IconComponent; height?: number; width?: number; color?: string };

export function ActionsheetIcon({ as, height, width, color }: ActionsheetIconProps) {
  const { colors } = useTheme();
  return <Icon icon={as} size={height ?? width ?? 16} color={color ?? colors.textPrimary} />;
}

const listLook = (className: string | undefined) => cn('h-auto w-full grow-0', className);

export function ActionsheetScrollView(props: ScrollViewProps) {
  return <ScrollView keyboardShouldPersistTaps="handled" {...props} className={listLook(props.className)} />;
}

export function ActionsheetFlatList<Item>(props: FlatListProps<Item>) {
  return <FlatList {...props} className={listLook(props.className)} />;
}

export function ActionsheetSectionList<Item>(props: SectionListProps<Item>) {
  return <SectionList {...props} style={[{ width: '100%', flexGrow: 0 }, props.style]} />;
}

export function ActionsheetVirtualizedList<Item>(props: VirtualizedListProps<Item>) {
  return <VirtualizedList {...props} className={listLook(props.className)} />;
}
