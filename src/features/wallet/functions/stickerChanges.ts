import type { HeldSticker, StickerHistoryAnswer, StickerTransaction } from '@/core/network/answers/wallet';

export interface StickerChange {
  history?: StickerTransaction | null;
  user_sticker?: HeldSticker | null;
}

/** The tags that the person holds, after one was earned, bought or used. */
function withHeld(held: readonly HeldSticker[], changed?: HeldSticker | null): HeldSticker[] {
  const id = changed?.sticker.id;
  if (!changed || !id) return [...held];
  if (!held.some(({ sticker }) => sticker.id === id)) return [...held, changed];
  return held.map(one => (one.sticker.id === id ? { ...one, quantity: changed.quantity } : one));
}

export function withStickerChange(known: StickerHistoryAnswer, change: StickerChange): StickerHistoryAnswer {
  const { history, user_sticker } = change;
  // A refresh may have brought the entry already.
  const older = known.items.filter(({ id }) => id !== history?.id);
  const items = history ? [history, ...older] : known.items;
  return { user_stickers: withHeld(known.user_stickers, user_sticker), items, total: items.length };
}
