/*
 * Gives a state's value and setter as an object instead of a pair.
 */
import { useState } from 'react';

export function useStateFull<S>(initial: S) {
  const [value, setValue] = useState(initial);
  return { value, setValue };
}
