import type { RouteName } from '@/base/routeNames';
import { startProcess } from './appProcess';
import { createClock } from './clock';
import { countComponents, onNavigateAt } from './components';
import { createDevice, type DeviceOptions } from './device/device';
import { findControl, seen, textsOn, topWindow, windowBefore } from './screen';
import type { ViewNode } from './views';

/** Long enough for what a tap sets off, and for every guard against a second one. */
const PAUSE_MS = 1500;
const FINGER = { identifier: 0, pageX: 10, pageY: 10, locationX: 5, locationY: 5 };

type PhoneOptions = DeviceOptions & {
  now?: Date;
  /** Where the bundle lies. */
  app?: string;
};

/**
 * An Android phone with the release's own script on it: everything above the native modules is real. Nothing is laid out
 * or drawn, and time jumps over every wait. To try something, build once with `npm test -- android`, and run a file like
 * this with `npx tsx`:
 *
 *     const phone = createPhone(scenario('regular', { language: 'hi' }));
 *     phone.open();
 *     phone.tap('कैलेंडर');
 *     console.log(phone.texts(), phone.takeFaults());
 */
export function createPhone({ now = new Date(), app = 'dist/android', ...options }: PhoneOptions = {}) {
  const device = createDevice(options);
  const clock = createClock(now);
  const faults: string[] = [];
  let process: ReturnType<typeof startProcess> | undefined;
  let window = 1;

  const running = () => {
    if (!process) throw new Error('The app is not running.');
    return process;
  };
  const root = () => process?.rootOf(window) ?? [];
  const wait = (ms = PAUSE_MS) => clock.pass(ms);

  device.leaveApp = () => {
    device.appState = 'background';
    running().send('appStateDidChange', { app_state: 'background' });
    clock.restScriptTimers(true);
  };
  function bringToFront() {
    device.appState = 'active';
    clock.restScriptTimers(false);
    process?.send('appStateDidChange', { app_state: 'active' });
  }
  function start(link: string | null) {
    device.launchLink = link;
    process = startProcess(app, device, clock, (fault) => void faults.push(fault));
    process.openWindow(window);
  }

  function touch(node: ViewNode) {
    if (device.appState !== 'active') throw new Error('The app is in the background.');
    const finger = () => ({ ...FINGER, target: node.tag, timestamp: clock.now() });
    const down = finger();
    running().fire(node, 'topTouchStart', { ...down, touches: [down], changedTouches: [down], targetTouches: [down] });
    clock.pass(80);
    const up = finger();
    running().fire(node, 'topTouchEnd', { ...up, touches: [], changedTouches: [up], targetTouches: [] });
  }

  return {
    device,
    wait,
    /** What the app has stored under a key. */
    stored: <T>(key: string): T | undefined => JSON.parse(device.records.get(key) ?? 'null') ?? undefined,
    /** What was thrown, logged as an error or warning, or refused by a native module since the last call. */
    takeFaults: () => faults.splice(0),
    /** What she reads: in a sheet or dialog, if one is open. */
    texts: () => textsOn(windowBefore(root())),
    root,

    /**
     * What the app has done since it was started: modules run, views made, and pictures handed to Android; and the
     * components that it holds. The time of a step is that of the call, since the phone's own clock jumps.
     */
    work: () => ({ ...running().counts(), components: countComponents(root()[0]) }),

    /** Her tap on the app's icon. */
    open(pauseMs = PAUSE_MS) {
      bringToFront();
      if (!process) start(null);
      wait(pauseMs);
    },
    /** A link that another app hands over, or a tap on a widget. */
    openLink(url: string) {
      process?.send('url', { url });
      bringToFront();
      if (!process) start(url);
      wait();
    },
    /** She goes to another app. */
    leave() {
      device.leaveApp();
      wait();
    },
    /** Android takes the activity down and makes a new one, while the script goes on. */
    remakeActivity() {
      device.leaveApp();
      running().closeWindow(window);
      window += 10;
      running().openWindow(window);
      bringToFront();
      wait();
    },
    /** Android ends the process, without a word to the app. */
    end() {
      clock.clear();
      device.endTransaction();
      process = undefined;
    },

    tap(name: string | RegExp, pauseMs = PAUSE_MS) {
      touch(findControl(root(), name));
      wait(pauseMs);
    },
    type(name: string | RegExp, text: string) {
      const field = findControl(root(), name);
      touch(field);
      wait();
      running().fire(field, 'topChange', { text, eventCount: 1 });
      wait();
    },
    pressBack() {
      const dialog = topWindow(root());
      if (dialog) running().fire(dialog, 'topRequestClose');
      else running().send('hardwareBackPress');
      wait();
    },
    /** Opens a screen as the taps that lead there do at their end. */
    navigate(route: RouteName) {
      const screen = [...seen(root())].find(({ props }) => String(props.testID).startsWith('screen-'));
      const onNavigate = onNavigateAt(screen);
      running().run(() => onNavigate(route));
      wait();
    },
  };
}

export type Phone = ReturnType<typeof createPhone>;
