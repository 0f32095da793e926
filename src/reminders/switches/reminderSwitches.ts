/*
 * Holds the table of reminders that can be switched, each entry joining its look and texts to the
 * modes it rings in and the work that turns it on. The cycle entries get their id, modes and
 * `turnOn` from `cycleSwitch`, which schedules from the current prediction and then has the cycle
 * reminders rearmed, while the daily one schedules directly. The tab draws the entries in this
 * order, and `useReminders` runs `turnOn` and picks a toast by its outcome.
 */
import { Activity, BookOpen, TriangleAlert } from 'lucide-react-native';
import { ignoreFailure } from '@/base/failures';
import type { Bilingual } from '@/base/text';
import type { CyclePrediction } from '@/prediction/types';
import type { AppMode } from '@/storage/types';
import { FilledHeart } from '@/ui/display/FilledHeart';
import type { IconComponent } from '@/ui/display/Icon';
import type { Tone } from '@/ui/look/tones';
import { NOTIF_IDS, NotificationService } from '../notificationService';
import { readCycle } from '../readCycle';
import { ASK_FOR_PERMISSION } from '../reminderCatalog';

export type ReminderSwitch = {
  id: string;
  icon: IconComponent;
  tone: Tone;
  title: Bilingual;
  subtitle: Bilingual;
  /**
   * `refused` goes with a `turnOn` that resolves to false. One that rejects gets the general
   * not-saved message from `useReminders` instead.
   */
  toasts: { on: Bilingual; off: Bilingual; refused: Bilingual };
  ringsIn: readonly AppMode[];
  /** False when the phone refuses. */
  turnOn: () => Promise<boolean>;
};

/** A first schedule only guesses when its day has passed or hasn't come; the prediction has the last word. */
const cycleSwitch = (id: string, schedule: (prediction: CyclePrediction) => Promise<boolean>) => ({
  id,
  ringsIn: ['period'] as const,
  // A failed read of the cycle rejects before anything is scheduled, and a refusal returns before
  // the rearming.
  async turnOn() {
    if (!(await schedule((await readCycle()).prediction))) return false;
    // By now the first schedule stands. If the rearming fails, that guess must not stay behind as
    // a switch that is on, so it is cancelled. A failure of the cancelling is swallowed, so that
    // the caller gets the error that started it.
    await NotificationService.rearmCycleReminders().catch(async (error) => {
      await NotificationService.cancelById(id).catch(ignoreFailure);
      throw error;
    });
    return true;
  },
});

/**
 * The late alert passes `daysLate || 1`, so a prediction with 0 or no late days is scheduled as 1
 * day late, while 3 stays 3.
 */
export const REMINDER_SWITCHES: readonly ReminderSwitch[] = [
  {
    ...cycleSwitch(NOTIF_IDS.PERIOD_REMINDER, ({ nextPeriodDate }) =>
      NotificationService.schedulePeriodReminder(nextPeriodDate),
    ),
    icon: FilledHeart,
    tone: 'accent',
    title: { en: 'Period reminder', hi: 'पीरियड रिमाइंडर' },
    subtitle: { en: '2 days before', hi: '2 दिन पहले' },
    toasts: {
      on: { en: 'Period reminder set 2 days ahead.', hi: 'पीरियड रिमाइंडर 2 दिन पहले सेट किया गया।' },
      off: { en: 'Period reminder off.', hi: 'पीरियड रिमाइंडर बंद।' },
      refused: { en: 'Please allow notification permission to set reminders.', hi: 'कृपया सेटिंग्स से सूचना अनुमति दें।' },
    },
  },
  {
    ...cycleSwitch(NOTIF_IDS.LATE_PERIOD_ALERT, ({ nextPeriodDate, daysLate }) =>
      NotificationService.scheduleLatePeriodAlert(nextPeriodDate, daysLate || 1),
    ),
    icon: TriangleAlert,
    tone: 'warning',
    title: { en: 'Late alert', hi: 'पीरियड देरी अलर्ट' },
    subtitle: { en: 'When past due', hi: 'तिथि बीतने पर' },
    toasts: {
      on: { en: 'Late period alerts enabled.', hi: 'विलंब अलर्ट चालू।' },
      off: { en: 'Late period alerts off.', hi: 'विलंब अलर्ट बंद।' },
      refused: ASK_FOR_PERMISSION,
    },
  },
  {
    ...cycleSwitch(NOTIF_IDS.OVULATION_REMINDER, ({ ovulationDate }) =>
      NotificationService.scheduleOvulationReminder(ovulationDate),
    ),
    icon: Activity,
    tone: 'purple',
    title: { en: 'Ovulation day', hi: 'ओव्यूलेशन रिमाइंडर' },
    subtitle: { en: 'Estimated day', hi: 'अनुमानित दिन' },
    toasts: {
      on: { en: 'Ovulation reminder set.', hi: 'ओव्यूलेशन रिमाइंडर सेट।' },
      off: { en: 'Ovulation reminder off.', hi: 'ओव्यूलेशन रिमाइंडर बंद।' },
      refused: ASK_FOR_PERMISSION,
    },
  },
  {
    id: NOTIF_IDS.DAILY_LOG,
    ringsIn: ['period', 'mother'],
    // Needs no prediction, so it turns on even where the cycle can't be read. The texts below
    // spell out 9:00 PM and have to change along with the scheduled time.
    turnOn: () => NotificationService.scheduleDailyLogReminder(),
    icon: BookOpen,
    tone: 'info',
    title: { en: 'Daily check-in', hi: 'दैनिक लॉग' },
    subtitle: { en: 'Every day · 9:00 PM', hi: 'रात 9:00 बजे' },
    toasts: {
      on: { en: 'Daily reminder set for 9:00 PM.', hi: 'दैनिक लॉग रात 9:00 बजे सेट।' },
      off: { en: 'Daily reminder off.', hi: 'दैनिक रिमाइंडर बंद।' },
      refused: ASK_FOR_PERMISSION,
    },
  },
];
