import { readdirSync } from 'node:fs';
import { expect, onTestFinished, test } from 'vitest';
import { personByKey } from '@server/seed/people';
import { startServer } from '@server/start';
import { Device } from '@server/tests/device';
import { APP_FOLDER } from './android';
import { Phone } from './phone';
import { openChat, openTab, passWelcome, signIn } from './steps';

test('from the welcome to a conversation, the friends, a push, a share and a restart', async () => {
  const server = await startServer({ quiet: true });
  onTestFinished(() => server.close());
  const phone = new Phone(server.url, { hasServices: true });
  onTestFinished(() => phone.close());
  const daniel = await (await new Device(server).signInAs('daniel')).listen();
  onTestFinished(() => daniel.close());
  const group_id = [daniel.uid, personByKey('emma').id].sort().join('&');

  await phone.see(/Auto-translate/);
  await passWelcome(phone);
  await signIn(phone, 'emma');

  await openChat(phone, 'Daniel Okafor');
  await phone.type(/message/i, 'Ten oranges 🍊?');
  await phone.press('Send');
  await daniel.hears('NewMessage', message => JSON.stringify(message).includes('Ten oranges 🍊?'));
  await phone.see(/Ten oranges 🍊\?/);
  await daniel.call('chat/message/send', { group_id, type: 'TEXT', content: { message: 'Twelve, 감사' } });
  await phone.see(/Twelve, 감사/);
  await phone.back();

  await openTab(phone, 'Friends');
  await phone.press('Allow');
  await phone.answer('READ_CONTACTS', 'Allow');
  await phone.answer(/ACCESS_FINE_LOCATION/, 'Allow');
  await phone.see('Message: Daniel Okafor');

  phone.push({ title: 'Daniel', body: 'Where are you?', data: { type: 'NEW_MESSAGE', group: `{"id":"${group_id}"}` } });
  await phone.tapNotification('Daniel');
  await phone.see(/Twelve, 감사/);

  // A notification leads to another chat on the same screen. What was typed for Daniel must not come along.
  await phone.type(/message/i, 'Only for Daniel');
  await phone.see('Send');
  const street = server.backend.db.one<{ id: string }>(`SELECT id FROM groups WHERE name = 'Wattle Street'`)!;
  phone.push({ title: 'Jack', body: 'Bins!', data: { type: 'NEW_MESSAGE', group: JSON.stringify(street) } });
  await phone.waitAMoment();
  await phone.tapNotification('Jack');
  await phone.see('Wattle Street');
  await phone.seeNo('Send');

  phone.share({ name: 'list.pdf', type: 'application/pdf', content: 'Oranges' });
  await phone.see('Other apps');
  const kept = phone.android.pathOf(`${APP_FOLDER}/files`);
  expect(readdirSync(kept, { recursive: true })).toContainEqual(expect.stringMatching(/list\.pdf$/));
  await phone.back();
  await phone.seeNo('Other apps');
  phone.share({ text: 'Bring a knife' });
  await phone.press('Daniel Okafor');
  await phone.press('Send');
  await daniel.hears('NewMessage', message => message.content?.message === 'Bring a knife');

  // Offline, all that shows has come from the phone's own storage.
  phone.android.isOnline = false;
  phone.restart();
  await openChat(phone, 'Daniel Okafor');
  await phone.see(/Ten oranges 🍊\?/);
  await phone.see(/Twelve, 감사/);
});
