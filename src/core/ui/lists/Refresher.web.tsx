/*
 * Turns a one-finger downward drag into a refresh. The Y where a valid pull began is kept in
 * `start`, which stays undefined for a touch that doesn't count, so its moves are ignored. The
 * clamped distance in `pulled` places and fades the spinner, and is compared with the threshold
 * only on release, so dragging back up first cancels the refresh.
 */
import { useRef, useState } from 'react';
import type { ReactNode, TouchEvent } from 'react';
import { View } from 'react-native';
import type { RefreshControlProps, ViewProps } from 'react-native';
import { Spinner } from '../modals/Spinner';
import { normalize } from '../sizes';

const ENOUGH = normalize(70);

/** Whether every scroll container under the touch is at its top. Only then does a pull refresh. */
function isAtTop(touched: EventTarget, frame: EventTarget) {
  // The walk stops at the frame, whose own scroll position isn't looked at.
  for (let node = touched as HTMLElement | null; node && node !== frame; node = node.parentElement) {
    if (node.scrollTop > 0) return false;
  }
  return true;
}

/** Pull-to-refresh built on touch events, since react-native-web has none. It wraps the list. */
export function Refresher(props: RefreshControlProps & { children?: ReactNode }) {
  const { children, enabled = true, onRefresh, refreshing, progressViewOffset = 0, style } = props;
  const start = useRef<number>(undefined);
  const [pulled, setPulled] = useState(0);
  const touches = {
    onTouchStart(event: TouchEvent) {
      const isPull = enabled && event.touches.length === 1 && isAtTop(event.target, event.currentTarget);
      start.current = isPull ? event.touches[0]?.clientY : undefined;
    },
    onTouchMove(event: TouchEvent) {
      if (start.current === undefined) return;
      // An upward drag counts as 0, and the spinner stops following the finger at `ENOUGH`.
      setPulled(Math.min(Math.max((event.touches[0]?.clientY ?? 0) - start.current, 0), ENOUGH));
    },
    onTouchEnd() {
      // The clamp lets `pulled` reach `ENOUGH` but never pass it, so equality has to count.
      if (pulled >= ENOUGH) onRefresh?.();
      start.current = undefined;
      setPulled(0);
    },
  };
  return (
    <View {...(touches as unknown as ViewProps)} style={[{ flex: 1, minHeight: 0 }, style]}>
      {(pulled > 0 || refreshing) && (
        <View
          pointerEvents="none"
          style={{
            position: 'absolute',
            zIndex: 1,
            top: progressViewOffset + pulled / 2 - normalize(20),
            alignSelf: 'center',
            opacity: refreshing ? 1 : pulled / ENOUGH,
          }}
        >
          <Spinner size="small" />
        </View>
      )}
      {children}
    </View>
  );
}
