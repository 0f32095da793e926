export type Clipboard = {
  /** Tells whether the text was copied. Never fails. */
  copy(text: string): Promise<boolean>;
};

export const clipboard: Clipboard = {
  copy: (text) => import('expo-clipboard').then((board) => board.setStringAsync(text)).catch(() => false),
};
