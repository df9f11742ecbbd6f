import { onTestFinished, test } from 'vitest';
import { Device } from '@server/tests/device';
import { openAppAs, openChat } from './steps';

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
