import { onTestFinished, test } from 'vitest';
import { startServer } from '@server/start';
import { Device } from '@server/tests/device';
import { Phone } from './phone';
import { openChat, passWelcome, signIn } from './steps';

test('the cards of a room are drawn, and a long press leads to a reaction and a recall', async () => {
  const server = await startServer({ quiet: true });
  onTestFinished(() => server.close());
  const phone = new Phone(server.url);
  onTestFinished(() => phone.close());
  const daniel = await (await new Device(server).signInAs('daniel')).listen();
  onTestFinished(() => daniel.close());
  await passWelcome(phone);
  await signIn(phone, 'emma');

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
