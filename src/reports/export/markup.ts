/** HTML that is safe as it stands. Only `html` makes it, so no stored text can pass for it. */
class Markup {
  constructor(readonly source: string) {}
}

export type { Markup };

type Content = Markup | string | number | false | null | undefined | Content[];

const REFERENCES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' };

function sourceOf(content: Content): string {
  if (content instanceof Markup) return content.source;
  if (Array.isArray(content)) return content.map(sourceOf).join('');
  if (content === false) return '';
  return String(content ?? '').replace(/[&<>"']/g, (character) => REFERENCES[character] ?? character);
}

/** A template that escapes every value put into it, joins lists, and leaves out what is false or missing. */
export function html(fixed: TemplateStringsArray, ...values: Content[]): Markup {
  return new Markup(fixed.map((text, index) => text + sourceOf(values[index])).join(''));
}
