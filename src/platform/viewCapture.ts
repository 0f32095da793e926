import { Platform, type View } from 'react-native';
import { files } from './files';

export const viewCapture = {
  /** Gives the address of a PNG of the shown view, for `share.file`. The view needs `collapsable={false}`. */
  async toPng(view: View): Promise<string> {
    const { captureRef, releaseCapture } = await import('react-native-view-shot');
    const isWeb = Platform.OS === 'web';
    const picture = await captureRef(view, { format: 'png', quality: 1, result: isWeb ? 'data-uri' : 'tmpfile' });
    if (isWeb) return picture;
    // The package may have chosen the external cache, which an erase doesn't reach.
    return files.copy(picture, 'cache', `Miravel_${Date.now()}.png`).finally(() => releaseCapture(picture));
  },
};
