/*
 * Shows one message at a time and takes it away after `SHOWN_TIME`. Code elsewhere drives it
 * through the handle put into `alertTimeViewRef`, so it has to be mounted for a message to appear.
 * A null `text` means hidden.
 */
import { useImperativeHandle, useRef, useState } from 'react';
import { alertTimeViewRef } from '@/core/utils/feedback';
import { FontSizes, RadiusSizes, Spacing } from '../sizes';
import { MyText } from '../text/MyText';
import { useTheme } from '../theme/ThemeProvider';
import { FadingView } from './FadingView';

const SHOWN_TIME = 3000;
const FADE_TIME = 300;

/** A short auto-hiding message near the bottom. Mounted once; `showAlertTimeView` controls it. */
export function AlertTimeView() {
  const { color } = useTheme();
  const [text, setText] = useState<string | null>(null);
  const hideTimer = useRef<ReturnType<typeof setTimeout>>(undefined);

  useImperativeHandle(alertTimeViewRef, () => {
    const hide = () => setText(null);
    return {
      show(next) {
        setText(next);
        // A new message cancels the previous one's timer and gets its full time: shown at 0 ms and
        // replaced at 2000 ms, the view hides at 5000 ms, not at 3000 ms.
        clearTimeout(hideTimer.current);
        hideTimer.current = setTimeout(hide, SHOWN_TIME);
      },
      hide,
    };
  }, []);

  // Compared with null, so an empty string would still show the box.
  return (
    text !== null && (
      <FadingView
        duration={FADE_TIME}
        pointerEvents="none"
        style={{
          position: 'absolute',
          bottom: Spacing.xxl * 2,
          alignSelf: 'center',
          maxWidth: '80%',
          paddingHorizontal: Spacing.md,
          paddingVertical: Spacing.xsm,
          borderRadius: RadiusSizes.md,
          backgroundColor: '#4A4A4A',
        }}
      >
        <MyText
          role="status"
          aria-live="polite"
          style={{ color: color.text[0], fontSize: FontSizes.sm, textAlign: 'center' }}
        >
          {text}
        </MyText>
      </FadingView>
    )
  );
}
