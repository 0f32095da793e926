import { NativeModules } from 'react-native';

export type WidgetValues = Readonly<Record<string, string | number | boolean | undefined>>;
export type PendingWidgetActions = { waterDeltaMl?: number; pendingMood?: string };

type NativeWidgetModule = {
  updateWidgetData(values: WidgetValues): Promise<void>;
  getPendingWidgetActions?(): Promise<PendingWidgetActions | null | undefined>;
  setWidgetTheme?(themeId: string): Promise<void>;
};

const native = (): NativeWidgetModule | undefined => NativeModules.MiravelWidgetModule ?? undefined;

/** The home-screen widgets. In a build without them, as in the browser, every operation does nothing. */
export const widgetModule = {
  isAvailable: (): boolean => native() !== undefined,

  /** A value that the call doesn't carry stays as it was. */
  updateWidgetData: async (values: WidgetValues): Promise<void> => native()?.updateWidgetData(values),

  /** Hands over, once, what was tapped on the widgets since the last call. */
  getPendingWidgetActions: async (): Promise<PendingWidgetActions | null> =>
    (await native()?.getPendingWidgetActions?.()) ?? null,

  canSetTheme: (): boolean => native()?.setWidgetTheme !== undefined,

  setWidgetTheme: async (themeId: string): Promise<void> => native()?.setWidgetTheme?.(themeId),
};
