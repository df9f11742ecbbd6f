import type { MessageRecord } from '@/core/network/answers/messages';
import { update, type Operation } from '@/core/storage/database/operations';
import { codecOf } from '@/core/storage/database/tableCodec';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema, type MessageModel } from '@/core/storage/tables/messages';
import { isEarlierVersion } from '../../functions/messageVersions';

/** The fields of a message that can change after it was delivered. */
const changeable = (message: MessageModel | Partial<MessageRecord>) => ({
  content: message.content,
  reactions: message.reactions,
  updated_at: message.updated_at,
  is_edited: !!message.is_edited,
  is_recalled: !!message.is_recalled,
  is_hide: !!message.is_hide,
});

/**
 * The chat list previews a copy of each chat's newest message (`latest_message`). This brings the copies up to date with
 * the message rows, so that edited, hidden or recalled text doesn't stay readable there. After writing messages, pass
 * their ids as `written`: only these rows are looked at, and they also win when neither version is provably later.
 */
export function renewPreviews(groupIds: readonly string[], written?: ReadonlySet<string>): Operation {
  return async (transaction, newId) => {
    const groups = await transaction.read(codecOf(groupSchema), groupIds);
    const previews = new Map(groups.map(({ row }) => [row.latest_message.id, row.latest_message]));
    const ids = [...previews.keys()].filter((id): id is string => !!id && (!written || written.has(id)));
    if (ids.length === 0) return;

    for (const { row } of await transaction.read(codecOf(messageSchema), ids)) {
      const preview = previews.get(row.id)!;
      const isRowNewer = written ? !isEarlierVersion(row, preview) : isEarlierVersion(preview, row);
      if (!isRowNewer || JSON.stringify(changeable(row)) === JSON.stringify(changeable(preview))) continue;
      const renewed = { ...preview, ...changeable(row), changed_at: row.changed_at?.toISOString() };
      await update(groupSchema, row.group_id ?? '', group => {
        group.latest_message = renewed as Partial<MessageRecord>;
      })(transaction, newId);
    }
  };
}
