import type { Clock } from './clock';
import type { Engine } from './engine';

/**
 * What the phone answers, by module and name: `'ExpoHaptics.selectionAsync': () => …`, or a constant. A class's own
 * functions get the object first. What isn't listed does nothing and answers null.
 */
export type Answers = Record<string, unknown>;

/** Android doesn't take such a call. */
export class Refusal extends TypeError {}

/** What a native module takes, as its package's own sources say it. */
export type NativeFunction = {
  isAsync: boolean;
  takesOwner?: boolean;
  refusalOf: (given: unknown[]) => string | undefined;
};

/** Lets the script call the phone, and reports each call that Android would refuse, even if the app hides the error. */
export function createBridge(
  { realm, run, toScript }: Engine,
  clock: Clock,
  answers: Answers,
  report: (fault: string) => void,
) {
  /** Android answers a callback later, in a task of its own. */
  const fromScript = (value: unknown) =>
    typeof value === 'function'
      ? (...given: unknown[]) => clock.answer(() => run(() => value(...given.map(toScript))))
      : value;

  function errorOf(call: string, cause: Error) {
    if (cause instanceof Refusal) report(`${call} refuses the call. ${cause.message}`);
    return new realm.Error(`Call to function '${call}' has been rejected.\n→ Caused by: ${cause.message}`);
  }

  return {
    answers,

    /** A constant, or for a class a property that depends on its object. */
    read(name: string, owner?: object) {
      const answer = answers[name];
      return toScript(typeof answer === 'function' ? answer(owner) : answer);
    },

    callable(name: string, { isAsync, takesOwner, refusalOf }: NativeFunction) {
      function call(given: unknown[]) {
        const refusal = refusalOf(given);
        if (refusal) throw new Refusal(refusal);
        const answer = answers[name];
        return toScript(typeof answer === 'function' ? answer(...given.map(fromScript)) : answer);
      }

      function callLater(given: unknown[], resolve: (value: unknown) => void, reject: (error: Error) => void) {
        run(() => {
          try {
            resolve(call(given));
          } catch (error) {
            reject(errorOf(name, error as Error));
          }
        });
      }

      return function (this: object, ...passed: unknown[]) {
        const given = takesOwner ? [this, ...passed] : passed;
        if (isAsync) {
          return new realm.Promise((resolve, reject) => clock.answer(() => callLater(given, resolve, reject)));
        }
        try {
          return call(given);
        } catch (error) {
          throw errorOf(name, error as Error);
        }
      };
    },
  };
}

export type Bridge = ReturnType<typeof createBridge>;
