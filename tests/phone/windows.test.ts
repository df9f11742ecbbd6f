/** What Android's windows and the end of a process do to the app. */
import { afterEach, beforeEach, test } from 'vitest';
import { startServer, type RunningServer } from '@server/start';
import { allowEverything } from './opening';
import { Phone } from './phone';
import { openChat, passWelcome, signIn } from './steps';

let server: RunningServer;
let phone: Phone;

beforeEach(async () => {
  server = await startServer({ quiet: true });
  phone = new Phone(server.url);
  await passWelcome(phone);
  await signIn(phone, 'emma');
});
afterEach(async () => {
  await phone.close();
  await server.close();
});

test('a photo is in the picker although Android has ended the app while the camera was open', async () => {
  allowEverything(phone);
  await openChat(phone, 'Daniel Okafor');
  await phone.press('Gallery');
  await phone.press('Camera');
  const camera = await phone.until('for the camera', () => phone.android.dialogs[0]);
  phone.restart();
  camera.buttons.Shoot!();
  await openChat(phone, 'Daniel Okafor');
  await phone.press('Gallery');
  await phone.see('shot.jpg');
});
