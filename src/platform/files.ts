import { withoutWords } from '@/base/failures';

/** The system may empty the cache; documents stay until the app is removed. */
export type AppDirectory = 'cache' | 'documents';

/** Writing and copying replace a file of the same name, and give the address of the new file. */
export type Files = {
  writeText(directory: AppDirectory, name: string, text: string): Promise<string>;
  /** Reads a file of the app, a picked one or one that another app handed over, as UTF-8. */
  readText(uri: string): Promise<string>;
  /** The address is fit to be stored: "file://…" on a phone, "data:…" in the browser. */
  copy(sourceUri: string, directory: AppDirectory, name: string): Promise<string>;
  /** Removes the files and folders whose names begin so. */
  remove(directory: AppDirectory, namePrefix: string): Promise<void>;
};

const load = () => import('expo-file-system');

async function fileIn(directory: AppDirectory, name: string) {
  const { File, Paths } = await load();
  return new File(directory === 'cache' ? Paths.cache : Paths.document, name);
}

async function fileAt(uri: string) {
  const { File } = await load();
  return new File(uri);
}

export const files: Files = {
  async writeText(directory, name, text) {
    try {
      const file = await fileIn(directory, name);
      file.create({ overwrite: true });
      file.write(text);
      return file.uri;
    } catch (cause) {
      return withoutWords(cause);
    }
  },

  readText: async (uri) => (await fileAt(uri)).text().catch(withoutWords),

  async copy(sourceUri, directory, name) {
    const target = await fileIn(directory, name);
    await (await fileAt(sourceUri)).copy(target, { overwrite: true }).catch(withoutWords);
    return target.uri;
  },

  async remove(directory, namePrefix) {
    const { Paths } = await load();
    const entries = (directory === 'cache' ? Paths.cache : Paths.document).list();
    // Each by itself, so that one which can't be removed doesn't keep the others.
    await Promise.all(entries.map(async (entry) => entry.name.startsWith(namePrefix) && entry.delete()));
  },
};
