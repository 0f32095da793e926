import { todayKey } from '@/base/dates';
import { ignoreFailure } from '@/base/failures';
import { toStreakRecord, USER_STREAK_STORAGE_KEY, withCheckIn } from '@/games/streakRecord';
import { calculateCyclePrediction } from '@/prediction/cyclePrediction';
import { readPeriods } from '@/prediction/history';
import { predictCycle } from '@/prediction/predictCycle';
import { findRunningPeriod } from '@/prediction/trackedCycle';
import type { CyclePrediction } from '@/prediction/types';
import { TodoService } from '@/reminders/todoService';
import { WidgetSyncService } from '@/reminders/widgetSyncService';
import { STORAGE_KEYS } from '@/storage/keys';
import { isPregnantOn } from '@/storage/pregnancy';
import { readRecord, readRecordOr } from '@/storage/records';
import { StorageService } from '@/storage/storageService';
import type { AppLanguage, EncryptedNote, PeriodLog, SecuritySettings, UserProfile } from '@/storage/types';

export type DiaryTeaser = Pick<EncryptedNote, 'title' | 'createdAt'>;

export type HomeCycle = {
  profile: UserProfile | null;
  prediction: CyclePrediction;
  /** In the pregnancy mode she may also be with her child already. */
  isPregnant: boolean;
  hasPeriods: boolean;
  /** The period that "Update Period Log" edits. */
  runningPeriod?: PeriodLog;
  latestNote?: DiaryTeaser;
};

/** Behind a password even a title is secret, and so it is when the store can't say whether there is one. */
async function readLatestOpenNote(): Promise<DiaryTeaser | undefined> {
  const isOpen = await readRecord<SecuritySettings>(STORAGE_KEYS.SECURITY).then(
    (security) => !security?.passwordHash,
    () => false,
  );
  const [note] = isOpen ? await StorageService.getEncryptedNotes() : [];
  return note && { title: note.title, createdAt: note.createdAt };
}

/** What the first picture needs. The daily records, by far the largest, are not part of it. */
async function readCycle(
  predict: (profile: UserProfile | null, periods: PeriodLog[]) => CyclePrediction,
): Promise<HomeCycle> {
  const [profile, periods, latestNote] = await Promise.all([
    StorageService.getProfile(),
    StorageService.getPeriodLogs(),
    readLatestOpenNote(),
  ]);
  const prediction = predict(profile, periods);
  return {
    profile,
    prediction,
    isPregnant: isPregnantOn(todayKey(), profile),
    hasPeriods: periods.length > 0,
    runningPeriod: findRunningPeriod(periods, prediction),
    latestNote,
  };
}

/** Also keeps the learned lengths and brings the widget up to date. */
export async function loadCycle(language: AppLanguage): Promise<HomeCycle> {
  const cycle = await readCycle((profile, periods) => calculateCyclePrediction(profile, periods, new Date(), language));
  WidgetSyncService.syncWidget(cycle.prediction, language === 'hi').catch(ignoreFailure);
  return cycle;
}

/** In the profile's language, and without writing anything. */
export const peekAtCycle = (): Promise<HomeCycle> =>
  readCycle((profile, periods) => predictCycle(profile, readPeriods(periods), new Date(), profile?.language === 'hi'));

export async function countTodos() {
  const todos = await TodoService.getTodos();
  const completedTodos = todos.filter((todo) => todo.completed).length;
  return { completedTodos, pendingTodos: todos.length - completedTodos };
}

export const countUnread = async () => ({ unreadNotifications: await StorageService.getUnreadNotificationCount() });

/** As today's check-in will store it, so that a long streak never shows as none until then. */
export async function countStreak() {
  const record = toStreakRecord(await readRecordOr<unknown>(USER_STREAK_STORAGE_KEY, {}));
  return { currentStreak: withCheckIn(record, todayKey()).currentStreak };
}
