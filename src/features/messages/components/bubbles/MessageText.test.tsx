import { act } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '@/core/storage/tables/schema';
import { push } from '@/core/navigation/navigation';
import { database } from '@/core/storage/database/database';
import { setUid } from '@/core/storage/signInKeys';
import { makeCall, openUrl } from '@/core/utils/actions/links';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { ChatSearchContext, type ChatSearch } from '@/features/chat/hooks/useChatContext';
import { getSocialStore2 } from '@/features/friends/data/databaseSocialStore';
import { mount } from '@tests/helpers/mount';
import { RoomMembersContext } from '../../hooks/useRoomTraits';
import { MessageText } from './MessageText';

vi.mock(import('@/core/navigation/navigation'), { spy: true });
vi.mock(import('@/core/utils/actions/links'), { spy: true });

const opened: unknown[] = [];
beforeEach(async () => {
  setUid('me');
  await database.reset();
  opened.length = 0;
  vi.mocked(push).mockImplementation((...to) => void opened.push(...to));
  vi.mocked(openUrl).mockImplementation(async url => void opened.push(url));
  vi.mocked(makeCall).mockImplementation(async number => void opened.push(number));
});
let unmount = async () => {};
afterEach(() => unmount());

const names = [
  'Gone Away',
  'Anne-Marie',
  "Sinéad O'Neil",
  'J. Park',
  'Mia 🌸',
  'Kim (Team)',
  'น้ำ ฝน',
  '0491570110',
  'pho.vn',
];
/** In open chats a mention carries another id than the account's. */
const people = names.map((name, index) => ({ id: `${index}`, original_id: `account ${index}`, name }));
const profileOf = (id: string) => ['ProfileScreen', { userId: `account ${id}` }];
const recipe = 'example.com/recipes/pancakes-with-lemon';

type Case = [
  name: string,
  message: string,
  mentions: string[],
  searched: string,
  link: string | undefined,
  to: unknown[],
  is_edited?: boolean,
];

test.each<Case>([
  ...people.map(({ id, name }): Case => [
    `@${name} mentioned`,
    `Hi @${name} and all`,
    [id],
    '',
    `@${name}`,
    profileOf(id),
  ]),
  ['a mention of somebody with a new name', 'Hi @Minji and @J. Park', ['3', '4'], '', '@Minji', profileOf('4')],
  ['a mention found by a search', 'Hi @Anne-Marie', ['1'], 'marie', '@Anne-Marie', profileOf('1')],
  ['an address found by a search', `See ${recipe}`, [], 'Pancakes', recipe, [`http://${recipe}`]],
  ['a number found by a search', 'Call 0491570156', [], '570', '0491570156', ['0491570156']],
  ['what looks like a mention', 'Hi @Ann-Lee(42) and @Ann(7)', [], '', undefined, []],
  ['what stands where an edit took a mention out', 'Meet @home', ['4'], '', undefined, [], true],
])('a text shows %s', async (_, message, mentions, searchKey, link, to, is_edited = false) => {
  // The first has left the chat.
  await getSocialStore2().insertOrUpdateUsers([people[0]]);
  const members = people.slice(1).map(user => ({ member_id: user.id, user }));
  const row = { id: 'm', message_id: 1, type: 'TEXT', content: { message }, reactions: {}, mentions, is_edited };
  ({ unmount } = await mount(
    <ChatSearchContext value={{ searchKey } as ChatSearch}>
      <RoomMembersContext value={members as never}>
        <MessageText message={row as unknown as ChatMessage} isMySide={false} isSchedule={false} isGroupMessages />
      </RoomMembersContext>
    </ChatSearchContext>,
  ));
  const firstLink = () => document.querySelector<HTMLElement>('[role=link]');
  await vi.waitFor(() => expect(firstLink()?.textContent).toBe(link));
  expect(document.body.textContent).toBe(message);
  await act(async () => firstLink()?.click());
  expect(opened).toEqual(to);
});
