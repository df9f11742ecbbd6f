/*
 * Checks the board of a chat, its posts, comments, pins and votes, from the devices of an owner,
 * two members and a stranger. The four accounts and the server are shared, while each test works
 * in a new group. Groups are written straight into the backend, and what is under test goes
 * through the routes. Two tests also reach into the backend midway, to end a vote early and to
 * take a member out of her profile. What one device does is mostly judged by what another then
 * reads or hears.
 */
import { afterAll, expect, test } from 'vitest';
import { addGroup, addMember, changeMember } from '../features/chats';
import { closeDueVotes } from '../features/votes';
import { startServer } from '../start';
import { Crew, type Device } from './device';

const server = await startServer({ quiet: true, seed: false });
const crew = new Crew(server);
const { backend } = server;
/**
 * The devices come back in the order of the names, with numbers ending in 2000 to 2003. "Ann
 * Secret" is a name that the tests below can search for in whole answers.
 */
const [owner, ann, bo, stranger] = (await Promise.all(
  ['Olga', 'Ann Secret', 'Bo', 'Stan'].map((name, i) => crew.newcomer(name, `+82105555200${i}`)),
)) as [Device, Device, Device, Device];
afterAll(async () => {
  crew.close();
  await server.close();
});

/**
 * With a profile the group is an open chat that Ann enters under it; without one it is a normal
 * group. The owner and Bo are there under their accounts either way, and Stan is never added.
 */
function newGroup(profileOfAnn?: string) {
  const id = addGroup(backend, { group_type: profileOfAnn ? 'OPEN_CHAT' : 'NORMAL', name: 'Club' });
  addMember(backend, id, owner.uid, { role: 'OWNER' });
  addMember(backend, id, ann.uid, { profile_id: profileOfAnn });
  addMember(backend, id, bo.uid);
  return id;
}

const file = { id: 'file', url: 'plan.pdf' };
const written = { title: 'Picnic', content_list: [{ content: 'At seven' }], images: [file], attachment_files: [file] };
const said = { content: { content: 'Fine' } };
const poll = (title: string, settings = {}) => ({ title, settings, options: [{ text: 'Yes' }, { text: 'No' }] });
const asked = (...polls: object[]) => ({ polls, close_time: '2999-01-01T00:00:00Z' });
/**
 * Picks the option at the same place in every poll of the vote: place 0 is "Yes" and place 1 is
 * "No" throughout.
 */
const choice = (vote: any, place: number) => ({
  event_id: vote.id,
  polls: vote.polls.map(({ id, options }: any) => ({ poll_id: id, option_ids: [options[place].id] })),
});
/**
 * Turns a refusal into its code instead of throwing, so that allowed and refused calls can stand
 * in one table.
 */
const codeOf = (device: Device, path: string, body: object) =>
  device.call(`chat/${path}`, body).then(
    () => 200,
    ({ code }) => code,
  );

test('each right is checked', async () => {
  const group_id = newGroup();
  const { id, category } = await ann.call('chat/event/create', { group_id, ...written });
  const [comment] = (await ann.call('chat/event/create-comment', { id, ...said })).comments;
  const { event: vote } = await ann.call('chat/poll/create', { group_id, ...asked(poll('Soup?')) });
  const [{ id: poll_id, options }] = vote.polls;
  // Ticks both options of a poll that was created without any settings, which is refused with 400
  // below.
  const both = { event_id: vote.id, polls: [{ poll_id, option_ids: options.map((each: any) => each.id) }] };
  const edit = { event_id: vote.id, ...asked(poll('Cake?')) };

  // The rows run from top to bottom, and the order counts. Bo's vote has to come before Ann's
  // edit, which is refused because somebody has voted, and the owner deletes the post last because
  // rows above still need it. A stranger gets 404, a member without the right 403, and a request
  // that is wrong in itself or comes too late 400. In a normal group Bo may pin Ann's vote, though
  // not her post.
  const cases: [Device, string, object, number][] = [
    [stranger, 'event/list', { group_id }, 404],
    [stranger, 'event/detail', { id }, 404],
    [stranger, 'event/create-comment', { id, ...said }, 404],
    [stranger, 'poll/list', { group_id }, 404],
    [stranger, 'poll/vote', choice(vote, 0), 404],
    [stranger, 'poll/activity/members-vote', { event_id: vote.id }, 404],
    [bo, 'event/update', { id, ...written }, 403],
    [bo, 'event/update', { id, is_pinned: true }, 403],
    [bo, 'event/delete', { id }, 403],
    [bo, 'event/delete', { id: vote.id }, 403],
    [bo, 'event/delete-comment', { id: comment.id, event_id: id }, 403],
    [owner, 'event/update-comment', { id: comment.id, event_id: id, ...said }, 403],
    [ann, 'event/category/create', { group_id, title: 'News' }, 403],
    [owner, 'event/category/delete', { id: category.id }, 403],
    [bo, 'poll/update', edit, 403],
    [bo, 'poll/option/add', { event_id: vote.id, poll_id, options: [{ text: 'Maybe' }] }, 403],
    [bo, 'poll/vote', both, 400],
    [bo, 'poll/update', { event_id: vote.id, is_pinned: true }, 200],
    [bo, 'poll/vote', choice(vote, 0), 200],
    [ann, 'poll/update', edit, 400],
    [owner, 'event/delete', { id }, 200],
  ];
  for (const [device, path, body, code] of cases)
    expect([path, await codeOf(device, path, body)]).toEqual([path, code]);
});

test('a pin leaves the post as it is and pins its message, and a deletion takes both back', async () => {
  const group_id = newGroup();
  const news = await owner.call('chat/event/category/create', { group_id, title: 'News' });
  const post = await ann.call('chat/event/create', { group_id, category_id: news.id, ...written });
  const message = await bo.hears('NewMessage', told => told.group_id === group_id);
  // The message joins the title and the text of the post with a line break.
  expect(message).toMatchObject({ type: 'EVENT', content: { data: { id: post.id, content: 'Picnic\nAt seven' } } });

  // The request leaves out the title, the images and the files. Comparing with the whole post
  // shows that a missing field is kept and not emptied.
  const pinned = await ann.call('chat/event/update', { id: post.id, content: post.content.content, is_pinned: true });
  expect(pinned).toEqual({ ...post, is_pinned: true });
  // A function, because the group is read afresh before and after the deletion.
  const group = () => bo.call('chat/group/detail', { group_id });
  expect(await group()).toMatchObject({ pinned_message_id: message.message_id, total_announcements: 1 });

  // Deleting the category deletes the post in it, and with the post goes its pin.
  await owner.call('chat/event/category/delete', { id: news.id });
  expect(await group()).toMatchObject({ pinned_message_id: null, total_announcements: 0 });
  // The detail of a deleted post can still be read, so both it and the chat's messages are
  // searched for leftovers of the text and the file.
  const left = [await bo.call('chat/event/detail', post), await bo.call('chat/message/list', { group_id })];
  expect(left[0].status).toBe('DELETED');
  expect(JSON.stringify(left)).not.toMatch(/At seven|plan\.pdf/);
});

test('in an open chat, only those who run it change what is pinned, but anybody deletes a pinned post of theirs', async () => {
  const { profile_anonymous: profile } = await ann.call('social/profile-anonymous/create', { name: 'Mint' });
  const group_id = newGroup(profile.id);
  const pinned = async () => (await bo.call('chat/group/detail', { group_id })).pinned_message_id;
  await owner.call('chat/event/create', { group_id, ...written, is_pinned: true });
  // The message pinned by the owner. It must outlast the five attempts below, the last of which
  // tries to unpin it.
  const rules = await pinned();

  // Ann may post and ask as long as she doesn't pin.
  const { id } = await ann.call('chat/event/create', { group_id, ...written });
  const { event: vote } = await ann.call('chat/poll/create', { group_id, ...asked(poll('Soup?')) });
  const refused: [string, object][] = [
    ['event/create', { group_id, ...written, is_pinned: true }],
    ['event/update', { id, is_pinned: true }],
    ['poll/create', { group_id, ...asked(poll('Cake?')), is_pinned: true }],
    ['poll/update', { event_id: vote.id, is_pinned: true }],
    ['message/unpin', { group_id, message_id: rules }],
  ];
  for (const [path, body] of refused) expect([path, await codeOf(ann, path, body)]).toEqual([path, 403]);
  expect(await pinned()).toBe(rules);

  // The owner's pin on Ann's vote takes the place of the earlier one. When Ann deletes the vote,
  // nothing is pinned, and the earlier post doesn't come back.
  await owner.call('chat/poll/update', { event_id: vote.id, is_pinned: true });
  expect(await pinned()).not.toBe(rules);
  await ann.call('chat/event/delete', { id: vote.id });
  expect(await pinned()).toBeNull();
});

test('a vote’s message tells each reader whether they have voted, and when the vote has ended', async () => {
  const group_id = newGroup();
  const { event: vote } = await owner.call('chat/poll/create', { group_id, ...asked(poll('Soup?')) });
  await ann.call('chat/poll/vote', choice(vote, 0));
  // The second choice replaces the first, so Ann still counts as one voter.
  await ann.call('chat/poll/vote', choice(vote, 1));
  const heard = async (device: Device) =>
    (await device.hears('NewVoterMessage', told => told.group_id === group_id)).content;
  // One and the same vote is told differently: has_voted is true for Ann, who voted, and false for
  // Bo, who didn't.
  expect([await heard(ann), await heard(bo)]).toMatchObject([
    { has_voted: true, total_voters: 1 },
    { has_voted: false, total_voters: 1 },
  ]);

  // Moves the closing time into the past and closes by hand, so that the test needn't wait for the
  // time to come.
  backend.db.update('board_entries', { close_time: 1 }, 'id = ?', vote.id);
  closeDueVotes(backend);
  // Ann's votes were announced by the same kind of message, so only one marked as expired will do.
  await bo.hears('NewVoterMessage', told => told.content.event_id === vote.id && told.content.is_expired);
  const { event } = await bo.call('chat/poll/detail', { event_id: vote.id });
  // Ann went from "Yes" to "No", which leaves 0 and 1.
  expect(event).toMatchObject({ poll_status: 'CLOSED', polls: [{ options: [{ vote_count: 0 }, { vote_count: 1 }] }] });
  expect(await codeOf(bo, 'poll/vote', choice(vote, 0))).toBe(400);
});

/**
 * Reads the vote in five ways. The answers keep the order of the paths, and callers pick them out
 * by position.
 */
const readVote = (device: Device, group_id: string, event_id: string) =>
  Promise.all(
    ['list', 'detail', 'activity/members-overview', 'activity/members-vote', 'activity/members-not-vote'].map(path =>
      device.call(`chat/poll/${path}`, { group_id, event_id }),
    ),
  );

test('nobody is named for an anonymous poll, not even to its creator or beside an open poll', async () => {
  const group_id = newGroup();
  const secret = poll('Secret?', { is_anonymous: true });
  const { event: alone } = await owner.call('chat/poll/create', { group_id, ...asked(secret) });
  await ann.call('chat/poll/vote', choice(alone, 0));
  // The reader is the owner, who also created the poll.
  const seen = [await readVote(owner, group_id, alone.id), await owner.call('chat/message/list', { group_id })];
  // Naming Bo as the one who hasn't voted would name Ann.
  expect(JSON.stringify(seen)).not.toMatch(new RegExp(`${ann.uid}|Ann|${bo.uid}`));

  const { event: mixed } = await owner.call('chat/poll/create', { group_id, ...asked(poll('Open?'), secret) });
  // Ann answers "Yes" to both the open poll and the secret one.
  await ann.call('chat/poll/vote', choice(mixed, 0));
  // Skips the list and takes the detail, the overview and those who voted.
  const [, { event }, overview, { polls: pairs }] = await readVote(owner, group_id, mixed.id);
  const named = [{ id: ann.uid }];
  // The open poll names Ann, while the secret one counts her vote but leaves its voters empty.
  expect(event.polls.map((each: any) => each.options[0])).toMatchObject([
    { voters: named },
    { vote_count: 1, voters: [] },
  ]);
  expect(overview.polls[1].options[0]).toMatchObject({ total_voters: 1, voters_info: [] });
  // Those who voted come as one entry for each option of each poll, two times two. Only "Yes" in
  // the open poll has a name to show.
  expect(pairs.map((pair: any) => pair.option.voters_info.length)).toEqual([1, 0, 0, 0]);
});

test('what was done under a profile stays under it, also after its owner has shown their name', async () => {
  const { profile_anonymous: profile } = await ann.call('social/profile-anonymous/create', { name: 'Mint Tea' });
  const group_id = newGroup(profile.id);
  const { id, creator_id } = await ann.call('chat/event/create', { group_id, ...written });
  await ann.call('chat/event/like', { id });
  const { comments } = await ann.call('chat/event/create-comment', { id, ...said });
  const { event: vote } = await ann.call('chat/poll/create', { group_id, ...asked(poll('Soup?')) });
  await ann.call('chat/poll/vote', choice(vote, 0));
  // Her own device must know the post for hers, and finds a comment's author among the members.
  expect([creator_id, vote.creator.id, comments[0].creator.id]).toEqual([ann.uid, ann.uid, profile.id]);
  const message = { group_id, type: 'TEXT', content: { message: 'Me, too' } };
  const { message_id } = await ann.call('chat/message/send', message);

  // From here on Ann stands in the group under her account. The edits that follow touch things
  // made under the profile, and must not bring her name into them.
  changeMember(backend, group_id, ann.uid, { profile_id: null });
  await ann.call('chat/event/update', { id, ...written, title: 'Picnic at seven' });
  await ann.call('chat/message/update', { group_id, message_id, content: { message: 'Me too' } });
  const { messages } = await bo.call('chat/message/list', { group_id });
  // The edits are announced in the chat, and these two lines are new places in which her name
  // could appear.
  expect(messages.slice(-2).map(({ content }: any) => content.action)).toEqual(['EVENT_UPDATED', 'GROUP_EDIT_MESSAGE']);
  // Bo reads everything that could give her away: the messages, the posts and the five views of
  // the vote.
  const seen = JSON.stringify([
    messages,
    await bo.call('chat/event/list', { group_id }),
    await readVote(bo, group_id, vote.id),
  ]);
  // Without the profile's name in the answers, the check below would also pass on empty ones.
  expect(seen).toContain('Mint Tea');
  expect(seen).not.toMatch(new RegExp(`${ann.uid}|Ann Secret`));
});
