// Not the package's own: its fallback reports a copy that the browser has refused as made.

import type { Clipboard } from './clipboard';

/** For a page that isn't allowed the clipboard, such as one served without https. */
function copyBySelecting(text: string): boolean {
  const field = document.createElement('textarea');
  field.value = text;
  document.body.append(field);
  field.select();
  // An open sheet takes the focus back, and the command would then report a copy of nothing.
  const isCopied = document.activeElement === field && document.execCommand('copy');
  field.remove();
  return isCopied;
}

const write = async (text: string) => navigator.clipboard.writeText(text);

export const clipboard: Clipboard = {
  copy: (text) =>
    write(text)
      .then(
        () => true,
        () => copyBySelecting(text),
      )
      .catch(() => false),
};
