/*
 * Checks a call's arguments against the Kotlin parameter types and words the first reason to
 * refuse it. `refusalOf` checks the count, then hands each value to `misfits`, which uses the
 * table of known types or the package's own records and enums. Records lead back to `misfits` for
 * their fields, so nested ones are checked too. The generators are lazy, and `refusalOf` takes
 * just the first misfit.
 */
import type { KotlinSource, Parameter } from './kotlin';

const isText = (value: unknown) => typeof value === 'string';
const isNumber = (value: unknown) => typeof value === 'number' && !Number.isNaN(value);
const isObject = (value: unknown) => typeof value === 'object' && value !== null;

/** What Expo's Android side turns into each Kotlin type. Other types are looked up in the package. */
const FITS: Record<string, (value: unknown) => boolean> = {
  Any: () => true,
  String: isText,
  Uri: isText,
  URI: isText,
  URL: isText,
  Boolean: (value) => typeof value === 'boolean',
  Int: isNumber,
  Long: isNumber,
  Float: isNumber,
  Double: isNumber,
  List: Array.isArray,
  Set: Array.isArray,
  TypedArray: ArrayBuffer.isView,
  ByteArray: ArrayBuffer.isView,
  Map: isObject,
  ReadableArguments: isObject,
};

/** What a record or enum of the package says of a value. */
function* misfitsOfOwnType(type: string, value: unknown, source: KotlinSource): Generator<string> {
  const { fields, values } = source.typeOf(type);
  // A type with values is treated as an enum, and its fields are not looked at.
  if (values.length > 0) {
    if (!values.includes(value)) yield `is none of ${values}`;
    return;
  }
  if (!isObject(value)) yield `is no ${type}`;
  for (const { name, type: fieldType, isPreset } of fields) {
    const given = (value as Record<string, unknown>)[name];
    // A field with a default may be left out, but an explicit null still has to fit its type.
    if (given === undefined && isPreset) continue;
    for (const misfit of misfits(fieldType, given, source)) yield `has a "${name}" that ${misfit}`;
  }
}

function* misfits(type: string, value: unknown, source: KotlinSource): Generator<string> {
  if (value === undefined || value === null) {
    if (!type.endsWith('?')) yield `is ${value}`;
    return;
  }
  // `List<String>?` gives the name `List` and the inner type `String`. The inner type matters just
  // for `Either`; the items of a list are not checked.
  const [, name = '', inner = ''] = /^([\w.]+)(?:<(.*)>)?\??$/.exec(type) ?? [];
  if (name === 'Either') {
    // A value fits if at least one choice finds nothing wrong with it.
    const choices = inner.split(', ').map((choice) => [...misfits(choice, value, source)]);
    if (choices.every((found) => found.length > 0)) yield `is none of ${inner}`;
    return;
  }
  const fits = FITS[name];
  if (!fits) yield* misfitsOfOwnType(name, value, source);
  else if (!fits(value)) yield `is no ${name}`;
}

/** Why Android would refuse a call with these arguments. */
export function refusalOf(parameters: Parameter[], given: unknown[], source: KotlinSource): string | undefined {
  // Nullable parameters may be left out at the end alone. `String, Options?` needs 1 argument,
  // `Options?, String` needs 2, and if all are nullable, -1 + 1 gives 0.
  const needed = parameters.map(({ type }) => type.endsWith('?')).lastIndexOf(false) + 1;
  if (given.length < needed || given.length > parameters.length) {
    return `Received ${given.length} arguments, but ${parameters.length} was expected`;
  }
  for (const [index, { name, type }] of parameters.entries()) {
    const [misfit] = index < given.length ? misfits(type, given[index], source) : [];
    if (misfit) return `The argument "${name}" ${misfit}`;
  }
  return undefined;
}
