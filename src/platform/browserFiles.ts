import { MINUTE_MS } from '@/base/dates';

// In the browser a file lives in the page's memory; its address carries its name as the fragment.

export const addressOf = (file: File): string => `${URL.createObjectURL(file)}#${encodeURIComponent(file.name)}`;

export async function fileAt(address: string): Promise<File> {
  // An address may come from a link, which must not make the app fetch from the network.
  if (!/^(blob|data):/.test(address)) throw new Error('The browser holds no such file.');
  const content = await (await fetch(address)).blob();
  const name = address.split('#')[1] ?? `miravel.${content.type.split('/')[1] ?? 'bin'}`;
  return new File([content], decodeURIComponent(name), { type: content.type });
}

export function download(file: File) {
  const link = Object.assign(document.createElement('a'), { href: URL.createObjectURL(file), download: file.name });
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), MINUTE_MS);
}

/** Opens the print dialog, where "Save as PDF" is one of the printers. The document runs no script. */
export async function printDocument(file: File): Promise<void> {
  const frame = Object.assign(document.createElement('iframe'), { srcdoc: await file.text() });
  frame.sandbox.add('allow-same-origin', 'allow-modals');
  frame.style.cssText = 'position: fixed; width: 0; height: 0; border: 0';
  await new Promise((resolve) => {
    frame.onload = resolve;
    document.body.append(frame);
  });
  frame.contentWindow?.addEventListener('afterprint', () => setTimeout(() => frame.remove()));
  frame.contentWindow?.print();
}
