// The Android bundle on a simulated phone, which runs the script but lays out and draws nothing.
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { createPhone, type Phone } from '@test/phone/phone';
import { seen } from '@test/phone/screen';
import { scenario } from '../../e2e/support/scenarios';
import { bundle } from '../lib/bundle';
import { main } from '../lib/run';

const ROUNDS = 7;
const APPS = [
  { name: 'empty app', empty: true, first: 'empty-app' },
  { name: 'Miravel', empty: false, first: 'cycle-ring' },
];

/** What she does one after the other. */
const STEPS: [name: string, act: (phone: Phone) => void][] = [
  ['Calendar', (phone) => phone.tap('Calendar')],
  ['back home', (phone) => phone.pressBack()],
  ['Reports', (phone) => phone.tap('Reports')],
  ['home again', (phone) => phone.pressBack()],
  ['the period sheet', (phone) => phone.tap(/^(Log|Update) Period/)],
  ['"Heavy"', (phone) => phone.tap('Heavy')],
  ['"Save"', (phone) => phone.tap('Save')],
  ['the daily log', (phone) => phone.navigate('DailyLog')],
];

// Like Hermes, it only interprets. Without the cache a script is compiled anew when its folder goes by another name.
for (const flag of ['opt', 'sparkplug', 'maglev', 'compilation-cache']) setFlagsFromString(`--no-${flag}`);
setFlagsFromString('--expose-gc');
const collectGarbage: () => void = runInNewContext('gc');

/** In processor time, since the machine may have other work. */
function measure(action: () => void): number {
  collectGarbage();
  const before = process.cpuUsage();
  action();
  const { user, system } = process.cpuUsage(before);
  return (user + system) / 1000;
}

/** What it takes when nothing else disturbs it. */
const leastMs = (times: number[]) => Math.round(Math.min(...times));

function countWork(folder: string, first: string) {
  const phone = createPhone({ ...scenario('tenYears'), app: folder });
  phone.open(0);
  while (![...seen(phone.root())].some(({ props }) => props.testID === first)) phone.wait(1);
  const untilPicture = phone.work();
  phone.open();
  return { 'until the first picture': untilPicture, 'until it rests': phone.work() };
}

/** By turns, so that a busy moment of the machine meets them alike. */
function timeStarts(folders: string[]) {
  const start = (app: string) => measure(() => createPhone({ ...scenario('tenYears'), app }).open());
  const times = folders.map((folder) => ({ folder, compiled: [] as number[], compiling: [] as number[] }));
  for (const folder of folders) start(folder);
  for (let round = 1; round <= ROUNDS; round++) {
    for (const { folder, compiled, compiling } of times) {
      compiled.push(start(folder));
      compiling.push(start(`${folder}/${'./'.repeat(round)}`));
    }
  }
  // A release ships bytecode, so a phone compiles nothing.
  return times.map(({ compiled, compiling }) => ({
    compiled: leastMs(compiled),
    'with compiling': leastMs(compiling),
  }));
}

function timeSteps(folder: string) {
  const times = Object.fromEntries(STEPS.map(([name]) => [name, [] as number[]]));
  for (let round = 0; round <= ROUNDS; round++) {
    const phone = createPhone({ ...scenario('tenYears'), app: folder });
    phone.open();
    for (const [name, act] of STEPS) {
      const ms = measure(() => act(phone));
      // The first round compiles.
      if (round > 0) times[name]?.push(ms);
    }
  }
  return Object.fromEntries(Object.entries(times).map(([name, all]) => [name, leastMs(all)]));
}

main(async () => {
  const folders: string[] = [];
  for (const { name, empty, first } of APPS) {
    const folder = await bundle({ platform: 'android', outDir: `dist/bench-android${empty ? '-empty' : ''}`, empty });
    folders.push(folder);
    console.log(name);
    console.table(countWork(folder, first));
    if (!empty) console.table({ 'ms, with ten years of records': timeSteps(folder) });
  }
  const [none, all] = timeStarts(folders);
  console.log('From the tap on the icon until the home rests, in ms');
  console.table({ 'empty app': none, Miravel: all });
  if (none && all) console.log(`${(all['with compiling'] / none['with compiling']).toFixed(1)} times the empty app`);
});
