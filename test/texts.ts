import { screen } from '@testing-library/react-native';

export const shows = (text: string | RegExp) => screen.queryAllByText(text).length > 0;

/** Each text is drawn once, be it hidden from screen readers. */
export function expectTexts(...texts: string[]): void {
  for (const text of texts) expect(screen.getByText(text, { includeHiddenElements: true })).toBeTruthy();
}
