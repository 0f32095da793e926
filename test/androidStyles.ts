import { execFileSync } from 'node:child_process';
import { processColor, StyleSheet } from 'react-native';
import { warnings } from 'react-native-css-interop/dist/runtime/native/globals';
import { injectData } from 'react-native-css-interop/dist/runtime/native/styles';
import type { ReactTestInstance } from 'react-test-renderer';
import { DEFAULT_MAX_FONT_MULTIPLIER } from '@/theme/responsive';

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

const isHost = ({ type }: ReactTestInstance) => typeof type === 'string';

/**
 * Android fits a line by shrinking its letters, never its line height. So in a box that is lower than the line at a
 * larger text size, they shrink to dust. Further up, a fixed height passes while it has room for as much again.
 */
function findTightBox(line: ReactTestInstance): number | undefined {
  const { lineHeight = 0 } = StyleSheet.flatten(line.props.style) ?? {};
  const needed = lineHeight * (line.props.numberOfLines ?? 1) * DEFAULT_MAX_FONT_MULTIPLIER;
  const boxes: ReactTestInstance[] = [];
  for (let box: ReactTestInstance | null = line; box; box = box.parent) if (isHost(box)) boxes.push(box);
  return boxes
    .map((box) => StyleSheet.flatten(box.props.style) ?? {})
    .map(({ height, maxHeight }) => height ?? maxHeight)
    .find((height, depth) => typeof height === 'number' && (depth <= 1 || height < 2 * needed));
}

function* faultsOf(view: ReactTestInstance): Generator<string> {
  const { type, props, children } = view;
  const style = StyleSheet.flatten(props.style) ?? {};
  const names = Object.keys(style);

  // Icons name themselves by a class of their own.
  if (props.className && !props.className.startsWith('lucide')) yield `"${props.className}" doesn't reach a ${type}`;
  if (FATAL_ACCESSIBILITY_ROLES.includes(props.accessibilityRole)) yield `the role ${props.accessibilityRole} crashes`;
  const boxHeight = props.adjustsFontSizeToFit ? findTightBox(view) : undefined;
  if (boxHeight !== undefined) yield `the fitted "${props.children}" stands in a box ${boxHeight} high`;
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
  const views = root.findAll(isHost);
  const dropped = [...warnings.keys()].filter((name) => !DEFAULTS.includes(name));
  return [...views.flatMap((view) => [...faultsOf(view)]), ...dropped.map((name) => `"${name}" is dropped`)];
}
