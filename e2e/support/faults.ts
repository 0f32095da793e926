import axe from 'axe-core';
import type { Page } from 'playwright-core';

export const BROKEN_TEXT = /\bundefined\b|\bNaN\b|Invalid Date|\[object/;

/** The rules on roles and names. */
const AXE_TAGS = ['cat.name-role-value', 'cat.aria', 'cat.forms', 'cat.text-alternatives'];

export async function brokenTexts(page: Page): Promise<string[]> {
  const lines = await page.evaluate(() => [
    ...[...document.querySelectorAll('[dir=auto]')].map(({ textContent }) => textContent),
    ...[...document.querySelectorAll('[aria-label]')].map(({ ariaLabel }) => ariaLabel ?? ''),
  ]);
  return lines.filter((line) => BROKEN_TEXT.test(line)).map((line) => `shows "${line}"`);
}

/** Texts and controls that reach past the window's sides, other than in a row that scrolls sideways. */
export function overhangs(page: Page): Promise<string[]> {
  return page.evaluate(() => {
    const scrollsSideways = (element: Element | null): boolean =>
      element !== null &&
      (/auto|scroll/.test(getComputedStyle(element).overflowX) || scrollsSideways(element.parentElement));
    return [...document.querySelectorAll('[dir=auto], [role=button], input, textarea')]
      .filter((element) => {
        const { left, right } = element.getBoundingClientRect();
        return (
          (left < -1 || right > innerWidth + 1) && !element.closest('[aria-hidden=true]') && !scrollsSideways(element)
        );
      })
      .map((element) => `"${element.ariaLabel ?? element.textContent}" reaches past the edge`);
  });
}

export async function namelessControls(page: Page): Promise<string[]> {
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(axe.source);
  const { violations } = await page.evaluate(
    (values) =>
      (window as unknown as { axe: typeof axe }).axe.run({
        runOnly: { type: 'tag', values },
        resultTypes: ['violations'],
      }),
    AXE_TAGS,
  );
  return violations.map(
    ({ id, nodes }) =>
      `${id}, ${nodes.length} times: ${nodes[0]?.html.replace(/ (class|style)="[^"]*"/g, '').slice(0, 200)}`,
  );
}
