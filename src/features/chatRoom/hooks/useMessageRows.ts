/*
 * Joins the loaded messages, the quoted ones stored outside them and the last-read position into
 * rows. The quotes come from a live query on the local database, so the rows are built anew when a
 * quoted message changes there.
 */
import { eq, inArray } from 'drizzle-orm';
import { useState } from 'react';
import { database } from '@/core/storage/database/database';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { messageSchema } from '@/core/storage/tables/messages';
import { withCreators } from '@/features/chat/data/members/observePeople';
import { useChatMessage, useChatStatic, useChatUI, type ChatUI } from '@/features/chat/hooks/useChatContext';
import { findQuotedElsewhere, toRows } from '../functions/messageRows';

function observeNumbers(groupId: string, numbers: number[]) {
  const { group_id, message_id } = messageSchema;
  return withCreators(database.query(messageSchema, eq(group_id, groupId), inArray(message_id, numbers)).observe());
}

const lastReadOf = ({ needCheckUnreadSection, previousLastSeen }: ChatUI) =>
  needCheckUnreadSection.current ? previousLastSeen.current : undefined;

/** The list's rows. One query serves all quotes of messages that lie above the loaded ones. */
export function useMessageRows() {
  const { groupId } = useChatStatic();
  const { messages } = useChatMessage();
  const ui = useChatUI();
  // Read once, on the first render: later changes to these refs don't move the position while the
  // room stays mounted.
  const [lastRead] = useState(() => lastReadOf(ui));

  const numbers = findQuotedElsewhere(messages);
  const query = { key: numbers.join(), listKey: groupId, observe: () => observeNumbers(groupId, numbers) };
  // Without such quotes no query is made. Quotes 12 and 15 give the key "12,15".
  const quoted = useLiveQuery(numbers.length > 0 ? query : undefined);
  return toRows(messages, quoted ?? [], lastRead);
}
