import { expect, onTestFinished, test } from 'vitest';
import { personByKey } from '@server/seed/people';
import { startServer } from '@server/start';
import { Phone } from './phone';
import { openTab, passWelcome, signIn } from './steps';

test('a chat is pinned by dragging, and unpinned from the sheet of a long press', async () => {
  const server = await startServer({ quiet: true });
  onTestFinished(() => server.close());
  const phone = new Phone(server.url);
  onTestFinished(() => phone.close());
  const pins = () =>
    server.backend.db.all('SELECT pinned FROM members WHERE person_id = ? AND pinned >= 0', personByKey('emma').id);

  await passWelcome(phone);
  await signIn(phone, 'emma');
  await openTab(phone, 'Chat');
  await phone.dragDown(/^Daniel Okafor/, 140);
  await phone.see('Pinned');
  expect(pins()).toEqual([{ pinned: 2 }]);

  await phone.hold(/^Daniel Okafor/);
  await phone.press('Unpin');
  await phone.seeNo('Pinned');
  expect(pins()).toEqual([]);
});
