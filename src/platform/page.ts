import type { View } from 'react-native';

/** What only a page in a browser has; on a phone all of it does nothing. */
export const page = {
  /** Has the browser ask before it closes or reloads the page while `hasUnsaved`. Returns the call that ends this. */
  guard:
    (_hasUnsaved: () => boolean): (() => void) =>
    () => {},

  /** Names the page after its new screen, and takes the focus there if the old screen has taken it along. */
  arriveAt(_screen: View | null, _isHome: boolean): void {},

  /** The side menu or a sheet may have closed with the focus, or with what had it before. */
  windowClosed(): void {},

  /** Her settings keep the page from storing anything. */
  isStorageBlocked: async (): Promise<boolean> => false,

  reload(): void {},

  /** For a control that takes the place of the one just pressed. */
  focusOn(_view: View | null): void {},

  /** Tells a screen reader a control's hint, which react-native-web drops. */
  describe(_control: View | null, _hint?: string): void {},
};
