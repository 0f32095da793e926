import { createTaskQueue, type TaskQueue } from '@/base/taskQueue';

export type TabNews = 'records' | 'lock' | 'token' | 'erase' | 'erased';

/** A browser may have the app open in several tabs, which share one store. On a phone there is only one of it. */
export type OtherTabs = {
  /** As `createTaskQueue`, in one line with the tasks that the other tabs have under this name. */
  createQueue(name: string): TaskQueue;
  /** Calls the listener when another tab tells this. */
  listen(news: TabNews, listener: () => void): void;
  tell(news: TabNews): void;
};

export const otherTabs: OtherTabs = {
  createQueue: () => createTaskQueue(),
  listen() {},
  tell() {},
};
