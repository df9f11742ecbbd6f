/*
 * Checks the rules of the chat list, rooms, members and menus against small hand-made records.
 * Many checks reduce the result to ids or types, so a failure shows which entry is out of place.
 * The user id is set once before the tests run, and the rule for read receipts depends on it to
 * tell one's own messages from those of others.
 */
import { beforeAll, describe, expect, test } from 'vitest';
import { setUid } from '@/core/storage/signInKeys';
import { defaultFolderListResponse } from '../constants/folders';
import { getAllFolderTab } from './folderTabs';
import { getAvatarRows, getAvatarSize, getPictureMembers } from './groupAvatar';
import { getGoneText, isPersonGroup } from './groupKind';
import { getPinnedGroups, isGroupShowNoti, isNeedUpdateSeenMessage, needWaitUploadFile } from './groupMarks';
import { albumOptions } from './groupMenus';
import { orderGroups } from './groupOrder';
import { isInTab } from './groupTabs';
import { isGreaterRole } from './memberRoles';
import { byMessageOrder, inRoomOrder } from './messageOrder';
import { isAppSupportGroup, isMemberBotSupport, isMemberOfSupportGroup } from './supportChats';
import { checkIsInWorkingTime, getNextWorkingTime } from './workingHours';

beforeAll(() => setUid('me'));

describe('the tabs of the chat list', () => {
  const types = (...args: Parameters<typeof getAllFolderTab>) => getAllFolderTab(...args).map(({ type }) => type);

  test('pinned folders come first, the others by age, and one without `pinned` gets no tab', () => {
    // Pinned folders go by number, 0 before 2, and the two with -1 follow by date, 3 May before 5
    // May. `silent` is filtered out before any sorting.
    const folders = [
      { id: 'second', pinned: 2 },
      { id: 'young', pinned: -1, created_at: '2024-05-05T00:00:00Z' },
      { id: 'first', pinned: 0 },
      { id: 'silent' },
      { id: 'old', pinned: -1, created_at: '2024-05-03T00:00:00Z' },
    ];
    expect(types(folders)).toEqual(['first', 'second', 'old', 'young']);
  });

  test('somebody who is not signed in has the fixed ones', () => {
    expect(types(defaultFolderListResponse.groups, true)).toEqual(['FRIEND', 'DEFAULT', 'INDEX']);
  });
});

test('pinned chats are inserted at their positions', () => {
  const on = (day: number) => ({ date_sort: `2024-05-0${day}T00:00:00Z`, pinned: -1 });
  // `C` has no `date_sort`, so `updated_at` dates it. Months count from 0 in `Date.UTC`, which
  // makes this 1 May.
  const groups = [
    { id: 'B', ...on(2) },
    { id: 'Q', ...on(1), pinned: 2 },
    { id: 'far', ...on(1), pinned: 99 },
    { id: 'A', ...on(3) },
    { id: 'P', ...on(1), pinned: 0 },
    { id: 'C', updated_at: Date.UTC(2024, 4, 1), pinned: -1 },
  ];
  const ids = (isPinned: boolean) => orderGroups(groups, isPinned).map(({ id }) => id);
  // The unpinned chats start as A, B, C. P goes in at 0, giving P, A, B, C, then Q at 2, giving P,
  // A, Q, B, C. 99 is past the end, so `far` lands last.
  expect(ids(true)).toEqual(['P', 'A', 'Q', 'B', 'C', 'far']);
  // Only two are compared, because the other four chats share the same time.
  expect(ids(false).slice(0, 2)).toEqual(['A', 'B']);
  expect(getPinnedGroups(groups).map(({ position }) => position)).toEqual([2, 99, 0]);
});

describe('a tab contains', () => {
  // `is_staff` is left out on purpose of the fourth case: the filter compares it strictly with
  // true or false, so a missing value matches neither.
  const shop = { is_hidden: false, group_type: 'SUPPORT_FOLDER', parent_id: 'shop' };
  // `isStaff` is true unless a tab says otherwise. So the customers match in the folder `shop`,
  // while the open chat with `is_staff: false` gets in only through `ignoresStaff`.
  test.each([
    ['no chats that were put away', { is_hidden: true, group_type: 'NORMAL' }, { folderId: 'DEFAULT' }, false],
    ['no customers of the person', { ...shop, is_staff: true }, { folderId: 'DEFAULT' }, false],
    ['the shops where the person asks', { ...shop, is_staff: false }, { folderId: 'DEFAULT' }, true],
    ['no shops that do not say which', shop, { folderId: 'DEFAULT' }, false],
    ['the customers, in their own folder', { ...shop, is_staff: true }, { folderId: 'shop' }, true],
    [
      'open chats of others, when asked for all',
      { is_hidden: false, group_type: 'OPEN_CHAT', is_staff: false },
      { folderId: 'OPEN_CHAT', ignoresStaff: true },
      true,
    ],
    ['memos', { is_hidden: false, group_type: 'MYSELF_FOLDER' }, { folderId: 'INDEX' }, true],
    ['no notes to oneself', { is_hidden: false, group_type: 'MYSELF' }, { folderId: 'INDEX' }, false],
  ])('%s', (_, group, tab, isThere) => {
    expect(isInTab(group, tab)).toBe(isThere);
  });
});

test('messages are ordered by number, then unsent ones, then scheduled ones', () => {
  const sorted = [5, -2, 0, 3, -1].map(message_id => ({ message_id })).sort(byMessageOrder);
  expect(sorted.map(({ message_id }) => message_id)).toEqual([3, 5, 0, -1, -2]);
});

// The numbered messages are from hours 4 and 6. Hour 5 lies between them, so -2 and -3 stand
// between 3 and 5. Hour 1 is before the oldest numbered one, so both are left out, while -1, which
// isn't recalled, stays at the end.
test.each([
  ['where it was written', 5, [3, -2, -3, 5, 0, -1]],
  ['nowhere if the messages of that time aren’t loaded', 1, [3, 5, 0, -1]],
])('a message that was scheduled and recalled stands %s', (_, hour, order) => {
  const written = (message_id: number, at: number, is_recalled = false) => ({
    message_id,
    delivered_at: new Date(at * 3_600_000),
    is_recalled,
  });
  const messages = [written(0, 7), written(-1, 1), written(-2, hour, true), written(-3, hour, true), written(3, 4)];
  const shown = inRoomOrder([...messages, written(5, 6, true)], true);
  expect(shown.map(({ message_id }) => message_id)).toEqual(order);
});

// A start later than the end means a shift over midnight: 22:00 to 06:00 holds 23:30 but not
// 12:00. The end itself still counts as work.
test.each([
  ['at night, past midnight', '23:30', '22:00', '06:00', true],
  ['at noon, when work is at night', '12:00', '22:00', '06:00', false],
  ['at the very end', '18:00', '09:00', '18:00', true],
  ['at any time, when both ends are the same', '03:00', '09:00', '09:00', true],
])('somebody works %s', (_, time, start, end, isAtWork) => {
  expect(checkIsInWorkingTime(`2024-05-06 ${time}`, start, end)).toBe(isAtWork);
});

test.each([
  ['2024-05-06 07:00', '2024-05-06 09:00'],
  ['2024-05-06 10:15', '2024-05-06 10:15'],
  ['2024-05-31 19:00', '2024-06-01 09:00'],
])('at %s, work is on at %s', (date, next) => {
  expect(getNextWorkingTime(date, '09:00', '18:00')).toBe(next);
});

test('roles, ids and marks', () => {
  expect(isGreaterRole('OWNER', 'OWNER')).toBe(false);
  expect(isGreaterRole('ADMIN', 'ISOLATED')).toBe(true);
  expect([isGreaterRole(undefined, 'MEMBER'), isGreaterRole('OWNER', 'KING')]).toEqual([false, false]);
  // The lengths are 40 and 41: an id needs more than 40 characters as well as the `&`.
  expect([isPersonGroup(`${'a'.repeat(39)}&`), isPersonGroup(`${'a'.repeat(40)}&`)]).toEqual([false, true]);
  expect(['support', 'supported_group_1', '', undefined].map(isAppSupportGroup)).toEqual([true, true, false, false]);
  expect(['supported_group-1', 'supported_group', 'me-1'].map(isMemberBotSupport)).toEqual([true, false, false]);
  expect(isMemberOfSupportGroup('supported_group')).toBe(true);
  // Whatever reads as 0 keeps notifications on, including the text '0' and null. Both -1 and 5
  // mute.
  expect([0, '0', null, -1, 5].map(mute_until => isGroupShowNoti({ settings: { mute_until } }))).toEqual([
    true,
    true,
    true,
    false,
    false,
  ]);
});

test('read receipts are needed only for unread messages of others', () => {
  // 39 is the last message seen, so only a higher number is due.
  const due = (message_id: number, creator_id = 'ann') =>
    isNeedUpdateSeenMessage({ group_id: 'g', message_id, creator_id }, { latest_seen: 39 });
  expect([due(39), due(40), due(40, 'me')]).toEqual([false, true, false]);
});

test('only messages with files wait for them', () => {
  const files = [{}];
  expect(needWaitUploadFile({ type: 'MEDIA', content: { files: [] } })).toBe(false);
  expect(needWaitUploadFile({ type: 'AUDIO', content: { files } })).toBe(true);
  expect(needWaitUploadFile({ type: 'TEXT', content: { files } })).toBe(false);
});

test('owner and admins come first in a group’s avatar', () => {
  const member = (id: string, role: string, is_active = true) => ({ id, role, is_active });
  const members = [
    member('gone', 'OWNER', false),
    member('1', 'MEMBER'),
    member('odd', 'GUEST'),
    member('2', 'ADMIN'),
    member('3', 'MEMBER'),
    member('4', 'ADMIN'),
    member('5', 'OWNER'),
  ];
  // The inactive owner drops out. `GUEST` has no rank and sorts after the known roles, and equal
  // roles keep their order, so 2 precedes 4. The limit of four then cuts off 3 and `odd`.
  expect(getPictureMembers(members).map(({ id }) => id)).toEqual(['5', '2', '4', '1']);
  // The upper row holds one face until there are four, then two. Of five faces, `e` is cut off.
  expect([0, 1, 2, 3, 5].map(count => getAvatarRows([...'abcde'].slice(0, count)).map(row => row.join('')))).toEqual([
    ['', ''],
    ['a', ''],
    ['a', 'b'],
    ['a', 'bc'],
    ['ab', 'cd'],
  ]);
  expect([1, 2, 3].map(count => Math.round(getAvatarSize(Array(count).fill(0), 100, count)))).toEqual([100, 58, 45]);
});

test('an album that is not one’s own can only be saved', () => {
  expect(albumOptions(false).map(({ type }) => type)).toEqual(['DOWNLOAD']);
  expect(albumOptions(true).map(({ type }) => type)).toEqual(['EDIT', 'DOWNLOAD', 'DELETE']);
});

/**
 * 57 characters with an `&`, so it passes for the id of a personal chat.
 */
const ids = `${'a'.repeat(28)}&${'b'.repeat(28)}`;
// A known `group_type` decides alone; without one, the form of the id does.
test.each([
  ['a group that one was removed from', 'g', { group_type: 'NORMAL' }, 'error_group_not_added'],
  ['a link to a group that one has never been in', 'g', undefined, 'error_group_not_added'],
  ['a community, which people join by themselves', 'g', { group_type: 'OPEN_CHAT' }, 'error_group_non_exist'],
  ['a chat of two others', ids, undefined, 'error_group_non_exist'],
])('a member is asked for help only where they can give it: %s', (_, groupId, group, text) => {
  expect(getGoneText(groupId, group)).toBe(text);
});
