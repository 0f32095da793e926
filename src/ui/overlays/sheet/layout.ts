/** On a tablet a sheet is as wide as a page's column. */
export const SHEET_COLUMN = { width: '100%', maxWidth: 640, alignSelf: 'center' } as const;

/** The height that is free for a sheet between the status bar and the keyboard. */
export const sheetRoom = (windowHeight: number, topInset: number, keyboardHeight: number): number =>
  Math.max(windowHeight - (Math.max(topInset, 24) + 16) - keyboardHeight, 200);

/** The most that a dialog's text takes before it scrolls. */
export const dialogBodyHeight = (windowHeight: number): number => Math.round(windowHeight * 0.56);
