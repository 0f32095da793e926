/*
 * Runs Expo's prebuild for Android on a temporary copy of the project, and checks that the app's
 * own additions stand in the generated files exactly once. `prebuild` runs the command and gives
 * the text of three of those files. The test fills the copy first, then compares the results of
 * two runs in the same folder, which is deleted at the end.
 */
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

function prebuild() {
  // `--no-clean` keeps the `android` folder, so the second run meets the additions of the first.
  const options = ['--platform', 'android', '--no-install', '--no-clean', '--template', TEMPLATE];
  execFileSync(process.execPath, [join(ROOT, 'node_modules/expo/bin/cli'), 'prebuild', ...options], {
    cwd: project,
    env: { ...process.env, CI: '1', EXPO_OFFLINE: '1' },
    stdio: 'pipe',
  });
  const main = join(project, 'android/app/src/main');
  const read = (...file: string[]) => readFileSync(join(main, ...file), 'utf8');
  return {
    activity: read('java', ...ANDROID_PACKAGE.split('.'), 'MainActivity.kt'),
    manifest: read('AndroidManifest.xml'),
    rules: read('res/xml/extract_nothing.xml'),
  };
}

it('holds each line that the app adds to the project once, also after a second prebuild', () => {
  for (const file of ['app.config.ts', 'package.json']) cpSync(join(ROOT, file), join(project, file));
  // Links spare copying these large folders. On Windows a junction needs no special rights.
  for (const folder of ['assets', 'node_modules', 'src'])
    symlinkSync(join(ROOT, folder), join(project, folder), 'junction');

  for (const { activity, manifest, rules } of [prebuild(), prebuild()]) {
    const ours =
      /^class \w+|fun on\w+|setRecents.*|\w+Flags(?=.*FLAG_SECURE)|setIntent.*|intent\.data = null|super\.onCreate/gm;
    // Matches come in the order of the file, so this checks order as well as number: a line added
    // twice would be listed twice, and the intent's data must be cleared before `super.onCreate`.
    expect(activity.match(ours)).toEqual([
      'class MainActivity',
      'fun onNewIntent',
      'setIntent(intent)',
      'fun onResume',
      'setRecentsScreenshotEnabled(false)',
      'clearFlags',
      'fun onPause',
      'addFlags',
      'fun onCreate',
      'intent.data = null',
      'super.onCreate',
    ]);
    // Sorted, so the order of the attributes doesn't matter. A `fullBackupContent` would be
    // matched too, and fail the comparison.
    expect(manifest.match(/android:(dataExtractionRules|fullBackupContent|allowBackup)="[^"]*"/g)?.sort()).toEqual([
      'android:allowBackup="false"',
      'android:dataExtractionRules="@xml/extract_nothing"',
    ]);
    expect(rules.match(/<exclude/g)).toHaveLength(10);
  }
});
