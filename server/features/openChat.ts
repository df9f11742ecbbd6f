import { randomUUID } from 'node:crypto';
import type {
  AnonymousProfile,
  AnonymousProfileAnswer,
  AnonymousProfileListAnswer,
} from '@/core/network/answers/anonymousProfiles';
import type { GroupRecord, OpenChatInfo, OpenChatsAnswer } from '@/core/network/answers/groups';
import { forGuests, forMembers, type Call, type Routes } from '../kernel/calls';
import { fromJson } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { optionalNumber, optionalText, page, place, text, type Body } from '../kernel/reading';
import { badRequest, forbidden } from '../kernel/refusal';
import { touchGroup } from './chats';
import { distanceKm } from './distance';
import { groupRecords, type GroupRow } from './groupRecords';
import { requirePerson } from './people';

const openChats = (call: Call): GroupRow[] =>
  call.db.all<GroupRow>(
    `SELECT groups.*, (SELECT count(*) FROM members WHERE group_id = groups.id AND is_active = 1) size
       FROM groups WHERE group_type = 'OPEN_CHAT' AND status = 'ACTIVE' ORDER BY size DESC, created_at DESC`,
  );

const asList = (value: unknown): string[] =>
  (Array.isArray(value) ? value : [value]).flatMap(entry => optionalText(entry) || []);

/** Liveliest first; by name, topic and country, and with a place, nearest first. */
function search(body: Body, call: Call): OpenChatsAnswer {
  const keyword = (optionalText(body.keyword ?? body.text_search) ?? '').toLowerCase();
  const [topics, countries] = [asList(body.topic ?? body.topics), asList(body.country ?? body.countries)];
  const centre = place(body.latitude, body.longitude);
  const within = optionalNumber(body.distance ?? body.radius) ?? Infinity;
  const found = openChats(call).flatMap(group => {
    const info = fromJson<OpenChatInfo>(group.info, {});
    const isWanted =
      `${group.name} ${info.description ?? ''}`.toLowerCase().includes(keyword) &&
      (topics.length === 0 || topics.includes(info.topic ?? '')) &&
      (countries.length === 0 || countries.includes(info.country ?? ''));
    const away = awayFrom(group, centre);
    return isWanted && (away ?? 0) <= within ? [{ group, away }] : [];
  });
  if (centre) found.sort((one, other) => (one.away ?? Infinity) - (other.away ?? Infinity));
  const { limit, offset } = page(body);
  return { groups: shown(call, found.slice(offset, offset + limit)), total: found.length };
}

const awayFrom = (group: GroupRow, centre: ReturnType<typeof place>): number | undefined =>
  centre && group.latitude !== null && group.longitude !== null
    ? distanceKm(centre, { latitude: group.latitude, longitude: group.longitude })
    : undefined;

function shown(call: Call, found: { group: GroupRow; away?: number }[]): GroupRecord[] {
  const records = groupRecords(
    call.db,
    found.map(({ group }) => group),
    call.me,
  );
  return records.map((record, i) => {
    const away = found[i]?.away;
    return away === undefined ? record : Object.assign(record, { distance: { distanceKm: away } });
  });
}

function onMap(body: Body, call: Call): OpenChatsAnswer {
  const centre = place(body.latitude, body.longitude);
  if (!centre) throw badRequest();
  const within = optionalNumber(body.radius) ?? 10;
  const found = openChats(call).flatMap(group => {
    const away = awayFrom(group, centre);
    return away !== undefined && away <= within ? [{ group, away }] : [];
  });
  return { groups: shown(call, found), total: found.length };
}

function mine(call: Call): OpenChatsAnswer {
  const rows = call.db.all<GroupRow>(
    `SELECT groups.* FROM groups JOIN members ON group_id = groups.id
      WHERE group_type = 'OPEN_CHAT' AND status <> 'DELETED' AND person_id = ? AND is_active = 1`,
    call.me,
  );
  return { groups: groupRecords(call.db, rows, call.me), total: rows.length };
}

function ownProfiles(call: Call): AnonymousProfile[] {
  const { id, name, avatar } = requirePerson(call.db, call.me);
  const others = call.db.all<{ id: string; name: string; avatar: string }>(
    'SELECT id, name, avatar FROM anonymous_profiles WHERE person_id = ? ORDER BY rowid',
    call.me,
  );
  return [
    { id, uid: id, name, avatar, is_default: true },
    ...others.map(profile => Object.assign(profile, { uid: id, is_default: false })),
  ];
}

function requireProfile(call: Call, id: string): AnonymousProfileAnswer {
  const profile = ownProfiles(call).find(own => own.id === id);
  if (!profile) throw forbidden('of_another');
  return { profile_anonymous: profile };
}

function updateProfile(body: Body, call: Call): AnonymousProfileAnswer {
  const id = text(body.id);
  requireProfile(call, id);
  const avatar = optionalText(body.avatar, 1000);
  const change = { name: text(body.name, 100), ...(avatar === undefined ? {} : { avatar }) };
  call.db.update('anonymous_profiles', change, 'id = ?', id);
  const used = call.db.all<{ group_id: string }>('SELECT group_id FROM members WHERE profile_id = ?', id);
  for (const { group_id } of used) touchGroup(call, group_id);
  return requireProfile(call, id);
}

const openChatRoutes: Routes = {
  'group/my-open-chat-groups': forMembers((_, call) => mine(call)),
  'group/popular-open-chat': forGuests(search),
  'group/group-on-map': forGuests(onMap),
};

const anonymousProfileRoutes: Routes = {
  'profile-anonymous/get-list-profile-anonymous': forMembers((_, call): AnonymousProfileListAnswer => ({
    profile_anonymous_list: ownProfiles(call),
  })),
  'profile-anonymous/get-profile-anonymous-detail': forMembers((body, call) => requireProfile(call, text(body.id))),
  'profile-anonymous/create': forMembers((body, call) => {
    const id = randomUUID();
    const avatar = optionalText(body.avatar, 1000) ?? '';
    call.db.put('anonymous_profiles', { id, person_id: call.me, name: text(body.name, 100), avatar });
    return requireProfile(call, id);
  }),
  'profile-anonymous/update': forMembers(updateProfile),
};

const tables = `
CREATE TABLE IF NOT EXISTS anonymous_profiles (
  id TEXT PRIMARY KEY,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  name TEXT NOT NULL,
  avatar TEXT NOT NULL
);
`;

export const openChatFeature: Feature = { tables, routes: { chat: openChatRoutes, social: anonymousProfileRoutes } };
