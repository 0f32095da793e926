import { logFailure } from '@/base/failures';
import { STORAGE_KEYS } from './keys';
import { notifyListeners } from './notices';
import { changeRecords, readRecordOr, type StoreTurn } from './records';
import type { ServerId } from './types';

const KEY = STORAGE_KEYS.READ_NOTIFICATIONS;

/** Unites the ids with the stored ones. A failure is only logged. */
export async function addReadMarks(turn: StoreTurn, ids: readonly ServerId[]): Promise<void> {
  try {
    await turn.change<string[]>(KEY, [], (read) => [...new Set([...read, ...ids].map(String))]);
    notifyListeners();
  } catch (error) {
    console.error('Failed to mark all notifications as read:', error);
  }
}

export const readMarkStore = {
  getReadNotificationIds: async () => (await readRecordOr<ServerId[]>(KEY, [])).map(String),

  markNotificationAsRead: (id: ServerId) =>
    changeRecords(async (turn) => {
      const read = (await turn.readOr<ServerId[]>(KEY, [])).map(String);
      if (read.includes(String(id))) return;
      await turn.write(KEY, [...read, String(id)]);
      notifyListeners();
    }).catch(logFailure('Failed to mark notification as read:')),

  markAllNotificationsAsRead: (ids: readonly ServerId[]) => changeRecords((turn) => addReadMarks(turn, ids)),
};
