import { expect, test } from 'vitest';
import { personByKey } from '@server/seed/people';
import { openAppAs, openTab } from './steps';

test('a chat is pinned by dragging, and unpinned from the sheet of a long press', async () => {
  const { server, phone } = await openAppAs('emma');
  const pins = () =>
    server.backend.db.all('SELECT pinned FROM members WHERE person_id = ? AND pinned >= 0', personByKey('emma').id);

  await openTab(phone, 'Chat');
  await phone.dragDown(/^Daniel Okafor/, 140);
  await phone.see('Pinned');
  expect(pins()).toEqual([{ pinned: 2 }]);

  await phone.hold(/^Daniel Okafor/);
  await phone.press('Unpin');
  await phone.seeNo('Pinned');
  expect(pins()).toEqual([]);
});
