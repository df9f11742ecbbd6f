import type { Translate } from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { formatNumber } from '@/core/utils/number';
import { StickerAction } from '@/features/map/constants/stickers';

/** An entry of the wallet's history of tags. */
interface StickerTransaction {
  action: string;
  quantity: number;
}

const titles = new Map<string, TextKey>([
  [StickerAction.BUY, 'title_wallet_sticker_action_buy'],
  [StickerAction.USED, 'title_wallet_sticker_action_use'],
  [StickerAction.DAILY_GIFT, 'title_wallet_sticker_action_daily_gift'],
  [StickerAction.EARN_FROM_WATCH_ADS, 'title_wallet_sticker_action_earn_from_ads'],
]);

export function getStickerTransactionTitle({ action }: StickerTransaction, t: Translate): string {
  const title = titles.get(action);
  return title ? t(title) : action;
}

export const isUseSticker = ({ action }: StickerTransaction) => action === StickerAction.USED;

export const formatStickerTransaction = (transaction: StickerTransaction) =>
  `${isUseSticker(transaction) ? '-' : '+'}${formatNumber(transaction.quantity)}`;
