import { useEffect, useEffectEvent, useRef, type Ref } from 'react';
import type { View } from 'react-native';

export type OnWheelZoom = (factor: number, focus: { x: number; y: number }) => void;

/** How far the wheel turns to double the size. A touchpad's pinch arrives as small turns with the Control key. */
const PIXELS_TO_DOUBLE = { wheel: 400, pinch: 80 };

export function useWheelZoom(onZoom: OnWheelZoom): Ref<View> {
  const ref = useRef<View>(null);
  const zoom = useEffectEvent(onZoom);
  useEffect(() => {
    const view = ref.current as unknown as HTMLElement | null;
    if (!view) return undefined;
    const onWheel = (event: WheelEvent) => {
      event.preventDefault();
      const { left, top, width, height } = view.getBoundingClientRect();
      const factor = 2 ** (-event.deltaY / PIXELS_TO_DOUBLE[event.ctrlKey ? 'pinch' : 'wheel']);
      zoom(factor, { x: event.clientX - left - width / 2, y: event.clientY - top - height / 2 });
    };
    // React's own wheel listener is passive, and couldn't keep the browser from zooming the page.
    view.addEventListener('wheel', onWheel, { passive: false });
    return () => view.removeEventListener('wheel', onWheel);
  }, []);
  return ref;
}
