declare const empty: unique symbol;

/**
 * A store operation that does nothing. Its type has no call signature, so calling it or passing it as a callback is a
 * compile error, and the error shows `Why`.
 */
export interface EmptyOperation<Why extends string, Result = undefined> {
  readonly [empty]: [Why, Result];
}

export const emptyOperation = <Why extends string, Result = undefined>(_why: Why, result?: () => Result) =>
  (result ?? (() => undefined)) as unknown as EmptyOperation<Why, Result>;

/** For the few callers that know that the operation does nothing. */
export const callEmpty = <Result>(operation: EmptyOperation<string, Result>, ...args: unknown[]): Result =>
  (operation as unknown as (...args: unknown[]) => Result)(...args);
