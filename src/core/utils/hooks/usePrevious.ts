import { useState } from 'react';

/** What the value was before it last changed. */
export function usePrevious<T>(value: T): T | undefined {
  const [kept, keep] = useState<{ value: T; previous?: T }>({ value });
  if (Object.is(kept.value, value)) return kept.previous;
  keep({ value, previous: kept.value });
  return kept.value;
}
