import { act, type ReactNode } from 'react';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { setUid } from '@/core/storage/signInKeys';
import { useAppSelector } from '@/core/store/store';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { submitMessage } from '@/features/chat/data/sending/sendMessage';
import { UploadStatusStore } from '@/features/chat/data/sending/uploadProgress';
import { chatStore } from '@/features/chat/data/store/chatStore';
import { ChatStaticContext, ChatUIContext, type ChatStatic, type ChatUI } from '@/features/chat/hooks/useChatContext';
import { mount } from '@tests/helpers/mount';
import { RoomTraitsContext } from '../hooks/useRoomTraits';
import { MessageAlbum } from './bubbles/MessageAlbum';
import { MessageHistory } from './bubbles/MessageHistory';
import { MessageSupport } from './bubbles/MessageSupport';
import { MessageText } from './bubbles/MessageText';
import { MessageVote } from './bubbles/MessageVote';
import { BusinessCardBaseInfoItem } from './BusinessCardBaseInfoItem';
import { MessageActionComponent2 } from './MessageActionComponent2';
import { MessageContent } from './MessageContent';

vi.mock(import('@/features/chat/data/sending/sendMessage'), { spy: true });
vi.mock(import('@/core/store/store'), { spy: true });
vi.mock(import('../hooks/useJumpToMessage'));
// The tests are built without its plugin.
vi.mock(import('react-native-reanimated'), async load => ({
  ...(await load()),
  useAnimatedStyle: () => ({}) as never,
}));

beforeAll(() => setUid('me'));

const rowOf = (fields: Partial<ChatMessage>) => ({
  message: { id: 'm', message_id: 0, content: {}, reactions: {}, mentions: [], ...fields } as ChatMessage,
  isMySide: true,
  isSchedule: false,
  isGroupMessages: true,
});

let unmount: () => Promise<void>;
afterEach(() => unmount());

async function textOf(node: ReactNode) {
  ({ unmount } = await mount(node));
  return document.body.textContent;
}

test.each([
  ['FAILED', ['Not sent', 'Resend', 'Delete']],
  [null, []],
])('a card in the state %s has the marks %j', async (state, labels) => {
  await textOf(<MessageContent {...rowOf({ type: 'BANK_ACCOUNT', state })}>{null}</MessageContent>);
  expect([...document.querySelectorAll('[aria-label]')].map(mark => mark.getAttribute('aria-label'))).toEqual(labels);
});

test.each([
  ['a text', 'TEXT', {}, true],
  ['a vote, which has none', 'POLL', {}, false],
  ['a vote that the owner of an open chat may hide', 'POLL', { groupType: 'OPEN_CHAT', isOwner: true }, true],
])('the right button asks for the options of %s', async (_, type, room, opens) => {
  const row = { ...rowOf({ type, message_id: 1 }), isMySide: false };
  await textOf(
    <RoomTraitsContext value={room}>
      <MessageActionComponent2 {...row}>{null}</MessageActionComponent2>
    </RoomTraitsContext>,
  );
  const press = new MouseEvent('contextmenu', { bubbles: true, cancelable: true });
  await act(async () => document.querySelector('[data-testid=message]')!.dispatchEvent(press));
  expect(press.defaultPrevented).toBe(opens);
});

const question = (title: string, texts: string[], type = 'CONTENT') => ({
  title,
  type,
  options: texts.map(text => ({ text })),
});
const fruit = question('Fruit?', [...'abcde']);

test.each([
  ['three of five options', { polls: [fruit] }, /Fruit\?1: a2: b3: c\*2 other options availableParticipate$/],
  ['only the titles of several questions', { polls: [fruit, fruit], has_voted: true }, /Fruit\?Fruit\?Revote$/],
  ['dates as dates', { polls: [question('When?', ['2030-03-04T12:00:00'], 'DATE')] }, /1: 03\/04\/2030Participate$/],
  [
    'the result once it has ended',
    { is_expired: true, has_voted: true, total_voters: 4 },
    /4 participantsView poll again$/,
  ],
  [
    'that it was deleted',
    { event_id: 'v', polls: [], is_expired: true, total_voters: 0 },
    /[^s]Poll has been deleted$/,
  ],
  ['the same where a back-end has no empty lists', { event_id: 'v', polls: null }, /Poll has been deleted$/],
])('a vote shows %s', async (_, content, shown) => {
  expect(await textOf(<MessageVote {...rowOf({ content })} />)).toMatch(shown);
});

test.each([
  ['the stored files where the count lags behind', 'SENDING', 0, '+3TripUploading 1/3 media files'],
  ['the count where it is ahead', 'SENDING', 2, '+3TripUploading 2/3 media files'],
  ['that it has stopped', 'FAILED', 0, '+3TripPause'],
] as const)('an album that is being uploaded shows %s', async (_, state, count, shown) => {
  const files = ['stored.jpg', 'file:///b.jpg', 'file:///c.jpg'].map(url => ({ url }));
  const uploads = { byId: { u: { id: 'u', groupId: 'g', albumId: 'a', files, state } }, allIds: ['u'] };
  chatStore.setState({ uploadAlbums: { byGroupId: { g: { a: uploads } } } });
  UploadStatusStore.setUploadProgress('u', count);
  const data = { id: 'a', group_id: 'g', upload_id: 'u', name: 'Trip', total_images: 3 };
  expect(await textOf(<MessageAlbum {...rowOf({ state: 'SENDING', content: { data } })} />)).toBe(shown);
});

test('one photo in an album is no longer several', async () => {
  const data = { id: 'a', group_id: 'g', name: 'Trip', total_images: 1 };
  expect(await textOf(<MessageAlbum {...rowOf({ content: { data } })} />)).toMatch(/^Trip1 media file added/);
});

test.each([
  ["another's shows its translation", 'ann', false, false, 'Hello'],
  ["another's, expanded, adds the original", 'ann', true, false, 'HelloOriginal: 안녕'],
  ['an own one shows none', 'me', true, false, '안녕'],
  ['unless the room translates sent messages', 'me', true, true, '안녕Translation: Hello'],
])('a translated text: %s', async (_, creator_id, isExpandTranslate, translatesSent, shown) => {
  const content = { message: '안녕', translation_message: { en: 'Hello' }, translation_member: { en: ['me', 'ann'] } };
  const bubble = <MessageText {...rowOf({ type: 'TEXT', creator_id, content })} isMySide={creator_id === 'me'} />;
  const room = (
    <ChatUIContext value={{ isExpandTranslate } as ChatUI}>
      <RoomTraitsContext value={{ translatesSent }}>{bubble}</RoomTraitsContext>
    </ChatUIContext>
  );
  expect(await textOf(room)).toBe(shown);
});

test.each([
  ["somebody else's card is masked", 'ann', undefined, '(+61) ***-***-110***@example.com'],
  ['but not in a chat', 'ann', false, '(+61) 491-570-110ann@example.com'],
  ['nor is the own', 'me', undefined, '(+61) 491-570-110ann@example.com'],
  ['nor one without an owner', undefined, undefined, '(+61) 491-570-110ann@example.com'],
])('%s', async (_, user_id, isNeedMask, shown) => {
  vi.mocked(useAppSelector).mockReturnValue('me');
  const item = { user_id, phone_numbers: ['+61491570110'], email: 'ann@example.com' };
  expect(await textOf(<BusinessCardBaseInfoItem item={item} isNeedMask={isNeedMask} />)).toBe(shown);
});

test.each([
  ['is sent as a text', false, [{ group_id: 'g', creator_id: 'me', type: 'TEXT', content: { message: 'Hours?' } }]],
  ['sends nothing in a deleted folder', true, []],
])("the bot's suggestion %s", async (_, isFolderDeleted, sent) => {
  const submit = vi.mocked(submitMessage).mockClear().mockResolvedValue();
  const row = rowOf({ group_id: 'g', content: { data: { suggestions: ['Hours?'] } } });
  await textOf(
    <ChatStaticContext value={{ scrollToBottom() {} } as ChatStatic}>
      <RoomTraitsContext value={{ isFolderDeleted }}>
        <MessageSupport {...row} />
      </RoomTraitsContext>
    </ChatStaticContext>,
  );
  await act(async () => document.querySelector<HTMLElement>('[role=button]')!.click());
  expect(submit.mock.calls.flat()).toMatchObject(sent);
});

test.each([
  ['in a group', 'GROUP_CREATED', { groupType: 'NORMAL' }, /\[Carl] created group$/],
  ['not for an action without a sentence', 'GROUP_PROMOTED_MEMBERS', {}, /^$/],
  ['not in a memo chat', 'GROUP_CREATED', { isMemo: true }, /^$/],
  ['not as the first message of an open chat', 'GROUP_CREATED', { groupType: 'OPEN_CHAT' }, /^$/],
])('a history line shows %s', async (_, action, room, shown) => {
  const creator = { id: 'carl', name: 'Carl' } as ChatMessage['creator'];
  const line = <MessageHistory {...rowOf({ type: 'HISTORY', message_id: 1, creator, content: { action } })} />;
  expect(await textOf(<RoomTraitsContext value={room}>{line}</RoomTraitsContext>)).toMatch(shown);
});
