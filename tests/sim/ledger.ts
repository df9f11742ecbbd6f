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
  /** It was written after the person had left its chat, or was still waiting then. It may have gone with the chat. */
  mayGoWithChat?: boolean;
  /** The person was told that it is sent. */
  isConfirmed?: boolean;
  /** How often a copy was changed or deleted before the device had seen it. Only a server can recognise the repeat then. */
  unseenChanges: number;
  /** The person was told that it is gone. */
  isTakenBack?: boolean;
}

/** The text as it was first written: edits only add to it. */
export const firstText = (content: { message?: string | null }) => content.message?.split(',')[0];

const textOf = (row: MessageRow) => firstText(fromJson(row.content, {}));

const mustArrive = ({ mayBeMissing, mayGoWithChat, isConfirmed }: Written) =>
  !mayBeMissing && (!mayGoWithChat || isConfirmed);

const unseenChanges = (all: readonly Written[]) => all.reduce((sum, one) => sum + one.unseenChanges, 0);

/** What people have written and taken back, to hold against what the server has. A copy is known by its text. */
export class Ledger {
  readonly written: Written[] = [];
  /** Numbered messages whose writers were told that they are gone. */
  readonly recalled: { groupId: string; number: number }[] = [];
  /** What the server has deleted for good. */
  readonly deleted: MessageRow[] = [];
  /** By person and chat: the highest number that a device has reported as seen. */
  readonly viewed = new Map<string, number>();
  private readonly leavers = new Set<string>();

  constructor(
    private readonly db: Database,
    private readonly isPlain: boolean,
  ) {
    // A trigger, because only the server knows between which two messages a person left.
    db.run('CREATE TEMP TABLE leavings (person_id, group_id, after_number)');
    db.run(`CREATE TEMP TRIGGER note_leaving AFTER UPDATE ON members WHEN old.is_active AND NOT new.is_active BEGIN
      INSERT INTO leavings SELECT new.person_id, id, current_message_id FROM groups WHERE id = new.group_id;
    END`);
  }

  noteView(uid: string, groupId: string, number: number) {
    const key = `${uid} ${groupId}`;
    this.viewed.set(key, Math.max(number, this.viewed.get(key) ?? 0));
  }

  noteLeaving = (uid: string, groupId: string) => void this.leavers.add(`${uid} ${groupId}`);

  /** If only for a moment. What was said before is out of their reach, though an offline device may still hold it. */
  hasLeft = (uid: string, groupId: string) => this.leavers.has(`${uid} ${groupId}`);

  /** How often the writer has left the chat since. After the first time they can neither find nor recall the message. */
  private leavingsAfter = ({ author_id, group_id, message_id }: MessageRow) =>
    this.db.all(
      'SELECT 1 FROM leavings WHERE person_id = ? AND group_id = ? AND after_number >= ?',
      author_id,
      group_id,
      message_id,
    ).length;

  private rows = () => this.db.all<MessageRow>(`SELECT * FROM messages WHERE type = 'TEXT'`);

  /** Texts that the server has less or more often than they were written. */
  findLostAndDoubled(): string[] {
    const copiesOf = groupBy([...this.rows(), ...this.deleted], textOf);
    return [...groupBy(this.written, ({ text }) => text)].flatMap(([text, all]) => {
      const copies = copiesOf.get(text) ?? [];
      // In the plain mode a copy from before the writer left and one from after are no double that an app can avoid.
      const stays = this.isPlain ? [...groupBy(copies, this.leavingsAfter).values()] : [copies];
      const isDoubled = stays.some(({ length }) => length > all.length + unseenChanges(all));
      const isLost = copies.length < all.filter(mustArrive).length;
      return isLost || isDoubled ? `${copies.length} of ${all.length} "${text}"` : [];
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
      const inReach = readable.filter(row => textOf(row) === text && this.leavingsAfter(row) === 0);
      return kept < all.length && inReach.length > kept + unseenChanges(all);
    });
    return [...byNumber.map(row => row.content), ...byRow.map(([text]) => text)];
  }
}
