import { addressOf } from './browserFiles';
import type { Print } from './print';

export const print: Print = {
  toPdf: async (html) => addressOf(new File([html], 'document.html', { type: 'text/html' })),
};
