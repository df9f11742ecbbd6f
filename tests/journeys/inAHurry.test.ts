import type { Locator, Page } from '@playwright/test';
import { demoPassword } from '@server/seed/demo';
import { personByKey } from '@server/seed/people';
import { Device } from '@server/tests/device';
import { button, expect, field, mainTab, test, usedBefore } from './app';

async function openSettings(page: Page) {
  await page.getByRole('tab', { name: 'My Vemo' }).click();
  await button(page, 'Settings').click();
}

/** The clicks carry their own times, so they are a tenth of a second apart however long the drawing between them takes. */
async function doubleClick(page: Page, target: Locator, between: Locator) {
  await target.hover();
  const { x, y, width, height } = (await target.boundingBox())!;
  const browser = await page.context().newCDPSession(page);
  const start = Date.now() / 1000;
  for (const clickCount of [1, 2]) {
    const click = { x: x + width / 2, y: y + height / 2, clickCount, timestamp: start + (clickCount - 1) / 10 };
    for (const type of ['mousePressed', 'mouseReleased'] as const) {
      await browser.send('Input.dispatchMouseEvent', { ...click, type, button: 'left' });
    }
    if (clickCount === 1) await between.waitFor();
  }
}

test('a double click presses nothing on the screen that it opens, and Enter answers a dialog', async ({
  openAppAs,
}) => {
  const page = await openAppAs('emma');
  await openSettings(page);
  // The portrait comes to lie where the row was.
  await doubleClick(page, button(page, 'My Profile'), page.getByRole('heading', { name: 'Edit Profile' }));
  await button(page, 'Update name').click();
  await expect(field(page, 'Update name')).toBeFocused();
  await page.keyboard.press('ControlOrMeta+a');
  await page.keyboard.type('Emma Rose\n');
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByText('Emma Rose').last()).toBeVisible();
});

test('a form is filled without leaving the keyboard', async ({ openApp }) => {
  const page = await openApp({ remembers: usedBefore });
  await button(page, 'Sign Up').click();
  await field(page, 'Full Name').click();
  await page.keyboard.type('Noor Haddad\n+61491570777');
  await page.keyboard.press('Tab');
  await page.keyboard.type(`${demoPassword}\n${demoPassword}\n`);
  await expect(page.getByRole('heading', { name: 'Verification Code' })).toBeVisible();
});

test('a hundred waiting messages are told in full, and the answer can go on after its button', async ({
  openAppAs,
  server,
}) => {
  const daniel = await new Device(server).signInAs('daniel');
  const group_id = [daniel.uid, personByKey('emma').id].sort().join('&');
  for (let i = 0; i < 100; i++) {
    await daniel.call('chat/message/send', { id: `orange-${i}`, group_id, type: 'TEXT', content: { message: `${i}` } });
  }
  const page = await openAppAs('emma');
  const tab = mainTab(page, 'Chat');
  await tab.click();
  await expect
    .poll(() =>
      tab
        .getByText('+99')
        .last()
        .evaluate(badge => badge.scrollWidth - badge.clientWidth),
    )
    .toBe(0);

  await page.getByRole('button', { name: /^Daniel Okafor/ }).click();
  await field(page, 'Enter message').pressSequentially('Enough');
  await button(page, 'Send').click();
  await page.keyboard.type('oranges');
  await expect(field(page, 'Enter message')).toHaveValue('oranges');
});

test('whoever asks for customer service writes to the support team and gets an answer, and a guest reads the help page', async ({
  openAppAs,
  openApp,
}) => {
  const page = await openAppAs('emma');
  await openSettings(page);
  await button(page, 'Customer Service').click();
  await expect(page.getByRole('heading', { name: 'VemoChat Support' })).toBeVisible();
  await field(page, 'Enter message').fill('My picture is upside down');
  await button(page, 'Send').click();
  await expect(page.getByText(/^Thank you for your message/)).toBeVisible();

  const guest = await openApp({ remembers: usedBefore });
  await mainTab(guest, 'My Vemo').click();
  const support = guest.getByRole('link', { name: /^Customer Support Center/ });
  const [help] = await Promise.all([guest.waitForEvent('popup'), support.click()]);
  await expect(help.getByRole('heading', { name: 'Help' })).toBeVisible();
});
