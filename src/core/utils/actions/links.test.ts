import { beforeEach, expect, test, vi } from 'vitest';
import { deepLinks } from '@/core/platform/deepLinks';
import { makeCall, onAppLink, openChatSupport, openGoogleMaps, openUrl } from './links';

const LINKS = vi.hoisted(() => (process.env.EXPO_PUBLIC_APP_LINK_URL = 'https://links.example/'));
const device = vi.hoisted(() => ({
  dialled: [] as string[],
  opened: [] as string[],
  alerts: [] as string[],
  toasts: [] as string[],
  isSignedIn: false,
}));
vi.mock('@/core/platform/phoneDialer', () => ({
  phoneDialer: { openSystemDialer: async (number: string) => device.dialled.push(number) > 0 },
}));
vi.mock('@/core/platform/links', () => ({
  links: { open: async (address: string) => !address.startsWith('market:') && device.opened.push(address) > 0 },
}));
vi.mock('@/core/storage/signInKeys', async original => ({
  ...(await original<object>()),
  isLoggedApp: () => device.isSignedIn,
}));
vi.mock('../feedback', () => ({
  showAlertDialog: ({ message }: { message: string }) => device.alerts.push(message),
  showError: (text: string) => device.toasts.push(text),
  hideLoading: () => {},
}));

beforeEach(() => {
  for (const list of [device.dialled, device.opened, device.alerts, device.toasts]) list.length = 0;
});

test.each([
  ['a Korean mobile', '821012345678', '01012345678'],
  ['typed with its zero after the code', '+8201012345678', '01012345678'],
  ['a landline in Seoul with seven digits', '8221234567', '021234567'],
  ['a landline in Busan', '82511234567', '0511234567'],
  ['a service number', '8215880000', '15880000'],
  ['a Vietnamese mobile', '84912345678', '+84912345678'],
  ['an Australian mobile', '61412345678', '+61412345678'],
  ['as it stands in a message', '01012345678', '01012345678'],
])('calling %s', async (_, stored, dialled) => {
  await makeCall(stored);
  expect(device.dialled).toEqual([dialled]);
});

test('somebody who hides their number cannot be called', async () => {
  await makeCall('');
  expect(device).toMatchObject({ dialled: [], toasts: [expect.any(String)] });
});

test('only addresses of known kinds leave the app', async () => {
  const good = ['https://a.kr', 'HTTP://a.kr', 'tel:1', 'mailto:a@b.kr', 'sms:1', 'geo:1,2', 'vemochat://chat/1'];
  const bad = [
    'javascript:alert(1)',
    'file:///data/x',
    'intent://x#Intent;end',
    'content://x',
    'a.kr',
    ' java\nscript:1',
  ];
  for (const address of [...good, ...bad, 'market://details?id=x']) await openUrl(address);
  expect(device.opened).toEqual(good);
  expect(device.alerts).toHaveLength(bad.length + 1);
  expect(device.alerts.at(-1)).toContain('market://details?id=x');
});

test('a link to a place in the app opens here, and one of a shop in the browser', async () => {
  const links = ['chat/7', 'chat/7?lang=en', 'BUSINESS/b1', 'VOUCHER/v1?'].map(path => LINKS + path);
  for (const link of links) await openUrl(link);
  expect(device.opened).toEqual(links.slice(1));
  expect((await deepLinks.latest())?.url).toBe(links[0]);
});

test('a place opens in the map service, unless it has no coordinates', async () => {
  await openGoogleMaps(0, 127);
  await openGoogleMaps(37.5, 127.04);
  expect(device.opened).toEqual([expect.stringMatching(/\/maps\/search\/\?api=1&query=37\.5,127\.04$/)]);
});

test('support opens inside the app when signed in, and in the browser for guests', async () => {
  const openInApp = vi.fn();
  onAppLink(openInApp);
  await openChatSupport();
  device.isSignedIn = true;
  await openChatSupport();
  expect(device.opened).toEqual([expect.stringMatching(/\?lang=en$/)]);
  expect(openInApp.mock.calls).toEqual([[expect.not.stringContaining('lang'), true]]);
});
