const load = () => import('expo-clipboard');

export const clipboard = {
  /** Tells whether the text was copied. Never fails. */
  copy: (text: string): Promise<boolean> =>
    load()
      .then((board) => board.setStringAsync(text))
      .catch(() => false),

  /** Rejects when the user or the browser refuses. */
  read: async (): Promise<string> => (await load()).getStringAsync(),
};
