import { loadAsync } from 'expo-font';
import { FONT_FILES } from './fontFiles';

export const fonts = {
  /** Registers the typeface. May be called again; it is loaded once. */
  load: (): Promise<void> => loadAsync(FONT_FILES),
};
