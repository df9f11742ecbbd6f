import { useRef, useState } from 'react';

const QUIET_TIME = 1000;

/**
 * What is being typed into a field that tells its owner late: for a search, once nothing has changed for a second. The
 * owner's value replaces it whenever that changes.
 */
export function useTypedText(value: string, report: ((text: string) => void) | undefined, isSearchType: boolean) {
  const [state, setState] = useState({ value, text: value });
  const pending = useRef<ReturnType<typeof setTimeout>>(undefined);
  if (state.value !== value) setState({ value, text: value });

  const type = (text: string) => {
    setState({ value, text });
    clearTimeout(pending.current);
    if (isSearchType) pending.current = setTimeout(() => report?.(text), QUIET_TIME);
    else report?.(text);
  };
  return [state.text, type] as const;
}
