/*
 * Checks the names and the order of the option entries for four kinds of chat, given as positional
 * flags.
 */
import { expect, test } from 'vitest';
import { lightTheme } from '@/core/ui/theme/theme';
import { getChatGroupOptionData } from './getChatGroupOptionData';

// The arguments follow the function's parameter order, and those left out are false.
test.each([
  [
    'an own memo',
    getChatGroupOptionData(false, true, false, lightTheme, true, false, true),
    'Pin, Lock Chat Room, Edit, Delete',
  ],
  [
    'a pinned, locked memo',
    getChatGroupOptionData(true, true, false, lightTheme, true, true),
    'Unpin, Unlock Chat Room, Edit',
  ],
  [
    'an own group',
    getChatGroupOptionData(false, true, true, lightTheme, false, false, true),
    'Pin, Turn notifications off, Group Settings, Leave, Delete Chat Room',
  ],
  [
    'a muted chat in an own folder',
    getChatGroupOptionData(false, false, false, lightTheme, false, false, false, true, true),
    'Pin, Turn notifications on, Close chat room',
  ],
])('the options of %s', (_, entries, names) => {
  // Comparing one joined string also catches a surplus, missing or misplaced entry.
  expect(entries.map(({ name }) => name).join(', ')).toBe(names);
});
