// A phone that has signed in but not yet received its backup holds next to nothing. Uploading that would replace
// the only copy, so uploads are on hold until the matter is settled, across restarts too.

import { SERVICE_KEYS } from '@/storage/keys';
import { readRecord, removeRecord, writeRecord } from '@/storage/records';

const KEY = SERVICE_KEYS.VAULT_UPLOAD_HOLD;

export const holdUploads = () => writeRecord(KEY, true);

export const releaseUploads = () => removeRecord(KEY);

/** Rejects when the store can't tell. */
export const areUploadsOnHold = async () => (await readRecord<boolean>(KEY)) === true;

/** A screen that meets this offers to restore again, or to replace the backup. */
export class UploadOnHoldError extends Error {
  override name = 'UploadOnHoldError';

  constructor() {
    super('Your cloud backup has not been restored to this phone yet, so nothing was uploaded over it.');
  }
}
