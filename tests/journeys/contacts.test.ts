/*
 * Sends a friend's profile and then a phone-book entry from the attach panel of a chat, and
 * compares the stored message rows with what was picked. The watchers are made before the page
 * opens, so that their polls yield just the contacts sent since. The second pick relies on the
 * panel that the first one left open.
 */
import type { Page } from '@playwright/test';
import { personByKey } from '@server/seed/people';
import type { RunningServer } from '@server/start';
import { button, expect, field, test } from './app';
import { openChat } from './room';

const [daniel, minji] = [personByKey('daniel'), personByKey('minji')];

/** `content.contact` of the messages of this type that have been sent since the demo was planted. */
function watchContacts({ backend }: RunningServer, type: string) {
  const read = () =>
    backend.db.all<{ content: string }>('SELECT content FROM messages WHERE type = ? ORDER BY rowid', type);
  // Counted once, when the watcher is made: made after a send, it would skip that message.
  const planted = read().length;
  return () =>
    read()
      .slice(planted)
      .map(({ content }) => JSON.parse(content).contact);
}

async function openPicker(page: Page, choice: RegExp) {
  const contacts = page.getByRole('button', { name: /^Contacts?$/ });
  // The panel is still open after the first choice.
  if (!(await contacts.isVisible())) await button(page, 'Attach').click();
  await contacts.click();
  await page.getByRole('dialog').getByRole('button', { name: choice }).click();
}

const tick = (page: Page, name: string) => page.getByRole('checkbox', { name, exact: true }).click();

test('friends and phone-book entries go into a chat with name, picture and number, and nothing else', async ({
  openAppAs,
  server,
}) => {
  const [profiles, entries] = [watchContacts(server, 'PROFILE_MESSAGE'), watchContacts(server, 'CONTACT_MESSAGE')];
  // The search must find this nickname, while the message must carry his own name.
  server.backend.db.run(`UPDATE relations SET contact_name = 'Sleepyhead' WHERE other_id = ?`, daniel.id);
  const page = await openAppAs('emma');
  await page.addInitScript(friendsPhone => {
    const book = [
      { name: ['Grandma Rose'], tel: ['0491 570 313'] },
      { name: ['A friend already'], tel: [`+${friendsPhone}`] },
    ];
    Object.assign(navigator, { contacts: { select: async () => book } });
  }, minji.phone);
  // An init script takes effect at the next load, so without this the faked phone book would be
  // missing.
  await page.reload();
  await openChat(page, minji.name);

  await openPicker(page, /Profile/);
  await tick(page, minji.name);
  await field(page, 'Search').fill('Sleepy');
  await expect(page.getByRole('checkbox')).toHaveCount(1);
  await tick(page, 'Sleepyhead');
  await button(page, `Remove: ${minji.name}`).click();
  await button(page, 'Send').click();
  const user = { id: daniel.id, name: daniel.name, avatar: 'daniel.svg', phone: daniel.phone };
  await expect.poll(profiles).toEqual([{ id: daniel.id, user }]);

  await openPicker(page, /from Contacts/);
  // Of the book's two entries, the one with the friend's number is left out.
  await expect(page.getByRole('checkbox')).toHaveCount(1);
  await tick(page, 'Grandma Rose');
  await button(page, 'Send').click();
  // `0491 570 313` loses its spaces, and its leading 0 becomes +61.
  await expect.poll(entries).toEqual([{ name: 'Grandma Rose', phone: '+61491570313' }]);
});
