import type { MessageRecord } from '@/core/network/answers/messages';
import type { Backend } from '../kernel/calls';
import { asJson } from '../kernel/database';
import { say } from '../kernel/texts';
import { membersOf, type GroupRow, type MemberRow } from './groupRecords';
import { push, settingsOf, withPushDevice } from './notifications';
import { nameFor, requirePerson } from './people';
import { reachable } from './reach';

/** Push services limit the size of a message. */
const LONGEST_PREVIEW = 500;

const aboutChat = (type: string, { id }: GroupRow) => ({ type, group: asJson({ id }), group_id: id });

const isMuted = ({ mute_until }: MemberRow) => mute_until === -1 || (mute_until ?? 0) > Date.now();

function membersWithDevice({ db }: Backend, group: GroupRow, people: string[]): MemberRow[] {
  const listening = new Set(withPushDevice(db, people));
  if (listening.size === 0) return [];
  return membersOf(db, [group.id]).filter(member => listening.has(member.person_id));
}

/**
 * People who have muted the chat hear nothing of it, unless they are named. Who wrote and what is told only to those who
 * have asked for it. A notification is read without the PIN, so it never tells what was said in a locked chat.
 */
export function pushNewMessage(backend: Backend, group: GroupRow, message: MessageRecord, readers: string[]): void {
  const { id = '', name = '', is_default } = message.creator ?? {};
  const said = message.is_hide
    ? ''
    : Array.from(message.content?.message ?? '')
        .slice(0, LONGEST_PREVIEW)
        .join('');
  const folder =
    group.group_type === 'SUPPORT_FOLDER'
      ? backend.db.one<{ name: string }>('SELECT name FROM folders WHERE id = ?', group.parent_id)
      : undefined;
  const heard = reachable(backend.db, message.creator_id ?? '', readers);
  for (const member of membersWithDevice(backend, group, heard)) {
    if (isMuted(member) && !message.mentions?.includes(member.profile_id ?? member.person_id)) continue;
    const person = requirePerson(backend.db, member.person_id);
    // To a customer, whoever answers is the shop.
    const shop = member.is_staff ? undefined : folder?.name;
    const writer = is_default === false ? name : nameFor(person.id, { id, name: name ?? '' }, backend.db);
    // The app shows the switch as off until the person has touched it.
    const showsMore = settingsOf(person).accept_preview_message === true;
    const preview = showsMore && !member.is_lock && said && (group.name && !shop ? `${writer}: ${said}` : said);
    const body = preview || say('push_new_message', person.target_language);
    const title = group.name || (showsMore && (shop ?? writer)) || 'VemoChat';
    const about = { ...aboutChat('NEW_MESSAGE', group), message_id: String(message.message_id) };
    push(backend, [person.id], title, body, about);
  }
}

export function pushAddedToChat(backend: Backend, group: GroupRow, added: string[]): void {
  for (const { person_id } of membersWithDevice(backend, group, added)) {
    const words = say('push_added_to_chat', requirePerson(backend.db, person_id).target_language);
    push(backend, [person_id], group.name || 'VemoChat', words, aboutChat('GROUP_ADDED_MEMBERS', group));
  }
}
