/*
 * Plays the ways into an account as a person would: the welcome, the login, the sign-up and the
 * forgotten password. Each test opens an app of its own, mostly with usedBefore so that it starts
 * at the login, and takes people and their password from the seed of the server. Codes are fetched
 * from the running server by codeSentTo. Besides the good end, the tests check what happens after
 * a mistake or a lost connection: the message that appears, and that the fields keep what was
 * typed.
 */
import type { Page } from '@playwright/test';
import { demoPassword } from '@server/seed/demo';
import { personByKey } from '@server/seed/people';
import type { RunningServer } from '@server/start';
import { Device } from '@server/tests/device';
import { button, codeSentTo, expect, field, fill, goOffline, pressUntil, test, usedBefore } from './app';

/** The code that goes to this number; a mistake first, as it happens. */
async function typeCode(page: Page, server: RunningServer, phone: string) {
  // The code is fetched only once this heading is there, since the screen before it is what asks
  // for one.
  await expect(page.getByRole('heading', { name: 'Verification Code' })).toBeVisible();
  const code = await codeSentTo(server, phone);
  const typed = field(page, 'Verification Code');
  // The wrong code must differ from the real one. 111111 serves unless that happens to be the real
  // code, and then 222222 is taken.
  await typed.fill(code === '111111' ? '222222' : '111111');
  // No button is pressed in between, so filling in the code has to be enough to have it checked.
  await expect(page.getByText('The code isn’t right. Please check it and try again.').last()).toBeVisible();
  // Returns right after typing. Whoever calls this has to wait for whatever comes next.
  await typed.fill(code);
}

test('the welcome leads through its five pages, and comes again until it has been seen to the end', async ({
  openApp,
}) => {
  const page = await openApp();
  // The whole text must be in view, not just in the document, because a page beside the visible
  // one may exist already. The short timeout lets the loop below get to its next click quickly.
  const inView = (text: string) => expect(page.getByText(text)).toBeInViewport({ ratio: 1, timeout: 500 });
  await expect(button(page, 'Skip')).toBeVisible();
  // The welcome was only begun, so it has to be there again after the reload.
  await page.reload();
  await expect(button(page, 'Skip')).toBeVisible();
  await expect(button(page, 'Get started')).toBeHidden();
  // Goes on page by page, without counting, until the last one is in view. Each round clicks if
  // there is something to click and then looks; a failed look starts the next round.
  await expect(async () => {
    // isVisible answers at once and doesn't wait. The button may vanish between the question and
    // the click, so the click gives up after a second and leaves it to the loop to try again.
    if (await button(page, 'Continue').isVisible()) await button(page, 'Continue').click({ timeout: 1000 });
    await inView('Explore nearby');
  }).toPass();
  await expect(button(page, 'Skip')).toBeHidden();
  await button(page, 'Get started').click();
  await expect(page.getByRole('heading', { name: 'Allow access to use every feature' })).toBeVisible();
});

test('nobody gets in with a wrong password or without a network, and nothing typed is lost on the way', async ({
  openApp,
}) => {
  const page = await openApp({ remembers: usedBefore });
  const phone = `+${personByKey('emma').phone}`;
  await fill(page, { 'Phone number': phone, Password: 'Wrong-Soup7!' });
  await button(page, 'Log In').click();
  await expect(page.getByText(/password is/i).last()).toBeVisible();

  // The field may show the number in another form than it was typed, so what it shows now is kept
  // and compared later, not the number from the seed.
  const typedNumber = await field(page, 'Phone number').inputValue();
  // Only the password is filled in again. The number has to have survived the refused login.
  await fill(page, { Password: demoPassword });
  // Gives back the function that restores the connection.
  const goOnline = await goOffline(page);
  await pressUntil(button(page, 'Log In'), page.getByText(/the server. Please try again/).last());
  await goOnline();
  await expect(field(page, 'Phone number')).toHaveValue(typedNumber);
  await expect(field(page, 'Password')).toHaveValue(demoPassword);
  // Nothing is typed again before this login, so it succeeds only with what the fields have kept.
  await pressUntil(button(page, 'Log In'), page.getByText('Emma Clarke').first());
});

test('an account is made with the code that the number got, and only one for each number', async ({
  openApp,
  server,
}) => {
  const page = await openApp({ remembers: usedBefore });
  const phone = '+61491570777';
  await button(page, 'Sign Up').click();
  // Two mistakes at once: a number that is too short and a password of letters only. Both messages
  // must appear after the same press.
  await fill(page, {
    'Full Name': 'Noor Haddad',
    'Phone number': '+6112',
    Password: 'seventeen',
    'Confirm Password': 'seventeen',
  });
  await button(page, 'Join').click();
  await expect(page.getByText('This is not a valid phone number.').last()).toBeVisible();
  await expect(page.getByText(/letters, numbers/).last()).toBeVisible();

  // A Korean number is none where the field stands at another country, until that is chosen.
  await fill(page, { 'Phone number': '010-5555-0123', Password: demoPassword, 'Confirm Password': demoPassword });
  // The same digits are refused here and accepted a few lines on; only the chosen country differs.
  await expect(page.getByText('This is not a valid phone number.')).toBeVisible();
  await page
    .getByRole('button', { name: /^Choose Country/ })
    .last()
    .click();
  await page.getByRole('radio', { name: /Korea/ }).click();
  // Choosing the country may change the verdict on the number, but not the text in the field.
  await expect(field(page, 'Phone number')).toHaveValue('010-5555-0123');
  await expect(page.getByText('This is not a valid phone number.')).toBeHidden();

  // A number with a country code of its own, while the field stands at Korea. Only its last digits
  // are compared, as the field may write the rest differently.
  await fill(page, { 'Phone number': '+49 151 2345 6789' });
  await expect(field(page, 'Phone number')).toHaveValue(/6789$/);

  // A number that is taken is refused only by the server, after the press. The form stays open
  // with the name in it, so the next attempt needs just another number.
  await fill(page, { 'Phone number': `+${personByKey('emma').phone}` });
  await pressUntil(button(page, 'Join'), page.getByText(/already has an account/).last());
  await expect(field(page, 'Full Name')).toHaveValue('Noor Haddad');

  await fill(page, { 'Phone number': phone });
  await pressUntil(button(page, 'Join'), page.getByRole('heading', { name: 'Verification Code' }));
  await typeCode(page, server, phone);
  await expect(page.getByText('You have received 5,000P in your wallet')).toBeVisible();
});

test('who has tried too often is told how long to wait, also with the right password', async ({ openApp, server }) => {
  const phone = `+${personByKey('emma').phone}`;
  // The ten failures go straight to the server and not through the page. Each comes from a new
  // Device, so the count that the page runs into can't depend on one device. Each must be refused,
  // or the test ends here.
  for (let i = 0; i < 10; i += 1) await expect(new Device(server).signIn(phone, 'Wrong-Soup7!')).rejects.toThrow();
  const page = await openApp({ remembers: usedBefore });
  await fill(page, { 'Phone number': phone, Password: demoPassword });
  await button(page, 'Log In').click();
  await expect(page.getByText(/tried too often. Please wait/)).toBeVisible();
  await expect(field(page, 'Password')).toHaveValue(demoPassword);
});

test('a code that was guessed at too often gives way to a new one, which outlasts a lost connection', async ({
  openApp,
  server,
}) => {
  const page = await openApp({ remembers: usedBefore });
  const { phone, name } = personByKey('ruth');
  await button(page, 'Forgot Password').click();
  await fill(page, { 'Phone / Email': `+${phone}`, Name: name });
  await button(page, 'Send Verification Code').click();
  const first = await codeSentTo(server, phone);
  const typed = field(page, 'Verification Code');
  // Made to differ from the real code in the same way as in typeCode.
  await typed.fill(first === '111111' ? '222222' : '111111');
  // Each press sends the wrong code once more, until the server has had enough of it and the
  // message changes.
  await pressUntil(button(page, 'OK'), page.getByText(/Please ask for a new one/));

  // Moves the clock of the page 4 * 60,000 = 240,000 ms ahead, so that the test needn't wait that
  // long before it asks for a new code. The clock of the server isn't touched.
  await page.clock.setSystemTime(Date.now() + 4 * 60_000);
  await button(page, 'Resend').click();
  // The refused code must be gone from the field before the new one is typed.
  await expect(typed).toHaveValue('');
  const second = await codeSentTo(server, phone);

  const goOnline = await goOffline(page);
  await typed.fill(second);
  // The message comes from typing alone, as nothing is pressed while offline. The code stays in
  // the field and is sent again with OK once the connection is back.
  await expect(page.getByText(/the server. Please try again/)).toBeVisible();
  await goOnline();
  await expect(typed).toHaveValue(second);
  await pressUntil(button(page, 'OK'), field(page, 'New Password'));
});

test('a forgotten password is replaced by a new one, which signs in', async ({ openApp, server }) => {
  const page = await openApp({ remembers: usedBefore });
  const { phone, name } = personByKey('ruth');
  await button(page, 'Forgot Password').click();
  await fill(page, { 'Phone / Email': `+${phone}`, Name: name });
  await button(page, 'Send Verification Code').click();
  await typeCode(page, server, `+${phone}`);
  // Other than the password of the seed, so getting in can't be due to the old one.
  await fill(page, { 'New Password': 'Fresh-Bread8', 'Confirm Password': 'Fresh-Bread8' });
  // For a password manager, which must know whose password is new.
  await expect(page.locator('input[autocomplete="username"][readonly]')).toHaveValue(`+${phone}`);
  await button(page, 'Change Password').click();
  // The login isn't filled in again: changing the password has to sign her in by itself.
  await expect(page.getByText(name).first()).toBeVisible();
});
