import { bundle } from './lib/bundle';
import { main, runTogether } from './lib/run';

const SERVER = ['--import', 'tsx', 'backend/main.ts'];
const EXPO = require.resolve('expo/bin/cli');

// On an emulator or a phone, `adb reverse` makes this machine's port the device's own.
const API_URL = `http://localhost:${process.env.PORT ?? 3000}/api/v1`;
const DEVELOPMENT = { WORKBENCH: '1', EXPO_NO_TELEMETRY: '1', EXPO_PUBLIC_API_BASE_URL: API_URL };

main(async () => {
  const mode = process.argv[2];
  if (mode === 'dev') {
    runTogether([{ args: SERVER }, { args: [EXPO, 'start', '--web', '--offline'], env: DEVELOPMENT }]);
  } else if (mode === 'android') {
    runTogether([{ args: SERVER }, { args: [EXPO, 'run:android'], env: DEVELOPMENT }]);
  } else {
    console.log('Building the browser version…');
    runTogether([{ args: SERVER, env: { WEB_DIR: await bundle() } }]);
  }
});
