import { useEffect } from 'react';

/** A dialog stands above the cover, and can still be answered. */
function hold(event: KeyboardEvent) {
  const isPress = event.key === 'Enter' || event.key === ' ';
  if (!isPress || (event.target instanceof Element && event.target.closest('[aria-modal]'))) return;
  event.preventDefault();
  event.stopPropagation();
}

/** A cover takes the touches, but the tab key still reaches what lies below it, and Enter would send a form twice. */
export function useHeldKeys(isOn: boolean) {
  useEffect(() => {
    if (!isOn) return undefined;
    window.addEventListener('keydown', hold, true);
    return () => window.removeEventListener('keydown', hold, true);
  }, [isOn]);
}
