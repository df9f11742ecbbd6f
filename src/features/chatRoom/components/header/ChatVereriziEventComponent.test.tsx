/*
 * Mounts the banner for a task with and without a priority and compares the page's whole text.
 * Neither item has dates, so the date line must add nothing.
 */
import { expect, test } from 'vitest';
import { mount } from '@tests/helpers/mount';
import { ChatVereriziEventComponent } from './ChatVereriziEventComponent';

test.each([
  ['a task with its priority', { priority: 'A' }, 'BarbecuePriority: A'],
  ['a deleted one, of which the chat only knows the title, without', {}, 'Barbecue'],
])('an item’s chat shows %s', async (_, more, shown) => {
  const { unmount } = await mount(
    <ChatVereriziEventComponent event={{ id: 'bbq', event_type: 'TASK', title: 'Barbecue', ...more }} />,
  );
  expect(document.body.textContent).toBe(shown);
  await unmount();
});
