// Runs before anything is installed, so it uses Node alone.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';

const readJson = (file) => JSON.parse(readFileSync(file, 'utf8'));

const versionOf = (text) => [...text.match(/\d+/g).map(Number), 0, 0];

/** Knows the two forms that `engines` uses: "^20.19.4" and ">=25". */
function allowsThisNode(range) {
  const [least, running] = [versionOf(range), versionOf(process.versions.node)];
  const isNewEnough = (running[0] - least[0] || running[1] - least[1] || running[2] - least[2]) >= 0;
  return isNewEnough && (range.startsWith('>=') || running[0] === least[0]);
}

const { engines } = readJson('package.json');
if (!engines.node.split(' || ').some(allowsThisNode)) {
  console.error(`Node ${engines.node} is needed; this is ${process.versions.node}.`);
  process.exit(1);
}

const { packages } = readJson('package-lock.json');
const wanted = Object.keys({ ...packages[''].dependencies, ...packages[''].devDependencies });
const isInstalled = (folder) =>
  existsSync(`${folder}/package.json`) && readJson(`${folder}/package.json`).version === packages[folder].version;

if (!wanted.every((name) => isInstalled(`node_modules/${name}`))) {
  console.log('Installing packages…');
  // The lock file names each version, so what npm has kept needs no question to the registry.
  const install = 'npm ci --prefer-offline --include=dev --no-audit --no-fund';
  process.exit(spawnSync(install, { shell: true, stdio: 'inherit' }).status ?? 1);
}
