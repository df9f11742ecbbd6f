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

/** The user's text size setting; undefined until they choose one. */
export const useFontScale = () => ({
  fontScale: useSyncExternalStore(onChange, readFontScale, readFontScale),
  setFontScale,
});

function between(size: number, smallest: number, largest: number) {
  'worklet';
  return Math.min(Math.max(size, smallest), largest);
}

/** Scale 1 gives the base size; otherwise each step changes it by two points. A worklet, for animated styles. */
export function getInputFontSize(fontScale: number, base: number = FontSizes.sm) {
  'worklet';
  return fontScale === 1 ? base : between(base + (fontScale - 2) * 2, FontSizes.xxs, FontSizes.xxxl);
}
