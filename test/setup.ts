import './device/install';

jest.mock('react-native-worklets', () => require('react-native-worklets/src/mock'));
jest.mock('react-native-safe-area-context', () => require('react-native-safe-area-context/jest/mock').default);

// React reads the clock all the time, and the preset's mock remembers each reading.
performance.now = Date.now;

// React Native looks a part up anew at each use, which would take Jest a third of a screen's test.
const ReactNative = require('react-native');
for (const [name, { get }] of Object.entries(Object.getOwnPropertyDescriptors(ReactNative))) {
  if (!get) continue;
  const keep = (value: unknown) => Object.defineProperty(ReactNative, name, { value, writable: true });
  Object.defineProperty(ReactNative, name, { get: () => keep(get.call(ReactNative))[name] });
}
