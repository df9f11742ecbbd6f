import { useState } from 'react';

/** The operations stay the same object, so children that take them needn't redraw. */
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
