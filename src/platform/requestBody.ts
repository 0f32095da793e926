/** A text in the form that this platform's `fetch` takes most cheaply. */
export const toRequestBody = (text: string): string | Blob => text;
