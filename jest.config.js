const ES_MODULE_PACKAGES = ['(jest-)?react-native', '@react-native', 'expo', '@expo', 'nativewind', '@noble'];

/** @type {import('jest').Config} */
module.exports = {
  preset: 'jest-expo/android',
  roots: ['<rootDir>/src', '<rootDir>/test'],
  testMatch: ['**/*.test.ts?(x)'],
  // These run the Android bundle in Node: see `scripts/check.ts`.
  testPathIgnorePatterns: ['/node_modules/', '<rootDir>/test/phone/'],
  setupFilesAfterEnv: ['<rootDir>/test/setup.ts'],
  moduleNameMapper: {
    '\\.css$': '<rootDir>/test/emptyModule.ts',
    '^lucide-react-native/icons/(.*)$': '<rootDir>/node_modules/lucide-react-native/dist/cjs/icons/$1.js',
    '^@/(.*)$': '<rootDir>/src/$1',
    '^@test/(.*)$': '<rootDir>/test/$1',
  },
  transformIgnorePatterns: [`/node_modules/(?!(${ES_MODULE_PACKAGES.join('|')}))`],
  restoreMocks: true,
  // It only ends what hangs. A test that is slow on a busy machine isn't broken.
  testTimeout: 10 * 60_000,
};
