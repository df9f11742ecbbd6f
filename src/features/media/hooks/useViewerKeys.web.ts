import { useEffect, useRef, type Ref } from 'react';
import type { View } from 'react-native';
import { goBack } from '@/core/navigation/navigation';

/** For the screen around a gallery: the arrow keys turn its pages from the start, and Escape closes the screen. */
export function useViewerKeys(isOn = true): Ref<View> {
  const screen = useRef<View>(null);
  useEffect(() => {
    const element = screen.current as unknown as HTMLElement | null;
    if (!element || !isOn) return undefined;
    const onKeyDown = ({ key }: KeyboardEvent) => void (key === 'Escape' && goBack());
    element.querySelector<HTMLElement>('[role="group"]')?.focus({ preventScroll: true });
    element.addEventListener('keydown', onKeyDown);
    return () => element.removeEventListener('keydown', onKeyDown);
  }, [isOn]);
  return screen;
}
