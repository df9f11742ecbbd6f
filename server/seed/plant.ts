import { randomUUID } from 'node:crypto';
import type { UploadedFile } from '@/core/network/answers/files';
import { addGroup, addMember, addMessage, type NewMessage } from '../features/chats';
import { becomeFriendsAtOnce } from '../features/friends';
import { memoFolderId } from '../features/groups';
import { addPerson, newSalt } from '../features/newPerson';
import { personalGroupId } from '../features/people';
import { createPassword, sha256 } from '../kernel/accounts';
import type { Backend } from '../kernel/calls';
import { asJson } from '../kernel/database';
import { plantAddresses } from './addresses';
import { plantAlbums } from './albums';
import { plantBankAccounts } from './bankAccounts';
import { plantBoards } from './boards';
import { plantBonds } from './bonds';
import { plantBusinessCards } from './businessCards';
import { demoPassword } from './demo';
import { plantEveryMessage } from './everyMessage';
import { plantBakery } from './folders';
import { demoFolder, demoGroups, demoMemos } from './groups';
import { plantGuests } from './guests';
import { plantInbox } from './inbox';
import { plantMapPosts } from './mapPosts';
import { plantOpenChats } from './openChats';
import { circles, demoPeople, personByKey } from './people';
import { plantPlans } from './plans';
import { readScript, type Line } from './script';
import { plantShoppingMall } from './shoppingMall';
import { plantShops } from './shops';
import { talks } from './talks';
import { plantWallet } from './wallet';

const DAY = 24 * 60 * 60 * 1000;
/** What has been said since then is still unread by those who haven't answered. */
const FRESH = 6 * 60 * 60 * 1000;

const idOf = (key: string) => personByKey(key).id;

/** Fills an empty database with people who know each other, and with what they have been saying. */
export function plantSeed(backend: Backend): void {
  plantPeople(backend);
  const groups = plantGroups(backend);
  plantBoards(backend, groups);
  plantEveryMessage(backend, groups);
  for (const { where, script } of talks) {
    const groupId = groups.get(where) ?? openPersonal(backend, where.split(' '));
    plantTalk(backend, groupId, readScript(script, Date.now()));
  }
  plantAlbums(backend, groups);
  plantOpenChats(backend);
  plantBakery(backend);
  plantMemos(backend);
  plantGuests(backend);
  plantMapPosts(backend);
  plantInbox(backend);
  plantShops(backend);
  plantShoppingMall(backend);
  plantBusinessCards(backend);
  plantPlans(backend);
  plantAddresses(backend);
  plantWallet(backend);
  plantBankAccounts(backend);
}

function plantPeople(backend: Backend): void {
  for (const { key, phone, language, ...person } of demoPeople) {
    const salt = newSalt();
    addPerson(backend.db, {
      ...person,
      phone,
      email: `${key}@vemochat.example`,
      latitude: person.latitude ?? null,
      longitude: person.longitude ?? null,
      avatar: `${key}.svg`,
      // English alone would mean the United States.
      country: phone.startsWith('61') ? 'au' : language,
      target_language: language,
      salt,
      password: sha256(createPassword(demoPassword, salt)),
    });
  }
  for (const circle of circles) {
    circle.forEach((one, i) => {
      for (const other of circle.slice(i + 1)) becomeFriendsAtOnce(backend, idOf(one), idOf(other));
    });
  }
  plantBonds(backend);
}

function plantGroups(backend: Backend): Map<string, string> {
  const { members: staff, suggestions, ...folder } = demoFolder;
  const period = { created_at: Date.now() - 20 * DAY, expired_at: Date.now() + 40 * DAY };
  backend.db.put('folders', { ...folder, ...period, suggestions: asJson(suggestions) });
  staff.forEach((key, i) => {
    const role = i === 0 ? 'OWNER' : 'MEMBER';
    backend.db.put('folder_members', { folder_id: folder.id, person_id: idOf(key), role });
  });
  const planted = demoGroups.map(({ key, kind, name, avatar = '', members, staff: answering = [], info }) => {
    const id = addGroup(backend, {
      group_type: kind,
      name,
      avatar,
      info: asJson(info ?? {}),
      parent_id: kind === 'SUPPORT_FOLDER' ? folder.id : null,
      created_at: Date.now() - 30 * DAY,
    });
    members.forEach((member, i) => addMember(backend, id, idOf(member), { role: i === 0 ? 'OWNER' : 'MEMBER' }));
    for (const member of answering) addMember(backend, id, idOf(member), { is_staff: 1 });
    return [key, id] as const;
  });
  backend.db.run(`UPDATE members SET is_staff = 1 WHERE role = 'OWNER'
    AND group_id IN (SELECT id FROM groups WHERE group_type = 'OPEN_CHAT')`);
  return new Map(planted);
}

function openPersonal(backend: Backend, keys: string[]): string {
  const [one = '', other = one] = keys.map(idOf);
  const id = addGroup(backend, { id: personalGroupId(one, other), group_type: one === other ? 'MYSELF' : 'PERSONAL' });
  for (const person of new Set([one, other])) addMember(backend, id, person, one === other ? { role: 'OWNER' } : {});
  return id;
}

const kinds: Record<string, string> = { svg: 'image/svg+xml', pdf: 'application/pdf' };

function fileRecord(name: string): UploadedFile {
  const ending = name.split('.').pop() ?? '';
  const file = { id: randomUUID(), url: name, origin_name: name, search_text: name, size: 1000 };
  return { ...file, file_type: kinds[ending] ?? '', ...(ending === 'svg' ? { ratio: 133 } : {}) };
}

function contentOf(line: Line): Pick<NewMessage, 'type' | 'content'> {
  if (line.files.length === 0) return { type: 'TEXT', content: { message: line.text, webContent: line.link } };
  const isDocument = line.files.some(name => !name.endsWith('.svg'));
  return { type: isDocument ? 'DOCUMENT' : 'MEDIA', content: { files: line.files.map(fileRecord) } };
}

/** Somebody who has read the chat says something there, at a time that has passed. */
function sayAt(backend: Backend, message: NewMessage, at: number) {
  const row = addMessage(backend, message);
  const read = { latest_seen: row.message_id, latest_received: row.message_id };
  backend.db.update('members', read, 'group_id = ? AND person_id = ?', row.group_id, row.author_id);
  backend.db.update('messages', { created_at: at, delivered_at: at, changed_at: at }, 'id = ?', row.id);
  return row;
}

function plantTalk(backend: Backend, groupId: string, lines: Line[]): void {
  const numbers: number[] = [];
  let read = 0;
  for (const line of lines) {
    const { type, content } = contentOf(line);
    if (line.answers !== undefined) content.quoteId = numbers.at(-line.answers);
    const row = sayAt(backend, { groupId, authorId: idOf(line.by), type, content }, line.at);
    numbers.push(row.message_id);
    if (line.at < Date.now() - FRESH) read = row.message_id;
    for (const { reaction, from } of line.reactions) {
      for (const key of from) {
        backend.db.put('reactions', { message: row.id, person_id: idOf(key), reaction, at: line.at });
      }
    }
  }
  const marks = 'latest_seen = max(latest_seen, ?1), latest_received = max(latest_received, ?1)';
  backend.db.run(`UPDATE members SET ${marks} WHERE group_id = ?2`, read, groupId);
}

function plantMemos(backend: Backend): void {
  for (const [daysAgo, { owner, name, avatar, notes }] of demoMemos.entries()) {
    const id = idOf(owner);
    const groupId = addGroup(backend, { group_type: 'MYSELF_FOLDER', parent_id: memoFolderId(id), name, avatar });
    addMember(backend, groupId, id, { role: 'OWNER' });
    notes.forEach((message, i) => {
      const note = { groupId, authorId: id, type: 'EXTEND_MESSAGE', content: { message } };
      sayAt(backend, note, Date.now() - (daysAgo + notes.length - i) * DAY);
    });
  }
}
