/*
 * Answers calls to React Native's native modules from the state of a simulated device, under keys
 * of the form `Module.method`. Some entries are fixed constants; the functions read `device` when
 * they are called, so a later change of `appState`, or a replaced `leaveApp`, takes effect. Text
 * and links that leave the app are collected in `device.handedOver`, and exceptions go to
 * `report`. Animations draw nothing: they wait on the shared `clock` and then tell the script that
 * they ended.
 */
import type { Answers } from '../bridge';
import type { Clock } from '../clock';
import type { Device } from './device';

const SCREEN = { width: 360, height: 780, scale: 3, fontScale: 1, densityDpi: 480 };
/**
 * The spread comes first so that the pixel sizes replace those of `SCREEN`: 360 × 3 = 1080 and 780
 * × 3 = 2340. Scale and density stay the same.
 */
const PIXELS = { ...SCREEN, width: 1080, height: 2340 };

const doNothing = () => {};

type Tell = (value: unknown) => void;
type Animation = { toValue?: number; frames?: number[]; iterations?: number };

/** A spring's real length depends on its strength. */
const SPRING_MS = 500;

/** Android plays these by itself and only says when one has ended. */
function animations(clock: Clock): Answers {
  // Holds an animation from its start until it ends or is stopped, by the id that the script gave
  // it.
  const playing = new Map<number, { timer?: number; onEnd: Tell }>();
  return {
    'NativeAnimatedModule.startAnimatingNode'(id: number, _node: number, animation: Animation, onEnd: Tell) {
      const { frames, toValue, iterations = 1 } = animation;
      // Frames count as 60 a second: 30 frames last 500 ms, and three iterations of them 1500 ms.
      // Without frames, or with an empty list, the sum is 0 and `||` falls back to `SPRING_MS`.
      const ms = (((frames?.length ?? 0) * 1000) / 60 || SPRING_MS) * iterations;
      const end = () => {
        // Forgotten before the script is told, so that a new animation which `onEnd` starts under
        // the same id keeps its entry.
        playing.delete(id);
        onEnd({ finished: true, value: toValue, offset: 0 });
      };
      // Negative iterations mean an endless loop. It gets no timer, and its entry stays until
      // `stopAnimation`.
      playing.set(id, { onEnd, timer: iterations < 0 ? undefined : clock.answer(end, ms) });
    },
    'NativeAnimatedModule.stopAnimation'(id: number) {
      // Stopping an animation that has already ended finds no entry and tells the script nothing.
      const animation = playing.get(id);
      if (animation?.timer) clock.clearTimer(animation.timer);
      playing.delete(id);
      animation?.onEnd({ finished: false });
    },
    'NativeAnimatedModule.getValue': (_node: number, tell: Tell) => tell(0),
  };
}

/** React Native's own modules. */
export function reactNativeAnswers(device: Device, clock: Clock, report: (fault: string) => void): Answers {
  return {
    ...animations(clock),
    'PlatformConstants.getConstants': { Version: 35, Release: '15', uiMode: 'normal', reactNativeVersion: {} },
    'DeviceInfo.getConstants': {
      Dimensions: { window: SCREEN, screen: SCREEN, windowPhysicalPixels: PIXELS, screenPhysicalPixels: PIXELS },
      isEdgeToEdge: true,
    },
    'SourceCode.getConstants': { scriptURL: 'file:///index.android.bundle' },
    'I18nManager.getConstants': { isRTL: false, doLeftAndRightSwapInRTL: true, localeIdentifier: 'en_IN' },
    'StatusBarManager.getConstants': { HEIGHT: 24, DEFAULT_BACKGROUND_COLOR: 0 },
    'BlobModule.getConstants': { BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: null },
    'RNCSafeAreaContext.getConstants': {
      initialWindowMetrics: {
        insets: { top: 24, right: 0, bottom: 24, left: 0 },
        frame: { x: 0, y: 0, width: SCREEN.width, height: SCREEN.height },
      },
    },
    'Appearance.getColorScheme': () => device.colorScheme,
    'AppState.getConstants': { initialAppState: 'active' },
    'AppState.getCurrentAppState': (tell: Tell) => tell({ app_state: device.appState }),
    'AccessibilityInfo.isReduceMotionEnabled': (tell: Tell) => tell(false),
    'IntentAndroid.getInitialURL': () => device.launchLink,
    'IntentAndroid.canOpenURL': () => true,
    'IntentAndroid.openURL': (url: string) => void device.handedOver.push(url),
    'ShareModule.share'({ message }: { message: string }) {
      device.handedOver.push(message);
      return { action: 'sharedAction' };
    },
    'ExceptionsManager.reportException': ({ message }: { message: string }) => report(`threw ${message}`),
    'DeviceEventManager.invokeDefaultBackPressHandler': () => device.leaveApp(),
    'KeyboardObserver.addListener': doNothing,
    'FrameRateLogger.endScroll': doNothing,
  };
}
