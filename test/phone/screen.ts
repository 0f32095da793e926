import type { ViewNode } from './views';

const isHidden = ({ props }: ViewNode) =>
  props.display === 'none' || props.importantForAccessibility === 'no-hide-descendants';

/** The views from the top down, without those that she can't see. */
export function* seen(nodes: ViewNode[]): Generator<ViewNode> {
  for (const node of nodes) {
    if (isHidden(node)) continue;
    yield node;
    yield* seen(node.children);
  }
}

const textOf = (node: ViewNode): string =>
  node.view === 'RCTRawText' ? String(node.props.text) : node.children.map(textOf).join('');

/** The window of a dialog or sheet, if one lies above the app's own: it takes all touches and the back key. */
export const topWindow = (root: ViewNode[]): ViewNode | undefined =>
  [...seen(root)]
    .filter(({ view }) => view === 'RCTModalHostView')
    .sort((one, other) => one.tag - other.tag)
    .at(-1);

/** The views of the window that she has before her. */
export function windowBefore(root: ViewNode[]): ViewNode[] {
  const window = topWindow(root);
  return window ? [window] : root;
}

/** Each paragraph that shows, as one text. */
export const textsOn = (root: ViewNode[]): string[] =>
  [...seen(root)]
    .filter(({ view }) => view === 'RCTText')
    .map(textOf)
    .filter(Boolean);

/** What a screen reader calls it: its label, or else what stands on it. */
const nameOf = (node: ViewNode) => String(node.props.accessibilityLabel ?? node.props.placeholder ?? textOf(node));

const isControl = ({ props, view }: ViewNode) => props.focusable === true || view === 'AndroidTextInput';

/** The last one of that name, since what acts stands below what only leads there. */
export function findControl(root: ViewNode[], name: string | RegExp): ViewNode {
  const controls = [...seen(windowBefore(root))].filter(isControl);
  const isMeant = (called: string) => (typeof name === 'string' ? called === name : name.test(called));
  const found = controls.filter((node) => isMeant(nameOf(node))).at(-1);
  if (found) return found;
  throw new Error(`There is no "${name}" to tap, only: ${controls.map(nameOf).filter(Boolean).join(' | ')}`);
}
