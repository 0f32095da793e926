import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement, ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { LanguageProvider } from '@/i18n/LanguageProvider';
import { ThemeProvider } from '@/theme/ThemeProvider';
import { setAppTypographyLanguage } from '@/theme/typography';
import { CustomPopupProvider } from '@/ui/overlays/CustomPopupProvider';
import { advanceClock } from './clock';

/** What every component finds around it in the app. Also serves as the `wrapper` of `renderHook`. */
export function AppProviders({ children }: { children?: ReactNode }) {
  return (
    <SafeAreaProvider>
      <ThemeProvider>
        <LanguageProvider>
          <CustomPopupProvider>{children}</CustomPopupProvider>
        </LanguageProvider>
      </ThemeProvider>
    </SafeAreaProvider>
  );
}

/** Lets reads and writes of the store that are under way end, and draws what they changed. */
export async function settle(): Promise<void> {
  await act(async () => {});
}

/** Moves the fake clock on, and draws what its timers changed. */
export const wait = (ms = 0) => act(() => advanceClock(ms));

/** Presses the control of that name, and lets what it starts run under the fake clock. */
export async function tap(name: string | RegExp, role = 'button'): Promise<void> {
  fireEvent.press(screen.getByRole(role, { name }));
  await wait();
}

let lastTapAt = 0;

function tapAgain(name: string | RegExp, role: string): void {
  lastTapAt += 200;
  const nativeEvent = { pageX: 90, pageY: 500, timestamp: lastTapAt };
  fireEvent.press(screen.getAllByRole(role, { name }).at(-1) as never, { nativeEvent });
}

/**
 * Both halves of a double tap on the last control of that name, with what the first starts run in between. The second
 * lands on `next`, if that has come to lie there.
 */
export async function doubleTap(name: string | RegExp, role = 'button', next = name): Promise<void> {
  lastTapAt += 1000;
  for (const half of [name, next]) {
    tapAgain(half, role);
    await wait(200);
  }
}

/** The same on a busy phone, whose store answers neither half before the other. */
export async function doubleTapWhileBusy(name: string | RegExp, role = 'button'): Promise<void> {
  lastTapAt += 1000;
  tapAgain(name, role);
  tapAgain(name, role);
  await wait(200);
}

/** Presses one control after the other, by its label or else its text, and lets the store settle after each. */
export async function tapEach(...names: (string | RegExp)[]): Promise<void> {
  for (const name of names) {
    fireEvent.press(screen.queryByLabelText(name) ?? screen.getByText(name));
    await settle();
  }
}

/** Renders inside the providers, in the theme and the language of the stored profile. */
export async function renderInApp(element: ReactElement) {
  // The typography is one value for the whole app, and would carry over from the test before.
  act(() => setAppTypographyLanguage('en'));
  const view = render(element, { wrapper: AppProviders });
  await settle();
  return view;
}
