import { execFileSync } from 'node:child_process';
import { processColor, StyleSheet } from 'react-native';
import { warnings } from 'react-native-css-interop/dist/runtime/native/globals';
import { injectData } from 'react-native-css-interop/dist/runtime/native/styles';
import type { ReactTestInstance } from 'react-test-renderer';

/** Gives `className` the meaning that it has on a phone; in other tests it has none. */
export function installAndroidStyles(): void {
  require('react-native-css-interop/dist/runtime/components');
  const compiled = execFileSync(process.execPath, [require.resolve('./compileAndroidStyles')], { encoding: 'utf8' });
  injectData(JSON.parse(compiled));
}

/** Android drops these too, but is left with what they ask for. */
const DEFAULTS = ['h-auto', 'w-auto', 'flex-auto'];

/** Classes compile to single sides. On Android these beat a `style` for several sides; in a browser that wins. */
const SIDES = {
  padding: 'paddingTop',
  paddingHorizontal: 'paddingLeft',
  paddingVertical: 'paddingTop',
  marginHorizontal: 'marginLeft',
  marginVertical: 'marginTop',
  gap: 'rowGap',
};

/** React Native's types allow them, and its Android side throws. */
const FATAL_ACCESSIBILITY_ROLES = ['tabbar'];

function* faultsOf({ type, props, children }: ReactTestInstance): Generator<string> {
  const style = StyleSheet.flatten(props.style) ?? {};
  const names = Object.keys(style);

  // Icons name themselves by a class of their own.
  if (props.className && !props.className.startsWith('lucide')) yield `"${props.className}" doesn't reach a ${type}`;
  if (FATAL_ACCESSIBILITY_ROLES.includes(props.accessibilityRole)) yield `the role ${props.accessibilityRole} crashes`;
  for (const child of children) {
    if (typeof child === 'string' && !String(type).includes('Text')) yield `"${child}" stands outside a Text`;
  }
  for (const name of names) {
    const isBadColor = /color$/i.test(name) && style[name] && processColor(style[name]) === undefined;
    if (isBadColor || Number.isNaN(style[name])) yield `${name} is ${style[name]}`;
  }
  for (const [all, side] of Object.entries(SIDES)) {
    const comesLater = side in style && names.indexOf(all) > names.indexOf(side);
    if (comesLater && style[all] !== style[side]) yield `${all} ${style[all]} loses to ${side} ${style[side]}`;
  }
}

/** What a browser forgives in this tree, and a phone doesn't. */
export function findAndroidFaults(root: ReactTestInstance): string[] {
  const views = root.findAll(({ type }) => typeof type === 'string');
  const dropped = [...warnings.keys()].filter((name) => !DEFAULTS.includes(name));
  return [...views.flatMap((view) => [...faultsOf(view)]), ...dropped.map((name) => `"${name}" is dropped`)];
}
