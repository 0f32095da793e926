import { fireEvent, screen } from '@testing-library/react-native';
import { wait } from './render';

/** Presses the last control of that name, which is the one in the topmost sheet, and lets sheets come and go. */
export async function press(name: string | RegExp, role = 'button'): Promise<void> {
  const control = screen.getAllByRole(role, { name }).at(-1);
  if (control) fireEvent.press(control);
  await wait();
  await wait(600);
}

/** Taps beside the open sheet. */
export const pressBackdrop = () => fireEvent.press(screen.getByTestId('backdrop', { includeHiddenElements: true }));

/** Types into fields by their labels. */
export function fill(fields: Record<string, string>): void {
  for (const [label, text] of Object.entries(fields)) {
    const field = screen.getAllByLabelText(label).at(-1);
    if (field) fireEvent.changeText(field, text);
  }
}
