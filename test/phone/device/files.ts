/*
 * Keeps the app's files as a Map from address to text on the device, so they outlast the process.
 * Reading, writing and copying fail with errors worded like Android's, which the bridge passes to
 * the script. Pickers, printing, pictures and sharing use the same addresses, so a test can read
 * what was made or handed over.
 */
import type { Answers } from '../bridge';
import type { Device } from './device';

const HOME = 'file:///data/user/0/app';

/** A file or folder of the script, made from its address. */
type Entry = { uri: string; given: unknown[] };

/** The app's files, as texts by their addresses, and what other apps are handed or hand over. */
export function fileAnswers(device: Device): Answers {
  const { files } = device;
  // The address is the first argument with which the script made the object.
  const address = ({ given }: Entry) => given[0];

  function write({ uri }: Entry, text: string) {
    // Checked before anything changes, so a failed write leaves the former text whole.
    if (device.isDiskFull) throw new Error('write failed: ENOSPC (No space left on device)');
    files.set(uri, text);
  }
  function read({ uri }: Entry): string {
    const text = files.get(uri);
    // Compares with undefined because an empty text is a file that exists, as `create` leaves it.
    if (text === undefined) throw new Error(`${uri}: open failed: ENOENT (No such file or directory)`);
    return text;
  }
  // The name is fixed for each kind, so a second print or picture replaces the one before.
  function make(name: string, text: string): string {
    files.set(`${HOME}/cache/${name}`, text);
    return `${HOME}/cache/${name}`;
  }

  return {
    'FileSystem.documentDirectory': `${HOME}/files/`,
    'FileSystem.cacheDirectory': `${HOME}/cache/`,
    'FileSystem.FileSystemFile.uri': address,
    'FileSystem.FileSystemFile.create': (file: Entry) => write(file, ''),
    'FileSystem.FileSystemFile.write': write,
    'FileSystem.FileSystemFile.text': read,
    'FileSystem.FileSystemFile.copy': (file: Entry, target: Entry) => write(target, read(file)),
    'FileSystem.FileSystemFile.delete': ({ uri }: Entry) => void files.delete(uri),
    'FileSystem.FileSystemDirectory.uri': address,
    'FileSystem.FileSystemDirectory.listAsRecords': (folder: Entry) =>
      [...files.keys()].filter((uri) => uri.startsWith(folder.uri)).map((uri) => ({ isDirectory: false, uri })),

    'ExpoDocumentPicker.getDocumentAsync'() {
      // Each request uses up one pick, and an empty list means that she closes the picker without
      // choosing.
      const uri = device.picks.shift();
      if (!uri) return { canceled: true, assets: null };
      // The name is what follows the last slash: an address ending in "/cache/backup.json" gives
      // "backup.json".
      return { canceled: false, assets: [{ uri, name: uri.replace(/.*\//, ''), size: 1, lastModified: 0 }] };
    },
    'ExpoPrint.printToFileAsync': ({ html }: { html: string }) => ({ uri: make('print.pdf', html), numberOfPages: 1 }),
    'RNViewShot.captureRef': () => make('capture.png', 'a picture'),
    'RNViewShot.releaseCapture': (uri: string) => void files.delete(uri),
    'ExpoSharing.shareAsync': (uri: string) => void device.handedOver.push(uri),

    'ExpoAsset.downloadAsync': (uri: string) => uri,
    'ExpoFontLoader.getLoadedFonts': () => [],
  };
}
