export type PickedFile = { name: string; uri: string };

/** Both give null when the user cancels. The picked file lies where it was, perhaps in a cloud: `files` reads it. */
export type Pickers = {
  pickDocument(mediaType?: string): Promise<PickedFile | null>;
  pickImage(): Promise<PickedFile | null>;
};

export const pickers: Pickers = {
  async pickDocument(mediaType = '*/*') {
    const { getDocumentAsync } = await import('expo-document-picker');
    const { assets } = await getDocumentAsync({ type: mediaType, copyToCacheDirectory: false, multiple: false });
    const file = assets?.[0];
    return file ? { name: file.name, uri: file.uri } : null;
  },

  // The system's document picker needs no permission to the photo library.
  pickImage: () => pickers.pickDocument('image/*'),
};
