import { readdir, readFile, writeFile } from 'node:fs/promises';
import path from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants } from 'node:zlib';
import { run } from './run';

type BundleOptions = {
  platform?: 'web' | 'android';
  outDir?: string;
  /** With the gallery and the handle by which scripts steer the app (`src/shell/workbench.dev.ts`). */
  workbench?: boolean;
  /** The stack alone, without the app, to measure against. */
  empty?: boolean;
};

/** Done once here, it is both smaller and quicker than what the server could do for each request. */
async function compressAhead(folder: string) {
  const files = (await readdir(folder, { recursive: true })).filter((file) => /\.(js|css|ttf)$/.test(file));
  const quality = { params: { [constants.BROTLI_PARAM_QUALITY]: 10 } };
  await Promise.all(
    files.map(async (name) => {
      const file = path.join(folder, name);
      await writeFile(`${file}.br`, await promisify(brotliCompress)(await readFile(file), quality));
    }),
  );
}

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
  if (platform === 'web' && !workbench) await compressAhead(outDir);
  return outDir;
}
