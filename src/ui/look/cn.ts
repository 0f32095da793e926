import { twMerge } from 'tailwind-merge';

type Classes = string | false | null | undefined;

/** Joins class names; of two that set the same property the later one stays. */
export const cn = (...classes: Classes[]): string => twMerge(classes);

type VariantTable = Record<string, string | Record<string, string>>;

/** A table entry that is one text is a flag; any other is chosen by name. */
export type VariantChoice<Table extends VariantTable> = {
  [Name in keyof Table]?: Table[Name] extends string ? boolean : keyof Table[Name];
};

/** Makes the function that gives a control's classes: its base, then the chosen variants, then the caller's own. */
export function variants<Table extends VariantTable>(base: string, table: Table) {
  const entries = Object.entries(table);
  return (choice: VariantChoice<Table>, className?: string): string => {
    const chosen = entries.map(([name, look]) => {
      const value = choice[name];
      if (!value) return undefined;
      return typeof look === 'string' ? look : look[String(value)];
    });
    return cn(base, ...chosen, className);
  };
}
