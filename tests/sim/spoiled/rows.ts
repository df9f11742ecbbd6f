/*
 * Pairs each socket event or request with an honest payload and a way to bring it to the app, so
 * that a test can deliver it intact or spoiled and judge what comes of it. Three helpers build the
 * rows: `event` calls the socket's listeners, `answer` lays the payload ready and makes the app
 * ask for it, and `orderEvent` does the first for orders, which it reads back from the store. In a
 * row, `given` has to run before `deliver`, and `restArrived` and `nothingLost` look into the
 * snapshot taken afterwards. What `stored` doesn't read, `deliver` returns, so that it is judged
 * too.
 */
import type { Action } from '@reduxjs/toolkit';
import type { Device, Stored } from './device';
import * as sample from './samples';
import { AT, BO, CHAT } from './samples';

/**
 * The name is no unique key: 'CalendarEvent' stands in three rows and 'account/sync/contact' in
 * two. A test that collects results by name alone would mix these up.
 */
export interface Row {
  /** The socket event, or the path of the request. */
  name: string;
  /**
   * A function, because the uid of the signed-in user is known only once a device has started.
   * Some payloads contain shared objects such as `sample.plannerItem`, so whoever spoils a payload
   * has to work on a copy, or later rows would get the spoiled sample.
   */
  honest: (me: string) => unknown;
  /** The next honest payload, where the app rightly ignores the same one a second time. */
  next?: (me: string) => unknown;
  /** Stores what must be there before. */
  given?: (device: Device) => Promise<unknown>;
  /** Brings the payload to the app. What it returns is judged like what is stored. */
  deliver: (device: Device, payload: unknown) => Promise<unknown>;
  /** Must be true after the honest payload, and after one that is spoiled inside the first entry of a list. */
  restArrived?: (stored: Stored) => unknown;
  /** Must be true after any payload that is spoiled inside the first entry of a list. */
  nothingLost?: (stored: Stored, place: string) => unknown;
}

/**
 * What a row may add through the helpers below. `name`, `honest` and `deliver` are left out on
 * purpose of the type: the helpers spread these extras last, and would otherwise let them replace
 * the delivery.
 */
type More = Pick<Row, 'next' | 'given' | 'restArrived' | 'nothingLost'>;

/**
 * Gives updates and deletions something to hit: the group CHAT with messages 1 and 2. A payload
 * about message 2 therefore changes a stored record, while one about message 3 has to create it.
 */
const withChat: NonNullable<Row['given']> = ({ app, me }) =>
  Promise.all([
    app.databaseChatStore.createOrUpdateGroups([sample.shortGroup(CHAT, me)]),
    app.databaseChatStore.createOrUpdateMessages([sample.shortMessage(1), sample.shortMessage(2)]),
  ]);

/** Also gives the answer to a request that the app makes on the way. */
const answering =
  (path: string, answerOf: Row['honest']): Row['given'] =>
  device => {
    // Set before the chat is stored, and always honest: only the payload of the row itself gets
    // spoiled. As `empty` clears the answers, this has to run after it, once for each delivery.
    device.answers.set(path, answerOf(device.me));
    return withChat(device);
  };

/**
 * For payloads that the server pushes. The extras are spread last, so a `given` among them
 * replaces `withChat` and doesn't add to it. Rows that use `answering` still have the chat,
 * because that helper calls `withChat` itself; a row with a `given` of its own starts without it.
 */
const event = (name: string, honest: Row['honest'], more?: More): Row => ({
  name,
  honest,
  given: withChat,
  // Waits for the promises of the listeners, so an error thrown in one of them fails the row and
  // doesn't get lost.
  deliver: (device, payload) => device.hear(name, payload),
  ...more,
});

/**
 * For payloads that the app asks for. `ask` calls the app's own function, which posts to the path
 * in `name` and finds the payload there. Unlike `event`, this sets no `given`: without one in the
 * extras the row begins with whatever the device holds, which after `empty` means no chat and no
 * messages.
 */
const answer = (name: string, honest: Row['honest'], ask: (app: Device['app']) => unknown, more?: More): Row => ({
  name,
  honest,
  async deliver({ app, answers }, payload) {
    // The same map serves posts and socket requests, so a row named after a socket event, such as
    // 'GroupRequestSupport', can use this helper as well. The entry stays until `empty` clears it,
    // so a repeated request gets the same payload again.
    answers.set(name, payload);
    try {
      // The `await` is needed here: if the promise were returned as it is, its rejection would
      // pass by the `catch` below and a refused payload would fail the row.
      return await ask(app);
    } catch (error) {
      // This is how a call is meant to fail.
      if (!(error instanceof app.RequestFailure)) throw error;
      // Undefined counts as nothing to judge. A path without an answer fails with the same class,
      // so a row whose name differs from the path that the app really posts to also ends here,
      // without an error. Check the name first when a new row seems to pass too easily.
      return undefined;
    }
  },
  ...more,
});

const soup = { menu_item_id: 'soup', name: 'Soup', avatar: 'a.png', quantity: 2, price: 9000 };
/**
 * The group order that the order rows share. Its id links three things: `group_order_id` in each
 * order, the group that `orderEvent` removes beforehand, and the key under which it reads the
 * orders back.
 */
const table = {
  id: 'table',
  type: 'STAY',
  status: 'IN_PROGRESS',
  updated_at: AT,
  currency: 'KRW',
  business: { id: 'shop', name: 'Onda' },
};
/**
 * Takes the id alone, so it can be handed straight to `map`, as in `['one', 'two'].map(order)`;
 * the index that `map` passes as well is ignored.
 */
const order = (id: string) => ({
  id,
  group_order_id: table.id,
  type: 'ORDER',
  status: 'PAID',
  created_at: AT,
  amount: 9000,
  total_price: 9000,
  order_data: [soup],
});

/** For a shop's device. Orders stand in the store only. */
const orderEvent = (name: string, honest: Row['honest']): Row => ({
  name,
  honest,
  async given({ app }) {
    // The device outlives a single row, so the listeners may be there from an earlier one. They
    // are registered only when this event has none, as the payload might otherwise be handled
    // twice.
    if (!app.connection.default.hasListeners(name)) app.ordering.registerOrderSocket();
    const { removeGroup, insertOrUpdateMessageOrders } = app.ordering;
    // `empty` dispatches nothing about orders, so the row resets its own group here, before it
    // puts in the one old order.
    app.store.dispatch(removeGroup(table.id));
    // Besides being a record that the event must not harm, this order makes sure that the group
    // has a list at all: `deliver` reads `orders[table.id]` without a check, even after a payload
    // that the app refused.
    app.store.dispatch(insertOrUpdateMessageOrders({ newMessages: [order('old')], isOverriding: true }));
  },
  async deliver({ app, hear }, payload) {
    await hear(name, payload);
    const { groupOrders, orders } = app.store.getState().order;
    // Keys the orders by id, beside the group. After 'KioskOrderInGroup' this can read `{ group,
    // old, new }`. As a record, it lets the comparison go name by name, so an order that is
    // missing or extra doesn't shift the others as it would in a list.
    return { group: groupOrders[table.id], ...Object.fromEntries(orders[table.id]!.map(one => [one.id, one])) };
  },
});

const NEAR = { latitude: 37.5, longitude: 127 };

/**
 * The id is carried into the file: `mapPost('lake')` holds one file with the id 'lake-1' and the
 * `post_id` 'lake'. Some rows send only these files as their answer, so a change here reaches the
 * image and media rows too.
 */
const mapPost = (id: string) => ({
  id,
  creator_id: BO,
  creator: { id: BO, name: 'Bo' },
  content: 'Hello',
  created_at: AT,
  files: [{ id: `${id}-1`, post_id: id, file_data: { url: 'a.png', ratio: 133 }, latitude: 37.5, longitude: 127 }],
  privacy_settings: [100, 101],
  likes: [{ creator: { id: BO, name: 'Bo' } }],
  total_likes: 1,
});

/**
 * Without replies the key is left out altogether, since spreading undefined adds nothing.
 * `mapComment('b')` has `total_replies` 0 and no `replies`; `mapComment('a', [mapComment('b')])`
 * has 1 and the list. An empty list would be kept as a key, with a total of 0.
 */
const mapComment = (id: string, replies?: object[]) => ({
  id,
  post_id: 'lake',
  content: 'Hi',
  creator: { id: BO, name: 'Bo' },
  updated_at: AT,
  total_replies: replies?.length ?? 0,
  ...(replies && { replies }),
});

/**
 * The number appears both on the bookmark and in its message, and makes the id: `bookmark(1)` gets
 * 'bookmark 1'. Keep the two numbers equal, so that the honest payload agrees with itself.
 */
const bookmark = (message_id: number) => ({
  id: `bookmark ${message_id}`,
  group_id: CHAT,
  message_id,
  name: 'Gate code',
  updated_at: AT,
  message: { message_id, message_type: 'TEXT', creator: { name: 'Bo' } },
});

/**
 * Replaces the `updated_at` of a sample in the `next` payloads, which the app would otherwise
 * ignore as already known. List answers also carry it as the time up to which the app is then in
 * step.
 */
const LATER = '2024-05-02T12:00:00.000Z';

type App = Device['app'];
/**
 * Both take one argument, so the two functions that a promise hands to its executor fit as they
 * are.
 */
type Callback = Record<'onSuccess' | 'onFailure', (told: unknown) => void>;

/** Has a worker ask, and returns what the owner's slice then holds. */
async function askAsOwner(app: App, make: (actions: App['businessActions'], callback: Callback) => Action) {
  // The worker's callbacks settle this promise directly. `onFailure` rejects with whatever it is
  // told, which `answer` then either swallows as a `RequestFailure` or throws on. A worker that
  // calls neither would leave the row waiting, so an action used here has to report both outcomes.
  await new Promise((onSuccess, onFailure) => {
    app.store.dispatch(make(app.businessActions, { onSuccess, onFailure }));
  });
  // Read only after success, when the worker has reported back. `stored` doesn't look into this
  // slice, so each owner's row picks the part that it is about and returns it.
  return app.store.getState().business;
}

/** Every socket event and the main answers. A feature adds a row for each of its own. */
export const rows: Row[] = [
  // --- Socket events ---
  event('NewMessage', () => sample.message(3)),
  event('UpdatedMessage', () => sample.message(2)),
  event('EventUpdated', () => sample.shortMessage(3)),
  event('NewVoterMessage', () => sample.shortMessage(3)),
  event('GroupNewHistory', () => sample.historyLine('GROUP_REMOVED_MEMBERS')),
  event('GroupNewHistoryNoLog', () => ({
    action: 'GROUP_RECALL_MESSAGE',
    data: { group: { id: CHAT }, message_id: 2 },
  })),
  event('GroupNewPendingMembers', () => ({ group: { id: CHAT } }), { given: answering('group/detail', sample.group) }),
  event(
    'GroupFolderNewHistoryNoLog',
    me => ({
      content: { data: { group: { members: [{ member_id: me, role: 'MEMBER' }] } } },
    }),
    { given: answering('group-folder/list', () => ({ groups: [sample.folder('shop')] })) },
  ),
  event('GroupDeletedMessages', () => ({ gid: CHAT, deleted_message_ids: [1, 2] }), {
    // Both messages come from `withChat`. When the first id in the list is spoiled, message 1 may
    // stay, but message 2 still has to go.
    restArrived: ({ messages }) => !messages['message 2'],
  }),
  event('MyselfSeenMessage', () => ({ group_id: CHAT, message_id: 2 })),
  event('FriendAction', () => ({ action: 'FRIEND_ACCEPT_REQUEST', from_user: BO })),
  event('CalendarEvent', () => ({ action: 'CALENDAR_EVENT_UPDATED', data: sample.plannerItem }), {
    // Only `updated_at` differs, and it has to stand after the spread, or the sample's own time
    // would win. The other fields are the same, so they can still be compared with the honest
    // outcome.
    next: () => ({ action: 'CALENDAR_EVENT_UPDATED', data: { ...sample.plannerItem, updated_at: LATER } }),
  }),
  event(
    'CalendarEvent',
    () => ({ action: 'CALENDAR_EVENT_DELETED', data: { deleted_event_id: 'task', action_target: 'ONLY_THIS_EVENT' } }),
    {
      // Replaces the chat with the one thing this event needs: a task whose id is the
      // `deleted_event_id` of the payload. Without it, the deletion would have nothing to act on.
      given: ({ app }) => app.createOrUpdateCalendarTasks([{ id: 'task' }]),
    },
  ),
  event('CalendarEvent', () => ({ action: 'CALENDAR_EVENT_CREATED', data: sample.plannerSeries }), {
    // The second payload changes the action as well as the time: the series that was announced as
    // created comes again as updated.
    next: () => ({ action: 'CALENDAR_EVENT_UPDATED', data: { ...sample.plannerSeries, updated_at: LATER } }),
  }),
  event('FETCH_NOTIFICATION', () => ({}), {
    given: answering('message/get', () => ({ messages: [sample.notification('first')] })),
  }),
  event('test:push', () => sample.push('first'), { next: () => sample.push('second') }),

  // --- Answers ---
  answer(
    'group/list',
    me => ({
      groups: [sample.group(me), sample.shortGroup('other', me)],
      delete_group_ids: ['gone', 'left'],
      last_updated_at: LATER,
    }),
    app => app.fetchGroupList(),
    {
      // Of the two ids in `delete_group_ids` only 'left' is stored, so the row covers a deletion
      // that finds its group and one, 'gone', that doesn't.
      given: ({ app, me }) => app.databaseChatStore.createOrUpdateGroups([sample.shortGroup('left', me)]),
      // Looks at the second entry of both lists. Whether the first group or the first deleted id
      // is spoiled, 'other' must be stored and 'left' must be removed.
      restArrived: ({ groups }) => groups.other && !groups.left,
      // Two groups are right: the full one and 'other', with 'left' removed. If the first can't be
      // read, only one remains, and that is accepted only while the mark is unset. A mark that had
      // moved on would mean that the app no longer asks for the group it missed.
      nothingLost: ({ groups, marks }) => Object.keys(groups).length === 2 || !marks.groups,
    },
  ),
  answer(
    'bookmark/list',
    () => ({ bookmarks: [bookmark(1), bookmark(2)] }),
    async app => {
      await app.fetchBookMark({ group_id: CHAT });
      // Bookmarks are kept in the chat store and not in what `stored` reads, so they are returned
      // from here. This line isn't reached if the request fails, and then there is nothing to
      // judge.
      return app.selectBookmarks(app.getChatStore(), CHAT);
    },
  ),
  answer(
    'event/list',
    () => ({ events: [sample.post, { id: 'other', group_id: CHAT, title: 'Later', created_at: AT }] }),
    app => app.fetchGroupPosts(CHAT),
    {
      // The first entry of the answer is already stored. This way the row can tell a post that was
      // merely not renewed from one that was lost.
      given: ({ app }) => app.databaseChatStore.createOrUpdateEvents([sample.post]),
      restArrived: ({ events }) => events.other,
      // Counts the stored post and 'other'. A count of one would mean that the unreadable entry
      // took the older copy of the post with it. There is no way out through a mark here, as there
      // is for groups and messages.
      nothingLost: ({ events }) => Object.keys(events).length === 2,
    },
  ),
  answer(
    'event/category/list',
    () => ({ categories: [sample.category('news'), sample.category('other')] }),
    app => app.fetchGroupCategories(CHAT, false),
    {
      // Stored under the same id as the first entry of the answer, so that a spoiled 'news' has an
      // earlier copy to fall back on.
      given: ({ app }) => app.databaseChatStore.createOrUpdateCategories([sample.category('news')]),
      restArrived: ({ category }) => category.other,
      // 'news' from before and 'other' from the answer make two. If the app treated the unreadable
      // 'news' as absent from the list and removed it, one would be left.
      nothingLost: ({ category }) => Object.keys(category).length === 2,
    },
  ),
  answer(
    'poll/detail',
    () => ({ event: sample.vote }),
    app => app.chatApi.fetchVoteDetail({ event_id: 'vote' }),
  ),
  answer(
    'group/my-open-chat-groups',
    me => ({ groups: [sample.shortGroup('owls', me), sample.shortGroup('larks', me)] }),
    app => app.fetchMyOpenChatRoom(),
    { restArrived: ({ groups }) => groups.larks },
  ),
  answer(
    'group/popular-open-chat',
    me => ({ groups: [{ ...sample.shortGroup('owls', me), distance: { distanceKm: 1.5 }, info: { topic: 'HOBBY' } }] }),
    app => app.fetchPopularChat({ keyword: '', topic: 'ALL', countries: [] }, 1, 20),
  ),
  answer(
    'member/update-mute-setting',
    () => ({ settings: { mute_until: -1 } }),
    app => app.muteGroup({ group_id: CHAT, mute: 'FOREVER' }),
    { given: withChat },
  ),
  answer('group/detail', sample.group, app => app.fetchGroupDetail(CHAT), { given: withChat }),
  answer(
    'group-folder/list',
    () => ({ groups: [sample.folder('shop'), sample.folder('new')] }),
    app => app.fetchFolderList(),
    {
      // A folder with nothing but its id is enough, since the checks only count folders. The
      // `async` turns whatever the store returns into the promise that `given` has to give.
      given: async ({ app }) => app.getChatStore().createOrUpdateFolders([{ id: 'shop' }]),
      restArrived: ({ folders }) => folders.new,
      // Holds if 'shop' survives from `given` although its entry is unreadable, and 'new' is added
      // to it.
      nothingLost: ({ folders }) => Object.keys(folders).length === 2,
    },
  ),
  answer(
    'message/list',
    () => ({ messages: [sample.message(3), sample.shortMessage(4)], last_updated_at: LATER }),
    app => app.fetchGroupMessage(CHAT),
    {
      given: withChat,
      // The second entry, which a fault inside message 3 must not hold back.
      restArrived: ({ messages }) => messages['message 4'],
      // Messages 1 and 2 from `withChat` plus 3 and 4 from the answer make four. If message 3
      // can't be read, three are left, and the mark must then be unset, so that the app doesn't
      // believe it has everything up to `last_updated_at`.
      nothingLost: ({ messages, marks }) => Object.keys(messages).length === 4 || !marks.messages,
    },
  ),
  answer(
    'message/update',
    () => sample.message(2),
    app => app.editMessage(sample.shortMessage(2)),
    { given: withChat },
  ),
  answer(
    'message/send',
    () => sample.message(3),
    app => app.submitMessage(app.MessageModel.generateTextMessage(CHAT, app.getUid(), 'At seven, by the lake?')),
    {
      // After an unreadable answer, the app looks for the message before it sends the same text again.
      given: answering('message/list', () => ({ messages: [] })),
      // The payload is a single message, so the spoiled list is one inside it. A bad entry there
      // may be dropped, but must not cost the message itself.
      restArrived: ({ messages }) => messages['message 3'],
    },
  ),
  answer(
    'album/get-all-album',
    () => ({ album_list: [sample.album('lake'), sample.album('hills')] }),
    app => app.fetchAlbums({ group_id: CHAT }).then(() => app.getChatStore().albums),
  ),
  answer(
    'album/get-images',
    () => sample.album('lake'),
    app => app.fetchAlbumDetail(CHAT, { album_id: 'lake' }).then(() => app.getChatStore().albums),
  ),
  answer(
    'account/profile',
    () => sample.profile(BO),
    app => app.fetchProfile(BO),
  ),
  answer(
    'friend/friend-and-request-list',
    () => ({
      friends: [sample.shortProfile(BO), sample.shortProfile('cho')],
      invitations: [],
      requests: [],
      blocks: [],
    }),
    app => app.fetchRelations(),
    {
      // `storeProfiles` gives the operations and `database.write` carries them out; without the
      // write nothing would be stored. The list names BO first, so it is the stored profile that a
      // spoiled entry puts at risk.
      given: ({ app }) => app.database.write(...app.storeProfiles([sample.shortProfile(BO)])),
      restArrived: ({ profiles }) => profiles.cho,
      // A profile that is listed says itself what it is now.
      nothingLost: ({ profiles }, place) => /0\.(id|type)$/.test(place) || profiles[BO]?.type,
    },
  ),
  answer(
    'calendar/event/detail',
    () => sample.plannerItem,
    app => app.fetchEventTaskDetailData('task').then(() => {}),
  ),
  answer(
    'calendar/event/reopen',
    () => ({ event: sample.plannerItem }),
    app => app.reopenTaskEventStatus('task'),
    { next: () => ({ event: { ...sample.plannerItem, updated_at: LATER } }) },
  ),
  answer(
    'calendar/event-watcher/action',
    () => sample.plannerItem,
    app => app.eventWatcherAction('task', 'ACCEPT').then(() => {}),
    { next: () => ({ ...sample.plannerItem, updated_at: LATER }) },
  ),
  answer(
    'calendar/event/list-by-date-v2',
    () => ({
      list_by_date: {
        [AT.slice(0, 10)]: { tasks: ['task'], events: ['series'], birthdays: [{ id: BO }], holidays: [{ id: 'may' }] },
      },
      datas: [{ id: 'task', event_type: 'TASK', from_date: AT, to_date: AT }, sample.plannerSeries],
      deleted_event_ids: ['gone'],
      updated_at: LATER,
    }),
    app => app.syncRange({ from_date: '2024-01-01', to_date: '2024-12-31' }),
    { restArrived: ({ tasks }) => tasks.series || tasks.task },
  ),
  answer(
    'account/vererizi/setting',
    () => ({
      id: 'settings',
      is_show_holidays: true,
      holidays_of_countries: { ko: true, vi: false },
      holiday_country_codes: [{ country_code: 'KR', holiday_code: 'ko' }],
      is_show_current_location_weather: false,
    }),
    app => app.requestSettings(),
  ),
  answer(
    'weather/weather-info-v2',
    () => ({ weather_data: [{ date: AT.slice(0, 10), icon: 'sun.svg', max_temp: 8.5, min_temp: -2 }] }),
    app => app.vereriziApi.fetchWeatherInfo({ latitude: 37, longitude: 127, start_date: AT, end_date: AT }),
  ),
  answer(
    'message/get',
    () => ({ messages: [sample.notification('first'), sample.notification('second')], total: 2, total_unread: 2 }),
    app => void app.store.dispatch(app.fetchNotifications({ request: { page_number: 1 } })),
    { restArrived: ({ notifications }) => notifications.second },
  ),
  answer(
    'support/support-request/list',
    () => ({
      support_requests: [
        { id: 'first', title: 'A new phone', content: 'How?', attached_files: [{ url: 'lake.jpg' }], created_at: AT },
        { id: 'second', title: 'Thanks', created_at: AT, replied_at: LATER, is_read_reply: false },
      ],
    }),
    app => app.supportApi.fetchClientSupportRequestList({ page_number: 1, page_count: 20 }),
  ),
  answer(
    'account/sync/contact',
    () => ({ users: [{ id: BO, name: 'Bo', phone: '821012345678', avatar: 'bo.png' }] }),
    app => app.socialApi.syncContacts({ contacts: [] }),
  ),
  answer(
    'member/add',
    me => ({ members: sample.group(me).members }),
    app => app.useAddMembers().addMembers({ group_id: CHAT, members: [BO] }),
    { given: withChat },
  ),
  answer(
    'member/isolate',
    me => ({ member: { ...sample.shortGroup(CHAT, me).members[0], role: 'ISOLATED' } }),
    app => app.useUpdateEmpower().updateEmpower({ id: CHAT }, { member_id: BO }, 'ISOLATED'),
    { given: withChat },
  ),
  answer(
    'group/memo-avatars',
    () => ({ data: [{ icon: 'note.svg', name: 'Note', type: 'MEMO' }] }),
    app => app.chatApi.fetchMemoAvatarList(),
  ),
  answer(
    'profile-anonymous/get-list-profile-anonymous',
    me => ({ profile_anonymous_list: [{ id: 'owl', uid: me, name: 'Owl', avatar: 'owl.png', is_default: false }] }),
    app => app.socialApi.fetchProfileAnonymousList(),
  ),
  answer(
    'account/list-visitor-message',
    () => ({ messages: [sample.guestMessage('first'), sample.guestMessage('second')], total: 2 }),
    app => app.socialApi.visitorMessageList({ page_number: 1, page_count: 20, to_user_id: BO }),
  ),
  answer(
    'account/list-view-log',
    () => ({ view_logs: [{ viewer_user: { id: BO, name: 'Bo', avatar: 'bo.png' }, updated_at: AT }], total: 1 }),
    app => app.socialApi.visitProfileList({ page_number: 1, page_count: 20, to_user_id: BO }),
  ),
  answer(
    'friend/list/suggestion',
    () => ({
      suggestions: ['cho', 'dan'].map(id => Object.assign(sample.shortProfile(id), { type: 'SUGGEST' })),
      total: 2,
    }),
    app => app.fetchSuggestions(1, 20),
    { restArrived: ({ profiles }) => profiles.cho || profiles.dan },
  ),
  answer(
    'account/sync/contact',
    () => ({ users: [{ id: BO, name: 'Bo', phone: '821055550001', avatar: 'bo.png' }] }),
    app => app.socialApi.syncContacts({ contacts: [{ phone: '+821055550001', name: 'Bo' }] }),
  ),
  answer(
    'friend/list/follower',
    () => ({ followers: [sample.shortProfile(BO), sample.shortProfile('cho')], total: 2 }),
    app => app.socialApi.fetchFollowerList({ page_number: 1, page_count: 20, uid: BO }),
  ),
  answer(
    'address/list',
    () => ({
      addresses: ['home', 'work'].map(id => ({
        id,
        full_name: 'Bo',
        phone_number: '+821055550001',
        name: 'Wattle Street',
        display_address: 'Wattle Street, Flat 7',
        is_default: id === 'home',
        note: { deliverType: 'OTHER', note: 'Ring twice', needPassCode: true, passCode: '#4711' },
      })),
    }),
    app => app.socialApi.fetchAddressList(),
  ),
  answer(
    'bank/account/list',
    () => ({
      items: ['savings', 'shop'].map(id => ({
        id,
        bank: { id: 'bank-1', name: 'Latchkey', icon: 'bank.svg' },
        bank_account_number: '000111122223333',
        account_holder: 'Bo',
        is_default: id === 'savings',
      })),
    }),
    async app => {
      // A spoiled payload can leave an account without its bank, hence the optional reads below.
      // The nested bank is flattened on the way: the first account ends up with `bank: 'Latchkey'`
      // and `icon: 'bank.svg'` beside its own fields.
      const { items } = await app.socialApi.fetchSettlementAccountList();
      // The bank's id is only sent back, as it came.
      return items.map(({ bank, ...account }) => Object.assign(account, { bank: bank?.name, icon: bank?.icon }));
    },
  ),
  answer(
    'account/business-card/list',
    () => ({
      items: ['cafe', 'stall'].map(id => ({
        id,
        user_id: BO,
        company_name: 'Onda',
        company_industry: 'SERVICE',
        phone_numbers: ['+821055550001'],
        addresses: [{ ...NEAR, name: 'Yeonnam-dong' }],
        product_images: [{ url: 'cake.png', ratio: 150 }],
        card_limit_type: 'LIMITED',
        expired_at: AT,
      })),
    }),
    async app => {
      // Decoding alone wouldn't show whether the screens can use a card. The two functions below
      // run on each one, and an error in them fails the row, as it isn't a `RequestFailure`.
      const { items } = await app.businessCardApis.fetchBusinessCardList({ page_number: 1, page_count: 20 });
      // What the rows and the form of a card work out from it.
      return items.map(card => [app.getBusinessCardType(card), app.cardForm(card)]);
    },
  ),
  answer(
    'map/post/list',
    () => ({ posts: [mapPost('lake'), mapPost('sea')] }),
    app =>
      app.mapApi.fetchMapPostList({
        privacy_settings_filters: [100],
        sort_by: 'created_at',
        page_count: 20,
        page_number: 1,
      }),
  ),
  answer(
    'map/post/detail',
    () => ({ post: { ...mapPost('lake'), comments: [mapComment('a', [mapComment('b')]), mapComment('c')] } }),
    app => app.mapApi.fetchPostDetail({ post_id: 'lake' }),
  ),
  answer(
    'map/search/near-by-business',
    () =>
      ['cafe', 'bakery'].map(id => ({
        id,
        name: 'Onda',
        avatar: 'a.png',
        address: { latitude: 37.5, longitude: 127, full_address: '1 Main Street' },
        business_areas: ['001'],
        post_media: { file_data: { url: 'b.png' } },
        reviews: { avg_star: 4.5 },
      })),
    app =>
      new app.MapMarkers('POST_LIST').fetch({
        businessRequest: { ...NEAR, user_latitude: 37.5, user_longitude: 127, distance: 5 },
      }),
  ),
  answer(
    'map/image/get-near',
    () => ({ images: mapPost('lake').files }),
    app => new app.MapMarkers('POST_LIST').fetch({ postRequest: { ...NEAR, radius: 5 } }),
  ),
  answer(
    'group/group-on-map',
    me => ({
      groups: [{ ...sample.shortGroup(CHAT, me), info: { origin_location: { coordinates: [127, 37.5] } } }],
    }),
    app => new app.MapMarkers('POST_LIST').fetch({ groupRequest: { ...NEAR, radius: 5 } }),
  ),
  answer(
    'map/business/medias',
    () => ({ medias: mapPost('lake').files, total: 1 }),
    app => app.mapApi.fetchBusinessImageList({ business_id: 'cafe', page_count: 9, page_number: 1 }),
  ),
  answer(
    'map/get-album-by-user',
    () => ({ albums: [{ name: 'Seoul', images: [{ id: 'a', post_id: 'post', file_data: { url: 'a.png' } }] }] }),
    app => app.mapApi.fetchAlbumsMapUser(),
  ),
  answer(
    'map/search/near-by-suggestion',
    () => ({
      businesses: [{ id: 'shop', name: 'Onda', avatar: 'a.png', address: { full_address: 'Seoul', latitude: 37 } }],
      address_suggestions: [{ place_id: 'place', description: 'Seoul' }],
      address_cards: [{ id: 'card', business_card_id: 'seven', latitude: 37, business_card: { company_name: 'Onda' } }],
    }),
    app => app.mapApi.searchNearBySuggestion({ keyword: 'Onda' }),
  ),
  answer(
    'friend/search',
    () => ({ users: [BO, 'cho'].map(id => Object.assign(sample.shortProfile(id), { distance: 0.4 })) }),
    async app => {
      const { users } = await app.socialApi.searchMemberByLocation({ ...NEAR, distance: 5 });
      // The search itself only returns people. This step puts them into the `profiles` table,
      // where `restArrived` looks for 'cho', so the row covers the decoding and the storing
      // together.
      await app.SocialStoreImpl.insertOrUpdateProfiles(users);
      return users;
    },
    { restArrived: ({ profiles }) => profiles.cho },
  ),
  answer(
    'friend/search-on-map',
    () => ({ users: [BO, 'cho'].map(id => Object.assign(sample.shortProfile(id), { distance: 0.4, location: NEAR })) }),
    async app => {
      const { users } = await app.mapApi.searchFriendsOnMap({ ...NEAR, distance: 5 });
      // Stores what the map search found, though this row has no check for it: the profiles are
      // then judged with the rest of the snapshot.
      await app.SocialStoreImpl.insertOrUpdateProfiles(users);
      // Returns the markers and not the people, so that the places are judged as the map would get
      // them. `flatMap` allows for a person who yields no marker.
      return users.flatMap(app.personMarker);
    },
  ),
  answer(
    'account/business-card/by-location',
    () => ({
      address_cards: ['door', 'stall'].map(id => ({
        id,
        business_card_id: 'cafe',
        address: { ...NEAR, full_address: '1 Main Street' },
        business_card: { user_id: BO, company_name: 'Onda', company_industry: 'SERVICE', avatar: 'a.png' },
      })),
    }),
    async app => {
      const { address_cards } = await app.businessCardApis.fetchBusinessCardsByLocation({ ...NEAR, radius: 5 });
      // As with people, the outcome is the markers. Both entries name the same business card,
      // 'cafe', and differ only in their own ids, 'door' and 'stall'.
      return address_cards.flatMap(app.cardMarker);
    },
  ),
  answer(
    'calendar/event/search',
    () => ({
      birthdays: [BO, 'cho'].map(id => ({ id, user: { id, name: 'Anna', avatar: 'a.png' } })),
      holidays: [{ id: 'lantern', holiday_name: 'Lantern Day', country_code: 'KR', from_date: AT, to_date: AT }],
      tasks: ['walk', 'swim'].map(id => ({ id, title: 'Walk', event_type: 'TASK', status: 'TODO', from_date: AT })),
      events: [],
    }),
    app => app.vereriziApi.searchEventList({ keyword: 'an' }),
  ),
  answer(
    'account/get-shopping-mall',
    () => ({
      user: {
        visible_shopping_mall: 'VISIBLE',
        visible_shopping_expired_at: AT,
        visible_shopping_remaining_duration: 3,
      },
      shopping_malls: ['LINK', 'TOVIK_BUSINESS'].map(type => ({
        type,
        value: 'shop',
        is_selected: type === 'LINK',
        fee: 50,
      })),
    }),
    app => app.socialApi.fetchShoppingMallSetting(),
  ),
  answer(
    'account/get-businesses',
    () => ({ businesses: ['one', 'two'].map(id => ({ id, name: 'Shop', avatar: 'a.png', is_available: true })) }),
    app => app.socialApi.fetchBusinessesByUser(),
  ),
  answer(
    'account/get-tovik-order',
    () => ({
      orders: ['one', 'two'].map(id => ({
        id,
        business: { name: 'Shop', avatar: 'a.png' },
        created_at: AT,
        order_data: [{ name: 'Bread', avatar: 'a.png', quantity: 2, price: 9000 }],
        status: 'DONE',
        amount: 18_000,
      })),
    }),
    app => {
      // Any range would do: the answer is looked up by path alone, and what the request contains
      // isn't read.
      const days = { from_date: '2026-01-01', to_date: '2026-01-31' };
      return app.socialApi.fetchTovikOrder({ bill_statuses: ['DONE'], ...days, page_count: 20, page_number: 1 });
    },
  ),
  answer(
    'wallet-token/detail',
    me => ({
      wallet: { total_token: 90 },
      transactions: ['spent', 'bought'].map(id => ({
        id,
        action: 'DEPOSIT',
        transaction_type: 'PURCHASE',
        token_amount: 10,
        remaining_token_balance: 90,
        created_at: AT,
        actor: { id: me, name: 'Ann', avatar: 'a.png' },
        content: { payment_method: { name: 'Card', icon: 'card.png' }, amount: 5, currency: 'USD' },
      })),
    }),
    app => app.socialApi.fetchWalletDetail({ include_history: true, page_count: 20 }),
  ),
  answer(
    'sticker/history/list',
    () => ({
      user_stickers: [{ id: 'own', quantity: 3, sticker: { id: 'SELL_OLD_STUFF', sticker_key: 'SELL_OLD_STUFF' } }],
      items: ['used', 'earned'].map(id => ({
        id,
        action: 'USED',
        quantity: 1,
        created_at: AT,
        sticker: { id: 'SELL_OLD_STUFF', sticker_key: 'SELL_OLD_STUFF' },
        data: { post: { images: [{ url: 'a.png' }] } },
      })),
      total: 2,
    }),
    app => app.socialApi.fetchUserStickerHistoryList(),
  ),
  answer(
    'owner/profile/detail',
    () => ({
      id: 'shop',
      name: 'Corner',
      avatar: 'front.jpg',
      state: 'validated',
      is_active: true,
      role: 1,
      remaining_duration: 12,
      business_areas: ['002', '004'],
      currency: 'KRW',
      images: [sample.file],
    }),
    async app => {
      const { business } = await askAsOwner(app, (act, callback) =>
        act.getBusinessDetail({ businessId: 'shop', callback }),
      );
      // The id has to be the same in the request, in the payload and here. If the app refused the
      // payload, `askAsOwner` has already thrown and this isn't reached.
      return business.shop;
    },
  ),
  answer(
    'owner/menu/item/category',
    () => {
      // Hides the `soup` of the module, which is a line of an order with `menu_item_id`. This one
      // is a dish on the menu, with an id and categories of its own.
      const soup = { id: 'soup', name: 'Soup', price: 9000, position: 1, categories: [{ id: 'mains', name: 'Mains' }] };
      const mains = { id: 'mains', name: 'Mains', position: 1, menu_items: [soup, { ...soup, id: 'stew' }] };
      // The same dishes in three arrangements: soup and stew as a flat list, both again under
      // their category, and soup alone as a proposal. A fault in one arrangement can so be told
      // from the two others.
      return { all: [soup, { ...soup, id: 'stew' }], category: [mains], proposal: { menu_items: [soup] } };
    },
    async app => {
      const { menu, groupMenu, proposal } = await askAsOwner(app, (act, callback) =>
        act.fetchMenuItemCategory({ request: { business_id: 'shop' }, callback }),
      );
      // Three parts of the slice, matching the three keys of the answer, so that a fault in any of
      // them comes before the checks.
      return [menu, groupMenu, proposal];
    },
  ),
  answer(
    'owner/product/list',
    () => ({ products: ['10', '9'].map(code => ({ id: code, name: `Table ${code}`, code, type: 'ALLOW_BOOKING' })) }),
    async app => {
      const { productList } = await askAsOwner(app, (act, callback) =>
        act.fetchBusinessProductList({ businessId: 'shop', callback }),
      );
      // The answer names no business, so this key can only come from the `businessId` of the
      // request above; the two have to match.
      return productList.shop;
    },
  ),
  answer(
    'client/profile/detail',
    () => ({
      id: 'shop',
      name: 'Onda',
      is_active: true,
      is_in_working_time: true,
      reviews: { avg_star: 4.5 },
      vote_data: { top_3: 1 },
      vouchers: ['spring', 'summer'].map(id => ({ id, discount_code: id, end_time: AT })),
    }),
    app => app.clientApis.clientGetDetailBusiness({ business_id: 'shop' }),
  ),
  answer(
    'booking/table-times',
    () => ({ booking_times: ['10:00', '11:00'].map(time => ({ time, can_book: true })), table_use_time: 90 }),
    app => app.orderApi.fetchBookingTableTimes({ table_id: 'table', business_id: 'shop', arrival_date: '2030-03-12' }),
  ),
  answer(
    'order/preview',
    () => ({ preview_data: { need_preview: true, total_dish: 2, total_price_for_benefit: 9000, order_data: [soup] } }),
    app => app.ordering.needPreview({ action: 'AT_STORE', at_store_data: { order_data: [soup] } }),
  ),
  answer(
    'order/create',
    () => ({ group_order: table, order: order('one') }),
    app => app.ordering.actionCreateOrder({ request: { action: 'AT_STORE', at_store_data: { order_data: [soup] } } }),
  ),
  answer(
    'order/in-group',
    () => ({ orders: ['one', 'two'].map(order) }),
    async ({ ordering, store }) => {
      // Asks for the group whose id the sample orders carry as `group_order_id`. The call's own
      // result isn't used: the orders are read from the store, where the screens would find them.
      await ordering.fetchMessageOrders(table.id);
      return store.getState().order.orders;
    },
  ),
  orderEvent('KioskGroupOrder', () => ({ group_order: table, remove_order_id: 'gone', action: 'UPDATE_GROUP' })),
  orderEvent('KioskOrderInGroup', () => ({
    order: { ...order('new'), ref_order: { id: 'changed', total_price: 1 } },
    action: 'NEW_ORDER',
  })),
  answer(
    'upload',
    () => [sample.file],
    app => app.uploadApi.uploadFiles([], 0),
  ),
  answer(
    'login/validate',
    me => ({ token: 'token', refresh_token: 'refresh', expired_at: AT, uid: me, salt: 'salt' }),
    app => app.authApi.loginValidate({ account: '', password: '', device_id: '', device_name: '' }),
  ),
  answer(
    'general',
    () => ({ version: 2, need_clear_data: false, required_update: true, required_update_message: 'New' }),
    app => app.socialApi.fetchGeneral({}),
  ),
  answer(
    'GroupRequestSupport',
    me => ({ code: 200, message: 'OK', data: sample.shortGroup(CHAT, me) }),
    app => app.chatSocket.requestAppChatSupport(),
  ),
];
