/*
 * Turns the specs that React Native and its packages ship into descriptions of native functions,
 * by which a call can be refused. On import it searches `node_modules` once and notes which file
 * specifies which module. A file is parsed only when `readSpec` is first asked for its module, and
 * the result is kept. The paths are relative, so the process must start in the project's root.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { FlowParser } from '@react-native/codegen/lib/parsers/flow/parser';
import { TypeScriptParser } from '@react-native/codegen/lib/parsers/typescript/parser';
import type { NativeFunction } from './bridge';

type Annotation = {
  type: string;
  /** Of a value that may be missing. */
  typeAnnotation?: Annotation;
  /**
   * Only the annotation of a function has these two.
   */
  params?: Member[];
  returnTypeAnnotation?: Annotation;
};
type Member = { name: string; typeAnnotation: Annotation };

/** The file that specifies each module of React Native and its packages; Android's side of it is generated from there. */
function findSpecs() {
  const specs = new Map<string, { file: string; isNeeded: boolean }>();
  for (const name of readdirSync('node_modules').filter((one) => /^react-native(-|$)/.test(one))) {
    const folder = path.join('node_modules', name, name === 'react-native' ? 'src/private' : 'src');
    if (!existsSync(folder)) continue;
    for (const file of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
      // Takes `NativeFoo.ts` and `NativeFoo.js`, but neither `NativeFooIOS.js` nor
      // `NativeFoo.d.ts`, as `\w+` can't cross a dot.
      if (!/(^|[\\/])Native\w+(?<!IOS)\.[jt]s$/.test(file)) continue;
      const code = readFileSync(path.join(folder, file), 'utf8');
      // `getEnforcing<Spec>('Foo')` gives "Enforcing" and "Foo"; `get<Spec>('Foo')` leaves
      // `needed` undefined, which marks a module that the script can do without. A file with
      // neither call is skipped.
      const [, needed, module] = /get(Enforcing)?<Spec>\(\s*['"](\w+)/.exec(code) ?? [];
      if (module) specs.set(module, { file: path.join(folder, file), isNeeded: needed !== undefined });
    }
  }
  return specs;
}

/** How React Native hands each type to Java. */
const FITS: Record<string, (value: unknown) => boolean> = {
  StringTypeAnnotation: (value) => typeof value === 'string',
  NumberTypeAnnotation: (value) => typeof value === 'number',
  DoubleTypeAnnotation: (value) => typeof value === 'number',
  FloatTypeAnnotation: (value) => typeof value === 'number',
  Int32TypeAnnotation: (value) => typeof value === 'number',
  BooleanTypeAnnotation: (value) => typeof value === 'boolean',
  ArrayTypeAnnotation: Array.isArray,
  FunctionTypeAnnotation: (value) => typeof value === 'function',
  // Null, which is an object to `typeof`, never gets here: `refusalOf` deals with it first.
  ObjectTypeAnnotation: (value) => typeof value === 'object',
};

/** Only these have no empty value in Java. */
const NEEDED = /^(Number|Double|Float|Int32|Boolean)/;

function readMethod({ name, typeAnnotation }: Member): [string, NativeFunction] {
  // An optional method wraps its function in one more annotation, which is taken off here.
  const { params = [], returnTypeAnnotation } = typeAnnotation.typeAnnotation ?? typeAnnotation;

  function refusalOf(given: unknown[]) {
    if (given.length !== params.length) return `It takes ${params.length} arguments, not ${given.length}.`;
    const misfit = params.find(({ typeAnnotation: { type } }, index) => {
      const value = given[index];
      // A missing value is refused only for numbers and booleans. A type without an entry in
      // `FITS` gives undefined, not false, and so passes.
      return value === undefined || value === null ? NEEDED.test(type) : FITS[type]?.(value) === false;
    });
    // Undefined means that the call may go ahead.
    return misfit && `The argument "${misfit.name}" is no ${misfit.typeAnnotation.type.replace('TypeAnnotation', '')}.`;
  }
  return [name, { isAsync: returnTypeAnnotation?.type === 'PromiseTypeAnnotation', refusalOf }];
}

const SPECS = findSpecs();
const read = new Map<string, Record<string, NativeFunction>>();

/** The functions of a module. One that the script can do without exists only if the phone `hasAnswers` for it. */
export function readSpec(module: string, hasAnswers: boolean): Record<string, NativeFunction> | undefined {
  const spec = SPECS.get(module);
  // Asked before the cache is, so `hasAnswers` counts on every call and not just on the first.
  if (!spec || !(spec.isNeeded || hasAnswers)) return undefined;
  if (!read.has(module)) {
    const parser = spec.file.endsWith('.ts') ? new TypeScriptParser() : new FlowParser();
    const [schema] = Object.values(parser.parseFile(spec.file).modules);
    const methods = (schema as unknown as { spec: { methods: Member[] } }).spec.methods;
    read.set(module, Object.fromEntries(methods.map(readMethod)));
  }
  return read.get(module);
}
