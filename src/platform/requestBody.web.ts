const LONG_TEXT = 100_000;

/** A browser's `fetch` stalls the page while it takes in a long text, and less so for a blob. */
export const toRequestBody = (text: string): string | Blob => (text.length > LONG_TEXT ? new Blob([text]) : text);
