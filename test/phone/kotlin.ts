import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

/** `options: SecureStoreOptions?` of a function, or `@Field val overwrite: Boolean = false` of a record. */
export type Parameter = { name: string; type: string; isPreset: boolean };

export type KotlinClass = {
  constructorParameters: Parameter[];
  functions: Record<string, { isAsync: boolean; parameters: Parameter[] }>;
  properties: string[];
};

export type KotlinModule = KotlinClass & { name: string; classes: Record<string, KotlinClass>; source: KotlinSource };

/** The end of the block or list that opens at `start`. */
function endOf(code: string, start: number): number {
  let depth = 0;
  for (let at = start; at < code.length; at++) {
    if ('({['.includes(code.charAt(at))) depth++;
    if (')}]'.includes(code.charAt(at)) && --depth === 0) return at;
  }
  return code.length;
}

/** Splits at the commas outside of `<…>` and `(…)`. */
function splitList(list: string): string[] {
  const parts = [''];
  let depth = 0;
  for (const sign of list) {
    if ('<('.includes(sign)) depth++;
    if ('>)'.includes(sign)) depth--;
    if (sign === ',' && depth === 0) parts.push('');
    else parts[parts.length - 1] += sign;
  }
  return parts.map((part) => part.trim()).filter(Boolean);
}

const readParameters = (list = ''): Parameter[] =>
  splitList(list)
    .map((part) => {
      const [, name = '', type = '', preset] = /(\w+)\s*:\s*(.+?)(\s*=.*)?$/s.exec(part) ?? [];
      return { name, type, isPreset: preset !== undefined };
    })
    .filter(({ type }) => type !== 'Promise');

/** One package's Kotlin, with the types that its functions take. */
function readKotlin(folder: string) {
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((name) => name.endsWith('.kt'));
  const read = (name: string) => readFileSync(path.join(folder, name), 'utf8');
  let all: string | undefined;

  /** What stands in the brackets that follow the words, and the code after them. */
  function find(words: RegExp): [inside: string, after: string] {
    all ??= files.map(read).join('\n');
    const match = words.exec(all);
    if (!match) return ['', ''];
    const start = match.index + match[0].length;
    const end = endOf(all, start - 1);
    return [all.slice(start, end), all.slice(end + 1, end + 20)];
  }

  return {
    readClass: (name: string) => {
      const file = files.find((one) => path.basename(one) === `${name}.kt`);
      return file && read(file);
    },
    /** The fields of a record; none for any other class. */
    fieldsOf(name: string): Parameter[] {
      const [fields, after] = find(new RegExp(`\\bclass ${name}\\s*\\(`));
      return /^\s*: Record\b/.test(after) ? readParameters(fields) : [];
    },
    /** The values of an enum, as the script writes them. */
    valuesOf(name: string): unknown[] {
      const [values] = find(new RegExp(`\\benum class ${name}\\b[^{]*Enumerable \\{`));
      return [...(values.split(';')[0] ?? '').matchAll(/\w+\((?:"(.*?)"|([\d.]+))\)|(\w+)/g)].map(
        ([, text, number, bareName]) => (number ? Number(number) : (text ?? bareName)),
      );
    },
  };
}

export type KotlinSource = ReturnType<typeof readKotlin>;

const DEFINITION =
  /(?<!@)\b(Class|Constructor|(?:Static)?(Async)?Function|Property|Constant)\b(?:<.*?>)?(?:\((?:"(\w+)"|(\w+)::class)(?:, (?:this@\w+::(\w+)|\w+::class))?\))?(?: Coroutine)?(?: \{\s*([\w\s:<>?,.*]+?:[\w\s:<>?,.*]+?)->)?/g;

/** Reads what stands in a `ModuleDefinition { … }`, or in a class inside it. */
function readDefinitions(code: string, whole: string) {
  const found: Omit<KotlinModule, 'name' | 'source'> = {
    constructorParameters: [],
    functions: {},
    properties: [],
    classes: {},
  };
  let skippedUntil = 0;
  for (const match of code.matchAll(DEFINITION)) {
    if (match.index < skippedUntil) continue;
    const [text, kind = '', isAsync, name = '', className = '', method, list] = match;
    if (kind === 'Class') {
      const start = code.indexOf('{', match.index + text.length - 1);
      skippedUntil = endOf(code, start);
      found.classes[name || className] = readDefinitions(code.slice(start + 1, skippedUntil), whole);
    } else if (kind === 'Property' || kind === 'Constant') {
      found.properties.push(name);
    } else {
      const declared = method && new RegExp(`fun ${method}\\(([^)]*)\\)`).exec(whole)?.[1];
      const parameters = readParameters(declared || list);
      if (kind === 'Constructor') found.constructorParameters = parameters;
      else found.functions[name] = { isAsync: isAsync !== undefined, parameters };
    }
  }
  return found;
}

function* modulesOf(packageFolder: string): Generator<KotlinModule> {
  const { android } = JSON.parse(readFileSync(path.join(packageFolder, 'expo-module.config.json'), 'utf8'));
  if (!android?.modules) return;
  const source = readKotlin(path.join(packageFolder, 'android'));
  for (const entry of android.modules) {
    const code = source.readClass(String(entry.class ?? entry).replace(/.*\./, ''));
    const start = code ? code.indexOf('ModuleDefinition {') : -1;
    if (!code || start < 0) continue;
    const name = /\bName\("(\w+)"\)/.exec(code)?.[1];
    if (name) yield { name, source, ...readDefinitions(code.slice(start, endOf(code, start)), code) };
  }
}

/** Every Expo module that a build for Android would link. */
export function readKotlinModules(): KotlinModule[] {
  const folders = readdirSync('node_modules')
    .filter((name) => name.startsWith('expo'))
    .map((name) => path.join('node_modules', name));
  return folders
    .filter((folder) => readdirSync(folder).includes('expo-module.config.json'))
    .flatMap((folder) => [...modulesOf(folder)]);
}
