import { files } from '@/platform/files';

export const REPORT_FILE_PREFIX = 'ZididevOved_Report_';
export const PHOTO_FILE_PREFIX = 'profile_avatar_';

/**
 * Whatever she shares or picks leaves a copy behind: reports, backups, story cards, photos. The cache goes whole, as
 * it may at any time by the system's hand. Never rejects.
 */
export const removeLeftoverFiles = () =>
  Promise.allSettled([files.remove('documents', REPORT_FILE_PREFIX), files.remove('cache', '')]);

/** Not for a sign-out: the vault holds only the photo's address, so she would come back to none. Never rejects. */
export const removePhotoFiles = () => Promise.allSettled([files.remove('documents', PHOTO_FILE_PREFIX)]);
