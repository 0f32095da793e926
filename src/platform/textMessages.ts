/** Android never tells whether a message was sent, and answers "unknown". */
export type ComposeResult = 'sent' | 'cancelled' | 'unknown';

export type TextMessages = {
  hasComposer(): Promise<boolean>;
  /** Opens the composer; the user sends the message herself. */
  compose(recipient: string, message: string): Promise<ComposeResult>;
};

const load = () => import('expo-sms');

export const textMessages: TextMessages = {
  hasComposer: async () => (await load()).isAvailableAsync(),
  compose: async (recipient, message) => (await (await load()).sendSMSAsync([recipient], message)).result,
};
