import { Alert, Platform } from 'react-native';

export type SystemAlertButton = { text: string; style?: 'default' | 'cancel' | 'destructive'; onPress?: () => void };
export type SystemAlertRequest = { title: string; message?: string; buttons: SystemAlertButton[] };
export type SystemAlertPresenter = (request: SystemAlertRequest) => void;

let presenter: SystemAlertPresenter | undefined;

/** For the moments before the app's popup is mounted. */
function showBrowserDialog({ title, message = '', buttons }: SystemAlertRequest) {
  // biome-ignore lint/style/noRestrictedGlobals: only in a browser
  const isConfirmed = window.confirm(`${title}\n\n${message}`.trim());
  buttons.find(({ style }) => (style !== 'cancel') === isConfirmed)?.onPress?.();
}

export const systemAlert = {
  show(title: string, message?: string, buttons: SystemAlertButton[] = [{ text: 'OK' }]): void {
    if (Platform.OS === 'web') (presenter ?? showBrowserDialog)({ title, message, buttons });
    else Alert.alert(title, message, buttons);
  },

  /** Names who shows alerts in the browser, which has none with our buttons; returns the call that undoes it. */
  setPresenter(newPresenter: SystemAlertPresenter): () => void {
    presenter = newPresenter;
    return () => {
      if (presenter === newPresenter) presenter = undefined;
    };
  },
};
