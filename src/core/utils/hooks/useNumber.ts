import { useState } from 'react';

interface NumberOptions {
  upperLimit?: number;
  lowerLimit?: number;
  /** Wraps around: past the upper limit to the initial value, past the lower limit to the upper one. */
  loop?: boolean;
  step?: number;
}

export function useNumber(initial = 0, { upperLimit, lowerLimit, loop = false, step = 1 }: NumberOptions = {}) {
  const [value, setValue] = useState(initial);
  const operations = {
    setValue,
    increase: (by = step) =>
      setValue(current => {
        const next = current + by;
        if (upperLimit === undefined || next <= upperLimit) return next;
        return loop ? initial : upperLimit;
      }),
    decrease: (by = step) =>
      setValue(current => {
        const next = current - by;
        if (lowerLimit === undefined || next >= lowerLimit) return next;
        return loop && upperLimit ? upperLimit : lowerLimit;
      }),
  };
  return [value, operations] as const;
}
