/*
 * Arms, shows and cancels notifications, and keeps a book of the armed reminders in
 * `scheduleBook`. A reminder comes from the catalog, gets its wording from the privacy choice,
 * passes the permission check and is then booked; immediate messages skip the book and go straight
 * to `present`. The methods call each other through the `NotificationService` object, so a method
 * replaced there is replaced for its callers too. Two module flags spare repeated setup of the
 * foreground handler and the channels. `startReminders` begins it all and leaves
 * `rearmCycleReminders` to be run by `followRecords`.
 */
import { apiService } from '@/api/apiService';
import { PUSH_PROJECT_ID } from '@/base/config';
import { ignoreFailure } from '@/base/failures';
import { keyValueStore } from '@/platform/keyValueStore';
import { type Notifications, notifications } from '@/platform/notifications';
import { isCyclePaused } from '@/prediction/cyclePause';
import { EXTERNAL_USER_KEYS, SERVICE_KEYS } from '@/storage/keys';
import { resolveAppMode } from '@/storage/profile';
import { changeRecords, readTextOrNull, writeText } from '@/storage/records';
import { StorageService } from '@/storage/storageService';
import { followRecords } from './followRecords';
import { movedReminders } from './movedReminders';
import { CHANNELS, NOTIF_CHANNEL_DEFAULT, NOTIF_CHANNEL_REMINDERS, NOTIFICATION_COLOR } from './notificationChannels';
import { readCycle } from './readCycle';
import {
  dailyLogReminder,
  latePeriodAlert,
  NEUTRAL_TITLE,
  ovulationReminder,
  periodReminder,
  type Reminder,
  type ReminderScheduleRequest,
  TEST_NOTIFICATION_TEXTS,
  todoReminder,
  worded,
} from './reminderCatalog';
import { DAILY_LOG_TIME, nextLateAlertTime, PERIOD_REMINDER_DAYS_BEFORE, TODO_TIME } from './reminderTimes';
import { type ScheduledReminderRecord, scheduleBook } from './scheduleBook';
import { DELIVERED_IDS_KEY, deliverServerMessages } from './serverDelivery';
import type { InboxNotification } from './serverMessages';

export { NOTIF_CHANNEL_DEFAULT, NOTIF_CHANNEL_REMINDERS } from './notificationChannels';
export { NOTIF_IDS } from './reminderCatalog';

export type ImmediateNotificationRequest = {
  identifier?: string;
  title: string;
  body: string;
  data?: Record<string, unknown>;
  channelId?: string;
  /**
   * Lets a message through in the partner mode, where it would otherwise be dropped with `false`.
   * Server messages and the test notification set it.
   */
  bypassPartnerGuard?: boolean;
};

/**
 * Holds 'granted' or 'denied', the answer that `hasPermissions` falls back on.
 */
const PERMISSION_KEY = SERVICE_KEYS.NOTIF_PERMISSION;
const PRIVACY_KEY = EXTERNAL_USER_KEYS.NOTIF_PRIVACY;
const PUSH_TOKEN_KEY = SERVICE_KEYS.PUSH_TOKEN;

/**
 * Both live in memory alone, so a fresh start of the app sets the handler and the channels up
 * again.
 */
let isHandlerInstalled = false;
let areChannelsReady = false;

const rememberPermission = (isGranted: boolean) => writeText(PERMISSION_KEY, isGranted ? 'granted' : 'denied');

/**
 * Looks before it asks: `requestPermissions` is reached only when the first check says no.
 */
const hasOrGetsPermission = async (): Promise<boolean> =>
  (await NotificationService.hasPermissions()) || NotificationService.requestPermissions();

/** The phone's notifications, set up to show something. */
async function preparedPhone(): Promise<Notifications | null> {
  const phone = await NotificationService.ensureNotificationHandler();
  // Awaited before the phone is handed out, because Android shows nothing on a channel that
  // doesn't exist yet. A setup that fails still gives the phone back; null means that there are no
  // notifications here.
  await NotificationService.ensureAndroidChannels();
  return phone;
}

async function schedule(reminder: Reminder): Promise<boolean> {
  // Read at the moment of arming. A later change of the choice reaches an armed reminder through
  // `setPrivacyMode`.
  const isDiscreet = await NotificationService.isPrivacyModeEnabled();
  return NotificationService.scheduleOsTriggerNotification(worded(reminder, isDiscreet));
}

async function scheduleForOwnCycle(reminder: Reminder): Promise<boolean> {
  // The old reminder goes first. When the partner mode or a missing permission then refuses the
  // new one, no earlier one with an outdated day is left behind.
  await NotificationService.cancelById(reminder.identifier);
  return !(await NotificationService.isPartnerCompanionMode()) && schedule(reminder);
}

/**
 * The identifier is built from the message's id, so 7 becomes `miravel-remote-7` each time it is
 * presented. Without an `action_url` the spread adds no key, and `data` has no `actionUrl` at all.
 */
function presentServerMessage({ id, title, message, action_url }: InboxNotification): Promise<boolean> {
  return NotificationService.presentImmediateNotification({
    identifier: `miravel-remote-${id}`,
    title: title || NEUTRAL_TITLE,
    body: message,
    channelId: NOTIF_CHANNEL_DEFAULT,
    data: { remoteId: id, ...(action_url && { actionUrl: action_url }) },
    bypassPartnerGuard: true,
  });
}

/** The app's only way to the phone's notifications. Unless it says otherwise, only a lost choice of hers rejects. */
export const NotificationService = {
  getNotificationsModule: async (): Promise<Notifications | null> =>
    notifications.isAvailable() ? notifications : null,

  async ensureNotificationHandler(): Promise<Notifications | null> {
    const phone = await NotificationService.getNotificationsModule();
    if (!phone || isHandlerInstalled) return phone;
    try {
      phone.showInForeground();
      isHandlerInstalled = true;
    } catch {
      // The next call tries again.
    }
    return phone;
  },

  async ensureAndroidChannels(): Promise<void> {
    const phone = await NotificationService.getNotificationsModule();
    if (!phone || areChannelsReady) return;
    try {
      // One after the other. A failure midway leaves the flag false, and the next call goes
      // through the whole list again, including the channels that were already set.
      for (const channel of CHANNELS) await phone.setChannel(channel);
      areChannelsReady = true;
    } catch {
      // The next call tries again.
    }
  },

  // Goes on only with a permission that is already there. The token and the unread messages run on
  // their own: the promise doesn't wait for them, and their failures don't reach the caller.
  async initialize(): Promise<void> {
    await preparedPhone();
    if (!(await NotificationService.hasPermissions())) return;
    NotificationService.registerPushTokenWithBackend().catch(ignoreFailure);
    NotificationService.syncAndPresentUnreadBroadcasts().catch(ignoreFailure);
  },

  async requestPermissions(): Promise<boolean> {
    const phone = await preparedPhone();
    try {
      // A phone that already grants isn't asked a second time. No phone counts as a refusal and is
      // remembered as one.
      const isGranted = phone !== null && ((await phone.hasPermission()) || (await phone.requestPermission()));
      await rememberPermission(isGranted);
      if (isGranted) NotificationService.registerPushTokenWithBackend().catch(ignoreFailure);
      return isGranted;
    } catch {
      await rememberPermission(false).catch(ignoreFailure);
      return false;
    }
  },

  /** Never asks her. When the phone can't say, the last answer that it gave holds. */
  async hasPermissions(): Promise<boolean> {
    const phone = await NotificationService.getNotificationsModule();
    // Without a phone `?.` cuts the whole chain short, `.catch` included, and leaves undefined.
    // The stored text then decides, and nothing stored means no.
    const isGranted = await phone?.hasPermission().catch(ignoreFailure);
    if (isGranted === undefined) return (await readTextOrNull(PERMISSION_KEY)) === 'granted';
    // A no is stored as well, so a permission withdrawn in the phone's settings replaces an older
    // 'granted'.
    await rememberPermission(isGranted).catch(ignoreFailure);
    return isGranted;
  },

  async registerPushTokenWithBackend(): Promise<string | null> {
    const phone = await NotificationService.ensureNotificationHandler();
    try {
      const token = phone && (await phone.hasPermission()) && (await phone.getPushToken(PUSH_PROJECT_ID));
      if (!token) return null;
      // Stored before it is sent, so the token is kept and returned even when `getToken` gives
      // nothing or the server can't be reached.
      await writeText(PUSH_TOKEN_KEY, token);
      if (await apiService.getToken()) await apiService.registerPushToken(token).catch(ignoreFailure);
      return token;
    } catch {
      return null;
    }
  },

  async presentImmediateNotification(request: ImmediateNotificationRequest): Promise<boolean> {
    // Takes the guard flag out of `content`, so that it isn't passed on to `present`.
    const { bypassPartnerGuard, channelId = NOTIF_CHANNEL_DEFAULT, ...content } = request;
    if (!bypassPartnerGuard && (await NotificationService.isPartnerCompanionMode())) return false;
    // Looks the permission up without requesting it: a message without permission is dropped with
    // `false`.
    const phone = (await NotificationService.hasPermissions()) && (await preparedPhone());
    if (!phone) return false;
    return phone.present({ ...content, channelId, color: NOTIFICATION_COLOR }).then(
      () => true,
      () => false,
    );
  },

  async sendTestNotification(isHindi = false): Promise<boolean> {
    // Unlike other immediate messages, the test may ask for the permission.
    if (!(await hasOrGetsPermission())) return false;
    const texts = TEST_NOTIFICATION_TEXTS[(await NotificationService.isPrivacyModeEnabled()) ? 'discreet' : 'detailed'];
    return NotificationService.presentImmediateNotification({
      ...texts[isHindi ? 'hi' : 'en'],
      identifier: `miravel-test-${Date.now()}`,
      channelId: NOTIF_CHANNEL_REMINDERS,
      data: { type: 'test-notification' },
      bypassPartnerGuard: true,
    });
  },

  /** Shows her unread server messages on the phone and gives their number. */
  async syncAndPresentUnreadBroadcasts(): Promise<number> {
    // Without the permission the delivery isn't even started, instead of running with a presenter
    // that would refuse each message.
    if (!(await NotificationService.hasPermissions())) return 0;
    return deliverServerMessages(presentServerMessage).catch(() => 0);
  },

  // A profile that can't be read counts as her own mode, so a failed read doesn't hold her
  // reminders back.
  isPartnerCompanionMode: (): Promise<boolean> =>
    StorageService.getProfile().then(
      (profile) => resolveAppMode(profile) === 'partner',
      () => false,
    ),

  /** On until she turns it off, and whenever her choice can't be read. */
  async isPrivacyModeEnabled(): Promise<boolean> {
    const choice = await keyValueStore.getItem(PRIVACY_KEY).catch(() => null);
    return choice === null || choice === 'true';
  },

  /** Rewords the reminders that are armed. */
  async setPrivacyMode(isEnabled: boolean): Promise<void> {
    // Comes first and may reject. The armed reminders then keep their wording, which still matches
    // the stored choice.
    await writeText(PRIVACY_KEY, String(isEnabled));
    const phone = await preparedPhone();
    if (phone) await scheduleBook.reword(phone, (request) => worded(request, isEnabled));
  },

  /** Asks for the permission when it is missing. */
  async scheduleOsTriggerNotification(request: ReminderScheduleRequest): Promise<boolean> {
    const phone = (await hasOrGetsPermission()) && (await preparedPhone());
    return phone ? scheduleBook.add(phone, request) : false;
  },

  // With the default of 2 days, a period expected on 29 January is announced on 27 January at
  // 9:00. If that is less than a minute away or past, the time moves on in steps of 28 days.
  schedulePeriodReminder: (nextPeriodDate: Date, daysBefore = PERIOD_REMINDER_DAYS_BEFORE): Promise<boolean> =>
    scheduleForOwnCycle(periodReminder(nextPeriodDate, daysBefore, new Date())),

  // Takes the next 10:00 that is more than a minute away, whatever `expectedDate` is: called at
  // noon on 1 January, it arms 2 January. Re-arming then moves it behind the expected day.
  scheduleLatePeriodAlert: (expectedDate: Date, daysLate: number): Promise<boolean> =>
    scheduleForOwnCycle(latePeriodAlert(expectedDate, daysLate, nextLateAlertTime(new Date()))),

  scheduleOvulationReminder: (ovulationDate: Date): Promise<boolean> =>
    scheduleForOwnCycle(ovulationReminder(ovulationDate, new Date())),

  scheduleDailyLogReminder: (hour = DAILY_LOG_TIME.hour, minute = DAILY_LOG_TIME.minute): Promise<boolean> =>
    scheduleForOwnCycle(dailyLogReminder({ hour, minute })),

  // Goes around `scheduleForOwnCycle`, so a to-do is armed in the partner mode too.
  scheduleTodoReminder: (
    todoId: string,
    title: string,
    hour = TODO_TIME.hour,
    minute = TODO_TIME.minute,
  ): Promise<boolean> => schedule(todoReminder(todoId, title, { hour, minute })),

  /**
   * Moves the switched-on cycle reminders to where the prediction now has them, and rests those that it has no day
   * for. In the partner mode all of her own rest, the daily one too, and come back when she leaves it. Never asks for
   * the permission. Rejects, and moves nothing, when her records can't be read.
   */
  async rearmCycleReminders(): Promise<void> {
    const records = await NotificationService.getScheduledRecords();
    if (records.length === 0) return;
    const cycle = await readCycle();
    if (!cycle.profile) return;

    const dates = isCyclePaused(cycle) ? null : cycle.prediction;
    const isPartner = resolveAppMode(cycle.profile) === 'partner';
    const { moved, restingIds } = movedReminders(records, { dates, isPartner }, new Date());
    // Comes before the permission check, since silencing needs none. Resting keeps the record,
    // unlike `cancelById`, and that is what lets a reminder come back later.
    for (const id of restingIds) await scheduleBook.rest(await NotificationService.getNotificationsModule(), id);

    const phone = moved.length > 0 && (await NotificationService.hasPermissions()) && (await preparedPhone());
    if (!phone) return;
    const isDiscreet = await NotificationService.isPrivacyModeEnabled();
    // `move`, not `add`: a reminder that she switched off during the awaits above must not return.
    for (const reminder of moved) await scheduleBook.move(phone, worded(reminder, isDiscreet));
  },

  cancelById: async (identifier: string): Promise<void> =>
    scheduleBook.remove(await NotificationService.getNotificationsModule(), identifier),

  /** The to-dos' reminders too. */
  cancelAll: async (): Promise<void> => scheduleBook.clear(await NotificationService.getNotificationsModule()),

  getScheduledRecords: scheduleBook.read,
  getScheduled: (): Promise<ScheduledReminderRecord[]> => NotificationService.getScheduledRecords(),
  saveScheduledRecords: scheduleBook.write,

  async resetSessionNotifications(): Promise<void> {
    // Caught separately, so a failed cancel doesn't keep the delivered ids and the token from
    // being removed. The privacy choice isn't among the removed keys.
    await NotificationService.cancelAll().catch(ignoreFailure);
    await changeRecords(() => keyValueStore.multiRemove([DELIVERED_IDS_KEY, PUSH_TOKEN_KEY])).catch(ignoreFailure);
  },
};

// Not left to `startReminders`: whatever screen she signs out from, her reminders must leave with her.
apiService.registerSessionResetHook((isOtherTab) => isOtherTab || NotificationService.resetSessionNotifications());

/** Sets the notifications up and keeps the cycle reminders in step with the records. Returns the call that stops it. */
export function startReminders(): () => void {
  void NotificationService.initialize();
  NotificationService.getNotificationsModule()
    .then((phone) => phone && scheduleBook.handOverAgain(phone))
    .catch(ignoreFailure);
  // The returned call ends the following only; what is armed stays armed.
  return followRecords(() => NotificationService.rearmCycleReminders());
}
