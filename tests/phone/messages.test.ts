import { readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { onTestFinished, test } from 'vitest';
import { Device } from '@server/tests/device';
import { openAppAs, openChat, openTab } from './steps';

test('the cards of a room are drawn, and a long press leads to a reaction and a recall', async () => {
  const { server, phone } = await openAppAs('emma');
  const daniel = await (await new Device(server).signInAs('daniel')).listen();
  onTestFinished(() => daniel.close());

  await openChat(phone, 'Saturday Market');
  await phone.see('Merri Creek Mutual');
  await phone.hold(/See you all at the stall/);
  await phone.press('👍');
  await daniel.hears('UpdatedMessage', ({ reactions }) => '👍' in reactions.reactions);
  await phone.see('React with 👍 again');

  await phone.hold(/See you all at the stall/);
  await phone.press('Recall');
  await phone.press('Confirm');
  await phone.seeNo(/See you all at the stall/);
});

test('a damaged database is begun anew, and the person is told', async () => {
  const { phone } = await openAppAs('emma');
  await openTab(phone, 'Chat');
  await phone.see(/^Daniel Okafor/);
  const file = join(phone.android.disk, 'VemoChat.db');
  phone.restart(() => {
    writeFileSync(file, readFileSync(file).fill(7, 0, 4096));
    rmSync(`${file}-wal`, { force: true });
  });
  await phone.see(/was damaged/);
  await phone.press('OK');
  await phone.see(/^Daniel Okafor/);
});
