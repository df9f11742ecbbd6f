import type { Client } from '@tests/helpers/client';

/** A message as everybody must see it. */
interface Seen {
  id: string;
  message_id: number;
  creator_id: string | null;
  type: string | null;
  content: object;
  is_edited: boolean | null;
  is_recalled: boolean | null;
  reactions: object;
}

const seen = ({ id, message_id, creator_id, type, content, is_edited, is_recalled, reactions }: Seen): Seen => ({
  id,
  message_id,
  creator_id,
  type,
  content,
  is_edited,
  is_recalled,
  reactions,
});

interface Chat {
  isMuted: boolean;
  isLocked: boolean;
  newest: number | null;
  read: number | null;
  badge: number;
  preview: string | undefined;
  messages?: Seen[];
}
export type Chats = Record<string, Chat>;

/** What messages without their chat belong to. */
const unknown: Chat = { isMuted: false, isLocked: false, newest: null, read: null, badge: 0, preview: undefined };

/** What the server says that this person has. */
export async function chatsOnServer({ app }: Client): Promise<Chats> {
  const { groups } = await app.chatApi.fetchGroups({});
  const chats = groups.map(async group => {
    const { messages } = await app.chatApi.fetchMessages({ group_id: group.id });
    const chat: Chat = {
      isMuted: !!group.settings.mute_until,
      isLocked: group.is_lock,
      newest: group.current_message_id,
      read: group.latest_seen,
      badge: messages.filter(({ message_id }) => message_id > group.latest_seen).length,
      preview: group.latest_message?.id,
      messages: messages.map(seen),
    };
    return [group.id, chat] as const;
  });
  return Object.fromEntries(await Promise.all(chats));
}

/** What stands in the device's database, also what nobody would see there. */
export async function chatsOnDevice({ app }: Client): Promise<Chats> {
  const groups = await app.databaseChatStore.getGroups().fetch();
  const messages = await app.database.query(app.messageSchema).fetch();
  const chats: Chats = Object.fromEntries(
    groups.map(group => [
      group.id,
      {
        isMuted: !!group.settings.mute_until,
        isLocked: !!group.is_lock,
        newest: group.current_message_id,
        read: group.latest_seen,
        badge: app.getBadgeCountOfGroupList([group]),
        preview: group.latest_message.id,
        messages: [],
      },
    ]),
  );
  for (const message of [...messages].sort(app.byMessageOrder)) {
    const chat = (chats[message.group_id ?? ''] ??= { ...unknown });
    (chat.messages ??= []).push(seen(message));
  }
  return chats;
}

/** The chats between two others that this device's database knows of, in whatever table. */
export async function chatsOfOthers({ app, person }: Client): Promise<string[]> {
  const found = new Set<string>();
  for (const table of app.schema.tables) {
    const rows = JSON.stringify(await app.database.query(table).fetch());
    for (const [pair] of rows.matchAll(/[\w-]{36}&[\w-]{36}/g)) if (!pair.includes(person.uid)) found.add(pair);
  }
  return [...found];
}

/** How far a person has read on another device is told with the next list of chats. */
export function forgetReading(chats: Chats): Chats {
  return Object.fromEntries(Object.entries(chats).map(([id, chat]) => [id, { ...chat, read: 0, badge: 0 }]));
}

/** Whoever comes back to a chat begins anew, yet a device that heard nothing of it keeps what it has. */
export function dropFormer(held: Chat | undefined, onServer: Chat | undefined) {
  const first = onServer?.messages?.[0]?.message_id ?? Infinity;
  if (held) held.messages = held.messages?.filter(({ message_id }) => message_id >= first);
}
