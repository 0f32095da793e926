import { BackHandler } from 'react-native';

/** The device's side of the back key; the app uses `backKey`. */
export type BackButton = {
  /** `onPress` answers whether it used the press; an unused one leaves the app. */
  listen(onPress: () => boolean): () => void;
  exitApp(): void;
};

export const backButton: BackButton = {
  listen(onPress) {
    const subscription = BackHandler.addEventListener('hardwareBackPress', onPress);
    return () => subscription.remove();
  },
  exitApp: () => BackHandler.exitApp(),
};
