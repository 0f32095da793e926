import type { Bridge } from './bridge';
import type { Clock } from './clock';
import type { Engine } from './engine';
import { readSpec } from './specs';
import type { Views } from './views';

/** Parts of React Native's core, which run on the script's own thread. */
function createCore({ realm, run }: Engine, clock: Clock, { dom }: Views): Record<string, object | null> {
  return {
    // Each flag is at the value that React Native's script presets.
    NativeReactNativeFeatureFlagsCxx: new Proxy({}, { get: () => () => undefined }),
    NativeMicrotasksCxx: {
      queueMicrotask: (task: () => void) => void realm.Promise.resolve().then(task),
    },
    NativeIdleCallbacksCxx: {
      requestIdleCallback: (task: (deadline: object) => void) =>
        clock.setTimer(() => run(() => task({ didTimeout: false, timeRemaining: () => 40 }))),
      cancelIdleCallback: clock.clearTimer,
    },
    NativeDOMCxx: dom,
  };
}

/** React Native's modules, and those of packages made for it. */
export function createReactNativeModules({ answers, callable }: Bridge, engine: Engine, clock: Clock, views: Views) {
  const modules = createCore(engine, clock, views);
  const answered = new Set(Object.keys(answers).map((name) => name.split('.')[0]));

  function load(name: string): object | null {
    const spec = readSpec(name, answered.has(name));
    if (!spec) return null;
    const methods = Object.entries(spec).map(([method, native]) => [method, callable(`${name}.${method}`, native)]);
    return Object.fromEntries(methods);
  }

  return new Proxy(modules, {
    get(_, name: string) {
      if (!(name in modules)) modules[name] = load(name);
      return modules[name];
    },
  });
}
