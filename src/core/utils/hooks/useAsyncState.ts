import { useEffect, useRef, useState } from 'react';

/** `afterRender` is called once with the new state, after the render that shows it. */
export function useAsyncState<S>(initial: S) {
  const [state, set] = useState(initial);
  const waiting = useRef<((state: S) => void)[]>([]);
  useEffect(() => {
    for (const afterRender of waiting.current.splice(0)) afterRender(state);
  }, [state]);
  const setState = (value: S | ((previous: S) => S), afterRender?: (state: S) => void) => {
    if (afterRender) waiting.current.push(afterRender);
    set(value);
  };
  return [state, setState] as const;
}
