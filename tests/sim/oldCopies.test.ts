/*
 * Checks that a change saved from an outdated copy keeps what another device has changed in the
 * meantime. The phone is a whole client app, while the tablet calls the server's endpoints
 * directly. Each entry in the table of cases sets a common start, lets the phone open it, changes
 * it on the tablet, and only then saves on the phone; the result is read back through the tablet.
 * All cases share one server and one person, so each sets up its own start.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { changeRequest, draftOf } from '@/features/mapPosts/functions/mapPostForm';
import { becomeFriendsAtOnce } from '@server/features/friends';
import { Device } from '@server/tests/device';
import { startClient, type Client } from '@tests/helpers/client';
import { beQuiet } from '@tests/helpers/picnic';
import { startTestServer, type TestServer } from '@tests/helpers/server';

let server: TestServer<'Ann' | 'Bo', 'Club' | 'Choir' | 'Picnic'>;
let ann: Client;
/** Her other device. */
let tablet: Device;

beforeAll(async () => {
  const both = ['Ann', 'Bo'] as const;
  server = await startTestServer({ people: both, groups: { Club: both, Choir: both, Picnic: both } });
  becomeFriendsAtOnce(server.backend, server.people.Ann.uid, server.people.Bo.uid);
  ann = await startClient(server, server.people.Ann);
  tablet = await new Device(server).signIn(server.people.Ann.phone, server.people.Ann.password);
});
beforeEach(beQuiet);
afterAll(async () => {
  await ann.stop();
  await server.close();
});

interface Case {
  /** What both devices begin with. */
  before: () => Promise<unknown>;
  /** She opens it on the phone, and returns later to what it showed then. */
  open: () => Promise<() => Promise<unknown>>;
  /**
   * Runs between opening and saving, which is what makes the phone's copy old.
   */
  onTablet: () => Promise<unknown>;
  read: () => Promise<unknown>;
  /**
   * What `read` must give, or a matcher for it.
   */
  both: unknown;
}

const label = (relationship: string) =>
  tablet.call('social/friend/update', { uid: server.people.Bo.uid, relationship });

const translate = (translate_setting: object) =>
  tablet.call('chat/member/update-translate-setting', { group_id: server.groups.Club, translate_setting });

async function pin(positions: Partial<Record<keyof typeof server.groups, number>>) {
  // `Object.entries` loses the type of the keys, so the cast below only satisfies the compiler.
  // Any of the group names may come in.
  const pins = Object.entries(positions).map(([name, position]) => ({
    group_id: server.groups[name as 'Club'],
    position,
  }));
  await tablet.call('chat/member/update-group-pin', { pins, channel_id: 'DEFAULT' });
}

/**
 * Also gives back the settings, so a call with an empty change serves to read them.
 */
const set = (settings: object) => tablet.call('social/account/vererizi/setting', settings);

/**
 * The id follows from the name, so `lake` sent twice is the same picture both times.
 */
const pictures = (...names: string[]) => ({
  images: names.map(name => ({ id: name, url: `https://example.org/${name}.jpg` })),
});
const newestPost = async () =>
  (await tablet.call('social/map/post/list', { creator_id: ann.person.uid, page_number: 1, page_count: 1 })).posts[0];

const DAY = '2090-03-01';
/**
 * The whole day in UTC. It is both the span of the new task and the range in which it is looked
 * up.
 */
const today = { from_date: `${DAY}T00:00:00.000Z`, to_date: `${DAY}T23:59:59.999Z` };
const items = async () => (await tablet.call('social/calendar/event/list-by-date-v2', today)).datas;

const cases: Record<string, Case> = {
  'the labels of a friend': {
    before: () => label('FAMILY_FRIEND'),
    // Against the labels it had seen, the phone drops FAMILY and adds COLLEAGUE. The tablet has
    // added COMPANY meanwhile, so FRIEND, COMPANY and COLLEAGUE remain.
    open: async () => () =>
      ann.app.changeLabels({ uid: server.people.Bo.uid, before: 'FAMILY_FRIEND', chosen: 'FRIEND_COLLEAGUE' }),
    onTablet: () => label('FAMILY_FRIEND_COMPANY'),
    // Split and sorted, because the order of the labels in the joined string is not what is
    // tested.
    read: async () =>
      (await tablet.call('social/account/profile', { uid: server.people.Bo.uid })).friendship.relationship
        .split('_')
        .sort(),
    both: ['COLLEAGUE', 'COMPANY', 'FRIEND'],
  },
  'that a friend has no label any more': {
    before: () => label('FAMILY'),
    // The phone had seen only FAMILY, so only that may go. COMPANY was never on its screen and has
    // to stay.
    open: async () => () => ann.app.changeLabels({ uid: server.people.Bo.uid, before: 'FAMILY', chosen: '' }),
    onTablet: () => label('FAMILY_COMPANY'),
    read: async () =>
      (await tablet.call('social/account/profile', { uid: server.people.Bo.uid })).friendship.relationship,
    both: 'COMPANY',
  },
  'what is translated in a chat': {
    before: () => translate({ apply_translate_message: true }),
    async open() {
      const group = await ann.app.fetchGroupById(server.groups.Club);
      const translate_setting = { apply_translate_message: true, apply_translate_sent_message: true };
      // Hands over the chat as it was opened, besides the new setting. The phone turned on only
      // the sent messages, so the received ones that the tablet turned on must survive.
      return () => ann.app.updateTranslateSetting({ group_id: group.id, translate_setting }, group);
    },
    onTablet: () => translate({ apply_translate_message: true, apply_translate_received_message: true }),
    read: async () =>
      (await tablet.call('chat/group/detail', { group_id: server.groups.Club })).settings.translate_setting,
    both: {
      apply_translate_message: true,
      apply_translate_sent_message: true,
      apply_translate_received_message: true,
    },
  },
  'the pins of a list of chats': {
    before: () => pin({ Club: 0, Choir: 1 }),
    async open() {
      const all = await ann.app.fetchGroupsOnce();
      const groups = ['Club', 'Choir', 'Picnic'].map(name => all.find(group => group.name === name)!);
      // Picnic is the third of the listed chats, hence index 2. The phone still believes that Club
      // is at 0 and Choir at 1; sending those back would undo the tablet's -1 and 0.
      return () => ann.app.pinListedGroup({ group: groups[2]!, index: 2, groups, folderId: 'DEFAULT' });
    },
    onTablet: () => pin({ Club: -1, Choir: 0 }),
    async read() {
      const { groups } = await tablet.call('chat/group/list');
      return Object.fromEntries(groups.map(({ name, pinned }: { name: string; pinned: number }) => [name, pinned]));
    },
    both: { Club: -1, Choir: 0, Picnic: 2 },
  },
  'the pictures of a map post': {
    before: () => tablet.call('social/map/post/create-v2', { request_id: 'lake', ...pictures('lake', 'shore') }),
    async open() {
      const { post } = await ann.app.mapApi.fetchPostDetail({ post_id: (await newestPost()).id });
      const seed = draftOf(post);
      // Drops `lake`, the first picture, and adds `mine`. With the one that the tablet adds,
      // `shore`, `tablet` and `mine` must be left, in this order.
      const imagesSelected = [...seed.imagesSelected!.slice(1), { uri: 'https://example.org/mine.jpg' }];
      // Gets the draft as it was opened and the edited one. Without the first, a picture missing
      // from the phone's list could be either removed by her or not yet seen.
      return () => ann.app.sendMapPost(changeRequest(seed, { ...seed, imagesSelected }, post.id)!);
    },
    onTablet: async () =>
      tablet.call('social/map/post/update', {
        post_id: (await newestPost()).id,
        ...pictures('lake', 'shore', 'tablet'),
      }),
    read: async () => (await newestPost()).files.map((file: { file_data: { url: string } }) => file.file_data.url),
    both: pictures('shore', 'tablet', 'mine').images.map(({ url }) => url),
  },
  'the hours of a task': {
    before: () => tablet.call('social/calendar/event/create', { event_type: 'TASK', title: 'Walk', ...today }),
    async open() {
      await ann.app.fetchEventListByDate({ from_date: DAY, to_date: DAY });
      const [task] = await ann.app.fetchTasks();
      // Sent along as the phone showed them, though her change is only the time 15:00. The alarm
      // that the tablet sets must stand in the end.
      const shown = { is_alarm: true, reminder_alarm_type: 'TIME_OF_EVENT' };
      return () =>
        ann.app.updateEventTime(
          { event_id: task!.id, times: [{ start_time: '15:00' }], is_delay: false, ...shown },
          task!.time_data,
        );
    },
    async onTablet() {
      const [{ id: event_id }] = await items();
      const more = { is_alarm: false, reminder_alarm_type: 'BEFORE_1_HOUR' };
      await tablet.call('social/calendar/event-time/update', { event_id, times: [{ start_time: '09:00' }], ...more });
    },
    // Both times must be there, 09:00 from the tablet and 15:00 from the phone.
    read: async () => (await items())[0].time_data,
    both: {
      times: [{ start_time: '09:00' }, { start_time: '15:00' }],
      is_alarm: false,
      is_delay: false,
      reminder_alarm_type: 'BEFORE_1_HOUR',
    },
  },
  'the settings of the planner': {
    before: () => set({ is_show_holidays: true, holidays_of_countries: { en: true } }),
    async open() {
      const seen = ann.app.withoutCountries(await ann.app.requestSettings());
      // Adds `ko` and repeats `en: true` from the old copy. As that is no change of hers, the
      // tablet's `en: false` stands, and its `vi` stays beside `ko`.
      return () => ann.app.saveSettings(seen, { ...seen, holidays_of_countries: { en: true, ko: true } });
    },
    onTablet: () => set({ is_show_current_location_weather: true, holidays_of_countries: { en: false, vi: true } }),
    read: () => set({}),
    both: expect.objectContaining({
      is_show_holidays: true,
      is_show_current_location_weather: true,
      holidays_of_countries: { en: false, ko: true, vi: true },
    }),
  },
};

test.each(Object.entries(cases))('what two devices change at a time both stands: %s', async (_, one) => {
  await one.before();
  await ann.app.fetchGroupList();
  // Must come before the tablet's change. Opened after it, the copy would be fresh, and the test
  // could pass even if saving overwrote everything.
  const save = await one.open();
  await one.onTablet();
  await save();
  expect(await one.read()).toEqual(one.both);
});
