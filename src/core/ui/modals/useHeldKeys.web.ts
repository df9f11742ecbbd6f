import { useEffect } from 'react';

/** Dialogs are above the overlay, so keys still work in them. */
function hold(event: KeyboardEvent) {
  const isPress = event.key === 'Enter' || event.key === ' ';
  if (!isPress || (event.target instanceof Element && event.target.closest('[aria-modal]'))) return;
  event.preventDefault();
  event.stopPropagation();
}

/** An overlay blocks touches, but Tab still reaches the screen below it, and Enter would submit a form twice. */
export function useHeldKeys(isOn: boolean) {
  useEffect(() => {
    if (!isOn) return undefined;
    window.addEventListener('keydown', hold, true);
    return () => window.removeEventListener('keydown', hold, true);
  }, [isOn]);
}
