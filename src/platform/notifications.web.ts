import { addDays, HOUR_MS, MINUTE_MS } from '@/base/dates';
import { randomBase36 } from '@/base/random';
import { keyValueStore } from './keyValueStore';
import type { DailyTime, NotificationRequest, Notifications, NotificationTime } from './notifications';
import { otherTabs } from './otherTabs';

// A browser has no alarm clock: the schedules are stored, and fire while a page of the app is open.
type Schedule = { id: string; title: string; body: string; dueAt: number; daily?: DailyTime };

const SCHEDULES_KEY = 'browser:notification_schedules';
/** Timers stand still while the computer sleeps, and another tab may add a schedule. */
const LONGEST_WAIT_MS = MINUTE_MS;
const TOO_LATE_MS = HOUR_MS;

/** On Android, Chrome and its kin show none for a page without a service worker, whatever she allows. */
const CAN_SHOW = !/Android.*Chrome/.test(navigator.userAgent);

const inOrder = otherTabs.createQueue('schedules');
let timer: ReturnType<typeof setTimeout> | undefined;

const idOf = (request: NotificationRequest) => request.identifier ?? randomBase36(12);

function show(id: string, { title, body }: { title: string; body: string }) {
  new Notification(title, { body, tag: id, icon: '/favicon.ico' }).onclick = () => window.focus();
}

function nextMoment(time: NotificationTime): number {
  if ('date' in time) return time.date.getTime();
  const today = new Date().setHours(time.hour, time.minute, 0, 0);
  return today > Date.now() ? today : addDays(new Date(), 1).setHours(time.hour, time.minute, 0, 0);
}

function changeSchedules(change: (schedules: Schedule[]) => Schedule[]): Promise<void> {
  return inOrder(async () => {
    const stored = (await keyValueStore.getItem(SCHEDULES_KEY)) ?? '[]';
    const schedules = change(JSON.parse(stored));
    const changed = JSON.stringify(schedules);
    if (changed !== stored) await keyValueStore.setItem(SCHEDULES_KEY, changed);

    clearTimeout(timer);
    const waits = schedules.map(({ dueAt }) => dueAt - Date.now());
    timer = setTimeout(fireDueSchedules, Math.min(LONGEST_WAIT_MS, ...waits));
  });
}

async function fireDueSchedules() {
  const now = Date.now();
  let due: Schedule[] = [];
  try {
    await changeSchedules((schedules) => {
      due = schedules.filter(({ dueAt }) => dueAt <= now);
      const repeats = due.flatMap((one) => (one.daily ? { ...one, dueAt: nextMoment(one.daily) } : []));
      return [...schedules.filter(({ dueAt }) => dueAt > now), ...repeats];
    });
    for (const schedule of due) if (now - schedule.dueAt < TOO_LATE_MS) show(schedule.id, schedule);
  } catch (error) {
    console.warn('Failed to show scheduled notifications:', error);
  }
}

export const notifications: Notifications = {
  isAvailable: () => 'Notification' in window,
  // Called at every start, which is when the stored schedules need their timer again.
  showInForeground: () => void fireDueSchedules(),
  setChannel: async () => {},
  hasPermission: async () => CAN_SHOW && Notification.permission === 'granted',
  requestPermission: async () => CAN_SHOW && (await Notification.requestPermission()) === 'granted',
  getPushToken: async () => null,

  async present(request) {
    const id = idOf(request);
    show(id, request);
    return id;
  },

  async schedule(request, time) {
    const id = idOf(request);
    const daily = 'date' in time ? undefined : time;
    const schedule = { id, title: request.title, body: request.body, dueAt: nextMoment(time), daily };
    await changeSchedules((schedules) => [...schedules.filter((other) => other.id !== id), schedule]);
    return id;
  },

  cancel: (id) => changeSchedules((schedules) => schedules.filter((schedule) => schedule.id !== id)),
  cancelAll: () => changeSchedules(() => []),
};
