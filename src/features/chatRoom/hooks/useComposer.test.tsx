import { act, useLayoutEffect } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { forgetDraft } from '@/core/storage/keptDrafts';
import '@/core/storage/tables/schema';
import { forgetPersonal } from '@/core/storage/personal';
import { myEmitter } from '@/core/utils/emitter';
import { openModals } from '@/core/utils/feedback';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { editMessage, hasGoneOut } from '@/features/chat/data/messages/changeMessage';
import { submitMessage } from '@/features/chat/data/sending/sendMessage';
import { ChatStaticContext, type ChatStatic } from '@/features/chat/hooks/useChatContext';
import { mount } from '@tests/helpers/mount';
import { useComposer, type Composer } from './useComposer';

vi.mock('@/features/chat/data/messages/changeMessage');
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

let leave: () => Promise<void>;
async function enter() {
  ({ unmount: leave } = await mount(
    <ChatStaticContext value={room}>
      <Input />
    </ChatStaticContext>,
  ));
}
/** Nothing is left but what is stored. */
const restart = () => leave().then(forgetPersonal).then(enter);

beforeEach(enter);
afterEach(async () => {
  await leave();
  forgetDraft('here');
  forgetPersonal();
});

const type = (text: string) => act(async () => composer.handleTextChange(text));
const replyTo = (message: ChatMessage) => act(async () => void myEmitter.emit('REPLY_MESSAGE', { message }));
const edit = (message: ChatMessage) => act(async () => void myEmitter.emit('EDIT_MESSAGE', { message, type: 'EDIT' }));
const saveEdit = (isSaved: boolean) => {
  vi.mocked(editMessage).mockResolvedValueOnce(isSaved);
  return act(async () => composer.onEditMessage());
};
const written = () => [composer.text, composer.replyTo?.message_id];

const NOON = new Date(2999, 0, 1, 12);
async function chooseTime() {
  await act(async () => composer.onScheduleChat());
  const { onTimePickerChange } = openModals.getState().at(-1)!.props as { onTimePickerChange(value: string): void };
  await act(async () => onTimePickerChange(NOON.toISOString()));
}

test('replies and edits of another room change nothing', async () => {
  await type('Mine');
  await replyTo(messageIn('elsewhere'));
  await edit(messageIn('elsewhere'));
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

test('a text is there again when its room is, until it is stored as a message', async () => {
  let store = () => {};
  vi.mocked(submitMessage).mockImplementationOnce(async (_, callbacks) => void (store = () => callbacks?.onSaved?.()));
  await replyTo(messageIn('here'));
  await type('Yes');
  await leave();
  await enter();
  expect(written()).toEqual(['Yes', 7]);
  await act(async () => composer.onSubmitText());
  await type('And');
  await leave();
  store();
  await enter();
  expect(written()).toEqual(['And', undefined]);
});

test('what was on its way or being changed when the app ended stands in the field again', async () => {
  vi.mocked(submitMessage).mockImplementationOnce(() => new Promise(() => {}));
  await type('Yes');
  await act(async () => composer.onSubmitText());
  await type('And');
  await edit(messageIn('here'));
  await type('Sent better');
  await restart();
  expect([...written(), composer.isEditing]).toEqual(['Yes\nSent better\nAnd', undefined, false]);
});

test('a reply or a time without a text ends with its page', async () => {
  await replyTo(messageIn('here'));
  await leave();
  await enter();
  expect(written()).toEqual(['', undefined]);
});

test.each([
  ['nothing', async () => {}, ['Look', undefined]],
  ['the text', () => type('Look at page two'), ['Look at page two', undefined]],
  ['the message replied to', () => replyTo(messageIn('here', 8)), ['Look', 8]],
])('the end of an upload ends the reply, and leaves the text alone. Changed meanwhile: %s', async (_, change, left) => {
  await replyTo(messageIn('here'));
  await type('Look');
  let finish!: () => void;
  await act(async () => void composer.resetAfter(new Promise<void>(resolve => (finish = resolve))));
  await change();
  await act(async () => finish());
  expect(written()).toEqual(left);
});

test.each([
  ['page', () => leave().then(enter)],
  ['app', restart],
])('an edit ends with its %s, since nobody would know later whose text is in the field', async (_, end) => {
  await type('Half a thought');
  for (const typed of [undefined, '']) {
    await edit({ ...messageIn('here'), schedule_at: NOON });
    if (typed !== undefined) await type(typed);
    await end();
    expect([composer.text, composer.isEditing, composer.scheduleAt]).toEqual(['Half a thought', false, undefined]);
  }
  await chooseTime();
  await edit({ ...messageIn('here'), schedule_at: new Date(2998, 0, 1) });
  await type('Sent better');
  await end();
  const left = [composer.text, composer.isEditing, composer.scheduleAt];
  expect(left, 'the draft has a time of its own').toEqual(['Sent better\nHalf a thought', false, NOON]);
});

test('what is being written goes on in a page that is drawn anew', async () => {
  await replyTo(messageIn('here', 8));
  await chooseTime();
  const closeOld = leave;
  await enter();
  await closeOld();
  expect([...written(), composer.scheduleAt]).toEqual(['', 8, NOON]);
  await edit(messageIn('here'));
  const closeNext = leave;
  await enter();
  await closeNext();
  expect([composer.text, composer.isEditing]).toEqual(['Sent before', true]);
});

test('an edit whose page closes while it is being saved stays one until that has failed', async () => {
  let finish!: (isSaved: boolean) => void;
  vi.mocked(editMessage).mockImplementation(() => new Promise(resolve => (finish = resolve)));
  await edit(messageIn('here'));
  await type('Sent better');
  await act(async () => composer.onEditMessage());
  await leave();
  await enter();
  expect([composer.text, composer.isEditing]).toEqual(['Sent better', true]);
  await act(async () => finish(false));
  expect([composer.text, composer.isEditing]).toEqual(['Sent better', true]);
  await leave();
  await enter();
  expect([composer.text, composer.isEditing]).toEqual(['Sent better', false]);
});

const sendText = () => act(async () => composer.onSubmitText());
const sendPhoto = () => act(() => composer.resetAfter(Promise.resolve()));
const sendAlbum = () => act(async () => void myEmitter.emit('SCHEDULE_USED', { groupId: 'here' }));
const editLaterOne = () => edit({ ...messageIn('here'), schedule_at: NOON });
const clearField = () => type('');

test.each<[string, string, (() => Promise<unknown>)[], boolean]>([
  ['chosen for the unsent text stays with it', 'page', [], true],
  ['chosen for the unsent text stays with it', 'app', [], true],
  ['that a text has gone out with ends', 'page', [sendText], false],
  ['that a text has gone out with ends', 'app', [sendText], false],
  ['that a photo has gone out with ends', 'page', [clearField, sendPhoto], false],
  ['that an album has gone out with ends', 'page', [clearField, sendAlbum], false],
  ['that a photo beside the text has gone out with stays', 'page', [sendPhoto], true],
  ['chosen anew after that stays', 'page', [sendText, chooseTime], true],
  ['of a message that was being changed after that stays', 'page', [sendText, editLaterOne], true],
])('a time %s when the %s does', async (_, end, steps, isKept) => {
  vi.mocked(submitMessage).mockImplementation(async (_message, callbacks) => callbacks?.onSaved?.());
  await type('At noon');
  await chooseTime();
  for (const step of steps) await step();
  expect(composer.scheduleAt, 'the next ones go out at the same time').toEqual(NOON);
  await type('Half a thought');
  await (end === 'app' ? restart() : leave().then(enter));
  expect([composer.text, composer.scheduleAt]).toEqual(['Half a thought', isKept ? NOON : undefined]);
});

test('a time that is chosen while the text before is still being stored stays for the next one', async () => {
  let store!: () => void;
  vi.mocked(submitMessage).mockImplementation(
    async (_message, callbacks) => void (store = () => callbacks?.onSaved?.()),
  );
  await type('At once');
  await sendText();
  await chooseTime();
  await act(async () => store());
  await type('At noon');
  await leave();
  await enter();
  expect([composer.text, composer.scheduleAt]).toEqual(['At noon', NOON]);
});

test('an edit leaves the next message alone, and stays until it is saved or given up', async () => {
  await replyTo(messageIn('here', 8));
  await type('Half a thought');
  const draft = ['Half a thought', 8];

  await edit(messageIn('here'));
  expect(written()).toEqual(['Sent before', undefined]);
  await act(async () => composer.endEdit());
  expect(written()).toEqual(draft);

  await edit(messageIn('here'));
  await type('Sent better');
  await saveEdit(false);
  expect([...written(), composer.isEditing]).toEqual(['Sent better', undefined, true]);
  await saveEdit(true);
  expect(editMessage).toHaveBeenLastCalledWith(
    expect.objectContaining({ message_id: 7, content: expect.objectContaining({ message: 'Sent better' }) }),
  );
  expect([...written(), composer.isEditing]).toEqual([...draft, false]);
});

test('an edit ends once its scheduled message has gone out, and its text stays as a draft', async () => {
  await edit({ ...messageIn('here', -1), schedule_at: new Date(0) });
  await type('Sent better');
  vi.mocked(hasGoneOut).mockResolvedValueOnce(true);
  await saveEdit(false);
  expect([...written(), composer.isEditing, composer.scheduleAt]).toEqual(['Sent better', undefined, false, undefined]);
});

test('an edit that is saved late does not end the one that has begun since', async () => {
  let finish!: (isSaved: boolean) => void;
  vi.mocked(editMessage).mockReturnValueOnce(new Promise(resolve => (finish = resolve)));
  await edit(messageIn('here', 7));
  await act(async () => composer.onEditMessage());
  await edit(messageIn('here', 8));
  await type('Another');
  await act(async () => finish(true));
  expect([composer.text, composer.isEditing]).toEqual(['Another', true]);
});

test('what was typed into an edit is kept when a reply or another edit begins', async () => {
  await type('Half a thought');
  await edit(messageIn('here', 7));
  await type('Sent better');
  await edit(messageIn('here', 7));
  expect(composer.text).toBe('Sent better');
  await edit(messageIn('here', 8));
  expect(composer.text).toBe('Sent before');
  await replyTo(messageIn('here', 9));
  expect(written()).toEqual(['Sent better\nHalf a thought', 9]);
});
