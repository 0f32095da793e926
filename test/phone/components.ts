import type { ScreenNavigationProps } from '@/base/routeNames';
import type { ViewNode } from './views';

/** React's own record of a component or view. */
type Fiber = {
  return?: Fiber;
  child?: Fiber;
  sibling?: Fiber;
  /** The name of a view; a function or, for a memo and the like, an object of a component. */
  type: unknown;
  memoizedProps?: Partial<ScreenNavigationProps>;
  stateNode: { current: Fiber };
};

function* above(fiber?: Fiber): Generator<Fiber> {
  for (let one = fiber; one; one = one.return) yield one;
}

function* below(fiber: Fiber): Generator<Fiber> {
  for (let child = fiber.child; child; child = child.sibling) {
    yield child;
    yield* below(child);
  }
}

/** The function by which an open screen leads to others. */
export function onNavigateAt(view?: ViewNode): ScreenNavigationProps['onNavigate'] {
  const screen = [...above(view?.instance as Fiber)].find(({ memoizedProps }) => memoizedProps?.onNavigate);
  if (!screen?.memoizedProps?.onNavigate) throw new Error('No screen is open.');
  return screen.memoizedProps.onNavigate;
}

/** How many components React holds for the window of a view. */
export function countComponents(view?: ViewNode): number {
  const root = [...above(view?.instance as Fiber)].at(-1);
  return root ? [...below(root.stateNode.current)].filter(({ type }) => type && typeof type !== 'string').length : 0;
}
