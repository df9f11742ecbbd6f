import { randomUUID } from 'node:crypto';
import type { Backend } from '../kernel/calls';
import { asJson } from '../kernel/database';
import { say } from '../kernel/texts';
import { personByKey } from './people';

const HOUR = 60 * 60 * 1000;

/** All have been seen, so that a demo begins without a badge. */
const notifications = [
  { to: 'emma', from: 'minji', type: 'FRIEND_KNOCK', words: 'friend_knocked', hours: 3, is_read: 0 },
  { to: 'emma', from: 'daniel', type: 'FRIEND_ACCEPT', words: 'friend_accepted', hours: 700, is_read: 1 },
  { to: 'minji', from: 'emma', type: 'FRIEND_KNOCK', words: 'friend_knocked', hours: 5, is_read: 0 },
] as const;

const supportRequests = [
  { title: 'Moving to a new phone', content: 'Will my chats come along?', hours: 30, repliedHours: 26 },
  { title: 'An idea for the planner', content: 'A week view would be lovely.', hours: 8 },
];

/** Entries of the notification list, and Emma's questions to the support staff. */
export function plantInbox({ db }: Backend): void {
  const ago = (hours: number) => Date.now() - hours * HOUR;
  for (const { to, from, type, words, hours, is_read } of notifications) {
    const [id, reader, sender] = [randomUUID(), personByKey(to), personByKey(from)];
    const data = { type, noti_key: id, from_user: asJson({ id: sender.id }), thumbnail: `${from}.svg` };
    db.put('notifications', {
      id,
      person_id: reader.id,
      title: sender.name,
      body: say(words, reader.language),
      data: asJson(data),
      is_seen: 1,
      is_read,
      created_at: ago(hours),
    });
  }
  for (const { hours, repliedHours, ...request } of supportRequests) {
    const times = { created_at: ago(hours), replied_at: repliedHours ? ago(repliedHours) : null };
    db.put('support_requests', { id: randomUUID(), person_id: personByKey('emma').id, ...request, ...times });
  }
}
