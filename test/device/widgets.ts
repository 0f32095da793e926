/*
 * Plays the native side of the home screen widgets: the app sends values and a theme to it, and
 * fetches the actions that the test has left in `pendingActions`.
 */
import type { PendingWidgetActions, WidgetValues } from '@/platform/widgetModule';
import { fakeNativeModule, fakeState } from './fake';

export const fakeWidgets = fakeState(() => ({
  isPresent: true,
  /** What the widgets show: every value sent so far, the newer over the older. */
  values: {} as WidgetValues,
  themeId: null as string | null,
  pendingActions: null as PendingWidgetActions | null,
}));

const widgetModule = {
  async updateWidgetData(values: WidgetValues) {
    fakeWidgets.values = { ...fakeWidgets.values, ...values };
  },
  async getPendingWidgetActions() {
    const actions = fakeWidgets.pendingActions;
    // Handed out once: a second call gets null until the test sets new actions.
    fakeWidgets.pendingActions = null;
    return actions;
  },
  async setWidgetTheme(themeId: string) {
    fakeWidgets.themeId = themeId;
  },
};

fakeNativeModule('MiravelWidgetModule', () => (fakeWidgets.isPresent ? widgetModule : undefined));
