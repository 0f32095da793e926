import { ignoreFailure } from '@/base/failures';

/**
 * For a setting that changes on screen at once and is stored afterwards: keeps a slow read of the
 * stored value from putting the old one back.
 */
export function createChoiceGuard() {
  let latestStep = 0;
  let savesUnderWay = 0;

  return {
    /** Call as a read begins. The answer tells, when the read has ended, whether it still counts. */
    beginRead(): () => boolean {
      const step = ++latestStep;
      const beganDuringSave = savesUnderWay > 0;
      return () => step === latestStep && !beganDuringSave;
    },

    /** Stores a choice. A failure is dropped: the choice holds until the setting is read again. */
    async save(write: () => Promise<unknown>): Promise<void> {
      latestStep++;
      savesUnderWay++;
      await write().catch(ignoreFailure);
      savesUnderWay--;
    },
  };
}
