/*
 * Feeds the reminder settings with what is stored and carries out their taps. `loadReminderState`
 * takes a snapshot on mount, on each return to the foreground and after each change. A tap first
 * lays its wish over that snapshot, then its work goes through one queue, and a fresh snapshot
 * takes the wish's place. Loads share that queue with the changes, so that a snapshot isn't taken
 * halfway through a change.
 */
import { useEffect, useState } from 'react';
import { ignoreFailure } from '@/base/failures';
import { createTaskQueue } from '@/base/taskQueue';
import { useLanguage } from '@/i18n/LanguageProvider';
import { appState } from '@/platform/appState';
import { isCyclePaused } from '@/prediction/cyclePause';
import { resolveAppMode } from '@/storage/profile';
import { StorageService } from '@/storage/storageService';
import type { Toast } from '@/ui/overlays/useToast';
import { NotificationService } from '../notificationService';
import { readCycle } from '../readCycle';
import { isPending } from '../scheduleBook';
import { REMINDER_SWITCHES, type ReminderSwitch } from './reminderSwitches';

export type Reminders = ReturnType<typeof useReminders>;

/** Where she has put some switches, by their ids. */
type Positions = Record<string, boolean>;

/**
 * Shares one map with the reminder ids, so no reminder may have this id.
 */
const DISCREET = 'discreet';

async function loadReminderState() {
  // A cycle that can't be read costs just the notice, as `lacksCycle` is then false. A failure of
  // the other four reads rejects the whole load.
  const [isGranted, records, isDiscreet, profile, cycle] = await Promise.all([
    NotificationService.hasPermissions(),
    NotificationService.getScheduled(),
    NotificationService.isPrivacyModeEnabled(),
    StorageService.getProfile(),
    readCycle().catch(ignoreFailure),
  ]);
  // A record means on, even if it has fired or rests. An id without a record is left out and reads
  // as off.
  const positions: Positions = Object.fromEntries(records.map(({ identifier }) => [identifier, true]));
  positions[DISCREET] = isDiscreet;
  return {
    isGranted,
    scheduledCount: records.filter(isPending).length,
    isAnyOn: records.length > 0,
    mode: resolveAppMode(profile),
    lacksCycle: cycle ? isCyclePaused(cycle) : false,
    positions,
  };
}

/** The prediction has no day ahead for it in this cycle. */
const isResting = async (id: string) =>
  (await NotificationService.getScheduled()).some((record) => record.identifier === id && record.isResting);

/** A switch moves at the tap, and falls back on what is stored once the work behind it has ended. */
export function useReminders(toast: Toast) {
  const { language, pick, t } = useLanguage();
  const [stored, setStored] = useState<Awaited<ReturnType<typeof loadReminderState>>>();
  const [underWay, setUnderWay] = useState<Positions[]>([]);
  // React calls `createTaskQueue` once and keeps the queue across renders; a new one per render
  // would let changes overlap.
  const [inOrder] = useState(createTaskQueue);

  useEffect(() => {
    const read = () => void inOrder(() => loadReminderState().then(setStored));
    read();
    // She may come back from the phone's settings.
    return appState.onForeground(read);
  }, [inOrder]);

  // The snapshot is read again after failed work too, which puts the switch back. The wish goes
  // after the new snapshot is set, or the switch would jump to its old position in between. It is
  // matched by identity, so two equal wishes from quick taps are dropped one at a time.
  function change(wish: Positions, work: () => Promise<void>) {
    setUnderWay((wishes) => [...wishes, wish]);
    void inOrder(async () => {
      await work().catch(() => toast.error(t('errors.notSaved')));
      setStored(await loadReminderState());
      setUnderWay((wishes) => wishes.filter((other) => other !== wish));
    });
  }

  // Later wishes win. After on and then off, the wishes are true and false, so the switch shows
  // off, and it still does when the first work ends and the snapshot says on.
  const positions: Positions = Object.assign({}, stored?.positions, ...underWay);

  return {
    /** Undefined until read. */
    stored,
    isOn: (id: string) => Boolean(positions[id]),
    isDiscreet: Boolean(positions[DISCREET]),

    // The question is asked outside the queue, so an open dialog holds up no switch; just the
    // reload afterwards takes its turn.
    async requestPermission() {
      const isGranted = await NotificationService.requestPermissions();
      if (isGranted) toast.success(pick('Notifications enabled!', 'सूचनाएँ सक्रिय हो गईं!'));
      else toast.error(pick('Enable notifications in device settings.', 'सेटिंग्स में सूचना अनुमति चालू करें।'));
      await inOrder(() => loadReminderState().then(setStored));
    },

    handleToggle: ({ id, turnOn, toasts }: ReminderSwitch, isOn: boolean) =>
      change({ [id]: isOn }, async () => {
        if (!isOn) {
          await NotificationService.cancelById(id);
          toast.info(toasts.off[language]);
        } else if (!(await turnOn())) toast.warning(toasts.refused[language]);
        else if (await isResting(id))
          toast.info(pick('On. It begins once you log your next period.', 'चालू है। अगला पीरियड दर्ज करने के बाद शुरू होगा।'));
        else toast.success(toasts.on[language]);
      }),

    handlePrivacyModeToggle: (isOn: boolean) =>
      change({ [DISCREET]: isOn }, async () => {
        await NotificationService.setPrivacyMode(isOn);
        if (isOn) toast.info(pick('Discreet alerts enabled!', 'गोपनीय सूचना मोड चालू!'));
        else toast.info(pick('Detailed alerts enabled.', 'विस्तृत सूचनाएँ चालू।'));
      }),

    // The wish names the reminder switches alone, so the discreet setting keeps its position.
    handleCancelAll: () =>
      change(Object.fromEntries(REMINDER_SWITCHES.map(({ id }) => [id, false])), async () => {
        await NotificationService.cancelAll();
        toast.info(pick('All reminders turned off.', 'सभी रिमाइंडर बंद कर दिए गए।'));
      }),
  };
}
