import { readFileSync } from 'node:fs';
import type { z } from 'zod';
import { errorMessage, StartupError } from './errors';

/** Reads a JSON file that the operator edits. A mistake in it stops the server at its start, with the place named. */
export function readSeed<Schema extends z.ZodType>(file: string, schema: Schema): z.output<Schema> {
  try {
    const result = schema.safeParse(JSON.parse(readFileSync(file, 'utf8')));
    if (result.success) return result.data;
    throw new Error(result.error.issues.map(({ path, message }) => `${path.join('.')}: ${message}`).join('; '));
  } catch (error) {
    throw new StartupError(`The file ${file} cannot be used: ${errorMessage(error).replace(/\s+/g, ' ')}.`);
  }
}
