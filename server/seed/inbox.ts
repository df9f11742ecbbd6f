import { randomUUID } from 'node:crypto';
import type { PushData } from '@/core/network/answers/notifications';
import type { Backend } from '../kernel/calls';
import { asJson } from '../kernel/database';
import { say } from '../kernel/texts';
import { personByKey } from './people';

const HOUR = 60 * 60 * 1000;

const fromFriends = [
  { to: 'emma', from: 'minji', type: 'FRIEND_KNOCK', words: 'friend_knocked', hours: 3, is_read: 0 },
  { to: 'emma', from: 'seojun', type: 'FRIEND_REQUEST', words: 'friend_asked', hours: 20, is_read: 0 },
  { to: 'emma', from: 'kenji', type: 'FRIEND_ACCEPT', words: 'friend_accepted', hours: 744, is_read: 1 },
  { to: 'minji', from: 'emma', type: 'FRIEND_KNOCK', words: 'friend_knocked', hours: 5, is_read: 0 },
  { to: 'minji', from: 'tuan', type: 'FRIEND_REQUEST', words: 'friend_asked', hours: 50, is_read: 1 },
  { to: 'linh', from: 'mai', type: 'FRIEND_KNOCK', words: 'friend_knocked', hours: 9, is_read: 0 },
] as const;

/** So many of the newest comments on somebody's map posts stand in their list. */
const COMMENTS = 6;

interface Comment {
  reader: string;
  language: string;
  writer_id: string;
  writer: string;
  avatar: string;
  content: string;
  post_id: string;
  created_at: number;
}

const supportRequests = [
  { title: 'Moving to a new phone', content: 'Will my chats come along?', hours: 30, repliedHours: 26 },
  { title: 'An idea for the planner', content: 'A week view would be lovely.', hours: 8 },
];

/** Entries of the notification list, and Emma's questions to the support staff. */
export function plantInbox({ db }: Backend): void {
  const ago = (hours: number) => Date.now() - hours * HOUR;
  /** All have been seen, so that a demo begins without a badge. */
  function plant(
    entry: { person_id: string; title: string; body: string; is_read: number; created_at: number },
    data: PushData,
    authorId: string,
  ) {
    const id = randomUUID();
    db.put('notifications', { ...entry, id, data: asJson({ ...data, noti_key: id }), is_seen: 1 });
    db.put('notification_authors', { notification_id: id, person_id: authorId });
  }

  for (const { to, from, type, words, hours, is_read } of fromFriends) {
    const [reader, sender] = [personByKey(to), personByKey(from)];
    plant(
      { person_id: reader.id, title: sender.name, body: say(words, reader.language), is_read, created_at: ago(hours) },
      { type, from_user: asJson({ id: sender.id }), thumbnail: `${from}.svg` },
      sender.id,
    );
  }

  const comments = db.all<Comment>(
    `SELECT * FROM (
      SELECT post.creator_id reader, owner.target_language language, person.id writer_id, person.name writer,
        person.avatar, comment.content, comment.post_id, comment.created_at,
        row_number() OVER (PARTITION BY post.creator_id ORDER BY comment.created_at DESC) place
      FROM map_comments comment
      JOIN map_posts post ON post.id = comment.post_id
      JOIN people person ON person.id = comment.creator_id
      JOIN people owner ON owner.id = post.creator_id
      WHERE comment.creator_id <> post.creator_id
    ) WHERE place <= ?`,
    COMMENTS,
  );
  for (const { reader, language, writer_id, writer, avatar, content, post_id, created_at } of comments) {
    const body = `${say('push_post_commented', language)}\n${content}`;
    plant(
      { person_id: reader, title: writer, body, is_read: 1, created_at },
      { type: 'COMMENT_POST_AUTHOR', post: asJson({ id: post_id }), thumbnail: avatar },
      writer_id,
    );
  }

  for (const { hours, repliedHours, ...request } of supportRequests) {
    const times = { created_at: ago(hours), replied_at: repliedHours ? ago(repliedHours) : null };
    db.put('support_requests', { id: randomUUID(), person_id: personByKey('emma').id, ...request, ...times });
  }
}
