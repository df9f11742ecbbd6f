/*
 * Serves the open chat lists: a filtered search, a map view and the caller's own chats. Search and
 * map start from the same query of active open chats and drop rows in memory, carrying each
 * group's distance beside it until the records are built. The caller's own list has its own query,
 * because membership decides there, and it carries no distances. Paging applies to the search
 * alone.
 */
import type { GroupRecord, OpenChatInfo, OpenChatsAnswer } from '@/core/network/answers/groups';
import { includeText } from '@/core/utils/text';
import { forMembers, forVisitors, type Call, type Routes } from '../kernel/calls';
import { fromJson } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { optionalNumber, optionalText, page, place, type Body } from '../kernel/reading';
import { badRequest } from '../kernel/refusal';
import { distanceKm } from './distance';
import { groupRecords, type GroupRow } from './groupRecords';
import { withoutFormerMembers } from './groups';

/**
 * Size counts active members only, and equal sizes put the newest group first. Callers that don't
 * sort again keep this order.
 */
const openChats = (call: Call): GroupRow[] =>
  call.db.all<GroupRow>(
    `SELECT groups.*, (SELECT count(*) FROM members WHERE group_id = groups.id AND is_active = 1) size
       FROM groups WHERE group_type = 'OPEN_CHAT' AND status = 'ACTIVE' ORDER BY size DESC, created_at DESC`,
  );

const ALL_COUNTRIES = -1;

const asList = (value: unknown): string[] =>
  (Array.isArray(value) ? value : [value]).flatMap(entry => optionalText(entry) || []);

/** Liveliest first; by name, topic and country, and with a place, nearest first. */
function search(body: Body, call: Call): OpenChatsAnswer {
  const keyword = optionalText(body.keyword ?? body.text_search);
  const topics = asList(body.topic ?? body.topics);
  // Only a number -1 in first place lifts the country filter: [-1, 'vi'] searches everywhere.
  const isEverywhere = Array.isArray(body.countries) && body.countries[0] === ALL_COUNTRIES;
  const countries = isEverywhere ? [] : asList(body.country ?? body.countries);
  const centre = place(body.latitude, body.longitude);
  const within = optionalNumber(body.distance ?? body.radius) ?? Infinity;
  const found = openChats(call).flatMap(group => {
    const info = fromJson<OpenChatInfo>(group.info, {});
    const isWanted =
      includeText(`${group.name} ${info.description ?? ''}`, keyword) &&
      (topics.length === 0 || topics.includes(info.topic ?? '')) &&
      (countries.length === 0 || countries.includes(info.country ?? ''));
    const away = awayFrom(group, centre);
    // A group without a known distance counts as 0 km away, so it passes any radius from zero up.
    // Without a centre this keeps the radius from emptying the list.
    return isWanted && (away ?? 0) <= within ? [{ group, away }] : [];
  });
  // Two groups without a place give Infinity - Infinity, which is NaN. Sorting treats that as
  // equal and is stable, so they stay liveliest first, after those with a place.
  if (centre) found.sort((one, other) => (one.away ?? Infinity) - (other.away ?? Infinity));
  const { limit, offset } = page(body);
  // The total counts all matches, while records are built for the requested page alone.
  return { groups: shown(call, found.slice(offset, offset + limit)), total: found.length };
}

const awayFrom = (group: GroupRow, centre: ReturnType<typeof place>): number | undefined =>
  centre && group.latitude !== null && group.longitude !== null
    ? distanceKm(centre, { latitude: group.latitude, longitude: group.longitude })
    : undefined;

/**
 * Distances are matched to records by position, so groupRecords has to return one record per row
 * in the same order. A distance of 0 is still sent, since only undefined is left out.
 */
function shown(call: Call, found: { group: GroupRow; away?: number }[]): GroupRecord[] {
  const records = groupRecords(
    call,
    found.map(({ group }) => group),
  );
  return records.map(withoutFormerMembers).map((record, i) => {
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
    // Unlike in the search, a group without a place is dropped here.
    return away !== undefined && away <= within ? [{ group, away }] : [];
  });
  return { groups: shown(call, found), total: found.length };
}

/**
 * Takes any status but DELETED, so a chat can be listed here that the search, which wants ACTIVE,
 * leaves out.
 */
function mine(call: Call): OpenChatsAnswer {
  const rows = call.db.all<GroupRow>(
    `SELECT groups.* FROM groups JOIN members ON group_id = groups.id
      WHERE group_type = 'OPEN_CHAT' AND status <> 'DELETED' AND person_id = ? AND is_active = 1`,
    call.me,
  );
  return { groups: groupRecords(call, rows), total: rows.length };
}

const openChatRoutes: Routes = {
  'group/my-open-chat-groups': forMembers((_, call) => mine(call)),
  'group/popular-open-chat': forVisitors(search),
  'group/group-on-map': forVisitors(onMap),
};

export const openChatFeature: Feature = { routes: { chat: openChatRoutes } };
