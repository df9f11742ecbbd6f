/*
 * Checks how a press changes the selected channels, and which channels may be chosen at a given
 * balance.
 */
import { expect, test } from 'vitest';
import { canChooseChannel, toggleChannel } from './announcementChannels';

test('a selection keeps the order of the channels, whatever was pressed first', () => {
  // Pressed as ZALO, TOVIK, KAKAO, but sorted after each press by the order of the channel types.
  const chosen = ['ZALO', 'TOVIK', 'KAKAO'].reduce<string[]>(toggleChannel, []);
  expect(chosen).toEqual(['TOVIK', 'KAKAO', 'ZALO']);
  expect(toggleChannel(chosen, 'KAKAO')).toEqual(['TOVIK', 'ZALO']);
});

// An unknown balance counts as no points, which blocks only the paid channel.
test.each([
  ['the paid channel without points', 'KAKAO', true, 0, false],
  ['the paid channel before the balance is known', 'KAKAO', true, undefined, false],
  ['the paid channel with points', 'KAKAO', true, 10, true],
  ['another channel without points', 'ZALO', true, 0, true],
  ['a channel that is switched off', 'ZALO', false, 10, false],
])('%s', (_, type, is_active, balance, isPossible) => {
  expect(canChooseChannel({ type, is_active }, balance)).toBe(isPossible);
});
