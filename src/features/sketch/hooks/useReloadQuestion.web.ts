import { useEffect } from 'react';

/** Has the browser ask before it reloads or closes the page. */
export function useReloadQuestion(isNeeded: boolean) {
  useEffect(() => {
    if (!isNeeded) return undefined;
    const ask = (event: BeforeUnloadEvent) => event.preventDefault();
    window.addEventListener('beforeunload', ask);
    return () => window.removeEventListener('beforeunload', ask);
  }, [isNeeded]);
}
