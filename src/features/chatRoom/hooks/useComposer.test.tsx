import { act, useLayoutEffect } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '@/core/storage/tables/schema';
import { myEmitter } from '@/core/utils/emitter';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { submitMessage } from '@/features/chat/data/sending/sendMessage';
import { ChatStaticContext, type ChatStatic } from '@/features/chat/hooks/useChatContext';
import { mount } from '@tests/helpers/mount';
import { useComposer, type Composer } from './useComposer';

vi.mock('@/core/platform/database', () => import('@/core/platform/database/index.node'));
vi.mock('@/features/chat/data/sending/sendMessage');

const room = { groupId: 'here', scrollToBottom() {} } as ChatStatic;
const messageIn = (group_id: string, message_id = 7) =>
  ({ group_id, message_id, content: { message: 'Sent before' } }) as ChatMessage;

let composer: Composer;
function Input() {
  const current = useComposer({ onStart() {} });
  useLayoutEffect(() => {
    composer = current;
  });
  return null;
}

let unmount: () => Promise<void>;
beforeEach(async () => {
  ({ unmount } = await mount(
    <ChatStaticContext value={room}>
      <Input />
    </ChatStaticContext>,
  ));
});
afterEach(() => unmount());

const type = (text: string) => act(async () => composer.handleTextChange(text));
const replyTo = (message: ChatMessage) => act(async () => void myEmitter.emit('REPLY_MESSAGE', { message }));
const written = () => [composer.text, composer.replyTo?.message_id];

test('replies and edits of another room change nothing', async () => {
  await type('Mine');
  await replyTo(messageIn('elsewhere'));
  await act(async () => void myEmitter.emit('EDIT_MESSAGE', { message: messageIn('elsewhere'), type: 'EDIT' }));
  expect([...written(), composer.isEditing]).toEqual(['Mine', undefined, false]);
});

test('a reply that cannot be saved comes back as a reply', async () => {
  vi.mocked(submitMessage).mockImplementationOnce(async (_, callbacks) => callbacks?.onNotSaved?.(new Error('full')));
  await replyTo(messageIn('here'));
  await type('Yes');
  await act(async () => composer.onSubmitText());
  expect(submitMessage).toHaveBeenCalled();
  expect(written()).toEqual(['Yes', 7]);
});

test.each([
  ['nothing', async () => {}, ['', undefined]],
  ['the text', () => type('Look at page two'), ['Look at page two', undefined]],
  ['the message replied to', () => replyTo(messageIn('here', 8)), ['', 8]],
])('the end of an upload clears all but what has changed meanwhile: %s', async (_, change, left) => {
  await replyTo(messageIn('here'));
  await type('Look');
  let finish!: () => void;
  void composer.resetAfter(new Promise<void>(resolve => (finish = resolve)));
  await change();
  await act(async () => finish());
  expect(written()).toEqual(left);
});
