import { ignoreFailure } from '@/base/failures';
import { isFiniteNumber, isRecord } from '@/base/guards';
import { EXTERNAL_USER_KEYS } from '@/storage/keys';
import { changeRecords, inspectRecord, type RecordRead } from '@/storage/records';

export type LogicStoryProgress = {
  cycle2048MaxTile: number;
  cipherSolvedCaseIds: string[];
  /** In the order first solved. */
  lanternClearedChapters: number[];
};

type Stored = Partial<LogicStoryProgress>;

const KEY = EXTERNAL_USER_KEYS.LOGIC_STORY_PROGRESS;

function progressOf(read: RecordRead<Stored>): LogicStoryProgress {
  const { cycle2048MaxTile, cipherSolvedCaseIds, lanternClearedChapters } = read.status === 'value' ? read.value : {};
  return {
    cycle2048MaxTile: isFiniteNumber(cycle2048MaxTile) ? cycle2048MaxTile : 2,
    cipherSolvedCaseIds: Array.isArray(cipherSolvedCaseIds) ? cipherSolvedCaseIds : [],
    lanternClearedChapters: Array.isArray(lanternClearedChapters) ? lanternClearedChapters : [],
  };
}

export async function loadLogicStoryProgress(): Promise<LogicStoryProgress> {
  return progressOf(await inspectRecord<Stored>(KEY, isRecord));
}

/** Gives the updated record even when the store fails, so that the game can go on. */
export function saveLogicStoryProgress(
  update: (current: LogicStoryProgress) => LogicStoryProgress,
): Promise<LogicStoryProgress> {
  return changeRecords(async (turn) => {
    const read = await turn.inspect<Stored>(KEY, isRecord);
    const updated = update(progressOf(read));
    // After a failed read the update has only the defaults, which must not replace the record.
    if (read.status !== 'failed') await turn.write(KEY, updated).catch(ignoreFailure);
    return updated;
  });
}
