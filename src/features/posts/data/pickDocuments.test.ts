/*
 * Runs `pickDocuments` with only the picker replaced by a spy, so the real file limit, name check
 * and alert take part.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { documents } from '@/core/platform/documents';
import { isAnyModalOpen, openModals } from '@/core/utils/feedback';
import { MAX_UPLOAD_FILE_SIZE } from '@/core/utils/files/limits';
import { pickDocuments } from './pickDocuments';

// The alert of the last case would otherwise still count as open in a later one.
beforeEach(() => openModals.setState([], true));

test.each([
  ['only five fit', 'abcd', 'xyz', 'abcdx', false],
  ['a name is taken once', 'ab', 'bcc', 'abc', false],
  ['one that is too large drops the whole pick', 'a', 'b!', 'a', true],
])('documents: %s', async (_, attached, picked, kept, isAlerted) => {
  // Only "!" is one byte over; the others are exactly at the limit, which still passes.
  const named = (name: string) => ({ name, uri: name, type: '', size: MAX_UPLOAD_FILE_SIZE + Number(name === '!') });
  vi.spyOn(documents, 'pick').mockResolvedValue([...picked].map(named));
  const list = await pickDocuments(() => [...attached].map(named));
  expect([list.map(({ name }) => name).join(''), isAnyModalOpen()]).toEqual([kept, isAlerted]);
});
