import { run } from './run';

export const WEB_BUILD = 'dist/web';

type BundleOptions = {
  platform?: 'web' | 'android';
  outDir?: string;
  /** With the gallery and the handle by which scripts steer the app (`src/shell/workbench.dev.ts`). */
  workbench?: boolean;
  /** The stack alone, without the app, to measure against. */
  empty?: boolean;
};

export async function bundle(options: BundleOptions = {}) {
  const { platform = 'web', outDir = `dist/${platform}`, workbench, empty } = options;
  const { exitCode, output } = await run(`npx expo export --platform ${platform} --output-dir "${outDir}"`, {
    CI: '1',
    EXPO_OFFLINE: '1',
    EXPO_NO_TELEMETRY: '1',
    EMPTY_APP: empty ? '1' : '',
    WORKBENCH: workbench ? '1' : '',
  });
  if (exitCode !== 0) throw new Error(`${output}\nThe ${platform} bundle could not be built.`);
  return outDir;
}
