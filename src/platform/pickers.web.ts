import { addressOf } from './browserFiles';
import type { Pickers } from './pickers';

export const pickers: Pickers = {
  async pickDocument(mediaType = '*/*') {
    const input = Object.assign(document.createElement('input'), { type: 'file', accept: mediaType, hidden: true });
    document.body.append(input);
    await new Promise((resolve) => {
      input.onchange = resolve;
      input.oncancel = resolve;
      input.click();
    });
    input.remove();
    const file = input.files?.[0];
    return file ? { name: file.name, uri: addressOf(file) } : null;
  },

  pickImage: () => pickers.pickDocument('image/*'),
};
