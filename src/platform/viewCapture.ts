import { Platform, type View } from 'react-native';

export const viewCapture = {
  /** Gives the address of a PNG of the shown view, for `share.file`. The view needs `collapsable={false}`. */
  async toPng(view: View): Promise<string> {
    const { captureRef } = await import('react-native-view-shot');
    return captureRef(view, { format: 'png', quality: 1, result: Platform.OS === 'web' ? 'data-uri' : 'tmpfile' });
  },
};
