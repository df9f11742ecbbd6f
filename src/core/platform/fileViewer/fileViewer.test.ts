/*
 * Checks which file types lead to a new tab and which to a download, and that opening a missing
 * file fails. In the type cases, the window, the file's details and the download are faked.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { downloads } from '../downloads';
import { files } from '../files';
import { fileViewer } from './index';

afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

test.each([
  ['application/pdf', true],
  ['image/png', true],
  ['video/mp4', true],
  ['text/html', false],
  ['image/svg+xml', false],
  ['application/xhtml+xml', false],
  ['', false],
])('whether a browser opens a file of type "%s" in a tab of our origin: %s', async (type, isShown) => {
  // The returned object counts as an opened tab. With null, the viewer would take the pop-up for
  // blocked and hand out a download as well.
  const open = vi.fn(() => ({}));
  vi.stubGlobal('window', { open });
  vi.spyOn(files, 'info').mockResolvedValue({ uri: 'file:///a', name: 'a', size: 1, type });
  const handOut = vi.spyOn(downloads, 'handOut').mockResolvedValue();
  await fileViewer.open('file:///a');
  expect([open.mock.calls.length, handOut.mock.calls.length]).toEqual(isShown ? [1, 0] : [0, 1]);
});

test('opening a missing file fails', () => expect(fileViewer.open('file:///gone.pdf')).rejects.toThrow());
