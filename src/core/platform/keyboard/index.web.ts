import type { Keyboard } from './types';

/** Less than this is a browser's own bar, not a keyboard. */
const LEAST_HEIGHT = 120;

/** What covers the page's lower part. Zooming in by hand shows less of the page, too, but covers nothing. */
function coveredHeight(): number {
  const seen = globalThis.visualViewport;
  const covered = seen ? window.innerHeight - seen.height * seen.scale : 0;
  return covered >= LEAST_HEIGHT ? Math.round(covered) : 0;
}

/** `listener` hears each new height; 0 means that the keyboard is gone. */
function onHeight(listener: (height: number) => void): () => void {
  let last = coveredHeight();
  const look = () => {
    const height = coveredHeight();
    if (height !== last) listener((last = height));
  };
  globalThis.visualViewport?.addEventListener('resize', look);
  return () => globalThis.visualViewport?.removeEventListener('resize', look);
}

const onShow: Keyboard['onDidShow'] = listener => onHeight(height => height > 0 && listener(height));
const onHide: Keyboard['onDidHide'] = listener => onHeight(height => height === 0 && listener());

export const keyboard: Keyboard = {
  onWillShow: onShow,
  onWillHide: onHide,
  onDidShow: onShow,
  onDidHide: onHide,
  dismiss() {
    const focused = globalThis.document?.activeElement;
    if (focused instanceof HTMLElement) focused.blur();
  },
  // The browser keeps the focused field in view by itself.
  setInputMode: () => {},
};
