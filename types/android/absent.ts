// One library that refers to the types of the DOM, of Node or of a later ECMAScript declares them for the whole app.
// The Android type check would then let all of these pass, so each line here fails as soon as that happens.

export type Absent = [
  // @ts-expect-error
  typeof document,
  // @ts-expect-error
  typeof window,
  // @ts-expect-error
  typeof Buffer,
  // @ts-expect-error
  typeof Atomics,
  // @ts-expect-error
  typeof FinalizationRegistry,
  // @ts-expect-error
  typeof Intl.PluralRules,
  // @ts-expect-error
  typeof Intl.RelativeTimeFormat,
  // @ts-expect-error
  typeof Intl.Segmenter,
  // @ts-expect-error
  typeof Array.fromAsync,
  // @ts-expect-error
  typeof Array.prototype.toSorted,
  // @ts-expect-error
  typeof Object.groupBy,
  // @ts-expect-error
  typeof Map.groupBy,
  // @ts-expect-error
  typeof Promise.withResolvers,
  // @ts-expect-error
  ArrayIterator<number>['map'],
];
