import { files } from '@/platform/files';

export const REPORT_FILE_PREFIX = 'ZididevOved_Report_';
export const PHOTO_FILE_PREFIX = 'profile_avatar_';

/** Where Android's printer leaves each PDF. */
const PRINTED_FOLDER = 'Print';

/** Sharing a report leaves the app's own copy behind, unencrypted. Never rejects. */
export const removeReportFiles = () =>
  Promise.allSettled([files.remove('documents', REPORT_FILE_PREFIX), files.remove('cache', PRINTED_FOLDER)]);

/** Not for a sign-out: the vault holds only the photo's address, so she would come back to none. Never rejects. */
export const removePhotoFiles = () => Promise.allSettled([files.remove('documents', PHOTO_FILE_PREFIX)]);
