import { createTaskQueue } from '@/base/taskQueue';
import type { OtherTabs } from './otherTabs';

/** Firefox refuses it where it blocks the store. */
function openChannel(): BroadcastChannel | undefined {
  try {
    return new BroadcastChannel('miravel');
  } catch {
    return undefined;
  }
}

const channel = openChannel();

export const otherTabs: OtherTabs = {
  createQueue(name) {
    const inOrder = createTaskQueue();
    // A page without https has no locks.
    if (!navigator.locks) return inOrder;
    // Asked for one at a time, so that a busy tab lets the others in between.
    return (task) => inOrder(() => navigator.locks.request(`miravel:${name}`, async () => task()));
  },
  listen: (news, listener) => channel?.addEventListener('message', ({ data }) => data === news && listener()),
  tell: (news) => channel?.postMessage(news),
};
