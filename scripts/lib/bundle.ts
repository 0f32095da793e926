import { readdir, readFile, writeFile } from 'node:fs/promises';
import { availableParallelism } from 'node:os';
import path from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants } from 'node:zlib';
import { run } from './run';

const CODE = '/_expo/static/js/web';

type BundleOptions = {
  platform?: 'web' | 'android';
  outDir?: string;
  /** With the gallery and the handle by which scripts steer the app (`src/shell/workbench.dev.ts`). */
  workbench?: boolean;
  /** The stack alone, without the app, to measure against. */
  empty?: boolean;
  /** To see what the files are made of. */
  sourceMaps?: boolean;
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

/**
 * The bundler puts whatever two lazy screens share into one file, and has the page load it first. The home needs none
 * of it, so the page only names it, and the other files beside it, for `src/platform/laterCode.web.ts`.
 */
async function putOffLaterCode(folder: string) {
  const pageFile = path.join(folder, 'index.html');
  const page = await readFile(pageFile, 'utf8');
  const [sharedTag, shared] = /<script src="([^"]*\/__common-\w+\.js)" defer><\/script>/.exec(page) ?? [];
  if (!sharedTag) throw new Error("The page doesn't load the screens' shared code in the way expected.");
  const files = (await readdir(path.join(folder, CODE))).map((name) => `${CODE}/${name}`);
  const rest = files.filter((file) => file.endsWith('.js') && !page.includes(file));
  const lists = `<meta name="code-shared" content="${shared}"><meta name="code-rest" content="${rest.join(' ')}">`;
  await writeFile(pageFile, page.replace(sharedTag, '').replace('</head>', `${lists}</head>`));
}

const COMPILERS: Partial<Record<NodeJS.Platform, string>> = {
  darwin: 'osx-bin/hermesc',
  linux: 'linux64-bin/hermesc',
  win32: 'win64-bin/hermesc.exe',
};

/** A release ships the script as bytecode. It stays a script here, for `test/phone`, once Hermes has taken it. */
async function compileForHermes(folder: string) {
  const compiler = path.join('node_modules/hermes-compiler/hermesc', COMPILERS[process.platform] ?? '');
  const code = path.join(folder, '_expo/static/js/android');
  const [script] = (await readdir(code)).filter((name) => name.endsWith('.js'));
  const { exitCode, output } = await run(`"${compiler}" -w -emit-binary -out "${folder}/app.hbc" "${code}/${script}"`);
  if (exitCode !== 0) throw new Error(`${output}\nHermes can't compile the Android bundle.`);
}

export async function bundle(options: BundleOptions = {}) {
  const { platform = 'web', outDir = `dist/${platform}`, workbench, empty, sourceMaps } = options;
  const format = platform === 'android' ? '--no-bytecode --no-minify' : '';
  // More workers hardly hurry it, and each of them warms up anew.
  const workers = Math.min(3, availableParallelism());
  const flags = `--max-workers ${workers} --platform ${platform} --output-dir "${outDir}" ${format} ${sourceMaps ? '--source-maps' : ''}`;
  const env = {
    CI: '1',
    EXPO_OFFLINE: '1',
    EXPO_NO_TELEMETRY: '1',
    EMPTY_APP: empty ? '1' : '',
    WORKBENCH: workbench ? '1' : '',
  };
  const { exitCode, output } = await run(`npx expo export ${flags}`, { env });
  if (exitCode !== 0) throw new Error(`${output}\nThe ${platform} bundle could not be built.`);
  if (platform === 'android') await compileForHermes(outDir);
  if (platform === 'web' && !empty) await putOffLaterCode(outDir);
  if (platform === 'web' && !workbench) await compressAhead(outDir);
  return outDir;
}
