/*
 * Checks which way a document is opened, by looking at the arguments that reach the navigation,
 * the download and the toast. The modules are spied on, so they keep their real code except where
 * a test replaces a function.
 */
import type { ReactNode } from 'react';
import { expect, test, vi } from 'vitest';
import { navigate } from '@/core/navigation/navigation';
import { withLocalCopy } from '@/core/utils/actions/saveFiles';
import { toastRef } from '@/core/utils/feedback';
import { getFileUrl, getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { mount } from '@tests/helpers/mount';
import { viewFileAttach } from './viewFileAttach';

vi.mock(import('@/core/navigation/navigation'), { spy: true });
vi.mock(import('@/core/utils/actions/saveFiles'), { spy: true });

// The ending of the address decides, not `file_type`, which says "file" here.
test('a picture that was sent as a document shows in the viewer', async () => {
  vi.mocked(navigate).mockReturnValue();
  await viewFileAttach({ url: 'scan.png', file_type: 'file' });
  expect(vi.mocked(navigate).mock.lastCall?.[1]).toMatchObject({ images: [getPhotoUrl('scan.png')] });
});

// The caption is mounted by itself, so the exact comparison shows that no size or placeholder
// stands beside the name.
test('a picture of unknown size is only named', async () => {
  vi.mocked(navigate).mockReturnValue();
  await viewFileAttach({ url: 'scan.png', origin_name: 'Scan.png' });
  const { renderBottom } = vi.mocked(navigate).mock.lastCall![1] as { renderBottom: ReactNode };
  const { unmount } = await mount(renderBottom);
  expect(document.body.textContent).toBe('Scan.png');
  await unmount();
});

// The download gets the full address and the original name. Its rejection must end in a toast, not
// in a rejected `viewFileAttach`.
test("a document's copy is looked for by its address, and a failed download is told", async () => {
  const show = vi.fn();
  toastRef.current = { show, hide() {} };
  vi.mocked(withLocalCopy).mockRejectedValue(new Error('Gone'));
  const named = { origin_name: 'Report.pdf' };
  await viewFileAttach({ url: 'a.pdf', ...named });
  expect(vi.mocked(withLocalCopy).mock.lastCall?.[0]).toEqual({ url: getFileUrl('a.pdf'), ...named });
  expect(show.mock.lastCall?.[0]).toMatchObject({ title: 'An error occurred. Please try again!' });
});
