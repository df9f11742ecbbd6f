import type { MessageReactions } from '@/core/network/answers/messages';

/** A person may give several reactions to a message, each once; `last_react` tells the latest. */
export function addReaction(
  given: Partial<MessageReactions> | null | undefined,
  userId: string,
  reaction: string,
): MessageReactions {
  const users = given?.reactions?.[reaction] ?? [];
  return {
    ...given,
    reactions: { ...given?.reactions, [reaction]: users.includes(userId) ? users : [...users, userId] },
    last_react: { ...given?.last_react, [userId]: reaction },
  };
}
