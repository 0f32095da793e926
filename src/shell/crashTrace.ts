import type { ErrorUtils } from 'react-native';

const RULE = '='.repeat(19);
const HEADLINE = `${RULE} GLOBAL CRASH TRACE ${RULE}`;

/** Writes every error that nobody caught to the log, then lets the platform deal with it as before. */
export function installCrashTrace(runtime = (globalThis as { ErrorUtils?: Partial<ErrorUtils> }).ErrorUtils): void {
  const previous = runtime?.getGlobalHandler?.();
  runtime?.setGlobalHandler?.((error: Error | undefined, isFatal) => {
    console.error(HEADLINE);
    console.error(`NAME: ${error?.name}`);
    console.error(`MESSAGE: ${error?.message}`);
    console.error(`STACK:\n${error?.stack || 'No stack available'}`);
    console.error('='.repeat(HEADLINE.length));
    previous?.(error, isFatal);
  });
}
