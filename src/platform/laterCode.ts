/** The code beyond the home. A phone has all of it in one file, so there is nothing to fetch. */
export const laterCode = {
  /** Runs an `import()`, which in the browser must not start before the code that the screens share has come. */
  import: <Module>(load: () => Promise<Module>): Promise<Module> => load(),
  /** Fetches all of it without running it, so that later taps wait for nothing and need no connection. */
  async fetchAhead(): Promise<void> {},
};
