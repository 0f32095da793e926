import { todayKey } from '@/base/dates';
import { createListeners } from '@/base/listeners';
import { emptyDailyLog } from '@/storage/dailyLogs';
import { StorageService } from '@/storage/storageService';
import type { DailyLog } from '@/storage/types';

export type DayChange = (day: DailyLog) => DailyLog;

/**
 * Today's record as the home shows it. A tap shows at once and is then made on the stored record;
 * when the last of several quick taps has ended, what is stored shows again.
 */
export class TodayLog {
  private readonly listeners = createListeners();
  private day?: DailyLog;
  private savesUnderWay = 0;
  /** Counts reads and taps: a read that was overtaken by either is out of date. */
  private newest = 0;
  private expectsOwnNotice = false;

  subscribe = this.listeners.subscribe;

  /** Undefined until read. */
  shown = () => this.day;

  /** Reads the day now and after every change of the store; returns the call that ends it. */
  followStore(): () => void {
    this.read();
    return StorageService.subscribe(() => this.read());
  }

  /** True once for the notice of a quiet save, which changed nothing else that the home shows. */
  takeOwnNotice = (): boolean => {
    const isOwn = this.expectsOwnNotice;
    this.expectsOwnNotice = false;
    return isOwn;
  };

  /** Gives the stored record, or null when it couldn't be saved. */
  async change(change: DayChange, { isQuiet = false } = {}): Promise<DailyLog | null> {
    const date = todayKey();
    this.newest += 1;
    this.savesUnderWay += 1;
    this.show(change(this.day?.date === date ? this.day : emptyDailyLog(date)));

    const saved = await StorageService.updateDailyLog(date, (stored) => {
      // Set only now that this save has its turn: the writes queued before it send notices too.
      this.expectsOwnNotice = isQuiet;
      return change({ ...emptyDailyLog(date), ...stored });
    }).catch(() => null);

    this.expectsOwnNotice = false;
    this.savesUnderWay -= 1;
    if (saved?.date !== todayKey()) await this.read();
    else if (this.savesUnderWay === 0) this.show(saved);
    return saved;
  }

  private async read(): Promise<void> {
    // The last save brings the newest record with it.
    if (this.savesUnderWay > 0) return;
    this.newest += 1;
    const mine = this.newest;
    const date = todayKey();
    const days = await StorageService.getDailyLogs();
    if (mine === this.newest) this.show({ ...days[date], date });
  }

  private show(day: DailyLog): void {
    this.day = day;
    this.listeners.notify();
  }
}
