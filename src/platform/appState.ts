import { AppState } from 'react-native';

export type AppPhase = 'active' | 'inactive' | 'background';

const phaseOf = (status: string | null): AppPhase =>
  status === 'background' || status === 'inactive' ? status : 'active';

/** Whether the app is in front; in the browser, whether its tab is visible. */
export const appState = {
  current: (): AppPhase => phaseOf(AppState.currentState),

  /** Returns the call that ends the subscription. */
  subscribe(listener: (phase: AppPhase) => void): () => void {
    const subscription = AppState.addEventListener('change', (status) => listener(phaseOf(status)));
    return () => subscription?.remove();
  },

  /** Calls the listener at each return to the foreground; returns the call that ends it. */
  onForeground: (listener: () => void): (() => void) =>
    appState.subscribe((phase) => {
      if (phase === 'active') listener();
    }),
};
