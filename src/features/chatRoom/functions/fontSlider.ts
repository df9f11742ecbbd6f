export const SLIDER = { minimum: 60, maximum: 180 } as const;

export const toSliderValue = (scale: number) => (scale <= 1 ? scale * 100 : scale * 10 + 100);

/** From 100 to 110 percent the scale stays what it was. */
export function toFontScale(sliderValue: number, current: number): number {
  const percent = Math.floor(sliderValue);
  if (percent < 100) return percent / 100;
  return percent > 110 ? (percent - 100) / 10 : current;
}
