import { describe, expect, test } from 'vitest';
import { isGreaterRole, isMemberManager, isMemberOwner } from '@/features/chat/functions/memberRoles';
import { openChatNameRule } from './groupName';
import { getListActions, getPageActions } from './memberActions';
import { canAddFromList, canAddFromPreview, canEditGroupInfo, getPageFlags, getSettingRows } from './pageFlags';

const ROLES = ['OWNER', 'ADMIN', 'MEMBER', 'ISOLATED'];
const standingOf = (role: string | undefined) => ({
  isMember: ROLES.includes(role ?? ''),
  isAdmin: isMemberManager(role),
  isOwner: isMemberOwner(role),
  isRoleGreater: (other: string | null | undefined) => isGreaterRole(role, other),
});

type Facts = Pick<Parameters<typeof getPageFlags>[0], 'group' | 'folder' | 'profile'>;
const kind = (group_type: string, more?: Facts): Facts => ({ group: { group_type }, ...more });
const business = (group_folder: object): Facts => ({ group: { group_type: 'SUPPORT_FOLDER', data: { group_folder } } });

describe('the option page', () => {
  /** Every page but the chat with oneself begins with the working time, which the table leaves out. */
  // prettier-ignore
  const table: [string, Facts, owner: string, admin: string, member: string][] = [
    ['a normal group', kind('NORMAL'), 'advertise report leave delete', 'report leave', 'report leave'],
    ['a personal chat', kind('PERSONAL', { profile: {} }), 'advertise report leave block', 'report leave block', 'report leave block'],
    ['a chat with somebody blocked', kind('PERSONAL', { profile: { type: 'BLOCK' } }), 'advertise report leave', 'report leave', 'report leave'],
    ['a chat with somebody unknown', kind('PERSONAL'), 'advertise report leave', 'report leave', 'report leave'],
    ['an open chat', kind('OPEN_CHAT'), 'advertise report isolation leave delete', 'report leave', 'report leave'],
    ['a planner group', kind('CALENDAR_EVENT'), 'advertise report delete', 'report leave', 'report leave'],
    ['a memo', kind('MYSELF_FOLDER'), 'advertise report leave delete', 'report leave', 'report leave'],
    ['a chat with a business', business({}), 'advertise report leave delete', 'leave', 'leave'],
    ['the same after its folder has expired', { ...business({}), folder: { status: 'EXPIRED' } }, 'advertise report leave', 'leave', 'leave'],
    ['the same after its folder was deleted', business({ status: 'DELETED' }), 'advertise report leave', 'leave', 'leave'],
    ['the same for the owner of the folder', business({ role: 'OWNER' }), 'advertise endChat', 'endChat', 'endChat'],
  ];
  const flagsOf = (facts: Facts, role: string) => getPageFlags({ ...facts, ...standingOf(role) });

  test.each(table)('rows of %s', (_, facts, owner, admin, member) => {
    const rows = ROLES.map(role => getSettingRows(flagsOf(facts, role)).join(' '));
    expect(rows).toEqual([owner, admin, member, member].map(expected => `workingTime ${expected}`));
  });

  test('the chat with oneself has no rows', () => {
    expect(getSettingRows(flagsOf(kind('MYSELF'), 'OWNER'))).toEqual([]);
  });

  test.each<[string, Facts, edits: string, addsInPreview: string, addsInList: string]>([
    ['a normal group', kind('NORMAL'), 'OWNER ADMIN', 'OWNER ADMIN MEMBER ISOLATED', 'OWNER ADMIN'],
    ['a personal chat', kind('PERSONAL'), '', 'OWNER ADMIN MEMBER ISOLATED removed', ''],
    ['an open chat', kind('OPEN_CHAT'), 'OWNER ADMIN', '', ''],
    ['a planner group', kind('CALENDAR_EVENT'), '', 'OWNER', ''],
    ['a chat in a deleted folder', business({ status: 'DELETED' }), '', '', ''],
  ])('who may rename %s, and who may add members', (_, facts, ...expected) => {
    const rules = [canEditGroupInfo, canAddFromPreview, canAddFromList];
    const viewers = [...ROLES, 'removed'];
    expect(rules.map(may => viewers.filter(role => may(flagsOf(facts, role))).join(' '))).toEqual(expected);
  });
});

/** Each list is for a member who is the owner, an admin, a member and isolated. */
test.each([
  ['OWNER', [undefined, 3, 3, 3], [0, 2, 2, 2]],
  ['ADMIN', [undefined, undefined, 3, 1], [undefined, undefined, 2, 2]],
  ['MEMBER', [undefined, undefined, undefined, 1], [undefined, undefined, undefined, undefined]],
  ['ISOLATED', [undefined, undefined, undefined, undefined], [undefined, undefined, undefined, undefined]],
  [undefined, [undefined, undefined, undefined, undefined], [undefined, undefined, undefined, undefined]],
])('how many entries the menus of a member have for %s', (viewer, inList, onPage) => {
  const sizes = (actionsOf: typeof getListActions) =>
    ['OWNER', 'ADMIN', 'MEMBER', 'ISOLATED'].map(role => actionsOf(standingOf(viewer), role)?.length);
  expect([sizes(getListActions), sizes(getPageActions)]).toEqual([inList, onPage]);
});

test.each([
  [' Café 2 ', true],
  ['등산 Ⅳ ½', true],
  ['   ', false],
  ['Cafe!', false],
  ['Tea-room', false],
  ['Tea\troom', false],
  ['Tea\u00A0room', false],
  ['Cafe\u0301', false],
  ['Tea 🍵', false],
])('an open chat may be called %j: %s', (name, isValid) => {
  expect(openChatNameRule(name) === true).toBe(isValid);
});
