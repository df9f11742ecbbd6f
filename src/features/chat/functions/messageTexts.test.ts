import { describe, expect, test } from 'vitest';
import i18n from '@/core/i18n/i18n';
import { getHistoryTitle, getLastMessageDisplay } from './messageTexts';

describe('the newest message reads', () => {
  test.each([
    ['as one line', { type: 'TEXT', content: { message: 'one\r\ntwo\nthree' } }, 'one two three'],
    ['taken back', { type: 'TEXT', is_recalled: true, content: { message: 'secret' } }, 'Message has been recalled.'],
    ['media, also when it was taken back', { type: 'MEDIA', is_recalled: true }, 'Media'],
    ['the words of the bot', { type: 'BOT_SUPPORT', content: { data: { message: 'Hello' } } }, 'Hello'],
    ['a post', { type: 'EVENT', content: { data: { content: '100%s $& off' } } }, 'Talk Board ‘Post’: 100%s $& off'],
    [
      'a post in another script from its beginning, also where the line is cut',
      { type: 'EVENT', content: { data: { content: 'لدينا كشك' } } },
      '\u200FTalk Board ‘Post’: لدينا كشك',
    ],
    ['a note', { type: 'EXTEND_MESSAGE', content: { message: 'Milk' } }, 'Talk Board ‘Post’: Milk'],
    [
      'a chat that was closed',
      { type: 'HISTORY', content: { action: 'GROUP_FINISHED' } },
      '[Conversation temporarily ended]',
    ],
    ['another change', { type: 'HISTORY', content: { action: 'GROUP_UPDATED' } }, 'You have a notification.'],
    ['a bank account', { type: 'BANK_ACCOUNT' }, '[Bank account]'],
    ['nothing for a kind that a newer app may know', { type: 'STICKER', content: { message: 'x' } }, ''],
    [
      'a note that was taken back',
      { type: 'EXTEND_MESSAGE', is_recalled: true, content: { message: 'Hi' } },
      'Message has been recalled.',
    ],
    ['a hidden text', { type: 'TEXT', is_hide: true, content: { message: 'Hi' } }, 'Message Hidden'],
    ['nothing without a message', undefined, ''],
  ])('%s', (_, message, text) => {
    expect(getLastMessageDisplay(message, i18n.t)).toBe(text);
  });
});

test('a line of history has a sentence for each action that is shown', () => {
  const told = (action?: string, type = 'HISTORY') => getHistoryTitle({ type, content: { action } });
  expect(told('GROUP_ADDED_MEMBERS').format('Ann', 'Bo')).toBe('Bo added Ann to the chat room.');
  expect(told('EVENT_UPDATED')).toBe('%s edited the post.');
  expect(told(undefined, 'EVENT')).toBe('%s posted a new update');
  expect(told('GROUP_CHANGED_BACKGROUND')).toBe('');
});
