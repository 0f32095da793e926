export type Print = {
  /** Gives the address of the printed file, for `share.file`. In the browser, sharing it opens the print dialog. */
  toPdf(html: string): Promise<string>;
};

export const print: Print = {
  async toPdf(html) {
    const { printToFileAsync } = await import('expo-print');
    return (await printToFileAsync({ html, base64: false })).uri;
  },
};
