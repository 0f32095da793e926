/** A view as the app describes it to Android. */
export type ViewNode = {
  /**
   * `topWindow` takes the highest tag for the uppermost window, so later views need higher tags.
   */
  tag: number;
  view: string;
  props: Record<string, unknown>;
  /** React's own record of the view, to which its events go. */
  instance: unknown;
  children: ViewNode[];
};

type EventHandler = (instance: unknown, type: string, event: object) => void;

/** There is no layout: every view fills the same place. */
const FRAME = { x: 0, y: 0, width: 360, height: 100 };
const { x, y, width, height } = FRAME;

const measures = {
  // The last two numbers are the place on the page, the same as the place in the parent here: 0,
  // 0, 360, 100, 0, 0.
  measure: (_node: ViewNode, tell: (...frame: number[]) => void) => tell(x, y, width, height, x, y),
  measureInWindow: (_node: ViewNode, tell: (...frame: number[]) => void) => tell(x, y, width, height),
  measureLayout: (_node: ViewNode, _other: ViewNode, _fail: () => void, tell: (...frame: number[]) => void) =>
    tell(x, y, width, height),
  getBoundingClientRect: () => [x, y, width, height],
  setNativeProps() {},
};

/**
 * Searches depth first, and gives undefined if no view has the tag.
 */
function findByTag(nodes: ViewNode[], tag: number): ViewNode | undefined {
  for (const node of nodes) {
    const found = node.tag === tag ? node : findByTag(node.children, tag);
    if (found) return found;
  }
  return undefined;
}

/** What React Native's renderer draws on: a tree of views for each window. `command` hears what a view is told to do. */
export function createViews(command: (node: ViewNode, name: string) => void) {
  // `views` counts only what `createNode` makes: clones are left out.
  const counts = { views: 0, commits: 0 };
  const roots = new Map<number, ViewNode[]>();
  let handleEvent: EventHandler = () => {};

  const uiManager = {
    createNode(tag: number, view: string, _root: number, props: ViewNode['props'] | null, instance: unknown): ViewNode {
      counts.views++;
      return { tag, view, props: props ?? {}, instance, children: [] };
    },
    // The clone needs an array of its own, since `appendChild` pushes into it and would otherwise
    // change the tree that is still showing.
    cloneNodeWithNewChildren: (node: ViewNode) => ({ ...node, children: [] }),
    // New props are laid over the old: `{ a: 1, b: 2 }` with `{ b: 3 }` gives `{ a: 1, b: 3 }`, so
    // a prop that isn't mentioned stays.
    cloneNodeWithNewProps: (node: ViewNode, props: object) => ({ ...node, props: { ...node.props, ...props } }),
    cloneNodeWithNewChildrenAndProps: (node: ViewNode, props: object) => ({
      ...node,
      children: [],
      props: { ...node.props, ...props },
    }),
    createChildSet: () => [],
    appendChildToSet: (set: ViewNode[], node: ViewNode) => void set.push(node),
    appendChild(parent: ViewNode, child: ViewNode) {
      parent.children.push(child);
      return parent;
    },
    // Replaces the whole tree of the window at once. Until then, nodes under construction can't be
    // found through `roots`.
    completeRoot(root: number, children: ViewNode[]) {
      counts.commits++;
      roots.set(root, children);
    },
    registerEventHandler(handler: EventHandler) {
      // One handler serves all windows, and a later one takes its place. Events fired before the
      // first are dropped.
      handleEvent = handler;
    },
    unstable_DefaultEventPriority: 32,
    unstable_DiscreteEventPriority: 2,
    unstable_ContinuousEventPriority: 8,
    unstable_IdleEventPriority: 268435456,
    // The same number as `unstable_DefaultEventPriority`, so every update is treated as a default
    // one.
    unstable_getCurrentEventPriority: () => 32,
    ...measures,
    findShadowNodeByTag_DEPRECATED: (tag: number) => findByTag([...roots.values()].flat(), tag),
    dispatchCommand: command,
    sendAccessibilityEvent() {},
    setIsJSResponder() {},
  };

  return {
    uiManager,
    dom: { ...measures, linkRootNode: () => ({}) },
    counts,
    roots,
    // Looks up `handleEvent` at each call, so it also reaches a handler registered after
    // `createViews` returned.
    fire: (node: ViewNode, type: string, event: object) => handleEvent(node.instance, type, event),
  };
}

export type Views = ReturnType<typeof createViews>;
