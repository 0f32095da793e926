/** Where the page came from. Only a browser has a page. */
export const getPageOrigin = (): string | null => null;
