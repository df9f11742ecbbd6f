/** Stretches of road that several journeys share. */
import { onTestFinished } from 'vitest';
import { demoPassword } from '@server/seed/demo';
import { personByKey } from '@server/seed/people';
import { startServer } from '@server/start';
import { Phone } from './phone';

/** From a fresh installation to the guest's page, with notifications allowed and nothing else. */
export async function passWelcome(phone: Phone) {
  await phone.press('Skip');
  await phone.press('Continue');
  await phone.answer('POST_NOTIFICATIONS', 'Allow');
  await phone.answer(/READ_MEDIA_IMAGES/, "Don't allow");
}

/** Signs a demo person in from the guest's page. */
export async function signIn(phone: Phone, key: string) {
  const person = personByKey(key);
  await phone.type('Phone number', `+${person.phone}`);
  await phone.type('Password', demoPassword);
  await phone.press('Log In');
  await phone.see(person.name);
}

/** A demo person's phone with a back-end of its own, for the length of a test. */
export async function openAppAs(key: string, options?: ConstructorParameters<typeof Phone>[1]) {
  const server = await startServer({ quiet: true });
  onTestFinished(() => server.close());
  const phone = new Phone(server.url, options);
  onTestFinished(() => phone.close());
  await passWelcome(phone);
  await signIn(phone, key);
  return { server, phone };
}

/** A tab's name begins with the number of its badge, if it has one. */
export const openTab = (phone: Phone, label: string) => phone.press(new RegExp(`^(\\d+\\+? )?${label}$`));

/** From any tab into the chat with this name. */
export async function openChat(phone: Phone, name: string) {
  await openTab(phone, 'Chat');
  await phone.press(new RegExp(`^${name}`));
}
