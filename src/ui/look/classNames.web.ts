// A browser has classes of its own.
export {};
