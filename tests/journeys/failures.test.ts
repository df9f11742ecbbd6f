// What fails to render, or would take minutes to, harms only its own row or screen.
import { MOST_MARKS } from '@/core/utils/combiningMarks';
import { personByKey } from '@server/seed/people';
import { ask } from '@server/tests/device';
import { button, expect, field, fill, goOffline, mainTab, pressUntil, test, usedBefore } from './app';

const emma = personByKey('emma');
const minji = personByKey('minji');

/** Stores a record that is no text in place of one message's, past all decoding, as an earlier version of the app could have. */
function spoilOnItsWayToTheDatabase() {
  const spoil = (key: string, parent: Record<string, unknown>) => {
    const value = parent[key];
    if (typeof value === 'string') parent[key] = value.replace('"message":"Spoil me"', '"message":{"toString":7}');
    else if (value && typeof value === 'object') Object.keys(value).forEach(inner => spoil(inner, value as never));
  };
  const { postMessage } = Worker.prototype;
  Worker.prototype.postMessage = function (this: Worker, request: unknown) {
    spoil('request', { request });
    postMessage.call(this, request);
  };
}

test("a stored message that can't be rendered harms only its row, also after a restart", async ({
  openAppAs,
  server,
}) => {
  const page = await openAppAs('emma');
  const chat = page.getByRole('button', { name: new RegExp(`^${minji.name}`) });
  const placeholder = page.getByText('This item can’t be shown.');
  const write = (text: string) => ask(server, 'message', { from: minji.id, to: emma.id, text });
  await mainTab(page, 'Chat').click();
  await chat.click();
  await page.evaluate(spoilOnItsWayToTheDatabase);
  await write('Before it');
  await write('Spoil me');
  await expect(placeholder).toBeVisible();

  // Offline, no honest answer replaces what is stored.
  const goOnline = await goOffline(page);
  await page.reload();
  await expect(chat).toBeVisible();
  await expect(chat).not.toContainText(/Spoil me|Before it/);
  await chat.click();
  await expect(placeholder).toHaveCount(1);
  await expect(page.getByText('Before it')).toBeVisible();

  await goOnline();
  await write('After it');
  await expect(page.getByText('After it').last()).toBeVisible();
  await button(page, 'Back').click();
  await expect(chat).toContainText('After it');
});

test('a flood of combining marks reaches neither the list nor the room', async ({ openAppAs, server }) => {
  const page = await openAppAs('emma');
  const withMarks = (count: number) => `Ω${'\u0301'.repeat(count)}!`;
  const shown = page.getByText(/^Ω/).filter({ visible: true });
  await ask(server, 'message', { from: minji.id, to: emma.id, text: withMarks(1000) });
  await mainTab(page, 'Chat').click();
  await expect(shown).toHaveText(withMarks(MOST_MARKS));
  await shown.click();
  await expect(page.getByRole('textbox')).toBeVisible();
  await expect(shown).toHaveText(withMarks(MOST_MARKS));
});

test('a very long message is folded, and can be read to its end', async ({ openAppAs, server }) => {
  const page = await openAppAs('emma');
  const message = `${'很长的句子。'.repeat(2000)} example.com/the-end`;
  await ask(server, 'message', { from: minji.id, to: emma.id, content: { message } });
  await mainTab(page, 'Chat').click();
  await page.getByRole('button', { name: new RegExp(`^${minji.name}`) }).click();

  const more = page.getByRole('link', { name: 'See more' });
  const bubble = page.getByText(/^很长的句子/).filter({ visible: true });
  await expect(bubble).toHaveText(`${message.slice(0, 5000)}… See more`);
  await more.click();
  await expect(bubble).toHaveText(`${message.slice(0, 10_000)}… See more`);
  await more.press('Enter');
  await expect(bubble).toHaveText(message);
});

test('a screen that fails offers a way back and another try, and the screen below keeps what was typed', async ({
  openApp,
}) => {
  const page = await openApp({ remembers: usedBefore });
  await fill(page, { Password: 'Half-typed' });
  // The registration fills its terms into a sentence with this; the login form doesn't need it.
  const format = await page.evaluateHandle(() => String.prototype.format);
  await page.evaluate(() => void Object.assign(String.prototype, { format: undefined }));

  const retry = button(page, 'Try again');
  await button(page, 'Sign Up').click();
  await expect(page.getByText('Something went wrong. Please try again.')).toBeVisible();
  await button(page, 'Back').click();
  await expect(field(page, 'Password')).toHaveValue('Half-typed');

  await pressUntil(button(page, 'Sign Up'), retry);
  await format.evaluate(mended => void Object.assign(String.prototype, { format: mended }));
  await retry.click();
  await expect(field(page, 'Full Name')).toBeVisible();
});
