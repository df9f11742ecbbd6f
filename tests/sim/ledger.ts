import type { MessageRow } from '@server/features/messageRecords';
import { fromJson, groupBy, type Database } from '@server/kernel/database';
import type { Client } from '@tests/helpers/client';

export interface Written {
  /** Of its temporary row. */
  id: string;
  text: string;
  device: Client;
  uid: string;
  groupId: string;
  /** The person has taken it back, or has signed out before it went out. */
  mayBeMissing?: boolean;
  /** Its copy was changed or deleted before the device had seen it. Only a server can recognise the repeat then. */
  mayBeDoubled?: boolean;
  /** The person was told that it is gone. */
  isTakenBack?: boolean;
}

/** The text as it was first written: edits only add to it. */
export const firstText = (content: { message?: string | null }) => content.message?.split(',')[0];

const textOf = (row: MessageRow) => firstText(fromJson(row.content, {}));

/** What people have written and taken back, to hold against what the server has. A copy is known by its text. */
export class Ledger {
  readonly written: Written[] = [];
  /** Numbered messages whose writers were told that they are gone. */
  readonly recalled: { groupId: string; number: number }[] = [];
  /** What the server has deleted for good. */
  readonly deleted: MessageRow[] = [];
  private readonly leavers = new Set<string>();

  constructor(
    private readonly db: Database,
    private readonly isPlain: boolean,
  ) {}

  noteLeaving = (uid: string, groupId: string) => void this.leavers.add(`${uid} ${groupId}`);

  /** If only for a moment. What was said before is out of their reach, though an offline device may still hold it. */
  hasLeft = (uid: string, groupId: string) => this.leavers.has(`${uid} ${groupId}`);

  private rows = () => this.db.all<MessageRow>(`SELECT * FROM messages WHERE type = 'TEXT'`);

  /** Texts that the server has less or more often than they were written. */
  findLostAndDoubled(): string[] {
    const copies = groupBy([...this.rows(), ...this.deleted], textOf);
    return [...groupBy(this.written, ({ text }) => text)].flatMap(([text, all]) => {
      const hasLeft = this.hasLeft(all[0]!.uid, all[0]!.groupId);
      const least = hasLeft ? 0 : all.filter(({ mayBeMissing }) => !mayBeMissing).length;
      const mayBeDoubled = all.some(one => one.mayBeDoubled) || (hasLeft && this.isPlain);
      const count = copies.get(text)?.length ?? 0;
      return count >= least && (count <= all.length || mayBeDoubled) ? [] : `${count} of ${all.length} "${text}"`;
    });
  }

  /** Messages that can still be read, though their writers were told that they are gone. */
  findStillReadable(): string[] {
    const readable = this.rows().filter(row => row.is_recalled === 0);
    const byNumber = readable.filter(row =>
      this.recalled.some(({ groupId, number }) => groupId === row.group_id && number === row.message_id),
    );
    const byRow = [...groupBy(this.written, ({ text }) => text)].filter(([text, all]) => {
      const kept = all.filter(({ isTakenBack }) => !isTakenBack).length;
      const isOutOfReach = all.some(one => one.mayBeDoubled || this.hasLeft(one.uid, one.groupId));
      return kept < all.length && !isOutOfReach && readable.filter(row => textOf(row) === text).length > kept;
    });
    return [...byNumber.map(row => row.content), ...byRow.map(([text]) => text)];
  }
}
