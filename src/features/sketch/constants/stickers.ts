import stickerDrawings from './stickerDrawings.json';

/** A sticker's folder and file among the app's pictures. */
type Sticker = keyof typeof stickerDrawings;

const stickers = Object.keys(stickerDrawings) as Sticker[];
const setOf = (folder: string) => stickers.filter(name => name.startsWith(`${folder}/`));

export const snoopyStickers = setOf('snoopy');
export const rainbowStickers = setOf('rainbow');
export const emojiStickers = setOf('emoji');

/** SVG text. */
export const drawingOf = (sticker: Sticker) => stickerDrawings[sticker];

/** A data URI, or null for a name that isn't a sticker's. */
export function stickerAddress(name: string) {
  const drawing = Object.hasOwn(stickerDrawings, name) ? drawingOf(name as Sticker) : undefined;
  return drawing ? `data:image/svg+xml,${encodeURIComponent(drawing)}` : null;
}
