/** A picture as the JPEG decoder gives it: four bytes a dot. */
export interface Pixels {
  data: Uint8Array;
  width: number;
  height: number;
}

/** Lines in one command. Small printers have little memory. */
const BAND = 128;

/** Darker dots are printed. */
const MIDDLE = 128;

const ESC = 0x1b;
const GS = 0x1d;

/** The printer's own commands for a picture: bands of lines, one bit a dot, black set. */
export function toRaster({ data, width, height }: Pixels): Uint8Array {
  const rowBytes = Math.ceil(width / 8);
  const bands = Math.ceil(height / BAND);
  const commands = new Uint8Array(2 + bands * 8 + rowBytes * height);
  commands.set([ESC, 0x40]);
  let at = 2;
  for (let top = 0; top < height; top += BAND) {
    const lines = Math.min(BAND, height - top);
    commands.set([GS, 0x76, 0x30, 0, rowBytes & 255, rowBytes >> 8, lines & 255, lines >> 8], at);
    at += 8;
    for (let y = top; y < top + lines; y += 1) {
      for (let x = 0; x < width; x += 1) {
        const dot = (y * width + x) * 4;
        const light = 0.299 * data[dot]! + 0.587 * data[dot + 1]! + 0.114 * data[dot + 2]!;
        if (light < MIDDLE) commands[at + (x >> 3)]! |= 0x80 >> (x & 7);
      }
      at += rowBytes;
    }
  }
  return commands;
}

export const feedCommand = (lines: number) => Uint8Array.of(ESC, 0x64, lines);
