import { execFileSync } from 'node:child_process';
import { cpSync, mkdtempSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { ANDROID_PACKAGE } from '@/base/config';

const ROOT = resolve(__dirname, '..');
const TEMPLATE = join(ROOT, 'node_modules/expo/template.tgz');

// A prebuild rewrites package.json, so it runs in a copy.
const project = mkdtempSync(join(tmpdir(), 'miravel-prebuild-'));
afterAll(() => rmSync(project, { recursive: true }));

function prebuild(): string {
  const options = ['--platform', 'android', '--no-install', '--no-clean', '--template', TEMPLATE];
  execFileSync(process.execPath, [join(ROOT, 'node_modules/expo/bin/cli'), 'prebuild', ...options], {
    cwd: project,
    env: { ...process.env, CI: '1', EXPO_OFFLINE: '1' },
    stdio: 'pipe',
  });
  const sources = join(project, 'android/app/src/main/java', ...ANDROID_PACKAGE.split('.'));
  return readFileSync(join(sources, 'MainActivity.kt'), 'utf8');
}

it('keeps the app switcher blank by lines that stand once in the activity, also after a second prebuild', () => {
  for (const file of ['app.config.ts', 'package.json']) cpSync(join(ROOT, file), join(project, file));
  for (const folder of ['assets', 'node_modules', 'src'])
    symlinkSync(join(ROOT, folder), join(project, folder), 'junction');

  for (const activity of [prebuild(), prebuild()]) {
    expect(activity.match(/^class \w+|fun on(Resume|Pause)|setRecents.*|\w+Flags(?=.*FLAG_SECURE)/gm)).toEqual([
      'class MainActivity',
      'fun onResume',
      'setRecentsScreenshotEnabled(false)',
      'clearFlags',
      'fun onPause',
      'addFlags',
    ]);
  }
}, 180_000);
