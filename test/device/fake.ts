const resets: (() => void)[] = [];

/** The state of one faked service, which a test may read and change; it is new for every test. */
export function fakeState<State extends object>(initial: () => State): State {
  const state = initial();
  resets.push(() => Object.assign(state, initial()));
  return state;
}

export function resetDevice() {
  for (const reset of resets) reset();
}

/** Stands in for a native package. The stand-in outlives `jest.resetModules`, as a phone outlives the app. */
export function fakePackage(name: string, members: object) {
  jest.doMock(name, () => ({ __esModule: true, ...members }));
}

/** Adds a listener, and answers as React Native's event sources do. */
export function listen<Listener>(listeners: Set<Listener>, listener: Listener) {
  listeners.add(listener);
  return { remove: () => void listeners.delete(listener) };
}

/** Stands in for a module of React Native itself, named by its path under `Libraries`. */
export const fakeCoreModule = (path: string, module: object) =>
  fakePackage(`react-native/Libraries/${path}`, { default: module });

/** Registers a native module under its name; `find` gives nothing on a phone that lacks it. */
export function fakeNativeModule(name: string, find: () => object | undefined) {
  Object.defineProperty(require('react-native').NativeModules, name, {
    configurable: true,
    get: find,
    set: (module) => fakeNativeModule(name, () => module),
  });
}
