/*
 * Checks that somebody who acts in an open chat under a profile isn't given away by what they did
 * there. One server and two accounts, Robin and Dan, serve all the tests, and four of the five
 * begin with a fresh room that Robin owns and Dan has filled with deeds as "Owl". The tests then
 * change a circumstance, such as Dan's profile or his mute setting, and look at what the other
 * side gets. As the devices live on from test to test, what they hear is picked out by the id of
 * the room.
 */
import { afterAll, expect, test } from 'vitest';
import { startServer } from '../start';
import { Crew, type Device } from './device';

const server = await startServer({ quiet: true, seed: false });
const crew = new Crew(server);
afterAll(async () => {
  crew.close();
  await server.close();
});
const [robin, dan] = [await crew.newcomer('Robin', '+821055553001'), await crew.newcomer('Dan', '+821055553002')];

/** A room in which `member` has done everything under the profile "Owl". */
async function roomWithDeeds(owner: Device, member: Device) {
  const { id: group_id } = await owner.call('chat/group/create', {
    group_type: 'OPEN_CHAT',
    name: 'Birds',
    info: { allow_anonymous_account: true },
  });
  // Adds the room to the body of Dan's calls, so that the steps below name only what is special to
  // them.
  const act = (route: string, body: object) => member.call(`chat/${route}`, { group_id, ...body });
  const owl = (await member.call('social/profile-anonymous/create', { name: 'Owl' })).profile_anonymous.id;
  // Joining with the profile comes before the deeds, which are therefore done as Owl.
  await act('member/join-open-chat', { profile_id: owl });

  const { message_id } = await act('message/send', { type: 'TEXT', content: { message: 'Hoot' } });
  const post = await act('event/create', { title: 'Moon walk', content_list: [{ content: 'Bring a torch.' }] });
  await act('event/create-comment', { id: post.id, content: { content: 'And boots' } });
  const polls = [{ title: 'Walk?', options: [{ text: 'Yes' }, { text: 'No' }] }];
  // The closing time lies far ahead, so the vote still accepts the second round of approval.
  const { event: vote } = await act('poll/create', { polls, close_time: '2999-01-01T00:00:00.000Z' });
  const [{ id: poll_id, options }] = vote.polls;
  const { album } = await act('album/create', { name: 'Feathers' });
  await act('album/add-images', { album_id: album.id, images: [{ url: 'feather.jpg' }] });
  // Handed back to the caller as well, so that a test can repeat the same reaction, like and vote
  // after Dan has changed the name he goes by.
  async function approve() {
    await act('message/react', { message_id, reaction_type: '👍' });
    await act('event/like', { id: post.id });
    await act('poll/vote', { event_id: vote.id, polls: [{ poll_id, option_ids: [options[0].id] }] });
  }
  await approve();
  return { group_id, owl, act, approve };
}

const LISTS = ['message/list', 'event/list', 'poll/list', 'album/get-all-album'];

/** The lists of the room that hold this text. */
async function listsWith(text: string, viewer: Device, group_id: string) {
  // The answers come in the order of LISTS, whichever arrives first, so the index below pairs each
  // with its route.
  const answers = await Promise.all(LISTS.map(route => viewer.call(`chat/${route}`, { group_id })));
  // Searching the whole answer as text finds an id in whatever field it turns up.
  return LISTS.filter((_, i) => JSON.stringify(answers[i]).includes(text));
}

test.each(['changing the profile', 'leaving and joining again'])(
  'what was done under an anonymous profile keeps it after %s',
  async way => {
    const { group_id, owl, act, approve } = await roomWithDeeds(robin, dan);
    if (way === 'changing the profile') {
      // Dan's own uid as the profile puts him in the room under his account. Approving again then
      // must not move his old deeds over to it.
      await act('member/update-profile', { profile_id: dan.uid });
      await approve();
    } else {
      await act('member/leave', {});
      // Without a profile_id he comes back under his account.
      await act('member/join-open-chat', {});
      // The line that tells of the joining names him, rightly.
      server.backend.db.run(`DELETE FROM messages WHERE group_id = ? AND type = 'HISTORY'`, group_id);
    }

    // Robin is the one who looks. Dan's uid may be in none of the four lists, and the id of the
    // profile must still be in each, which also proves that the deeds haven't simply vanished.
    expect(await listsWith(dan.uid, robin, group_id)).toEqual([]);
    expect(await listsWith(owl, robin, group_id)).toEqual(LISTS);
    const { profile_anonymous } = await robin.call('social/profile-anonymous/get-profile-anonymous-detail', {
      id: owl,
    });
    // The two ids are sorted before they are joined, so "b" and "a" give "a&b" whichever of them
    // belongs to the viewer.
    const reportedAs = [robin.uid, owl].sort().join('&');
    expect(profile_anonymous).toEqual({ id: owl, name: 'Owl', avatar: '', is_default: false, group_id: reportedAs });
  },
);

test('an anonymous reaction is announced under the account only to the one who gave it', async () => {
  const { group_id, owl } = await roomWithDeeds(robin, dan);
  const heardBy = async (device: Device) =>
    (await device.hears('UpdatedMessage', message => message.group_id === group_id)).reactions.last_react;
  // The same reaction reaches the two devices with different keys: Robin gets the profile's id,
  // Dan his own uid.
  expect([await heardBy(robin), await heardBy(dan)]).toEqual([{ [owl]: '👍' }, { [dan.uid]: '👍' }]);
});

test('an anonymous member who has muted the room is notified when their profile is mentioned', async () => {
  const { group_id, owl, act } = await roomWithDeeds(robin, dan);
  await dan.call('noti/device/register', { did: dan.id, pid: 'dan’s token' });
  await act('member/update-mute-setting', { mute: 'FOREVER' });
  // The mention carries the id of the profile, not Dan's uid, so the server has to find the
  // account behind it to reach his device.
  await robin.call('chat/message/send', { group_id, type: 'TEXT', content: { message: 'Awake?' }, mentions: [owl] });
  await dan.hears('test:push', ({ data }) => data.group_id === group_id);
});

test('nobody is put into a new open chat under their own name', async () => {
  const room = await robin.call('chat/group/create', {
    group_type: 'OPEN_CHAT',
    name: 'Trap',
    members: [dan.uid],
    info: { allow_anonymous_account: true },
  });
  // The creation succeeds, but Dan is left out and Robin is the only member.
  expect(room.total_members).toBe(1);
});

test('nobody is on the list of visitors of somebody who meets them under another name', async () => {
  const { group_id } = await roomWithDeeds(robin, dan);
  const { profile_anonymous } = await robin.call('social/profile-anonymous/create', { name: 'Wren' });
  // Robin has been in the room under the account until now. From here on both are there under
  // profiles.
  await robin.call('chat/member/update-profile', { group_id, profile_id: profile_anonymous.id });
  // The visit itself is accepted. It is Robin's log, read next, that leaves it out.
  await dan.call('social/account/visit', { profile_owner_user_id: robin.uid });
  expect((await robin.call('social/account/list-view-log', {})).view_logs).toEqual([]);
});
