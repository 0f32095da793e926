import type { TextMessages } from './textMessages';

export const textMessages: TextMessages = {
  hasComposer: async () => false,
  compose: () => Promise.reject(new Error('A browser has no composer for text messages.')),
};
