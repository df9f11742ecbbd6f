import { useLayoutEffect, useRef } from 'react';
import type { Text, TextStyle } from 'react-native';
import { useFontScale } from '../fontScale';
import { MyText, type MyTextProps } from './MyText';

const SMALLEST = 0.3;
const STEP = 0.05;

/** No larger than the view around it, and with whole words, so that what doesn't fit sticks out. */
const bounded = { minWidth: 0, maxHeight: '100%', overflowWrap: 'normal' } as TextStyle;

/** Uses `zoom`, since React sets the font size. */
function fit(text: HTMLElement) {
  const isTooBig = () => text.scrollWidth > text.clientWidth || text.scrollHeight > text.clientHeight;
  for (let zoom = 1; zoom > SMALLEST; zoom -= STEP) {
    text.style.zoom = String(zoom);
    if (!isTooBig()) return;
  }
}

/** Browsers have no `adjustsFontSizeToFit`. */
export function FittingText(props: MyTextProps) {
  const ref = useRef<Text>(null);
  // The text must fit again after each change of the font size.
  useFontScale();
  // Before the browser paints, or the title would be seen to shrink.
  useLayoutEffect(() => {
    const text = ref.current as unknown as HTMLElement;
    const fitAgain = () => fit(text);
    const sizes = new ResizeObserver(fitAgain);
    sizes.observe(text.parentElement!);
    // The app's font may come after the system's, which can be narrower. Component tests have no fonts.
    document.fonts?.addEventListener('loadingdone', fitAgain);
    return () => {
      sizes.disconnect();
      document.fonts?.removeEventListener('loadingdone', fitAgain);
    };
  });
  return <MyText {...props} ref={ref} style={[props.style, bounded]} />;
}
