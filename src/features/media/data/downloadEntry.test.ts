/*
 * Checks which address and file name are used when a preview entry is saved. The action sheet and
 * the saving are mocked, so a case with a row number presses that row by calling the sheet's own
 * handler.
 */
import { expect, test, vi } from 'vitest';
import { openActionSheet } from '@/core/ui/modals/modalRegistry';
import { saveFileAskPermission } from '@/core/utils/actions/saveFiles';
import { downloadEntry } from './downloadEntry';

vi.mock(import('@/core/ui/modals/modalRegistry'));
vi.mock(import('@/core/utils/actions/saveFiles'));

const photo = { url: 'a.jpg', origin_name: 'Beach.jpg', post_id: 'post' };

test.each([
  ['a photo without a watermarked copy', photo, undefined, /\/a\.jpg$/, 'Beach.jpg'],
  ['the original of a map photo', { ...photo, watermark_file: 'w.png' }, 0, /\/a\.jpg$/, 'Beach.jpg'],
  ['its watermarked copy', { ...photo, watermark_file: 'w.png' }, 1, /\/w\.png$/, 'w.png'],
])('%s is saved', (_, entry, row, address, name) => {
  // The reset drops the calls of the case before, which would otherwise break the count of one.
  const save = vi.mocked(saveFileAskPermission).mockReset().mockResolvedValue();
  downloadEntry(entry);
  if (row !== undefined) {
    // Nothing may be saved before a choice is made.
    expect(save).not.toHaveBeenCalled();
    const [sheet] = vi.mocked(openActionSheet).mock.lastCall!;
    sheet.onPress!(sheet.datas![row]);
  }
  expect(save).toHaveBeenCalledExactlyOnceWith(expect.stringMatching(address), undefined, name);
});
