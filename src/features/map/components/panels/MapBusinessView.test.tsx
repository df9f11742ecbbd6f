/*
 * Mounts the short view of a business, lets its link be made but not opened, and checks what the
 * person is told after a press.
 */
import { act } from 'react';
import { expect, test, vi } from 'vitest';
import { socialApi } from '@/core/network/services/registry';
import { links } from '@/core/platform/links';
import * as feedback from '@/core/utils/feedback';
import { mount } from '@tests/helpers/mount';
import { MapBusinessView } from './MapBusinessView';

test('a shop that can’t be opened is reported without its link, which signs the person in', async () => {
  const dynamic_link = 'https://shop.example/?session=secret';
  vi.spyOn(socialApi, 'createTovikDynamicLink').mockResolvedValue({ dynamic_link });
  // The failure is a false answer and not a rejection, so the view has to look at the result to
  // notice it.
  const open = vi.spyOn(links, 'open').mockResolvedValue(false);
  const alert = vi.spyOn(feedback, 'showAlertDialog');
  const toast = vi.spyOn(feedback, 'showError');
  const { unmount } = await mount(<MapBusinessView isShortInfo info={{ id: 'onda', name: 'Onda' }} />);

  // The async `act` lets the promises started by the press settle before the checks run.
  await act(async () => document.querySelector<HTMLElement>('[role=button]')?.click());
  expect(open).toHaveBeenCalledWith(dynamic_link);
  // The whole text is compared, so a message with the link added to it would fail.
  expect(toast).toHaveBeenCalledWith('Unable to open the shop. Please try again later!');
  expect(alert).not.toHaveBeenCalled();
  await unmount();
});
