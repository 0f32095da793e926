import { z } from 'zod';
import { HttpError } from './errors';

const plainMessage: z.core.$ZodErrorMap = (issue) => {
  const field = issue.path?.join('.').replaceAll('_', ' ') || 'request';
  if (issue.input === undefined) return `The ${field} is missing.`;
  const isTooLong = issue.code === 'too_big' && issue.origin === 'string';
  return `The ${field} is ${isTooLong ? 'too long' : 'not valid'}.`;
};

/** Like `parse`, but gives the refusal instead of throwing it. */
export function check<Schema extends z.ZodType>(schema: Schema, input: unknown): z.output<Schema> | HttpError {
  const result = schema.safeParse(input ?? {}, { error: plainMessage });
  if (result.success) return result.data;

  const errors = new Map<string, string[]>();
  for (const { path, message } of result.error.issues) {
    const field = path.join('.') || 'request';
    errors.set(field, [...(errors.get(field) ?? []), message]);
  }
  const message = result.error.issues[0]?.message ?? 'The request is not valid.';
  return new HttpError(422, message, { errors: Object.fromEntries(errors) });
}

/** Checks a request's body, query or path parameters; what doesn't fit is refused with 422. */
export function parse<Schema extends z.ZodType>(schema: Schema, input: unknown): z.output<Schema> {
  const checked = check(schema, input);
  if (checked instanceof HttpError) throw checked;
  return checked;
}

export const UNSTORABLE_CHARACTER = 'The request holds a character that cannot be stored.';

const NO_EMAIL = 'Please enter a valid email address.';

/** Addresses are stored and compared in lower case. */
export const emailField = z.string(NO_EMAIL).trim().toLowerCase().pipe(z.email(NO_EMAIL).max(254, NO_EMAIL));

/** The id of a row, also as the text of a path parameter. */
export const idField = z.coerce.number().pipe(z.int32().positive());

/** A text that was cut in the middle of an emoji is valid JSON, but a jsonb column refuses it. */
export const withoutHalfCharacters = (text: string) => text.replace(/\p{Surrogate}/gu, '');

/** What passes can be stored, so that no reply depends on whether a statement came to write it. */
export const textField = (maxLength: number) =>
  z
    .string()
    .overwrite(withoutHalfCharacters)
    .trim()
    .max(maxLength)
    .refine((text) => !text.includes('\0'), UNSTORABLE_CHARACTER);

export const onOneLine = (text: string) => text.replace(/\s+/g, ' ');

/** What others are shown as somebody's name. */
export const nameField = (maxLength: number) => textField(maxLength).overwrite(onOneLine);

/** The parameters of a path that holds `:id`. */
export const IdPath = z.object({ id: idField });
