import { Linking } from 'react-native';

/** The device's side of links, without any check; the app uses `links` and `openExternal`. */
export type LinkHost = {
  canOpen(url: string): Promise<boolean>;
  open(url: string): Promise<void>;
  getLaunchLink(): Promise<string | null>;
  subscribe(listener: (url: string) => void): () => void;
};

export const linkHost: LinkHost = {
  canOpen: (url) => Linking.canOpenURL(url),
  open: (url) => Linking.openURL(url),
  getLaunchLink: async () => (await Linking.getInitialURL()) ?? null,

  subscribe(listener) {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
    return () => subscription.remove();
  },
};
