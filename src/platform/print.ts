import { withoutWords } from '@/base/failures';

export type Print = {
  /** Gives the address of the printed file, for `share.file`. In the browser, sharing it opens the print dialog. */
  toPdf(html: string): Promise<string>;
};

export const print: Print = {
  async toPdf(html) {
    const { printToFileAsync } = await import('expo-print');
    // Without a zoom Android prints in her system's text size.
    return (await printToFileAsync({ html, base64: false, textZoom: 100 }).catch(withoutWords)).uri;
  },
};
