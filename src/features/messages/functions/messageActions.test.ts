import { expect, test } from 'vitest';
import { getMessageAction, type ActionFlags } from './messageActions';

const own = { isMySide: true };
const scheduled = { isMySide: true, isSchedule: true };
const open = { isOpenChat: true };
const owner = { isOpenChat: true, isOwnerGroup: true };

test.each<[string, string, Partial<ActionFlags>, string | undefined]>([
  [
    'own, bookmarked',
    'TEXT',
    { ...own, bookmark: true },
    'REPLY MEMO PLANNER CREATE_ANNOUNCEMENT COPY EDIT SHARE UN_BOOK_MARK RECALL',
  ],
  ['own, in a memo chat', 'TEXT', { ...own, isChatMyself: true }, 'MEMO PLANNER COPY EDIT SHARE BOOK_MARK RECALL'],
  ['of another', 'TEXT', {}, 'REPLY MEMO PLANNER CREATE_ANNOUNCEMENT COPY SHARE BOOK_MARK'],
  ['scheduled', 'TEXT', scheduled, 'SEND_NOW PLANNER COPY EDIT TIME_EDIT SHARE BOOK_MARK RECALL'],
  ['own', 'MEDIA', own, 'REPLY MEMO PLANNER CREATE_ANNOUNCEMENT SHARE BOOK_MARK RECALL'],
  ['scheduled', 'MEDIA', scheduled, 'SEND_NOW PLANNER CREATE_ANNOUNCEMENT TIME_EDIT SHARE BOOK_MARK RECALL'],
  ['of another', 'DOCUMENT', {}, 'REPLY MEMO PLANNER SHARE BOOK_MARK'],
  ['scheduled', 'DOCUMENT', scheduled, 'PLANNER SEND_NOW TIME_EDIT SHARE BOOK_MARK RECALL'],
  ['of another, with a time', 'EVENT', { isSchedule: true }, 'REPLY SHARE_AGAIN'],
  ['scheduled', 'EVENT', scheduled, 'SEND_NOW TIME_EDIT RECALL'],
  [
    'in a memo chat',
    'EXTEND_MESSAGE',
    { ...scheduled, isChatMyself: true },
    'MEMO PLANNER EDIT SHARE DELETE BOOK_MARK',
  ],
  ['own', 'EXTEND_MESSAGE', own, 'REPLY MEMO PLANNER EDIT SHARE BOOK_MARK RECALL'],
  ['own', 'PROFILE_MESSAGE', own, 'REPLY SHARE BOOK_MARK RECALL'],
  ['of another', 'CONTACT_MESSAGE', {}, 'REPLY SHARE BOOK_MARK'],
  ['still uploading', 'ALBUM', { ...scheduled, state: 'SENDING' }, 'RECALL'],
  ['scheduled', 'ALBUM', scheduled, 'SEND_NOW REPLY BOOK_MARK RECALL'],
  ['of another', 'ALBUM', {}, 'REPLY BOOK_MARK'],
  ['own', 'POLL', own, undefined],
  ['own, in an open chat', 'DOCUMENT', { ...open, ...own }, 'REPLY MEMO PLANNER SHARE BOOK_MARK'],
  ['own and hidden, in an open chat', 'TEXT', { ...open, ...own, isHide: true }, 'RECALL'],
  ['of another, for the owner', 'CONTACT_MESSAGE', owner, 'REPLY SHARE BOOK_MARK HIDE'],
  ['of another and hidden, for the owner', 'TEXT', { ...owner, isHide: true }, 'SHOW'],
  ['of another, for the owner', 'POLL', owner, 'HIDE'],
  ["the owner's own", 'ALBUM', { ...owner, ...own, isHide: true }, 'REPLY BOOK_MARK'],
])('the menu of a message (%s): %s', (_, type, flags, menu) => {
  expect(getMessageAction({ type, ...flags })?.join(' ')).toBe(menu);
});
