import { expect, test } from 'vitest';
import { setUid } from '@/core/storage/signInKeys';
import { mountHook } from '@tests/helpers/mount';
import type { TranslatedMessage } from '../functions/translatedTexts';
import { useTranslateOnDevice } from './useTranslateOnDevice';

const said = (message: string, en?: string, more: TranslatedMessage = {}): TranslatedMessage => ({
  message_id: 1,
  type: 'TEXT',
  creator_id: 'ann',
  content: { message, ...(en && { translation_message: { en }, translation_member: { en: ['me'] } }) },
  ...more,
});

test('a translation stays with its text, and with no other', async () => {
  setUid('me');
  const hook = await mountHook(useTranslateOnDevice, said('안녕'));
  const steps: [string, TranslatedMessage, string][] = [
    ['not taken while sending', said('안녕', 'Hello', { state: 'SENDING' }), '안녕'],
    ['taken once delivered', said('안녕', 'Hello'), 'Hello'],
    ['kept when a later copy has none', said('안녕'), 'Hello'],
    ['dropped by an edit', said('잘 가'), '잘 가'],
    ['replaced by a new one', said('잘 가', 'Bye'), 'Bye'],
    ['dropped when the row is recycled', said('잘 가', undefined, { message_id: 2 }), '잘 가'],
  ];
  for (const [step, message, shown] of steps) {
    await hook.update(message);
    expect(hook.current().translateTextList, step).toEqual([shown]);
  }
  await hook.unmount();
});
