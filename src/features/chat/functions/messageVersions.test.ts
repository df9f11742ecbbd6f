import { expect, test } from 'vitest';
import { isEarlierVersion, type MessageVersion } from './messageVersions';

const sent = { is_edited: false, is_recalled: false };
const editedAt = (second: number) => ({ ...sent, is_edited: true, changed_at: `2030-01-01T00:00:0${second}Z` });
const recalled = { ...sent, is_recalled: true };
const liked = { ...sent, reactions: { reactions: { '👍': ['bo'] } } };
const at = (updated_at: number, version: MessageVersion) => ({ ...version, updated_at });

test.each<[string, MessageVersion, MessageVersion]>([
  ['only the time differs', at(1, sent), at(2, sent)],
  ['recalled in the same second', at(1, editedAt(1)), at(1, recalled)],
  ['edited twice in the same second', at(1, editedAt(1)), at(1, editedAt(2))],
  ['a reaction in the same second', at(1, sent), at(1, liked)],
  ['recalled on this device, and the push of an edit comes late', at(2, editedAt(2)), at(1, recalled)],
  ['recalled, without times', editedAt(1), recalled],
  ['edited, without times', sent, editedAt(1)],
])('versions are put in order: %s', (_, earlier, later) => {
  expect(isEarlierVersion(earlier, later)).toBe(true);
  expect(isEarlierVersion(later, earlier)).toBe(false);
  expect(isEarlierVersion(later, later)).toBe(false);
});

test('a partial record is never an earlier version', () => {
  expect(isEarlierVersion({}, at(2, { ...editedAt(1), is_recalled: true }))).toBe(false);
});
