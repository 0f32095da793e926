/*
 * Keeps a phone's files as one flat map from address to text, and sends everything that makes,
 * picks, shares or deletes a file through it. Folders exist only as beginnings of addresses. What
 * leaves the app, such as shared files, shared texts and the clipboard, is recorded in `fakeFiles`
 * for the test to read.
 */
import type { PickedFile } from '@/platform/pickers';
import { fakeCoreModule, fakePackage, fakeState } from './fake';

export const fakeFiles = fakeState(() => ({
  /** By address. A printed PDF holds the HTML that it was printed from. */
  contents: new Map<string, string>(),
  /** What the picker answers; null is a cancelled picker. */
  picked: null as PickedFile | null,
  canShareFiles: true,
  sharedFiles: [] as { uri: string; mimeType: string; dialogTitle?: string; UTI?: string }[],
  sharedTexts: [] as { message: string; title?: string }[],
  dismissesShareSheet: false,
  clipboard: '',
}));

/**
 * Writing to a name that is already there replaces its content.
 */
function putInCache(name: string, content: string): string {
  const uri = `file:///cache/${name}`;
  fakeFiles.contents.set(uri, content);
  return uri;
}

/** Lets the user pick this file from now on. */
export function offerFileToPicker(name: string, content: string) {
  fakeFiles.picked = { name, uri: putInCache(name, content) };
}

class File {
  readonly uri: string;

  constructor(...parts: string[]) {
    this.uri = parts.join('/');
  }

  create() {
    this.write('');
  }

  write(text: string) {
    fakeFiles.contents.set(this.uri, text);
  }

  async text() {
    const content = fakeFiles.contents.get(this.uri);
    if (content === undefined) throw new Error(`No file at ${this.uri}`);
    return content;
  }

  async copy(target: File) {
    // Reads before it writes, so copying a file that doesn't exist rejects and leaves the target
    // as it was.
    target.write(await this.text());
  }
}

/** Lists a folder once for each file in it. */
const directoryAt = (uri: string) => ({
  toString: () => uri,
  list: () =>
    [...fakeFiles.contents.keys()]
      .filter((file) => file.startsWith(`${uri}/`))
      .map((file) => ({
        name: file.slice(uri.length + 1).split('/')[0],
        // Deletes this one file even where `name` is a folder. With "x/1" and "x/2" in the cache,
        // `list` gives "x" twice, and only deleting both entries empties it.
        delete: () => fakeFiles.contents.delete(file),
      })),
});

fakePackage('expo-file-system', {
  File,
  Paths: { cache: directoryAt('file:///cache'), document: directoryAt('file:///documents') },
});

fakePackage('expo-document-picker', {
  // A cancelled picker answers `canceled: true` with `assets` null, because `picked` is null then.
  getDocumentAsync: async () => ({ canceled: !fakeFiles.picked, assets: fakeFiles.picked && [fakeFiles.picked] }),
});

fakePackage('expo-print', {
  // The number in the name is the count of files held: with two files there, the print becomes
  // "print-2.pdf".
  printToFileAsync: async ({ html }: { html: string }) => ({
    uri: putInCache(`print-${fakeFiles.contents.size}.pdf`, html),
  }),
});

fakePackage('react-native-view-shot', {
  async captureRef() {
    // Lies outside the folders in `Paths`, so listing the cache never shows a capture;
    // `releaseCapture` removes it by its address.
    const uri = `file:///external-cache/capture-${fakeFiles.contents.size}.png`;
    fakeFiles.contents.set(uri, '');
    return uri;
  },
  releaseCapture: (uri: string) => void fakeFiles.contents.delete(uri),
});

fakePackage('expo-sharing', {
  isAvailableAsync: async () => fakeFiles.canShareFiles,
  shareAsync: async (uri: string, options: { mimeType: string }) =>
    void fakeFiles.sharedFiles.push({ uri, ...options }),
});

fakeCoreModule('Share/Share', {
  dismissedAction: 'dismissedAction',
  async share(content: { message: string; title?: string }) {
    // Recorded before the outcome is chosen, so a dismissed sheet leaves its text here as well.
    fakeFiles.sharedTexts.push(content);
    return { action: fakeFiles.dismissesShareSheet ? 'dismissedAction' : 'sharedAction' };
  },
});

fakePackage('expo-clipboard', {
  async setStringAsync(text: string) {
    fakeFiles.clipboard = text;
    return true;
  },
});
