import type { ExpoConfig } from 'expo/config';

const config: ExpoConfig = {
  name: 'Miravel',
  slug: 'miravel',
  version: '2.0.5',
  platforms: ['android', 'web'],
  orientation: 'portrait',
  android: { package: 'rav.evidodadivivad.odedazidovo' },
  web: { bundler: 'metro', output: 'single' },
  experiments: { reactCompiler: true },
};

export default config;
