import { beforeEach, expect, test, vi } from 'vitest';
import { routersRef } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { setFirstLaunch } from '@/core/storage/settings';
import { getReferralCode, setToken } from '@/core/storage/signInKeys';
import { openModals } from '@/core/utils/feedback';
import { getAppVersionCode } from '@/core/utils/identity';
import { dynamicControl } from './dynamicControl';
import { onOpenFromNotification } from './openNotification';

/** What was opened: how, what, and with what. */
const opened = vi.hoisted((): unknown[][] => []);

vi.mock('@/core/navigation/navigation', async original => {
  const note =
    (how: string) =>
    (...args: unknown[]) =>
      void opened.push([how, ...args]);
  const real = await original<typeof import('@/core/navigation/navigation')>();
  return { ...real, push: note('push'), navigate: note('navigate'), onGotoMain: note('main') };
});
vi.mock('@/features/chat/data/opening/openChat', () => ({
  navigateToChat: async ({ groupId }: { groupId: string }) => void opened.push(['chat', groupId]),
  navigationToOverviewOpenChat: async (groupId: string) => void opened.push(['open chat', groupId]),
}));

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  opened.length = 0;
  routersRef.current = null;
  openModals.setState([], true);
  setToken('token');
  setFirstLaunch(false);
  return () => void vi.runAllTimers();
});

const { PROFILE_SCREEN, MAP_POST_DETAIL_SCREEN, MAP_EVENT_DETAIL_SCREEN, MAP_MEDIA_INFO_SCREEN } = ScreenConstant;
const link = (path: string) => `https://links.example/${path}`;

test.each([
  ['a chat', 'chat/7', [['chat', '7']]],
  ['an open chat', 'open_chat/7', [['open chat', '7']]],
  ['a profile', 'profile/u1', [['push', PROFILE_SCREEN, { userId: 'u1' }]]],
  ['a post', 'map_post/p1', [['navigate', MAP_POST_DETAIL_SCREEN, { postId: 'p1', key: 'p1' }]]],
  ['a picture', 'media_info/m1', [['navigate', MAP_MEDIA_INFO_SCREEN, { fileId: 'm1', key: 'm1' }]]],
  ['an invitation', 'referral/CODE', [['push', ScreenConstant.REFERRAL_CODE_SCREEN]]],
  ['a chat without its id', 'chat/', []],
  ['a kind that this app makes no use of', 'VOUCHER/v1', []],
  ['a screen’s own name', `${PROFILE_SCREEN}/u1`, []],
  ['a name that every object has', 'toString/1', []],
  ['a broken escape', 'chat/7?x=%E0%A4%A', []],
])('a link to %s', async (_, path, expected) => {
  await dynamicControl(link(path));
  expect(opened).toEqual(expected);
});

test.each(['', 'chat/7', 'javascript:alert(1)'])('%j is no link and opens nothing', async text => {
  await dynamicControl(text);
  expect(opened).toEqual([]);
});

test('without a sign-in only invitations and pictures open; the code is kept for the registration', async () => {
  setToken('');
  for (const path of ['chat/7', 'open_chat/7', 'profile/u1', 'map_post/p1', 'media_info/m1', 'referral/CODE']) {
    await dynamicControl(link(path));
    vi.advanceTimersByTime(1000);
  }
  expect(opened.map(([how]) => how)).toEqual(['navigate', 'main']);
  expect(getReferralCode()).toBe('CODE');
});

test('right after the installation only an invitation counts, and another link ends that time', async () => {
  setFirstLaunch(true);
  for (const path of ['referral/CODE', 'chat/7', 'chat/8']) {
    await dynamicControl(link(path));
    vi.advanceTimersByTime(1000);
  }
  expect(opened).toEqual([
    ['push', ScreenConstant.REFERRAL_CODE_SCREEN],
    ['chat', '8'],
  ]);
});

const task = ScreenConstant.CREATE_NEW_TASK_VERERIZI_SCREEN;
const viewed = { modeScreen: 'MODE_VIEW' };
const newer = Number(getAppVersionCode()) + 1;

test.each([
  ['NEW_MESSAGE', { group: '{"id":"g1"}' }, ['chat', 'g1']],
  ['GROUP_UPDATED', { group: { id: 7 } }, ['chat', '7']],
  ['CALENDAR_EVENT_ALARM', { event: '{"id":"e1"}' }, ['push', task, { eventId: 'e1', ...viewed, needFetchData: true }]],
  ['FRIEND_REQUEST', { from_user: '{"id":"u1"}' }, ['push', PROFILE_SCREEN, { userId: 'u1', ...viewed }]],
  ['LIKE_POST', { post: '{"id":"p1"}' }, ['push', MAP_POST_DETAIL_SCREEN, { postId: 'p1' }]],
  ['CREATE_MAP_EVENT', { map_event: '{"id":"m1"}' }, ['push', MAP_EVENT_DETAIL_SCREEN, { eventId: 'm1' }]],
  ['DAILY_TOPUP_NOTIFICATION', {}, ['push', ScreenConstant.WALLET_MANAGER_SCREEN, {}]],
  [
    'UPDATE_APP_VERSION',
    { version: `${newer}`, message: 'New' },
    ['push', ScreenConstant.SYSTEM_REQUIRED_UPDATE, { version: `${newer}`, message: 'New' }],
  ],
  [
    'UPDATE_APP_VERSION',
    { version: `${newer}`, message: { no: 'text' } },
    ['push', ScreenConstant.SYSTEM_REQUIRED_UPDATE, { version: `${newer}` }],
  ],
])('a notification of the kind %s', async (type, data, expected) => {
  await onOpenFromNotification({ type, ...data });
  expect([opened, openModals.getState()]).toEqual([[expected], []]);
});

test.each([
  ['the summary of what is unread', {}, 0],
  ['a chat that can’t be read', { type: 'NEW_MESSAGE', group: '{"id":' }, 0],
  ['a post without its id', { type: 'LIKE_POST', post: '{"id":{}}' }, 0],
  ['an update that is already here', { type: 'UPDATE_APP_VERSION', version: '0' }, 0],
  ['an event without its id', { type: 'CREATE_MAP_EVENT' }, 1],
  ['a kind that has no screen yet', { type: 'BOOKING_STATUS_CONFIRMED' }, 1],
  ['a name that every object has', { type: 'constructor' }, 1],
])('%s opens nothing', async (_, data, explanations) => {
  await onOpenFromNotification(data);
  expect([opened, openModals.getState().length]).toEqual([[], explanations]);
});

test('two taps open one screen; a second later the next one opens its own', async () => {
  const message = (id: string) => ({ type: 'NEW_MESSAGE', group: { id } });
  await Promise.all([onOpenFromNotification(message('a')), onOpenFromNotification(message('b'))]);
  vi.advanceTimersByTime(999);
  await onOpenFromNotification(message('c'));
  vi.advanceTimersByTime(1);
  await onOpenFromNotification(message('d'));
  expect(opened).toEqual([
    ['chat', 'a'],
    ['chat', 'd'],
  ]);
});

test.each([
  ['the app must be updated first', ScreenConstant.SYSTEM_REQUIRED_UPDATE, {}],
  ['the person is there already', ScreenConstant.CHAT, { groupId: 'g1', key: 'g1' }],
])('nothing opens when %s', async (_, name, params) => {
  routersRef.current = [{ key: '1', name, params }];
  await onOpenFromNotification({ type: 'NEW_MESSAGE', group: { id: 'g1' } });
  expect(opened).toEqual([]);
});
