import type { MessageRecord } from '@/core/network/answers/messages';
import { readersOf } from '@server/features/chats';
import type { MessageRow } from '@server/features/messageRecords';
import type { Backend } from '@server/kernel/calls';

export interface MessagePush {
  event: 'NewMessage' | 'UpdatedMessage';
  message: MessageRecord;
  /** Each reader gets a hidden message in a form of their own. */
  onlyFor?: string;
}

/** Stands between the server and its sockets, to repeat and reorder what it pushes about messages. */
export class Pushes {
  /** All so far, including those that are held back. */
  readonly told: MessagePush[] = [];
  private held: MessagePush[] = [];
  private holdsNext = false;
  private readonly tell: Backend['live']['tell'];

  constructor(private readonly backend: Backend) {
    const { live } = backend;
    this.tell = live.tell.bind(live);
    live.tell = (people, event, payload) => {
      const isAboutMessage = event === 'NewMessage' || event === 'UpdatedMessage';
      // What nobody got, since each reader has a form of their own, can't come again.
      if (!isAboutMessage || people.length === 0) return this.tell(people, event, payload);
      const push = { event, message: payload, onlyFor: typeof people === 'string' ? people : undefined } as MessagePush;
      this.told.push(push);
      if (this.holdsNext) this.held.push(push);
      else this.tell(people, event, payload);
      this.holdsNext = false;
    };
  }

  /** Releases the push that was held back, which others have overtaken by now, and holds back the next one. */
  reorder(): void {
    this.release();
    this.holdsNext = true;
  }

  release(): void {
    const { held } = this;
    [this.held, this.holdsNext] = [[], false];
    for (const push of held) this.send(push);
  }

  /** Sends the message as it was then, to those who may read it now. */
  send({ event, message, onlyFor }: MessagePush): void {
    const { backend } = this;
    const row = backend.db.one<MessageRow>('SELECT * FROM messages WHERE id = ?', message.id);
    if (!row) return;
    const readers = readersOf(backend.db, row).filter(id => !onlyFor || id === onlyFor);
    backend.write(() => this.tell(readers, event, message));
  }

  /** The protocol's other way to announce a recall, which names the message by chat and number only. */
  announceRecall(row: MessageRow): void {
    const { backend } = this;
    const data = { group: { id: row.group_id }, message_id: row.message_id };
    backend.write(() =>
      this.tell(readersOf(backend.db, row), 'GroupNewHistoryNoLog', { action: 'GROUP_RECALL_MESSAGE', data }),
    );
  }
}
