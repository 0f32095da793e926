import { Share as TextSheet } from 'react-native';
import { withoutWords } from '@/base/failures';

export type ShareFileOptions = { mimeType: string; dialogTitle?: string; typeIdentifier?: string };

export type Share = {
  canShareFiles(): Promise<boolean>;
  /** Ends when the sheet closes, whatever the user did in it. A browser without a sheet downloads the file. */
  file(uri: string, options: ShareFileOptions): Promise<void>;
  /** False when the user dismissed the sheet. A browser without a sheet copies the text and says so. */
  text(message: string, title?: string): Promise<boolean>;
};

const load = () => import('expo-sharing');

export const share: Share = {
  canShareFiles: async () => (await load()).isAvailableAsync(),

  file: async (uri, { mimeType, dialogTitle, typeIdentifier }) =>
    (await load()).shareAsync(uri, { mimeType, dialogTitle, UTI: typeIdentifier }).catch(withoutWords),

  async text(message, title) {
    const { action } = await TextSheet.share({ message, title }, { dialogTitle: title });
    return action !== TextSheet.dismissedAction;
  },
};
