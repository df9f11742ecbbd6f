import { useSyncExternalStore } from 'react';
import { storage } from '@/core/storage/keyValue';
import { FontSizes } from './sizes';

const FONT_SCALE = 'FONT_SCALE';

function readFontScale() {
  const scale = Number.parseFloat(storage.get(FONT_SCALE) ?? '');
  return Number.isFinite(scale) ? scale : undefined;
}

const setFontScale = (scale: number) => storage.set(FONT_SCALE, String(scale));
const onChange = (listener: () => void) => storage.onChange(FONT_SCALE, listener);

/** How large the person wants texts; nothing until they have chosen. */
export const useFontScale = () => ({
  fontScale: useSyncExternalStore(onChange, readFontScale, readFontScale),
  setFontScale,
});

function between(size: number, smallest: number, largest: number) {
  'worklet';
  return Math.min(Math.max(size, smallest), largest);
}

/**
 * A scale of 1 is the design's own size; every step beside it makes two points. Animated styles call it, on a thread of
 * their own.
 */
export function getInputFontSize(fontScale: number, base: number = FontSizes.sm) {
  'worklet';
  return fontScale === 1 ? base : between(base + (fontScale - 2) * 2, FontSizes.xxs, FontSizes.xxxl);
}
