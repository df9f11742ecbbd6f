import { useLayoutEffect, useRef } from 'react';
import { View, type ViewProps } from 'react-native';

interface FadingViewProps extends ViewProps {
  duration: number;
  fromAbove?: boolean;
}

/** Uses the browser's own animations, which keeps Reanimated out of the first script. */
export function FadingView({ duration, fromAbove, ...props }: FadingViewProps) {
  const view = useRef<View>(null);

  useLayoutEffect(() => {
    const element = view.current as unknown as HTMLElement;
    if (!element.animate || matchMedia('(prefers-reduced-motion: reduce)').matches) return undefined;
    const hidden = { opacity: 0, transform: `translateY(${fromAbove ? -25 : 0}px)` };
    element.animate([hidden, {}], duration);
    return () => {
      // React removes the element at once, so a copy fades out in its place.
      const copy = element.cloneNode(true) as HTMLElement;
      copy.inert = true;
      copy.ariaHidden = 'true';
      element.after(copy);
      copy.animate([{}, hidden], duration).onfinish = () => copy.remove();
    };
  }, [duration, fromAbove]);

  return <View ref={view} {...props} />;
}
