import type { Page } from '@playwright/test';
import { demoPassword } from '@server/seed/demo';
import { personByKey } from '@server/seed/people';
import type { RunningServer } from '@server/start';
import { button, codeSentTo, expect, field, fill, goOffline, pressUntil, test, usedBefore } from './app';

/** The code that goes to this number; a mistake first, as it happens. */
async function typeCode(page: Page, server: RunningServer, phone: string) {
  await expect(page.getByRole('heading', { name: 'Verification Code' })).toBeVisible();
  const code = await codeSentTo(server, phone);
  const typed = field(page, 'Verification Code');
  await typed.fill(code === '111111' ? '222222' : '111111');
  await expect(page.getByText('The code isn’t right. Please check it and try again.').last()).toBeVisible();
  await typed.fill(code);
}

test('nobody gets in with a wrong password or without a network, and nothing typed is lost on the way', async ({
  openApp,
}) => {
  const page = await openApp({ remembers: usedBefore });
  const phone = `+${personByKey('emma').phone}`;
  await fill(page, { 'Phone number': phone, Password: 'Wrong-Soup7!' });
  await button(page, 'Log In').click();
  await expect(page.getByText(/password is/i).last()).toBeVisible();

  const typedNumber = await field(page, 'Phone number').inputValue();
  await fill(page, { Password: demoPassword });
  const goOnline = await goOffline(page);
  await pressUntil(button(page, 'Log In'), page.getByText(/the server. Please try again/).last());
  await goOnline();
  await expect(field(page, 'Phone number')).toHaveValue(typedNumber);
  await expect(field(page, 'Password')).toHaveValue(demoPassword);
  await pressUntil(button(page, 'Log In'), page.getByText('Emma Clarke').first());
});

test('an account is made with the code that the number got, and only one for each number', async ({
  openApp,
  server,
}) => {
  const page = await openApp({ remembers: usedBefore });
  const phone = '+61491570777';
  await button(page, 'Sign Up').click();
  await fill(page, {
    'Full Name': 'Noor Haddad',
    'Phone number': '+6112',
    Password: 'seventeen',
    'Confirm Password': 'seventeen',
  });
  await button(page, 'Join').click();
  await expect(page.getByText('This is not a valid phone number.').last()).toBeVisible();
  await expect(page.getByText(/letters, numbers/).last()).toBeVisible();

  await fill(page, {
    'Phone number': `+${personByKey('emma').phone}`,
    Password: demoPassword,
    'Confirm Password': demoPassword,
  });
  await pressUntil(button(page, 'Join'), page.getByText(/already has an account/).last());
  await expect(field(page, 'Full Name')).toHaveValue('Noor Haddad');

  await fill(page, { 'Phone number': phone });
  await pressUntil(button(page, 'Join'), page.getByRole('heading', { name: 'Verification Code' }));
  await typeCode(page, server, phone);
  await expect(page.getByText('You have received 5,000P in your wallet')).toBeVisible();
});

test('a forgotten password is replaced by a new one, which signs in', async ({ openApp, server }) => {
  const page = await openApp({ remembers: usedBefore });
  const { phone, name } = personByKey('ruth');
  await button(page, 'Find Password').click();
  await fill(page, { 'Phone / Email': `+${phone}`, Name: name });
  await button(page, 'Send Verification Code').click();
  await typeCode(page, server, `+${phone}`);
  await fill(page, { 'New Password': 'Fresh-Bread8', 'Confirm Password': 'Fresh-Bread8' });
  await button(page, 'Change Password').click();
  await expect(page.getByText(name).first()).toBeVisible();
});
