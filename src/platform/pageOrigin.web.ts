export const getPageOrigin = (): string | null => window.location.origin;
