import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import vm from 'node:vm';
import { createBridge } from './bridge';
import type { Clock } from './clock';
import { databaseAnswers } from './device/database';
import type { Device } from './device/device';
import { reactNativeAnswers } from './device/reactNative';
import { systemAnswers } from './device/system';
import { startEngine } from './engine';
import { createExpo } from './expoModules';
import { createReactNativeModules } from './reactNative';
import { createViews, type ViewNode } from './views';

let app: vm.Script | undefined;

/** The release's own code, which `npm test -- android` has built. All phones of a test file share it. */
function readApp(folder = process.env.ANDROID_DIR ?? 'dist/android') {
  if (app) return app;
  const code = path.join(folder, '_expo/static/js/android');
  const file = readdirSync(code).find((name) => name.endsWith('.js'));
  if (!file) throw new Error(`There is no script in ${code}. Build it with "npm test -- android".`);
  app = new vm.Script(readFileSync(path.join(code, file), 'utf8'), { filename: 'app.js' });
  return app;
}

const KEYBOARD = { endCoordinates: { screenX: 0, screenY: 480, width: 360, height: 300 } };

type AppRegistry = { runApplication(name: string, parameters: unknown): void };

/** The app's process on the phone: its script with all that it remembers, but not yet a window. */
export function startProcess(device: Device, clock: Clock, report: (fault: string) => void) {
  const engine = startEngine(clock, report);
  const views = createViews((node, name) => clock.answer(() => moveFocus(node, name)));
  const answers = {
    ...reactNativeAnswers(device, clock, report),
    ...databaseAnswers(device),
    ...systemAnswers(device),
  };
  const bridge = createBridge(engine, clock, answers, report);
  const { realm, run, toScript } = engine;
  const callable: Record<string, () => { emit(event: string, value: unknown): void }> = {};

  Object.assign(realm, {
    RN$Bridgeless: true,
    RN$registerCallableModule: (name: string, get: (typeof callable)[string]) => {
      callable[name] = get;
    },
    nativeFabricUIManager: views.uiManager,
    nativeModuleProxy: createReactNativeModules(bridge, engine, clock, views),
    nativeLoggingHook: (message: string, level: number) => level >= 2 && report(`logged ${message}`),
    expo: createExpo(bridge),
  });
  engine.load(readApp());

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
    rootOf: (window: number) => views.roots.get(window) ?? [],

    openWindow(window: number) {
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
