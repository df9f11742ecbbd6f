/*
 * Mounts the comment components in a DOM over the local database and checks how mentions read,
 * what an edit sends, and how drafts outlive a screen. The navigation, comment and member modules
 * are spied on, and keep their real behaviour until a test sets a return value. Before each test
 * the recorded calls are cleared, 'me' is signed in and the database is reset. A test that mounts
 * something must assign the returned `unmount`, because the shared clean-up calls it.
 */
import { act, type ReactNode } from 'react';
import { renderToString } from 'react-dom/server';
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import '@/core/storage/tables/schema';
import { push } from '@/core/navigation/navigation';
import { database } from '@/core/storage/database/database';
import { keepDraft } from '@/core/storage/keptDrafts';
import { forgetPersonal } from '@/core/storage/personal';
import { setUid } from '@/core/storage/signInKeys';
import { openModals } from '@/core/utils/feedback';
import { useMembers } from '@/features/chat/hooks/useMembers';
import { getSocialStore2 } from '@/features/friends/data/databaseSocialStore';
import { mount } from '@tests/helpers/mount';
import { EventCommentActionType } from '../constants/eventActions';
import { updateComment } from '../data/changeComments';
import { CommentInputComponent } from './CommentInputComponent';
import { CommentListComponent } from './CommentListComponent';
import { EventPostCreatorComponent } from './EventPostCreatorComponent';

// Nothing here is mounted inside a navigator, so focus is fixed at true while the rest of the
// module stays real.
vi.mock('@react-navigation/core', async load => ({ ...(await load<object>()), useIsFocused: () => true }));
vi.mock('@shopify/flash-list', () => ({
  // Draws the first row only, without measuring. That is enough for lists of one comment, but an
  // empty list would pass an undefined item.
  FlashList: ({ data, renderItem }: { data: object[]; renderItem: (row: { item: object }) => ReactNode }) =>
    renderItem({ item: data[0]! }),
}));
vi.mock(import('@/core/navigation/navigation'), { spy: true });
vi.mock(import('../data/changeComments'), { spy: true });
vi.mock(import('@/features/chat/hooks/useMembers'), { spy: true });

/**
 * The empty function serves until something has been mounted. It isn't reset between tests, so a
 * test that mounts nothing calls the last assigned one again.
 */
let unmount = async () => {};
beforeEach(async () => {
  // Call counts start from zero, which the "exactly once" expectations need. Return values set by
  // an earlier test stay.
  vi.clearAllMocks();
  setUid('me');
  await database.reset();
});
afterEach(() => unmount());
afterEach(forgetPersonal);

/** In this chat under her default profile. */
const ann = { id: '71c8-ann', original_id: 'ann', is_default: true, name: 'Anne-Marie' };

// The columns are the case, the users in `members`, the users in the database, the text of the
// link and the id it opens. A known person leads to the `original_id` 'ann', an unknown one to the
// id in the comment, '71c8-ann'.
test.each([
  ['a member', [ann], [], '@Anne-Marie', 'ann'],
  ['somebody who has left the chat', [], [ann], '@Anne-Marie', 'ann'],
  ['somebody whom this device has never met', [], [], '@Unknown name', ann.id],
])('a comment never shows an id: it mentions %s, and leads there', async (_, present, stored, read, userId) => {
  vi.mocked(push).mockReturnValue(undefined);
  await getSocialStore2().insertOrUpdateUsers(stored);
  const comment = { id: 'c', content: { content: 'Hi @71c8-ann !' }, tag_user_ids: ['71c8-ann'] };
  const members = present.map(user => ({ member_id: user.id, user })) as never;
  ({ unmount } = await mount(
    <EventPostCreatorComponent user={{ id: 'bo', name: 'Bo' }} comment={comment} members={members} />,
  ));
  // Checked before the wait for the link, so an id that later gives way to a name fails the test
  // too.
  expect(document.body.textContent).not.toContain('71c8');
  const link = await vi.waitUntil(() =>
    [...document.querySelectorAll<HTMLElement>('[role=link]')].find(({ textContent }) => textContent === read),
  );
  await act(async () => link.click());
  expect(push).toHaveBeenCalledExactlyOnceWith('ProfileScreen', { userId });
});

test('a mention names nobody while the person is being read', () => {
  const comment = { id: 'c', content: { content: 'Hi @71c8-ann !' }, tag_user_ids: ['71c8-ann'] };
  // Rendering to a string runs no effects, so this is the very first drawing, before a name can
  // have been looked up.
  const firstDrawn = renderToString(<EventPostCreatorComponent user={ann} comment={comment} members={[]} />);
  expect(firstDrawn).toContain('>@…<');
});

const fields = () => [...document.querySelectorAll('textarea')];
/**
 * An `aria-label` wins over the text, so icon buttons can be found by name too.
 */
const find = (name: string) =>
  [...document.querySelectorAll<HTMLElement>('button, [role=button]')].find(
    button => (button.getAttribute('aria-label') ?? button.textContent) === name,
  );
/**
 * A missing button is passed over silently, and only a later expectation shows it.
 */
const press = (name: string) => act(async () => find(name)?.click());
async function pressEdit() {
  await press('Options');
  // The sheet's rows aren't clicked: the newest modal's own handler is called with an entry that
  // has just the id.
  const { onPress } = openModals.getState().at(-1)!.props as { onPress(entry: object): unknown };
  await act(async () => onPress({ id: EventCommentActionType.EDIT }));
}
/** The browser's own setter, since React has replaced that of the field. */
const { set: setValue } = Object.getOwnPropertyDescriptor(HTMLTextAreaElement.prototype, 'value')!;
const type = (text: string, field = fields()[0]!) =>
  act(async () => {
    setValue!.call(field, text);
    // React listens at its root, so without bubbling `onChange` would not run.
    field.dispatchEvent(new Event('input', { bubbles: true }));
  });

test.each([
  ['somebody who has left the chat', [ann], 'Hi @Anne-Marie !'],
  ['somebody whom this device has never met', [], 'Hi @Unknown name !'],
])('an edited comment still mentions %s', async (_, people, read) => {
  await getSocialStore2().insertOrUpdateUsers(people);
  vi.mocked(updateComment).mockResolvedValue(true);
  const stored = { content: { content: 'Hi @71c8-ann !' }, tag_user_ids: ['71c8-ann'] };
  const comment = { ...stored, id: 'c', creator: { id: 'me' } };
  ({ unmount } = await mount(<CommentListComponent event={{ id: 'e', comments: [comment] }} onReply={() => {}} />));
  await pressEdit();
  expect(fields()[0]?.value).toBe(read);
  await press('Update');
  expect(updateComment).toHaveBeenCalledExactlyOnceWith({ ...stored, id: 'c', event_id: 'e' });
});

test.each([
  ['untouched', undefined, ['']],
  ['changed', 'Hello', ['', 'Hello']],
])('an edit of an earlier visit leaves the field for comments in its place: %s', async (_, typed, left) => {
  const comment = { id: 'c', content: { content: 'Hi' }, creator: { id: 'me' } };
  const open = () =>
    mount(
      <>
        <CommentInputComponent eventId="e" onCommentPress={async () => true} />
        <CommentListComponent event={{ id: 'e', comments: [comment] }} onReply={() => {}} />
      </>,
    );
  ({ unmount } = await open());
  await pressEdit();
  if (typed) await type(typed);
  // One field only: the comment bar is gone while the comment is being edited.
  expect(fields().map(({ value }) => value)).toEqual([typed ?? 'Hi']);
  await unmount();
  ({ unmount } = await open());
  expect(fields().map(({ value }) => value)).toEqual(left);
  // Index 1 is the restored edit, below the comment bar. Typing in it must not take the bar away
  // again.
  if (typed) await type('Hello!', fields()[1]);
  expect(fields()).toHaveLength(left.length);
});

test('a comment that is on its way can be neither sent again nor changed', async () => {
  let answer = (_isSent: boolean) => {};
  // The promise stays pending until the test calls `answer`, which holds the comment in the
  // sending state.
  const send = () => new Promise<boolean>(resolve => (answer = resolve));
  vi.mocked(useMembers).mockReturnValue([{ member_id: ann.id, user: ann }] as never);
  // Clearing the mocks before each test would leave this return value in place for later ones.
  onTestFinished(() => void vi.mocked(useMembers).mockRestore());
  keepDraft('COMMENT_e', { draft: { text: 'Hi @ann', mentions: [] }, isSending: true });
  ({ unmount } = await mount(<CommentInputComponent eventId="e" onCommentPress={send} />));
  const state = () => [fields()[0]!.readOnly, find('Send')!.getAttribute('aria-disabled'), !!find(ann.name)];
  // It was on its way when the app ended.
  expect(state()).toEqual([false, null, true]);
  await press('Send');
  expect(state()).toEqual([true, 'true', false]);
  await act(async () => answer(false));
  // A failed sending keeps the text and makes everything usable again.
  expect([fields()[0]!.value, ...state()]).toEqual(['Hi @ann', false, null, true]);
});
