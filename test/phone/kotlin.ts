import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

/** `options: SecureStoreOptions?` of a function, or `@Field val overwrite: Boolean = false` of a record. */
export type Parameter = { name: string; type: string; isPreset: boolean };

/** What a class of the package holds, if it is a record, or the values of an enum, as the script writes them. */
type KotlinType = { fields: Parameter[]; values: unknown[] };

export type KotlinClass = {
  constructorParameters: Parameter[];
  functions: Record<string, { isAsync: boolean; isStatic: boolean; parameters: Parameter[] }>;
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

/** Of a function, `key: String, options: SecureStoreOptions?`, or of a record, `@Field val overwrite: Boolean = false`. */
const readParameters = (code = ''): Parameter[] =>
  [...code.matchAll(/(\w+)\s*:\s*([\w.]+(?:<(?:[^<>]|<[^<>]*>)*>)?\??)(\s*=)?/g)]
    .map(([, name = '', type = '', preset]) => ({ name, type, isPreset: preset !== undefined }))
    .filter(({ type }) => type !== 'Promise');

/** One package's Kotlin, with the types that its functions take. */
function readKotlin(folder: string) {
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((name) => name.endsWith('.kt'));
  const read = (name: string) => readFileSync(path.join(folder, name), 'utf8');
  const types = new Map<string, KotlinType>();
  let all: string | undefined;

  function after(words: RegExp) {
    all ??= files.map(read).join('\n');
    const start = all.search(words);
    return start < 0 ? '' : all.slice(start);
  }

  /** What stands in the brackets with which the words end. */
  function inside(words: RegExp): string {
    const code = after(words);
    const start = words.exec(code)?.[0].length ?? 0;
    return code.slice(start, endOf(code, start - 1));
  }

  function readType(name: string): KotlinType {
    const fields = inside(new RegExp(`\\bclass ${name}\\s*(: Record )?[({]`))
      .split('@Field')
      .slice(1);
    const [values = ''] = inside(new RegExp(`\\benum class ${name}\\b[^{]*Enumerable \\{`)).split(';');
    return {
      fields: fields.flatMap((field) => readParameters(field).slice(0, 1)),
      values: [...values.matchAll(/\w+\((?:"(.*?)"|([\d.]+))\)|(\w+)/g)].map(([, text, number, bareName]) =>
        number ? Number(number) : (text ?? bareName),
      ),
    };
  }

  return {
    bodyOf(functionName: string) {
      const code = after(new RegExp(`fun ${functionName}`));
      const start = code.indexOf(') {') + 2;
      return code.slice(start, endOf(code, start));
    },
    readClass: (name: string) => {
      const file = files.find((one) => path.basename(one) === `${name}.kt`);
      return file && read(file);
    },
    typeOf(name: string): KotlinType {
      const type = types.get(name) ?? readType(name);
      types.set(name, type);
      return type;
    },
  };
}

export type KotlinSource = ReturnType<typeof readKotlin>;

/** Such as `AsyncFunction("getValueWithKeyAsync") Coroutine { key: String, options: SecureStoreOptions ->`. */
const DEFINITION = new RegExp(
  [
    String.raw`(?<!@)\b(?<kind>Class|Constructor|(?<isStatic>Static)?(?<isAsync>Async)?Function|Property|Constant)\b`,
    '(?:<.*?>)?',
    String.raw`(?:\((?:"(?<name>\w+)"|(?<className>\w+)::class)(?:, (?:this@\w+::(?<method>\w+)|\w+::class))?\))?`,
    '(?: Coroutine)?',
    String.raw`(?: \{\s*(?<list>[\w\s:<>?,.*]+?:[\w\s:<>?,.*]+?)->)?`,
  ].join(''),
  'g',
);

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
    const { kind, isStatic, isAsync, name = '', className = '', method, list } = match.groups ?? {};
    if (kind === 'Class') {
      const start = code.indexOf('{', match.index + match[0].length - 1);
      skippedUntil = endOf(code, start);
      found.classes[name || className] = readDefinitions(code.slice(start + 1, skippedUntil), whole);
    } else if (kind === 'Property' || kind === 'Constant') {
      found.properties.push(name);
    } else {
      const declared = method && new RegExp(`fun ${method}\\(([^)]*)\\)`).exec(whole)?.[1];
      const parameters = readParameters(declared || list);
      if (kind === 'Constructor') found.constructorParameters = parameters;
      else found.functions[name] = { isAsync: Boolean(isAsync), isStatic: Boolean(isStatic), parameters };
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
    const definition = code.slice(start, endOf(code, start));
    // Several sensors share a part of their definitions.
    const shared = /\bUse\w+/.exec(definition);
    const all = shared ? definition + source.bodyOf(`ModuleDefinitionBuilder.${shared}`) : definition;
    if (name) yield { name, source, ...readDefinitions(all, code) };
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
