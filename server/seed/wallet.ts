import { randomUUID } from 'node:crypto';
import { addPoints, takePoints, WELCOME_POINTS } from '../features/wallet';
import type { Backend } from '../kernel/calls';
import { personByKey } from './people';

const DAY = 24 * 60 * 60 * 1000;

/** How many days ago, what for, and how many points. The wallet has begun with its welcome points. */
const points = [
  [27, 'DAILY_TOPUP', 10],
  [26, 'PURCHASE', 500],
  [24, 'CREATE_BUSINESS_CARD', -30],
  [20, 'TRANSLATION', -12],
  [13, 'SHOPPING_MALL', -100],
  [9, 'DAILY_TOPUP', 10],
  [5, 'BUY_STICKER', -20],
  [2, 'TRANSLATION', -4],
  [1, 'DAILY_TOPUP', 10],
] as const;

const tags = [
  [12, 'SELL_OLD_STUFF', 'DAILY_GIFT', 1],
  [6, 'RENT_REAL_ESTATE', 'EARN_FROM_WATCH_ADS', 1],
  [5, 'SELL_OLD_STUFF', 'BUY', 2],
  [3, 'SELL_OLD_STUFF', 'USED', -1],
] as const;

/** Emma has used her wallet for a month. Everybody else's begins when they open it. */
export function plantWallet({ db }: Backend): void {
  const owner_id = personByKey('emma').id;
  const now = Date.now();
  addPoints(db, owner_id, WELCOME_POINTS, 'INITIAL_GRANT', now - 28 * DAY);
  for (const [daysAgo, type, amount] of points) {
    const change = amount < 0 ? takePoints : addPoints;
    change(db, owner_id, Math.abs(amount), type, now - daysAgo * DAY);
  }
  for (const [daysAgo, sticker_id, action, quantity] of tags) {
    const created_at = now - daysAgo * DAY;
    db.put('sticker_history', { id: randomUUID(), owner_id, sticker_id, action, quantity, created_at });
  }
}
