import { download, fileAt, printDocument } from './browserFiles';
import { clipboard } from './clipboard';
import type { Share } from './share';
import { systemAlert } from './systemAlert';

const COPIED = { en: 'Copied, ready to paste', hi: 'कॉपी हो गया, अब पेस्ट करें' };
const LONGEST_PREVIEW = 280;

async function openSheet(data: ShareData): Promise<'shared' | 'dismissed' | 'unavailable'> {
  if (!navigator.canShare?.(data)) return 'unavailable';
  return navigator.share(data).then(
    () => 'shared',
    (error: Error) => (error.name === 'AbortError' ? 'dismissed' : 'unavailable'),
  );
}

export const share: Share = {
  canShareFiles: async () => true,

  async file(uri, { dialogTitle }) {
    const file = await fileAt(uri);
    // What `print.toPdf` made is still a web page; only the print dialog can make a PDF of it.
    if (file.type === 'text/html') return printDocument(file);
    if ((await openSheet({ files: [file], title: dialogTitle })) === 'unavailable') download(file);
  },

  async text(message, title) {
    const outcome = await openSheet({ text: message, title });
    if (outcome !== 'unavailable') return outcome === 'shared';
    if (!(await clipboard.copy(message))) throw new Error('Sharing is not supported on this device');
    const preview = message.length > LONGEST_PREVIEW ? `${message.slice(0, LONGEST_PREVIEW)}…` : message;
    systemAlert.show(COPIED[document.documentElement.lang === 'hi' ? 'hi' : 'en'], preview);
    return true;
  },
};
