/** Hue (0 to 360), and saturation, value and alpha (0 to 1). */
export interface Hsva {
  hue: number;
  saturation: number;
  value: number;
  alpha: number;
}

/**
 * Each channel runs from 0 to 255.
 */
export type Rgb = [red: number, green: number, blue: number];

export function fromRgb([red, green, blue]: Rgb, alpha = 1): Hsva {
  const most = Math.max(red, green, blue);
  const range = most - Math.min(red, green, blue);
  // The position on the colour wheel in sixths, counted from the strongest channel. For 255, 136,
  // 0 it is 136 / 255 ≈ 0.53, a hue of 32. It is negative if red leads and blue exceeds green,
  // hence the added 360 below.
  const sixth =
    range === 0
      ? 0
      : most === red
        ? (green - blue) / range
        : most === green
          ? (blue - red) / range + 2
          : (red - green) / range + 4;
  // For black, `most &&` yields a saturation of 0 instead of 0 / 0.
  return { hue: (sixth * 60 + 360) % 360, saturation: most && range / most, value: most / 255, alpha };
}

export function toRgb({ hue, saturation, value }: Hsva): Rgb {
  const channel = (shift: number) => {
    // At hue 32 and full saturation the places are about 5.53, 3.53 and 1.53, which gives 255, 136
    // and 0.
    const place = (shift + hue / 60) % 6;
    return Math.round(255 * value * (1 - saturation * Math.max(0, Math.min(place, 4 - place, 1))));
  };
  return [channel(5), channel(3), channel(1)];
}

const twoDigits = (part: number) => Math.round(part).toString(16).padStart(2, '0').toUpperCase();

/** "#RRGGBB", or "#RRGGBBAA" if the colour isn't opaque. */
export const toHex = (color: Hsva) =>
  `#${[...toRgb(color), ...(color.alpha < 1 ? [color.alpha * 255] : [])].map(twoDigits).join('')}`;

/** Reads 3, 4, 6 or 8 digits, with or without "#". */
export function fromHex(text: string | null | undefined): Hsva | undefined {
  const digits = text?.trim().replace('#', '') ?? '';
  if (!/^(?:[\da-f]{3,4}|[\da-f]{6}|[\da-f]{8})$/i.test(digits)) return undefined;
  // Doubles each digit of a short code: "f80" becomes "ff8800".
  const full = digits.length < 6 ? digits.replace(/./g, '$&$&') : digits;
  const [red = 0, green = 0, blue = 0, alpha = 255] = full.match(/../g)!.map(pair => Number.parseInt(pair, 16));
  return fromRgb([red, green, blue], alpha / 255);
}
