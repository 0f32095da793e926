import vm from 'node:vm';
import type { Clock } from './clock';

/** What Node has and the phone's engine lacks. */
const MISSING: [owner: string, names: string[]][] = [
  ['globalThis', ['WebAssembly', 'SharedArrayBuffer', 'Atomics', 'Iterator', 'FinalizationRegistry']],
  ['Array.prototype', ['toSorted', 'toReversed', 'toSpliced', 'with']],
  ['Array', ['fromAsync']],
  ['Object', ['groupBy']],
  ['Map', ['groupBy']],
  ['String.prototype', ['isWellFormed', 'toWellFormed']],
  ['Promise', ['withResolvers']],
  ['Intl', ['DisplayNames', 'ListFormat', 'Locale', 'PluralRules', 'RelativeTimeFormat', 'Segmenter']],
];

/** The engine's own objects, such as its `Array`; those of Node are strangers to the app. */
export type Realm = typeof globalThis & Record<string, unknown>;

const DRAIN = new vm.Script('');

/** An engine of its own for one run of the app, with the clock of the phone. `report` hears what nobody caught. */
export function startEngine(clock: Clock, report: (fault: string) => void) {
  // Its promises go on only when a task has ended, in `run`: the app's script is never ahead of the phone's time.
  const context = vm.createContext({}, { microtaskMode: 'afterEvaluate' });
  const realm: Realm = vm.runInContext('globalThis', context);
  for (const [owner, names] of MISSING) {
    for (const name of names) vm.runInContext(`delete ${owner}.${name}`, context);
  }

  const drain = () => DRAIN.runInContext(context);

  /** Runs one task to its end, with every promise that it settles. */
  function run<T>(task: () => T): T | undefined {
    try {
      return task();
    } catch (error) {
      report(
        `threw ${String((error as Error)?.stack ?? error)
          .split('\n', 8)
          .join('\n')}`,
      );
      return undefined;
    } finally {
      drain();
    }
  }

  const timer =
    (repeats: boolean) =>
    (action: (...args: unknown[]) => void, ms?: number, ...args: unknown[]) =>
      clock.setTimer(() => run(() => action(...args)), ms, repeats);

  class PhoneDate extends realm.Date {
    constructor(...parts: []) {
      super(...((parts.length > 0 ? parts : [clock.now()]) as []));
    }
    static override now = clock.now;
  }

  Object.assign(realm, {
    global: realm,
    Date: PhoneDate,
    TextEncoder: class {
      encode = (text: string) => new realm.Uint8Array(Buffer.from(text));
    },
    atob,
    btoa,
    HermesInternal: { hasPromise: () => true },
    setTimeout: timer(false),
    setInterval: timer(true),
    clearTimeout: clock.clearTimer,
    clearInterval: clock.clearTimer,
    requestAnimationFrame: (action: (at: number) => void) =>
      clock.setTimer(() => run(() => action(clock.now())), 1000 / 60),
    cancelAnimationFrame: clock.clearTimer,
    nativePerformanceNow: clock.now,
  });

  /** A value as the device hands it over: as the engine's own objects. */
  function toScript(value: unknown): unknown {
    if (typeof value !== 'object' || value === null) return value;
    if (value instanceof Uint8Array) return new realm.Uint8Array(value);
    if (Array.isArray(value)) return realm.Array.from(value, toScript);
    return realm.Object.fromEntries(Object.entries(value).map(([key, one]) => [key, toScript(one)]));
  }

  return { realm, run, toScript, load: (script: vm.Script) => run(() => script.runInContext(context)) };
}

export type Engine = ReturnType<typeof startEngine>;
