/** Stretches of road that several journeys share. */
import { demoPassword } from '@server/seed/demo';
import { personByKey } from '@server/seed/people';
import type { Phone } from './phone';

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

/** A tab's name begins with the number of its badge, if it has one. */
export const openTab = (phone: Phone, label: string) => phone.press(new RegExp(`^(\\d+\\+? )?${label}$`));

/** From any tab into the chat with this name. */
export async function openChat(phone: Phone, name: string) {
  await openTab(phone, 'Chat');
  await phone.press(new RegExp(`^${name}`));
}
