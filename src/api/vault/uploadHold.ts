// What a sign-in still owes, across restarts too. A phone that has not yet received its backup holds next to nothing,
// and uploading that would replace the only copy: so the restore comes first, and uploads are on hold until then. What
// the vault lacks after it goes up while she does something else.

import { SERVICE_KEYS } from '@/storage/keys';
import { changeRecord, changeRecords, readRecord, removeRecord, writeRecord } from '@/storage/records';

/** "restoring": under way, or for the next start to try again. "restore": it has failed in the first run. */
type Owed = 'restoring' | 'restore' | 'upload';

const KEY = SERVICE_KEYS.VAULT_UPLOAD_HOLD;

/** This run of the app sees to the restore itself. One that only the store knows of was cut off. */
let isSeenTo = false;

export function holdUploads(): Promise<void> {
  isSeenTo = true;
  return writeRecord(KEY, 'restoring' satisfies Owed);
}

/** From then on it is hers to try again: meanwhile she may have gone on in another mode than the backup's. */
export const noteFailedRestore = () =>
  changeRecord<Owed | null>(KEY, null, (owed) => (owed === 'restoring' ? 'restore' : owed));

/** In one write, and the last of its sync, so that the app may be closed at any moment. */
export const releaseUploads = (owesUpload = false) =>
  owesUpload ? writeRecord(KEY, 'upload' satisfies Owed) : removeRecord(KEY);

/** Rejects when the store can't tell. */
export async function areUploadsOnHold(): Promise<boolean> {
  const owed = await readRecord<Owed>(KEY);
  return owed === 'restoring' || owed === 'restore';
}

export const isRestoreCutOff = async () => !isSeenTo && (await readRecord<Owed>(KEY)) === 'restoring';

/** It counts as cut off once more, and her next return to the app tries it again. */
export function putOffRestore(): void {
  isSeenTo = false;
}

/** Does nothing while a restore is owed. */
export const oweUpload = () => changeRecord<Owed | null>(KEY, null, (owed) => owed ?? 'upload');

export const isUploadOwed = async () => (await readRecord<Owed>(KEY)) === 'upload';

/** A restore that has fallen due during the upload stays owed. */
export const settleUpload = () =>
  changeRecords(async (turn) => {
    if ((await turn.read<Owed>(KEY)) === 'upload') await turn.remove(KEY);
  });

/** A screen that meets this offers to restore again, or to replace the backup. */
export class UploadOnHoldError extends Error {
  override name = 'UploadOnHoldError';

  constructor() {
    super('Your cloud backup has not been restored to this phone yet, so nothing was uploaded over it.');
  }
}
