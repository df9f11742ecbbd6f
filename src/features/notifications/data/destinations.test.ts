// Where every kind of link and of notification leads, and that nothing from outside gets further than that.
import { beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import { routersRef } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { RequestFailure } from '@/core/network/failure';
import { ConnectionState, setConnectionState } from '@/core/network/socket/connection';
import { setFirstLaunch } from '@/core/storage/settings';
import { getReferralCode, setToken } from '@/core/storage/signInKeys';
import { DynamicLinkType } from '@/core/utils/appLinks/dynamicLinkType';
import { openModals, startLoading, toastRef } from '@/core/utils/feedback';
import { nextGeneration } from '@/core/utils/generation';
import { getAppVersionCode } from '@/core/utils/identity';
import { NotiKeys } from '../constants/notiKeys';
import { dynamicControl } from './dynamicControl';
import { openEntry } from './openEntry';
import { onOpenFromNotification } from './openNotification';
import { openSupportLink } from './openSupportLink';

/** What was opened: how, what, and with what. */
const { opened, note } = vi.hoisted(() => {
  // Mock factories are moved above the imports, so what they use has to be created in a hoisted
  // block as well. note('push') returns a function that records its call: with a screen and its
  // parameters it adds ['push', screen, parameters].
  const calls: unknown[][] = [];
  const noting =
    (how: string) =>
    async (...args: unknown[]) =>
      void calls.push([how, ...args]);
  // opened is the same array that the mocks write to. It may be emptied but not replaced, or the
  // records would go elsewhere.
  return { opened: calls, note: noting };
});
/**
 * Kept outside the registry mock so that tests can choose its answer or its failure and read its
 * arguments.
 */
const createGroup = vi.hoisted(() => vi.fn<(request: object) => Promise<object>>());

// The rest of the module stays real, including routersRef, which tests fill to say which screen is
// open.
vi.mock('@/core/navigation/navigation', async original => ({
  ...(await original<object>()),
  push: note('push'),
  navigate: note('navigate'),
  onGotoMain: note('main'),
}));
// A link handed to the system is recorded like a screen, so an empty outcome also proves that the
// app wasn't left.
vi.mock('@/core/platform/links', () => ({ links: { open: note('outside the app') } }));
// chatApi is replaced as a whole and has no other method than createGroup.
vi.mock('@/core/network/services/registry', async original => ({
  ...(await original<object>()),
  chatApi: { createGroup },
}));
// Passes the request straight through, so a group or an error from createGroup reaches the caller
// unchanged.
vi.mock('@/features/chat/data/groups/groupAnswers', () => ({ requestGroup: (ask: () => unknown) => ask() }));
vi.mock('@/features/chat/data/messages/fetchMessages', () => ({ fetchGroupMessage: async () => {} }));
// These two are the only ways into a chat that ask for its PIN.
vi.mock('@/features/chat/data/opening/openChat', () => ({
  // Only the chat's id is recorded. Other options of the call don't show in the outcome.
  navigateToChat: async ({ groupId }: { groupId: string }) => void opened.push(['chat', groupId]),
  navigationToOverviewOpenChat: async (groupId: string) => void opened.push(['open chat', groupId]),
}));

beforeEach(() => {
  // These settings live in modules and would carry over from one test to the next. Each test
  // starts with a token, a registered connection, no open screen and the first launch behind it,
  // and changes just what it is about.
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  createGroup.mockReset().mockResolvedValue({ id: 'customer chat' });
  routersRef.current = null;
  setConnectionState(ConnectionState.REGISTERED);
  setToken('token');
  setFirstLaunch(false);
});

/** What comes of it once all waits and tap guards are over. An alert shows as its text. */
async function outcomeOf(act: () => unknown) {
  // Emptied in place, since the mocks hold on to this array.
  opened.length = 0;
  // The second argument replaces the state instead of merging into it, so alerts of an earlier
  // step are gone.
  openModals.setState([], true);
  // Not awaited yet: the action may wait for a timer, and that only fires when the clock is moved
  // in the next step.
  const done = act();
  // Covers the longest delay used below, 3000 ms, and outlasts the tap guard of a second, so
  // several outcomes can be taken in one test. The async variant lets promises go on between the
  // timers.
  await vi.advanceTimersByTimeAsync(5000);
  await done;
  // Alerts are listed after everything that was opened, whatever the real order. The title counts
  // before the message.
  const alerts = openModals.getState().map(({ props }) => props as { title?: string; message?: string });
  return [...opened, ...alerts.map(({ title, message }) => ['alert', title ?? message])];
}

const link = (path: string) => `https://links.example/${path}`;
const follow = (address: string) => outcomeOf(() => dynamicControl(address));
const tap = (data: Record<string, unknown>) => outcomeOf(() => onOpenFromNotification(data));
const tapRow = (message: object) => outcomeOf(() => openEntry({ id: '1', is_read: true, message: { ...message } }));

const { PROFILE_SCREEN, MAP_POST_DETAIL_SCREEN, SYSTEM_REQUIRED_UPDATE } = ScreenConstant;
const developing = ['alert', 'This feature is under development.'];
const viewed = { modeScreen: 'MODE_VIEW' };
/**
 * One above the running build, so it always counts as an update, whereas the version 0 used
 * further down never does.
 */
const newer = `${Number(getAppVersionCode()) + 1}`;

/**
 * One set of records serves every type. Each has an id of its own, so a type that reads the wrong
 * record shows up by its letter. They are JSON texts, except for the version and the message.
 */
const everyRecord = {
  group: '{"id":"g"}',
  event: '{"id":"e"}',
  from_user: '{"id":"u"}',
  post: '{"id":"p"}',
  map_event: '{"id":"m"}',
  version: newer,
  message: 'New',
};

/**
 * Each row names one or more types, separated by white space, and where they all lead. Without a
 * third entry nothing may open.
 */
const table: [source: 'link' | 'notification', types: string, leadsTo?: unknown[]][] = [
  ['link', 'chat', ['chat', '7']],
  ['link', 'open_chat', ['open chat', '7']],
  ['link', 'channel', ['chat', 'customer chat']],
  ['link', 'profile', ['push', PROFILE_SCREEN, { userId: '7' }]],
  ['link', 'referral', ['push', ScreenConstant.REFERRAL_CODE_SCREEN]],
  ['link', 'map_post', ['push', MAP_POST_DETAIL_SCREEN, { postId: '7', key: '7' }]],
  ['link', 'media_info', ['push', ScreenConstant.MAP_MEDIA_INFO_SCREEN, { fileId: '7', key: '7' }]],
  [
    'link',
    `TABLE BUSINESS PRODUCT MY_TICKET JOIN_KIOSK_CHAT REFERRAL_TOVIK_CODE VOUCHER GO_TO_KIOSK ANNOUNCEMENT BUSINESS_QUEUE
     GO_TO_BUSINESS_GROUP GO_TO_BUSINESS_ALMOST_EXPIRED STAMP_HISTORY INSTALL_APP REGISTER_REWARD_AFTER_FINISH_ORDER
     BUSINESS_VOUCHER_LIST ORDER_BILL_DETAIL FRANCHISE_POST PAYMENT_VIA_QR`,
  ],
  ['notification', 'NEW_MESSAGE GROUP_UPDATED GROUP_ADDED_MEMBERS GROUP_ADDED_MEMBERS_TO_OTHER_MEMBERS', ['chat', 'g']],
  [
    'notification',
    `CALENDAR_EVENT_REMINDER CALENDAR_EVENT_REOPENED CALENDAR_EVENT_CREATED CALENDAR_EVENT_ALARM
     CALENDAR_EVENT_ADD_WATCHER CALENDAR_EVENT_UPDATED CALENDAR_EVENT_DELETED`,
    ['push', ScreenConstant.CREATE_NEW_TASK_VERERIZI_SCREEN, { eventId: 'e', ...viewed, needFetchData: true }],
  ],
  [
    'notification',
    'FRIEND_ACCEPT FRIEND_REQUEST FRIEND_KNOCK AUTO_FRIEND_FROM_PHONEBOOK',
    ['push', PROFILE_SCREEN, { userId: 'u', ...viewed }],
  ],
  [
    'notification',
    'CREATE_POST COMMENT_POST_AUTHOR REPLY_COMMENT_POST TAG_IN_COMMENT_POST PARENT_COMMENT_PARTICIPANT LIKE_POST',
    ['push', MAP_POST_DETAIL_SCREEN, { postId: 'p' }],
  ],
  ['notification', 'CREATE_MAP_EVENT', ['push', ScreenConstant.MAP_EVENT_DETAIL_SCREEN, { eventId: 'm' }]],
  ['notification', 'DAILY_TOPUP_NOTIFICATION', ['push', ScreenConstant.WALLET_MANAGER_SCREEN, {}]],
  ['notification', 'UPDATE_APP_VERSION', ['push', SYSTEM_REQUIRED_UPDATE, { version: newer, message: 'New' }]],
  [
    'notification',
    `BUSINESS_STATUS_PENDING BUSINESS_STATUS_APPROVED BUSINESS_STATUS_REJECTED BUSINESS_STATUS_SUSPENDED
     BUSINESS_STATUS_ACTIVATED BUSINESS_MEMBERS_ADDED BUSINESS_MEMBERS_REMOVED BUSINESS_MEMBERS_PROMOTED
     BUSINESS_MEMBERS_DEMOTED BUSINESS_ADDED_MEMBERS BUSINESS_ADDED_MEMBERS_TO_OTHER_MEMBERS BUSINESS_USER_REVIEW
     BUSINESS_ADDED_NEW_PRODUCT BUSINESS_ADDED_NEW_VOUCHER BUSINESS_ADDED_NEW_EVENT BUSINESS_ALMOST_EXPIRED
     BOOKING_IS_WAITING BOOKING_CANCELED_BY_BUSINESS BOOKING_CANCELED_BY_CUSTOMER BOOKING_STATUS_IS_WAITING
     BOOKING_STATUS_CONFIRMED BOOKING_STATUS_CANCELED_BY_BUSINESS BOOKING_STATUS_CANCELED_BY_CUSTOMER
     BOOKING_STATUS_CANCELED_BY_DEACTIVATE_BUSINESS BOOKING_STATUS_CANCELED_BY_DEACTIVATE_PRODUCT
     BOOKING_REWARD_POINT BOOKING_REWARD_STAMP BILL_REWARD_STAMP BILL_REWARD_POINT BILL_AUTO_REWARD_STAMP
     ABOUT_TO_EXPIRE_STAMP BUSINESS_GIVE_REWARD BILL_REGISTER_REWARD REPLY_SUPPORT_REQUEST GROUP_NEW_PENDING_MEMBERS
     KIOSK_NEW_ORDER KIOSK_CANCEL_ORDER_PENDING KIOSK_CANCEL_ORDER_RECALL KIOSK_CANCEL_ORDER_BY_BUSINESS
     KIOSK_CANCEL_ORDER_APPROVED KIOSK_CANCEL_ORDER_REJECTED HOTEL_ALMOST_CHECKOUT_TIME HOTEL_CHECKIN
     KIOSK_CANCEL_BILL_PENDING KIOSK_CANCEL_BILL_RECALL KIOSK_CANCEL_BILL_APPROVED KIOSK_CANCEL_BILL_REJECTED
     KIOSK_DONE KIOSK_CALL_STAFF KIOSK_CALL_CUSTOMER KIOSK_CALL_PAYMENT KIOSK_CALL_STAFF_VAN_PAYMENT
     CUSTOMER_CREATE_QUEUE CUSTOMER_CANCEL_QUEUE CUSTOMER_DELAY_QUEUE BUSINESS_CONFIRM_QUEUE_DONE
     BUSINESS_CANCEL_QUEUE BUSINESS_CALL_QUEUE_CUSTOMER BUSINESS_DEPOSIT_SUCCESS BUSINESS_SPEND_POINT
     BUSINESS_REFUND_POINT USER_EARN_POINT ANNOUNCEMENT_GIFT_WINNER
     CALENDAR_EVENT_FINISHED ALBUM_READY_DOWNLOAD`,
    developing,
  ],
];

/**
 * Turns each type into a case of its own: the row with FRIEND_ACCEPT has four names and gives four
 * cases with the same expectation. The pattern also splits at the line breaks of the longer texts.
 * These must begin and end with a name, or an empty type would become a case.
 */
const cases = table.flatMap(([source, types, leadsTo]) =>
  types.split(/\s+/).map(type => ({ source, type, expected: leadsTo ? [leadsTo] : [] })),
);
const casesOf = (wanted: string) => cases.filter(({ source }) => source === wanted);
/**
 * Sorted, so the order of the table doesn't matter in the comparison. A type listed twice stays
 * twice and makes it fail.
 */
const typesOf = (source: string) =>
  casesOf(source)
    .map(({ type }) => type)
    .sort();

// A type that is added to the constants without a row here fails, and so does a row whose type is
// gone.
test('the table holds all 26 link types and all 89 notification keys', () => {
  expect(typesOf('link')).toEqual(Object.values(DynamicLinkType).sort());
  expect(typesOf('notification')).toEqual(Object.values(NotiKeys).sort());
  // The comparisons above would still pass if a type vanished from both sides; the counts
  // wouldn't.
  expect([typesOf('link').length, typesOf('notification').length]).toEqual([26, 89]);
});

test.each(casesOf('link'))('a link of the type $type', async ({ type, expected }) => {
  expect(await follow(link(`${type}/7?`))).toEqual(expected);
});

// The same data has to lead to the same place by both ways in. The second outcome starts from an
// empty record.
test.each(casesOf('notification'))('$type, as a push and as a row of the list', async ({ type, expected }) => {
  expect(await tap({ type, ...everyRecord })).toEqual(expected);
  expect(await tapRow({ type, ...everyRecord })).toEqual(expected);
});

describe('links', () => {
  // Some of these come close to a good link. The page elsewhere carries one in its query, but only
  // the outer address counts. toString is found on plain objects by inheritance, so looking up a
  // type must accept own names only. The million slashes need parsing that copes with very long
  // input.
  test.each([
    ['nothing', ''],
    ['a path alone', 'chat/7'],
    ['a barcode', '8801234567893'],
    ['a script', 'javascript:alert(1)'],
    ['a call to another app', 'intent://scan/#Intent;scheme=zxing;end'],
    ['a file of the app', 'file:///data/user/0/app.vemochat/databases/main'],
    ['a phone number', 'tel:+821012345678'],
    ['a page elsewhere', 'https://elsewhere.example/?url=https://links.example/chat/7'],
    ['a chat without its id', link('chat/')],
    ['a type in other letters', link('Chat/7')],
    ['a screen’s own name', link(`${ScreenConstant.CHAT}/7`)],
    ['a name that every object has', link('toString/1')],
    ['a broken escape', link('chat/7?x=%E0%A4%A')],
    ['a million slashes', link('/'.repeat(1_000_000))],
  ])('%s opens nothing', async (_, text) => {
    // Empty means no screen, nothing outside the app and no alert either.
    expect(await follow(text)).toEqual([]);
  });

  // One address is a link that the app knows and opens as a chat; the other belongs to no type and
  // is shown as a web page within the app.
  test.each([
    ['a chat', 'channel/folder', ['chat', 'customer chat']],
    [
      'a page',
      'help',
      ['navigate', ScreenConstant.WEBVIEW, { title: expect.any(String), url: 'https://links.example/help' }],
    ],
  ])('the operator’s address for support is %s', async (_, path, expected) => {
    expect(await outcomeOf(() => openSupportLink(link(path), true))).toEqual([expected]);
  });

  // The path says 7 and the query says 9. The parameters are compared as a whole, so an extra one
  // taken from the query would fail too.
  test('a query can’t hand parameters to the screen', async () => {
    expect(await follow(link('profile/7?data=8&userId=9&__proto__=x'))).toEqual([
      ['push', PROFILE_SCREEN, { userId: '7' }],
    ]);
  });

  test('without a sign-in only invitations and pictures open; the code is kept for the registration', async () => {
    setToken('');
    const ways = [];
    for (const path of ['chat/7', 'open_chat/7', 'profile/u1', 'map_post/p1', 'media_info/m1', 'referral/CODE']) {
      // Only the way of opening is kept, as the test is about which links get through at all.
      ways.push(...(await follow(link(path))).map(([how]) => how));
    }
    // Of six links two leave a trace: the picture is pushed, and the invitation leads to the main
    // screen with its code stored.
    expect([ways, getReferralCode()]).toEqual([['push', 'main'], 'CODE']);
  });

  // The invitation doesn't end the first launch, or chat 7 would open. Chat 7 is dropped but ends
  // it, so chat 8 opens.
  test('right after the installation only an invitation counts, and another link ends that time', async () => {
    setFirstLaunch(true);
    expect(await follow(link('referral/CODE'))).toEqual([['push', ScreenConstant.REFERRAL_CODE_SCREEN]]);
    expect(await follow(link('chat/7'))).toEqual([]);
    expect(await follow(link('chat/8'))).toEqual([['chat', '8']]);
  });

  test('a link that arrives twice opens once', async () => {
    // Both calls start without the clock moving in between, as when the system delivers one link
    // by two ways.
    const twice = () => Promise.all([dynamicControl(link('chat/7')), dynamicControl(link('chat/7'))]);
    expect(await outcomeOf(twice)).toEqual([['chat', '7']]);
  });

  // The password depends on the card's id in the query. A link without a query and one with an
  // empty id both leave it undefined.
  test.each([
    ['?business_card_id=1&type=CARD', 'c4ca4238a0b923820dcc509a6f75849b'],
    ['', undefined],
    ['?business_card_id=', undefined],
  ])('a customer chat from a link with the query "%s" has the password %s', async (query, password) => {
    await follow(link(`channel/folder${query}`));
    // The last part of the path becomes the parent of the new group.
    expect(createGroup.mock.lastCall).toEqual([
      expect.objectContaining({ parent_id: 'folder', settings: { password } }),
    ]);
  });

  // 3001 and 404 lead to the page for an expired folder, and 3000 to the chat tab with the folder
  // chosen. Any other failure here, with or without a code, shows its own message as a toast.
  test.each([
    [3000, ['main', { screen: ScreenConstant.CHAT_TAB_SCREEN, params: { folderId: 'folder' } }]],
    [3001, ['navigate', ScreenConstant.CUSTOMER_GROUP_FOLDER_EXPIRED_SCREEN]],
    [404, ['navigate', ScreenConstant.CUSTOMER_GROUP_FOLDER_EXPIRED_SCREEN]],
    // Only what has ended is said to have ended.
    [403, ['toast', 'Not now.']],
    [undefined, ['toast', 'Not now.']],
  ])('a customer chat that fails with %s', async (code, expected) => {
    // Toasts go through whatever is held in this ref. The test puts its own in, which writes to
    // the same record as the screens.
    toastRef.current = { show: ({ title }) => void opened.push(['toast', title]), hide() {} };
    // Runs even when the expectation fails, so no later test writes its toasts here.
    onTestFinished(() => void (toastRef.current = null));
    // This rejects every call, not just the next one; the reset before each test takes it away
    // again.
    createGroup.mockRejectedValue(new RequestFailure(code ? 'refused' : 'offline', { code, message: 'Not now.' }));
    expect(await follow(link('channel/folder'))).toEqual([expected]);
  });
});

describe('notifications', () => {
  // The group is an object here and not a JSON text, so these cases also cover records that arrive
  // already parsed.
  const message = (id: unknown) => ({ type: 'NEW_MESSAGE', group: { id } });

  // What is broken ends in one of three ways: nothing happens, the alert about development shows,
  // or the screen opens without the bad part. The last case shows the third: a message that is an
  // object is left out, and the version alone is passed on.
  test.each([
    ['a record that is no JSON text', message(7), [['chat', '7']]],
    ['a chat that can’t be read', { type: 'NEW_MESSAGE', group: '{"id":' }, []],
    ['a post without its id', { type: 'LIKE_POST', post: '{"id":{}}' }, []],
    ['an update that is already here', { type: 'UPDATE_APP_VERSION', version: '0' }, []],
    ['an update without its number', { type: 'UPDATE_APP_VERSION' }, []],
    ['a finished download', {}, []],
    ['the unread summary', { summary: 'unread_message_channel' }, [['push', ScreenConstant.NOTIFICATIONS_SCREEN]]],
    ['an event without its id', { type: 'CREATE_MAP_EVENT' }, [developing]],
    ['a name that every object has', { type: 'constructor' }, [developing]],
    ['no key, but a screen and a link', { screenName: ScreenConstant.CHAT, url: 'tel:1' }, [developing]],
    [
      'an update whose notice is no text',
      { type: 'UPDATE_APP_VERSION', version: newer, message: { no: 'text' }, isRequired: 'true' },
      [['push', SYSTEM_REQUIRED_UPDATE, { version: newer }]],
    ],
  ])('a tap on %s', async (_, data, expected) => {
    expect(await tap(data)).toEqual(expected);
  });

  // The same version 0 that stays silent as a push gets an answer here, because a person who
  // presses a row expects something to happen.
  test('a row that leads nowhere says why', async () => {
    expect(await tapRow({ type: 'LIKE_POST' })).toEqual([developing]);
    expect(await tapRow({ type: 'UPDATE_APP_VERSION', version: '0' })).toEqual([
      ['alert', 'You are using the latest version.'],
    ]);
  });

  test('two taps open one screen; a second later the next one opens its own', async () => {
    const taps = () => {
      // a opens at 0 ms; b at the same moment and c at 999 fall within its second. d at 1001 opens
      // although c was only 2 ms earlier, so a tap that is turned away must not start the second
      // anew.
      for (const [id, delay] of Object.entries({ a: 0, b: 0, c: 999, d: 1001 })) {
        setTimeout(() => void onOpenFromNotification(message(id)), delay);
      }
    };
    expect(await outcomeOf(taps)).toEqual([
      ['chat', 'a'],
      ['chat', 'd'],
    ]);
  });

  test('a form that is being saved closes first, then the last tap counts, and after a sign-out none', async () => {
    // Both taps arrive while something is loading, and meanwhile runs just before that ends.
    const tapTwice = (meanwhile = () => {}) =>
      outcomeOf(() => {
        const endLoading = startLoading();
        void dynamicControl(link('profile/7'));
        void onOpenFromNotification(message('8'));
        // 3000 ms lies within the 5000 that outcomeOf plays through, so what was waiting still has
        // time to open. Until then nothing may have opened.
        setTimeout(() => {
          expect(opened).toEqual([]);
          meanwhile();
          endLoading();
        }, 3000);
      });
    // Only one destination waits at a time: the chat takes the place of the profile.
    expect(await tapTwice()).toEqual([['chat', '8']]);
    // A new generation between tap and opening makes the waiting destination void.
    expect(await tapTwice(() => void nextGeneration())).toEqual([]);
  });

  test('a chat opens from what is stored when the connection doesn’t come', async () => {
    // The connection stays in this state for the whole test. The chat opens all the same, so the
    // wait for a connection has to end by itself within the time played through.
    setConnectionState(ConnectionState.CONNECTING);
    expect(await tap(message('g'))).toEqual([['chat', 'g']]);
  });

  test.each([
    ['the app must be updated first', SYSTEM_REQUIRED_UPDATE, {}],
    ['the person is there already', ScreenConstant.CHAT, { groupId: 'g', key: 'g' }],
  ])('nothing opens when %s', async (_, name, params) => {
    // The open screen is given as the only route. In the second case its chat is the very one that
    // the notification names.
    routersRef.current = [{ key: '1', name, params }];
    expect(await tap(message('g'))).toEqual([]);
  });
});
