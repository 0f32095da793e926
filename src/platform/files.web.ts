import { addressOf, fileAt } from './browserFiles';
import { bytesToBase64 } from './encodings';
import type { Files } from './files';

const LONGEST_PICTURE_SIDE = 512;

/** A kept picture is its own address and ends up inside a record, so it has to be small. */
async function shrinkPicture(file: File): Promise<string> {
  const picture = await createImageBitmap(file);
  const scale = Math.min(1, LONGEST_PICTURE_SIDE / Math.max(picture.width, picture.height));
  const canvas = document.createElement('canvas');
  canvas.width = Math.ceil(picture.width * scale);
  canvas.height = Math.ceil(picture.height * scale);
  canvas.getContext('2d')?.drawImage(picture, 0, 0, canvas.width, canvas.height);
  return canvas.toDataURL('image/webp', 0.85);
}

export const files: Files = {
  // With a text type the browser would add ".txt" to the name of a download.
  writeText: async (_directory, name, text) => addressOf(new File([text], name, { type: 'application/octet-stream' })),

  readText: async (uri) => (await fileAt(uri)).text(),

  async copy(sourceUri) {
    const file = await fileAt(sourceUri);
    if (file.type.startsWith('image/')) return shrinkPicture(file);
    return `data:${file.type};base64,${bytesToBase64(new Uint8Array(await file.arrayBuffer()))}`;
  },

  // A browser keeps no file of the app.
  remove: async () => {},
};
