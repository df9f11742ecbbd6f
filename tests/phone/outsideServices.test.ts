/** An app that was built with the settings of the outside services. Their native sides are fakes. */
import { afterAll, beforeAll, expect, onTestFinished, test } from 'vitest';
import { ko } from '@/core/i18n/tables/ko';
import type * as Navigation from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { VerifyCodeType } from '@/features/account/constants/accountTypes';
import { personByKey } from '@server/seed/people';
import { startServer, type RunningServer } from '@server/start';
import { Phone } from './phone';
import { openTab, passWelcome, signIn } from './steps';

let server: RunningServer;

beforeAll(async () => {
  server = await startServer({ quiet: true });
});
afterAll(() => server.close());

async function openApp() {
  const phone = new Phone(server.url, { hasServices: true });
  onTestFinished(() => phone.close());
  await passWelcome(phone);
  return phone;
}

test('the phone is registered for pushes, and gives its token up at the sign-out', async () => {
  const phone = await openApp();
  await signIn(phone, 'emma');
  const registered = () => server.backend.db.one('SELECT push_token FROM push_devices')?.push_token;
  await phone.until('for the phone to be registered', registered);
  expect(registered()).toBe(phone.android.pushToken);

  await openTab(phone, 'My Vemo');
  await phone.press('Settings');
  await phone.press('Sign Out');
  await phone.press('OK');
  await phone.until('for the token to be given up', () => !phone.android.pushToken);
});

test('a push to the closed app sets its badge, in the person’s language, and a tap on it opens the chat', async () => {
  const phone = await openApp();
  await signIn(phone, 'minji');
  await phone.see(ko.menu_bottom_tab_more!);
  const group = JSON.stringify(server.backend.db.one('SELECT id FROM groups WHERE name = ?', '카페 온다 직원방'));
  const data = { type: 'NEW_MESSAGE', group, noti_key: 'beans', badge_number: '7' };
  await phone.pushWhileClosed({ title: '이서준', body: '원두가 왔어요', data });
  expect(phone.android.badge).toBe(7);
  const shown = [...phone.android.notifications.values()].map(({ content }) => content.title);
  expect(shown).toEqual(['이서준', ko.noti_unread_count_title]);

  const isReported = () => server.backend.log.list().some(({ path }) => path === 'message/received');
  await phone.until('for the server to hear that the push has arrived', isReported);

  await phone.tapNotification('이서준');
  await phone.see('사장님, 우유 배달이 아직 안 왔어요.');
});

test('a phone number is confirmed with the code that was sent to it, and with a new code the next time', async () => {
  const phone = await openApp();
  const number = `+${personByKey('emma').phone}`;
  const openCodeScreen = async () => {
    await phone.see('Log In');
    const { push } = phone.require<typeof Navigation>('src/core/navigation/navigation.ts');
    push(ScreenConstant.VERIFY_OTP, phone.adopt({ type: VerifyCodeType.FORGOT_PASSWORD, payload: { phone: number } }));
    await phone.see('Verification Code');
  };
  const newestCode = async () => {
    const answer = await fetch(`${server.url}/test/codes?phone=${encodeURIComponent(number)}`);
    return (await answer.json()).data.codes.at(-1);
  };

  await openCodeScreen();
  await expect.poll(newestCode).toBeTruthy();
  const code: string = await newestCode();
  await phone.type('Verification Code', code === '000000' ? '111111' : '000000');
  await phone.see('The authentication code is incorrect! Please try again!');
  await phone.type('Verification Code', code);
  await phone.see('Confirm new password...');

  phone.restart();
  await openCodeScreen();
  await phone.waitAMoment();
  await phone.settle();
  const proofs = server.backend.log.list().filter(({ path }) => path === 'forgot-password/validate');
  expect(proofs).toHaveLength(1);
});

test('an uncaught error is reported with its place and the way to it, but without its words', async () => {
  const phone = await openApp();
  await phone.see('Log In');
  const fail = phone.evaluate('error => ErrorUtils.reportFatalError(Object.assign(new TypeError(), error))', 'planted');
  const message = 'No number for Emma:\n    at 0491570006 (home:1:1)';
  const stack = `TypeError: ${message}\n    at call (address at index.android.bundle:1:2345)\n    at apply (native)`;
  fail({ message, stack });
  // React Native ends the app with what it is told, and the service's native side reports that too.
  await expect(phone.settle()).rejects.toThrow(/^On the phone:\nUncaught: TypeError: $/);
  expect(phone.android.crashReports).toContain(ScreenConstant.MAIN);
  expect(phone.android.crashReports.at(-1)).toEqual({
    message: 'TypeError, uncaught',
    isUnhandledRejection: false,
    frames: [{ fn: 'call', file: 'index.android.bundle:1:2345' }],
  });
});

test('an ad that was watched to its end earns the chosen tag', async () => {
  const phone = await openApp();
  await signIn(phone, 'emma');
  await openTab(phone, 'My Vemo');
  await phone.press('Wallet');
  await phone.press('Stickers');
  await phone.see('X12');
  await phone.press('Watch an ad to receive a tag');
  await phone.answer('Advertisement rewarded', 'Watch');
  await phone.see('X13');
});
