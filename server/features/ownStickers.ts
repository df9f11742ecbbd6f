import { randomUUID } from 'node:crypto';
import type { StickerAction } from '@/features/map/constants/stickers';
import type { Database } from '../kernel/database';
import { Code, Refusal } from '../kernel/refusal';

/** What everybody holds of each tag to begin with. */
const FIRST = 10;
const ADS_A_DAY = 20;
const DAY = 24 * 60 * 60 * 1000;

export interface StickerRow {
  id: string;
  owner_id: string;
  sticker_id: string;
  action: StickerAction;
  /** Below zero for tags that were used. */
  quantity: number;
  /** The map post that used it. */
  post_id: string | null;
  /** Of an ad that was watched, so that a repeated request earns nothing more. */
  receipt: string | null;
  created_at: number;
}

export const heldQuantity = (db: Database, uid: string, stickerId: string): number =>
  FIRST +
  (db.one<{ sum: number | null }>(
    'SELECT sum(quantity) AS sum FROM sticker_history WHERE owner_id = ? AND sticker_id = ?',
    uid,
    stickerId,
  )?.sum ?? 0);

function record(
  db: Database,
  entry: Pick<StickerRow, 'owner_id' | 'sticker_id' | 'action' | 'quantity'> & Partial<StickerRow>,
): StickerRow {
  const row = { id: randomUUID(), post_id: null, receipt: null, created_at: Date.now(), ...entry };
  db.put('sticker_history', row);
  return row;
}

/** A map post uses up one of each tag that it carries. */
export function spendStickers(db: Database, uid: string, stickerIds: readonly string[], postId: string): void {
  for (const sticker_id of new Set(stickerIds)) {
    if (heldQuantity(db, uid, sticker_id) < 1) throw new Refusal(Code.PRECONDITION_FAILED, 'sticker_missing');
    record(db, { owner_id: uid, sticker_id, action: 'USED', quantity: -1, post_id: postId });
  }
}

/** One tag for an ad that was watched. */
export function earnSticker(db: Database, uid: string, sticker_id: string, receipt: string): StickerRow {
  const known = db.one<StickerRow>('SELECT * FROM sticker_history WHERE receipt = ?', receipt);
  if (known) return known;
  const earned = db.one<{ count: number }>(
    'SELECT count(*) AS count FROM sticker_history WHERE owner_id = ? AND receipt IS NOT NULL AND created_at > ?',
    uid,
    Date.now() - DAY,
  );
  if (earned && earned.count >= ADS_A_DAY) throw new Refusal(Code.TOO_MANY, 'sticker_limit');
  return record(db, { owner_id: uid, sticker_id, action: 'EARN_FROM_WATCH_ADS', quantity: 1, receipt });
}

export const stickerTables = `
CREATE TABLE IF NOT EXISTS sticker_history (
  id TEXT PRIMARY KEY,
  owner_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  sticker_id TEXT NOT NULL,
  action TEXT NOT NULL,
  -- Below zero for tags that were used.
  quantity INTEGER NOT NULL,
  post_id TEXT,
  receipt TEXT UNIQUE,
  created_at INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS sticker_history_by_owner ON sticker_history (owner_id, created_at);
`;
