import { useState } from 'react';

/** The operations keep their identity, so children that receive them needn't re-render. */
export function useBoolean(initial = false) {
  const [value, setValue] = useState(initial);
  const [operations] = useState(() => ({
    setValue,
    toggle: () => setValue(previous => !previous),
    setTrue: () => setValue(true),
    setFalse: () => setValue(false),
  }));
  return [value, operations] as const;
}
