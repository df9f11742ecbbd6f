/*
 * Returns a ref, so changes cause no render: null before mounting, then true, and false after
 * unmounting.
 */
import { useEffect, useRef } from 'react';

export function useIsMounted() {
  const isMounted = useRef<boolean | null>(null);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);
  return isMounted;
}
