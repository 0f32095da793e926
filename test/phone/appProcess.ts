/*
 * Starts the app's compiled script in an engine of its own and gives it a simulated Android to
 * talk to. The device's answers are gathered into one table, the bridge turns them into native
 * modules, and these become globals before the script is loaded, since it looks for them as it
 * starts. Afterwards events travel the other way: `send` and `fire` carry them into the script
 * through `run`. Windows are opened and closed separately, by the number that also finds their
 * views.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import vm from 'node:vm';
import { createBridge } from './bridge';
import type { Clock } from './clock';
import { databaseAnswers } from './device/database';
import type { Device } from './device/device';
import { fileAnswers } from './device/files';
import { networkAnswers } from './device/network';
import { notificationAnswers } from './device/notifications';
import { reactNativeAnswers } from './device/reactNative';
import { systemAnswers } from './device/system';
import { type Realm, startEngine } from './engine';
import { createExpo } from './expoModules';
import { createReactNativeModules } from './reactNative';
import { createViews, type ViewNode } from './views';

/** The compiled code, which all phones of a test file share. */
const apps = new Map<string, vm.Script>();

/**
 * Compiles a bundle once per folder and runs the same compiled script in each new process, which
 * saves time when a test ends and reopens the app. A missing folder and a folder without a .js
 * file end in the same error.
 */
function readApp(folder: string): vm.Script {
  const code = path.join(folder, '_expo/static/js/android');
  const file = existsSync(code) && readdirSync(code).find((name) => name.endsWith('.js'));
  if (!file) throw new Error(`There is no script in ${code}. Build it with "npm test -- android".`);
  const script = apps.get(folder) ?? new vm.Script(readFileSync(path.join(code, file), 'utf8'), { filename: 'app.js' });
  apps.set(folder, script);
  return script;
}

const KEYBOARD = { endCoordinates: { screenX: 0, screenY: 480, width: 360, height: 300 } };

type AppRegistry = { runApplication(name: string, parameters: unknown): void };

type Define = (factory: (...given: unknown[]) => unknown, ...rest: unknown[]) => void;

/** Every module of the bundle is defined by the global `__d`, and runs when it is first needed. */
function countRuns(realm: Realm, count: () => void) {
  // Holds the bundle's own definer, which the setter below receives when the script assigns `__d`.
  let defineModule: Define;
  const define: Define = (factory, ...rest) =>
    defineModule(
      (...given) => {
        // Counts here, inside the factory, because a module that is defined but never needed must
        // not count.
        count();
        return factory(...given);
      },
      ...rest,
    );
  const set = (original: Define) => {
    defineModule = original;
  };
  // A plain value would be overwritten by the bundle's assignment. With the accessor, the
  // assignment only fills `defineModule`, and readers still get the counting `define`. It must be
  // in place before the script loads.
  Object.defineProperty(realm, '__d', { get: () => define, set, configurable: true });
}

/** The app's process on the phone: the script from a bundle's folder, with all that it remembers, but no window yet. */
export function startProcess(folder: string, device: Device, clock: Clock, report: (fault: string) => void) {
  const engine = startEngine(clock, report);
  // The move waits for a task of its own, so the script isn't entered again while it is still
  // giving the command. By then `fire` and `send`, which are declared further down, exist too.
  const views = createViews((node, name) => clock.answer(() => moveFocus(node, name)));
  const answers = {
    ...reactNativeAnswers(device, clock, report),
    ...databaseAnswers(device),
    ...fileAnswers(device),
    ...networkAnswers(device, (event, values) => clock.answer(() => send(event, values))),
    ...notificationAnswers(device),
    ...systemAnswers(device),
  };
  const bridge = createBridge(engine, clock, answers, report);
  const { realm, run, toScript } = engine;
  const callable: Record<string, () => { emit(event: string, value: unknown): void }> = {};

  let modules = 0;
  countRuns(realm, () => {
    modules++;
  });
  Object.assign(realm, {
    RN$Bridgeless: true,
    // Keeps the getter and not the module, so the module is first asked for when an event is sent.
    RN$registerCallableModule: (name: string, get: (typeof callable)[string]) => {
      callable[name] = get;
    },
    nativeFabricUIManager: views.uiManager,
    nativeModuleProxy: createReactNativeModules(bridge, engine, clock, views),
    // React Native numbers its log levels from 0, with 2 for warnings and 3 for errors, so plain
    // messages are not reported.
    nativeLoggingHook: (message: string, level: number) => level >= 2 && report(`logged ${message}`),
    expo: createExpo(bridge),
  });
  engine.load(readApp(folder));

  // An event sent before the script has registered its emitter is dropped without an error.
  const send = (event: string, value?: object) =>
    void run(() => callable.RCTDeviceEventEmitter?.().emit(event, toScript(value)));
  const fire = (node: ViewNode, event: string, value: object = {}) =>
    void run(() => views.fire(node, event, toScript({ target: node.tag, ...value }) as object));

  /** A text field that gains or loses the focus brings the keyboard or sends it away. */
  function moveFocus(field: ViewNode, command: string) {
    if (command === 'focus') {
      fire(field, 'topFocus');
      send('keyboardDidShow', KEYBOARD);
    } else if (command === 'blur') {
      fire(field, 'topBlur');
      send('keyboardDidHide', KEYBOARD);
    }
  }

  return {
    run,
    counts: () => ({ ...views.counts, modules }),
    rootOf: (window: number) => views.roots.get(window) ?? [],

    openWindow(window: number) {
      // Looked up at each call, because the script sets it while loading.
      const { runApplication } = realm.RN$AppRegistry as AppRegistry;
      run(() => runApplication('main', toScript({ rootTag: window, initialProps: {}, fabric: true })));
    },
    closeWindow(window: number) {
      run(() => (realm.RN$stopSurface as (root: number) => void)(window));
    },

    /** A message to everybody who listens, such as the back key. */
    send,
    /** What happens to one view, such as a touch. */
    fire,
  };
}
