/*
 * Checks how withStickerChange merges one change into the known tags and history.
 */
import { expect, test } from 'vitest';
import { withStickerChange } from './stickerChanges';

const sell = { sticker: { id: 'SELL' }, quantity: 2 };
const known = { user_stickers: [sell], items: [{ id: 'older' }], total: 1 };

test('an earned tag is counted, and its entry comes first', () => {
  // The quantity is the new total, not a difference: 2 becomes 3. Applying the same change twice
  // leaves one entry with the id "earned", so total stays 2.
  const change = { history: { id: 'earned' }, user_sticker: { ...sell, quantity: 3 } };
  const changed = withStickerChange(known, change);
  expect(changed).toEqual({
    user_stickers: [{ ...sell, quantity: 3 }],
    items: [{ id: 'earned' }, { id: 'older' }],
    total: 2,
  });
  // A refresh that was under way has brought the same entry.
  expect(withStickerChange(changed, change)).toEqual(changed);
});

test('a tag that the person had none of yet is added at the end', () => {
  // This change has no history, which leaves the known items as they are.
  const rent = { sticker: { id: 'RENT' }, quantity: 1 };
  expect(withStickerChange(known, { user_sticker: rent }).user_stickers).toEqual([sell, rent]);
});
