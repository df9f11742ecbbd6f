/*
 * Fails when the bundled JSON no longer matches what `bundleStickers` builds, or when a sticker
 * set gains or loses an entry.
 */
import { expect, test } from 'vitest';
import { bundleStickers } from '../../../../scripts/writeStickers';
import stickerDrawings from './stickerDrawings.json';
import { emojiStickers, rainbowStickers, snoopyStickers } from './stickers';

test('the app carries the stickers as they were last drawn', () => {
  expect(stickerDrawings).toEqual(bundleStickers());
  expect([snoopyStickers, rainbowStickers, emojiStickers].map(({ length }) => length)).toEqual([16, 12, 12]);
});
