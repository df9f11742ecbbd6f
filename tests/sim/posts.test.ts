/*
 * Runs the app's calls for posts, votes, comments, albums, categories, chats and folders against a
 * test server, and compares what the call returns, what the client's own store holds and what the
 * server's database holds. One server and one client, Ann's, are started for each back-end and
 * shared by the tests of that round, so data from earlier tests stays. That is why tests use
 * titles of their own or count from a starting point. Switches on the server make requests fail or
 * lose their answers, while calls made directly on chatApi change the server without going through
 * the app's own methods.
 */
import { firstValueFrom } from 'rxjs/internal/firstValueFrom';
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { formOf } from '@/features/extendedMessages/functions/noteForm';
import { newDraft, withoutEmptyEnd, type PostDraft } from '@/features/posts/functions/postForm';
import { startClient, type Client } from '@tests/helpers/client';
import { startTestServer, type TestServer } from '@tests/helpers/server';

// The whole suite runs twice. The first entry only completes the suite's title, the second is
// handed to startTestServer as plain.
describe.each([
  ['full', false],
  ['plain', true],
])('posts against the %s back-end', (_, plain) => {
  let server: TestServer<'Ann' | 'Bo' | 'Cy', 'Club' | 'Choir'>;
  let ann: Client;
  let club: string;
  // The array is filled by the toast handler set in beforeAll, so a test can check which messages
  // the person saw and how many.
  const toasts: string[] = [];

  // The order matters here: the client needs the running server and one of its people, and club is
  // an id that exists only once the server has made its groups.
  beforeAll(async () => {
    server = await startTestServer({
      plain,
      people: ['Ann', 'Bo', 'Cy'],
      groups: { Club: ['Ann', 'Bo'], Choir: ['Ann'] },
    });
    ann = await startClient(server, server.people.Ann);
    club = server.groups.Club;
    ann.app.toastRef.current = { show: ({ title }) => void toasts.push(title), hide() {} };
  });
  // A test that fails halfway may leave a switch on or a method mocked, which would break the
  // tests after it. The toast list is emptied in place, because the handler keeps pushing into
  // this same array.
  beforeEach(() => {
    toasts.length = 0;
    server.backend.switches.reset();
    vi.restoreAllMocks();
  });
  // The client is stopped first, so that it doesn't go on talking to a server that has closed.
  afterAll(async () => {
    await ann.stop();
    await server.close();
  });

  // Later spreads win: more can replace the title as well as the default text 'Hi'.
  const draft = (title: string, more?: Partial<PostDraft>) => ({
    ...newDraft(club, { content: 'Hi' }),
    title,
    ...more,
  });
  // Reads the client's own store, not the server. The default group is looked up at each call,
  // which is needed because club has no value yet when this function is defined.
  const stored = (groupId = club) => ann.app.databaseChatStore.getEvents(groupId);
  const storedAs = async (title: string) => (await stored()).find(post => post.title === title);
  // Hands over the comments the stored post has now, a way to fetch the post afresh and a way to
  // recognise Ann's own comments. For an id that isn't in the store, such as that of a vote kept
  // out of the feed, comments is undefined.
  const comment = async (id: string, content: string) =>
    ann.app.commentEvent(
      { id, content: { content }, tag_user_ids: [] },
      {
        comments: (await stored()).find(post => post.id === id)?.comments,
        fetch: () => ann.app.chatApi.fetchEventDetail({ id }),
        isMine: ({ creator }) => ann.app.isMe(creator?.id),
      },
    );
  // Asks the server's database directly, so a post counts even if the client never heard that it
  // was saved. The result is an empty array if there is none.
  const onServer = (title: string) => server.backend.db.all('SELECT id FROM board_entries WHERE title = ?', title);

  // Files can hang on the post itself or sit inside one of its content blocks. Both places are
  // tried, since a post that was saved without either of them would lose something the person had
  // chosen.
  test.each([
    ['a document', { attachment_files: [{ name: 'a.pdf', uri: 'file:///a.pdf' }] }],
    ['a block’s picture', { content_list: [{ content: '', images: [{ name: 'a.jpg', uri: 'file:///a.jpg' }] }] }],
  ])('nothing is posted if %s fails to upload, and the person is told even offline', async (title, files) => {
    const offline = (await import('@/core/network/failure')).offlineFailure();
    vi.spyOn(ann.app.uploadApi, 'uploadFiles').mockRejectedValue(offline);
    expect(await ann.app.createEvent(draft(title, files))).toBe(false);
    expect(onServer(title)).toEqual([]);
    // Comparing the whole array also proves that there was exactly one message.
    expect(toasts).toEqual([expect.stringContaining('nothing was saved')]);
  });

  test('a picture that is gone from the device has to be chosen again, since another try would not help', async () => {
    const picture = await ann.app.files.keep(new Blob(['<svg xmlns="http://www.w3.org/2000/svg"/>']), 'a.svg');
    // The picture was really kept and then removed, so its uri is well formed but has no file
    // behind it any more.
    await ann.app.files.remove(picture.uri);
    expect(await ann.app.createEvent(draft('Gone', { images: [picture] }))).toBe(false);
    expect([onServer('Gone'), toasts]).toEqual([[], [expect.stringContaining('choose them again')]]);
  });

  test('a post and a note keep their photos and documents when only their titles change', async () => {
    const { app } = ann;
    const [photo, list] = await Promise.all([
      app.files.keep(new Blob(['<svg xmlns="http://www.w3.org/2000/svg"/>']), 'a.svg'),
      app.files.keep(new Blob(['Bread']), 'list.txt'),
    ]);
    const uploads = () => server.backend.db.all('SELECT name FROM files');

    // The same photo stands in a content block and in the post's own images, so the edit has to
    // preserve it in both places.
    const written = { content_list: [{ content: '', images: [photo] }], images: [photo], attachment_files: [list] };
    expect(await app.createEvent(draft('Photos', written))).toBe(true);
    const message = app.MessageModel.generateExtendMessage('Note', club, ann.person.uid, '', null, [list], [photo]);
    await app.submitMessage(message);
    await ann.rest();
    // This has to be read after the post and the note are through. Otherwise their first uploads
    // would look like uploads made by the edits below.
    const before = uploads();

    const post = (await app.fetchDraft((await storedAs('Photos'))!.id))!;
    const content_list = withoutEmptyEnd(post.content_list);
    expect(await app.editEvent({ ...post, content_list, title: 'Pictures' })).toBe(true);
    // The edit was sent with the content list as withoutEmptyEnd returns it, yet the draft that is
    // read back must equal the one from before in everything but the title, its full content list
    // included.
    expect(await app.fetchDraft(post.id)).toEqual({ ...post, title: 'Pictures' });

    // Finds the note by its type, so this relies on the club holding no earlier message of that
    // type.
    const readNote = async () =>
      (await app.databaseChatStore.getMessage(club).fetch()).find(({ type }) => type === message.type)!;
    const { id, message_id, content } = await readNote();
    const { medias, files } = formOf({ type: message.type, content });
    // The form keeps photos and documents apart, while the edit takes them as one list. Leaving
    // out either half here would drop those files from the note.
    const edited = { id, message_id, group_id: club, content: { title: 'Shopping', files: [...medias, ...files] } };
    expect(await app.editMessage(edited)).toBe(true);
    // The urls are compared sorted, because only the set of files matters. Equal urls show that
    // the note still points to the same files and not to fresh copies.
    const namesOf = (note: typeof content) => note.files?.map(({ url }) => url).sort();
    expect(namesOf((await readNote()).content)).toEqual(namesOf(content));
    expect(uploads()).toEqual(before);
  });

  test('a post to several groups reaches the others if one fails, and says so once', async () => {
    // The two ids that don't exist stand before and between the real ones, so the call has to
    // carry on after a failure to reach Choir and then Club. What it returns is the list of groups
    // that failed.
    const groups = ['gone', server.groups.Choir, 'gone too', club];
    expect(await ann.app.createMultipleGroupEvent(draft('Shared'), groups)).toEqual(['gone', 'gone too']);
    expect(onServer('Shared')).toHaveLength(2);
    expect(await stored(server.groups.Choir)).toMatchObject([{ title: 'Shared', category: { type: 'GENERAL' } }]);
    // Two groups failed, but the person gets one message, not one for each.
    expect(toasts).toEqual([expect.stringContaining('every group')]);
  });

  // The dates lie far ahead, so the vote doesn't close and its options don't pass while the tests
  // run.
  const polls = [{ title: 'When?', type: 'DATE', options: [{ text: '2999-01-01' }, { text: '2999-01-02' }] }];
  // Each row gives the name for the title, the api object and its method that sends the request,
  // the path of that request on the server, and a function that does what pressing the button does
  // and resolves to whether it worked.
  test.each([
    ['post', 'chatApi', 'createEvent', 'event/create', () => ann.app.createEvent(draft('Once'))],
    [
      'comment',
      'chatApi',
      'createCommentEvent',
      'event/create-comment',
      async () => comment((await storedAs('Talk'))!.id, 'Hi'),
    ],
    [
      'vote',
      'chatApi',
      'createVote',
      'poll/create',
      () => ann.app.createVote({ group_id: club, close_time: '2999-01-01', is_pinned: false, polls }),
    ],
    ['album', 'chatApi', 'createAlbum', 'album/create', () => ann.app.createAlbum({ group_id: club, name: 'Trip' })],
    [
      'category',
      'chatApi',
      'createCategory',
      'event/category/create',
      () => ann.app.createCategory({ group_id: club, title: 'Trips' }),
    ],
    [
      'chat',
      'chatApi',
      'createGroup',
      'group/create',
      () => ann.app.createGroup({ group_type: 'NORMAL', name: 'Trip', members: [server.people.Bo.uid] }),
    ],
    [
      'folder',
      'chatApi',
      'createGroupFolder',
      'group-folder/create',
      async () => !!(await ann.app.createFolder({ name: 'Shop', members: [], suggestions: [], settings: {} })),
    ],
    [
      'entry in a guest book',
      'socialApi',
      'visitorMessageCreate',
      'account/create-visitor-message',
      () => ann.app.createVisitorMessage({ content: 'Hello', to_user_id: server.people.Bo.uid }),
    ],
  ] as const)('after a lost response, pressing again makes no second %s', async (_, api, call, path, press) => {
    const service = ann.app[api] as unknown as Record<string, (request: object) => Promise<never>>;
    // The comment case needs a post to write under. It is made in every case, before the first
    // count, so it never shows up in the differences.
    await ann.app.createEvent(draft('Talk'));
    // Adds up the rows of all these tables, so a second thing is noticed whichever table it lands
    // in.
    const countAll = () =>
      ['board_entries', 'board_comments', 'albums', 'post_categories', 'groups', 'folders', 'visitor_messages'].flatMap(
        table => server.backend.db.all(`SELECT 1 FROM ${table}`),
      ).length;
    const before = countAll();
    const count = () => countAll() - before;
    // The entries of the array are evaluated in order, so the count is taken after the press has
    // finished.
    expect([await press(), count()]).toEqual([true, 1]);

    // An equal one, on purpose. The request fails on its way, and the first one must not be taken for it.
    server.turnOn({ name: 'refused', value: 500, path, times: 1 });
    // The failed request added nothing and the press reports failure. Had the app taken the equal
    // thing from the first press for this one, the result would be true.
    expect([await press(), count()]).toEqual([false, 1]);

    // It arrives, but then the line breaks. As long as the server can't be asked, nothing is sent again.
    const send = service[call]!;
    // The switch goes on only at the moment the creating request is sent. Turned on earlier, it
    // would also hit whatever the app asks the server beforehand.
    vi.spyOn(service, call).mockImplementationOnce((request: object) => {
      server.turnOn({ name: 'lost_answer', uid: ann.person.uid });
      return send(request);
    });
    // The count rises to 2 although the press reports failure: the server has saved the thing,
    // only the answer got lost.
    expect([await press(), count()]).toEqual([false, 2]);
    expect([await press(), count()]).toEqual([false, 2]);
    server.backend.switches.reset();
    // The line is back. The person has reloaded the page meanwhile, and finds in the form what they had written.
    await ann.restart();
    // The press now succeeds without a new row. The app has to recognise the second thing as its
    // own, although it was restarted since.
    expect([await press(), count()]).toEqual([true, 2]);

    server.turnOn({ name: 'lost_answer', path, times: 1 });
    // This time a single answer is lost and the server can be asked right after, so one press is
    // enough. The count goes from 2 to 3 because the attempt before is settled, and an equal thing
    // is now meant as a new one.
    expect([await press(), count()]).toEqual([true, 3]);
  });

  /** From this call on, until the switches are reset. */
  function loseAnswerOf(call: string) {
    const service = ann.app.chatApi as unknown as Record<string, (request: object) => Promise<never>>;
    const send = service[call]!;
    vi.spyOn(service, call).mockImplementationOnce((request: object) => {
      server.turnOn({ name: 'lost_answer', uid: ann.person.uid });
      return send(request);
    });
  }

  // The keptAs argument tells one form from another: attempts under the same value belong
  // together. For a chat it travels inside the request instead of as an argument of its own.
  test.each<[string, string, (title: string, keptAs: string) => Promise<unknown>]>([
    ['post', 'board_entries', (title, keptAs) => ann.app.createEvent(draft(title), keptAs)],
    [
      'post to several groups',
      'board_entries',
      (title, keptAs) => ann.app.createMultipleGroupEvent(draft(title), [club], keptAs),
    ],
    [
      'vote',
      'board_entries',
      (title, keptAs) =>
        ann.app.createVote(
          { group_id: club, close_time: '2999-01-01', is_pinned: false, polls: [{ ...polls[0]!, title }] },
          keptAs,
        ),
    ],
    ['category', 'post_categories', (title, keptAs) => ann.app.createCategory({ group_id: club, title }, keptAs)],
    [
      'chat',
      'groups',
      (name, keptAs) =>
        ann.app.createGroup(
          { group_type: 'NORMAL', name, members: [server.people.Bo.uid], keptAs },
          false,
          false,
          () => {},
        ),
    ],
    [
      'folder',
      'folders',
      (name, keptAs) => ann.app.createFolder({ name, members: [], suggestions: [], settings: {} }, keptAs),
    ],
  ])(
    'a %s that was saved without an answer is there once, however it is reworded until the app ends',
    async (thing, table, press) => {
      // Each row is searched as JSON text, because the tables don't share a column for the title.
      // The thing in brackets at the end of each title keeps the cases apart, so 'Party (post)'
      // doesn't match 'Party (post to several groups)'.
      const counts = (titles: string[]) => {
        const rows = server.backend.db.all(`SELECT * FROM ${table}`).map(row => JSON.stringify(row));
        return titles.map(title => rows.filter(row => row.includes(title)).length);
      };
      const saveInVain = async (title: string, keptAs: string) => {
        // All five creating methods are prepared, and the press uses the one that belongs to its
        // thing.
        ['createEvent', 'createVote', 'createCategory', 'createGroup', 'createGroupFolder'].forEach(loseAnswerOf);
        await press(title, keptAs);
        // Makes sure that the server did save it. Without a row there, the steps that follow would
        // prove nothing.
        expect(counts([title])).not.toEqual([0]);
        server.backend.switches.reset();
      };
      const titles = ['Party', 'Picnic', 'Feast', 'Fair', 'Ball'].map(title => `${title} (${thing})`);
      const [party, picnic, feast, fair, ball] = titles as [string, string, string, string, string];
      await press(party, 'another form');
      await saveInVain(picnic, thing);
      await press(feast, thing);
      // Picnic was saved without an answer and then reworded in the same form, so its row now
      // reads Feast. Party came from another form and must stay as it is.
      expect(counts(titles)).toEqual([1, 0, 1, 0, 0]);

      // The same words after a restart go on with the same thing, even while the server can't be asked.
      await saveInVain(picnic, `${thing}, same words`);
      await ann.restart();
      server.turnOn({ name: 'lost_answer', uid: ann.person.uid });
      await press(picnic, `${thing}, same words`);
      server.backend.switches.reset();
      // Pressing with the same words after the restart has tied the form to the saved Picnic
      // again. Rewording it to Fair therefore changes that row and adds none.
      await press(fair, `${thing}, same words`);
      expect(counts(titles)).toEqual([1, 0, 1, 1, 0]);

      // With other words, the form may be about something else, and nobody could bring back what that overwrites.
      await saveInVain(picnic, `${thing}, other words`);
      await ann.restart();
      // Picnic was saved before the restart, so Party must become a row of its own, which makes
      // two of them for a moment. Ball then rewords that newer row: Party is back at 1, Picnic
      // stays at 1 and Ball gets 1.
      await saveInVain(party, `${thing}, other words`);
      await press(ball, `${thing}, other words`);
      expect(counts(titles)).toEqual([1, 1, 1, 1, 1]);
    },
  );

  test('a vote that was saved without an answer is done, also if somebody has voted since', async () => {
    const vote = (title: string) => ({
      group_id: club,
      close_time: '2999-01-01',
      is_pinned: false,
      polls: [{ title, options: [{ text: 'Yes' }, { text: 'No' }] }],
    });
    loseAnswerOf('createVote');
    expect(await ann.app.createVote(vote('Cake?'), 'a vote')).toBe(false);
    server.backend.switches.reset();
    const { events } = await ann.app.chatApi.fetchVoteList({ group_id: club });
    // The id has to come from the server's list, since the call that created the vote returned
    // only false.
    const { id: event_id, polls: asked } = events.find(({ polls: [poll] }) => poll?.title === 'Cake?')!;
    const [{ id: poll_id, options }] = asked as [(typeof asked)[0]];
    // Ann votes herself, which is enough to make the vote one that has been used.
    expect(await ann.app.voting({ event_id, polls: [{ poll_id, option_ids: [options[0]!.id] }] })).toBe(true);
    expect(await ann.app.createVote(vote('Pie?'), 'a vote'), 'it can’t be reworded any more').toBe(false);
    // With the original words there is nothing left to change, so the same form reports success
    // although votes are in.
    expect(await ann.app.createVote(vote('Cake?'), 'a vote')).toBe(true);
  });

  test('a chat that was saved without an answer has the members who were chosen last, until the app ends', async () => {
    const { Bo, Cy } = server.people;
    const uidOf = ({ uid }: typeof Bo) => uid;
    const save = (member: typeof Bo, keptAs: string) =>
      ann.app.createGroup(
        { group_type: 'NORMAL', name: 'Picnic', members: [member.uid], keptAs },
        ...([false, false, () => {}] as const),
      );
    const saveInVain = async (keptAs: string) => {
      loseAnswerOf('createGroup');
      await save(Bo, keptAs);
      server.backend.switches.reset();
    };
    // Lists the active members other than Ann over all chats named exactly 'Picnic'. A member who
    // is in two of them appears twice, and chats from other tests, such as 'Picnic (chat)', are
    // left out.
    const othersIn = async () => {
      const { groups } = await ann.app.chatApi.fetchGroups({});
      const active = groups.map(
        ({ name, members }) => (name === 'Picnic' && members?.filter(one => one.is_active)) || [],
      );
      return active.flatMap(members =>
        members.flatMap(({ member_id }) => (member_id === ann.person.uid ? [] : member_id)),
      );
    };
    await saveInVain('a chat');
    // The chat was created with Bo. Saving the same form with Cy corrects that chat, so Cy
    // replaces Bo and there is no second one.
    expect([await save(Cy, 'a chat'), await othersIn()]).toEqual([true, [Cy.uid]]);
    await saveInVain('the next one');
    await ann.restart();
    // After the restart the chat with Bo is left alone and Cy gets a new one. Together with the
    // first chat that makes Bo once and Cy twice, sorted because the order of the chats doesn't
    // matter.
    expect([await save(Cy, 'the next one'), (await othersIn()).sort()]).toEqual([true, [Bo, Cy, Cy].map(uidOf).sort()]);
  });

  // Only satisfies the type checker. If the thing is missing, taking its id throws and the test
  // fails there.
  const created = <Thing>(thing: Thing | undefined) => thing!;
  // Each case creates its thing and returns a pair: a press that deletes it and resolves to
  // whether that worked, and a search for it in what the client holds.
  test.each([
    [
      'post',
      'event/delete',
      async () => {
        await ann.app.createEvent(draft('Old news'));
        const { id } = created(await storedAs('Old news'));
        return [() => ann.app.removeEvent({ id, groupId: club }), () => storedAs('Old news')] as const;
      },
    ],
    [
      'category',
      'event/category/delete',
      async () => {
        await ann.app.createCategory({ group_id: club, title: 'Old' });
        const find = async () =>
          (await firstValueFrom(ann.app.databaseChatStore.getCategories(club))).find(({ title }) => title === 'Old');
        const { id } = created(await find());
        return [() => ann.app.deleteCategory({ id }), find] as const;
      },
    ],
    [
      'album',
      'album/delete',
      async () => {
        const ids: string[] = [];
        // The new album's id is handed to the callback, not returned, so it is collected in ids.
        await ann.app.createAlbum({ group_id: club, name: 'Old trip' }, false, id => ids.push(id));
        const find = async () => ann.app.getChatStore().albums.byGroupId[club]?.byId[ids[0]!];
        return [() => ann.app.deleteAlbum(club, ids[0]!), find] as const;
      },
    ],
    [
      'folder',
      'group-folder/delete',
      async () => {
        const folder = await ann.app.createFolder({ name: 'Stall', members: [], suggestions: [], settings: {} });
        const { id } = created(folder);
        const find = async () => ann.app.getChatStore().groupFolders.byId[id];
        // The outcome is read from the store here: the press counts as successful once the folder
        // is gone from it.
        const press = async () => {
          await ann.app.deleteFolder(id);
          return !(await find());
        };
        return [press, find] as const;
      },
    ],
  ])('a %s whose deletion lost its response goes when that is pressed again', async (_, path, create) => {
    const [press, find] = await create();
    // The pair says whether the press succeeded and whether the client still shows the thing.
    const result = async () => [await press(), !!(await find())];
    server.turnOn({ name: 'refused', value: 403, path, times: 1 });
    expect(await result(), 'a refusal is no deletion').toEqual([false, true]);
    server.turnOn({ name: 'lost_answer', path, times: 1 });
    // Without an answer the client can't know that the deletion went through, so it keeps the
    // thing and reports failure.
    expect(await result()).toEqual([false, true]);
    // The server has nothing left to delete by now. The press must still count as a success, or
    // the thing could never be removed from the screen.
    expect(await result()).toEqual([true, false]);
  });

  test('an option whose response was lost is not added to a vote again', async () => {
    const settings = { allow_others_to_add_choices: true };
    const vote = { group_id: club, close_time: '2999-01-01', is_pinned: false, polls: [{ ...polls[0]!, settings }] };
    await ann.app.chatApi.createVote(vote);
    const { id: event_id, polls: created } = (await ann.app.chatApi.fetchVoteList({ group_id: club })).events[0]!;
    const option = { event_id, poll_id: created[0]!.id, type: 'DATE', options: [{ text: '2999-01-03T11:00:00.000Z' }] };
    // The spy lets calls through and only counts them.
    const add = vi.spyOn(ann.app.chatApi, 'addVoteOption');
    server.turnOn({ name: 'lost_answer', uid: ann.person.uid });
    expect(await ann.app.addVoteOption(option)).toBe(false);
    server.backend.switches.reset();
    expect(await ann.app.addVoteOption(option)).toBe(true);
    // The second press returned true without sending the option again, so the app must have found
    // it in the vote.
    expect(add).toHaveBeenCalledOnce();
  });

  test('likes, comments and the deletion of a vote leave the feed and its total alone', async () => {
    const polls = [{ title: 'Soup?', options: [{ text: 'Yes' }, { text: 'No' }] }];
    await ann.app.chatApi.createVote({ group_id: club, close_time: '2999-01-01', is_pinned: false, polls });
    const { id } = (await ann.app.chatApi.fetchVoteList({ group_id: club })).events[0]!;
    // Taken after the vote was created through chatApi, so any difference later comes from the
    // like or the comment.
    const before = await stored();
    const lowerTotal = vi.spyOn(ann.app.databaseChatStore, 'updateTotalEvent');

    expect(await ann.app.likeEvent({ id })).toBe(true);
    expect(await comment(id, 'Yes!')).toBe(true);
    expect(await stored()).toEqual(before);
    expect(await ann.app.removeEvent({ id, groupId: club })).toBe(true);
    // The feed's total doesn't include votes. Lowering it when one is deleted would make it too
    // small by one.
    expect(lowerTotal).not.toHaveBeenCalled();
  });

  test('the stored post follows a pin and an unpin, and keeps its text', async () => {
    await ann.app.createEvent(draft('Pinned'));
    const { id } = (await storedAs('Pinned'))!;
    for (const is_pinned of [true, false]) {
      await ann.app.pinEvent({ id, is_pinned });
      // The text is checked along with the flag, so an update that replaced the stored post with
      // one lacking its content would fail here.
      expect(await storedAs('Pinned')).toMatchObject({ is_pinned, content_list: [{ content: 'Hi' }] });
    }
  });

  test('a list rewrites only the posts that have changed', async () => {
    for (const title of ['Same', 'Old']) await ann.app.createEvent(draft(title));
    await ann.app.fetchGroupPosts(club);
    const same = await storedAs('Same');
    // Goes straight to the api, so the client's store knows nothing of the like until the next
    // list.
    await ann.app.chatApi.likeEvent({ id: (await storedAs('Old'))!.id });
    // The clock is set a second ahead and stands still, so a rewritten post can be told by its
    // updated_at. 'Same' must keep its old time, while 'Old' gets exactly this one.
    const later = Date.now() + 1000;
    vi.spyOn(Date, 'now').mockReturnValue(later);

    await ann.app.fetchGroupPosts(club);
    expect(await storedAs('Same')).toEqual(same);
    expect(await storedAs('Old')).toMatchObject({ is_liked: true, updated_at: later });
  });

  test('what another device has deleted goes with the next list', async () => {
    const categoryId = async (title: string) => {
      await ann.app.createCategory({ group_id: club, title });
      // Takes the last category in the list as the one just created.
      return (await ann.app.chatApi.fetchEventCategories({ group_id: club })).categories.at(-1)!.id;
    };
    const [old, other] = [await categoryId('Old'), await categoryId('Other')];
    const homes = { Recalled: '', 'In the old one': old, 'Moved out': old, 'In the other': other };
    const titles = Object.keys(homes);
    // Filters the fixed titles instead of listing the store, so posts of other tests don't matter
    // and the order is that of homes.
    const left = async () => {
      const held = new Set((await stored()).map(({ title }) => title));
      return titles.filter(title => held.has(title));
    };
    for (const [title, category_id] of Object.entries(homes)) await ann.app.createEvent(draft(title, { category_id }));
    const ids = Object.fromEntries((await stored()).map(({ title, id }) => [title, id]));
    const { chatApi } = ann.app;
    // From here on, changes made through chatApi play the part of the other device: the server has
    // them, the client's store doesn't.
    await chatApi.updateEvent({ ...draft('Moved out'), id: ids['Moved out'], category_id: other } as never);
    await ann.app.fetchGroupPosts(club, false, old);
    expect(await left(), 'a category lacks what has moved to another one').toEqual(titles);

    await chatApi.deleteEvent({ id: ids.Recalled!, groupId: club });
    await ann.app.fetchGroupPosts(club);
    // A list of the whole group does prove a deletion: Recalled is missing from it and goes, the
    // other three stay.
    expect(await left()).toEqual(titles.slice(1));

    await chatApi.deleteCategory({ id: old });
    await ann.app.fetchGroupCategories(club, false);
    // The post in the deleted category goes with it. 'Moved out' has to stay, although the client
    // had created it in that category.
    expect(await left()).toEqual(['Moved out', 'In the other']);
    const categories = await firstValueFrom(ann.app.databaseChatStore.getCategories(club));
    expect(categories.map(({ id }) => id)).not.toContain(old);
  });

  test('a post that the list itself calls deleted leaves the feed', async () => {
    for (const title of ['Recalled', 'Left']) await ann.app.createEvent(draft(title));
    const { events } = await ann.app.chatApi.fetchEventList({ group_id: club });
    // Only the answer is altered, while the server still holds the post. The client has to go by
    // the status, because the post isn't missing from the list.
    events.find(({ title }) => title === 'Recalled')!.status = 'DELETED';
    vi.spyOn(ann.app.chatApi, 'fetchEventList').mockResolvedValue({ events });
    // The second time it isn't stored any more.
    for (let times = 1; times <= 2; times += 1) {
      await ann.app.fetchGroupPosts(club);
      expect([await storedAs('Recalled'), (await storedAs('Left'))?.title]).toEqual([undefined, 'Left']);
    }
  });

  test('of what others have changed, each post is asked for alone, and only if that isn’t known, all of them', async () => {
    const { app } = ann;
    for (const title of ['Draw', 'Lost', 'Found', 'Other']) await app.createEvent(draft(title));
    const ids = Object.fromEntries((await stored()).map(({ title, id }) => [title, id]));
    // The spies are set after the posts were created and their ids read, so both counts start at
    // zero. They are never reset within the test, so the later numbers are running totals.
    const [list, detail] = [vi.spyOn(app.chatApi, 'fetchEventList'), vi.spyOn(app.chatApi, 'fetchEventDetail')];
    await app.chatApi.updateEvent({ ...draft('Win'), id: ids.Draw } as never);
    await app.chatApi.deleteEvent({ id: ids.Lost!, groupId: club });
    await app.followPosts(
      club,
      ['Draw', 'Lost'].map(title => ({ content: { data: { id: ids[title] } } })),
    );
    expect([(await storedAs('Win'))?.id, await storedAs('Lost')]).toEqual([ids.Draw, undefined]);
    // Two changed posts cost two single requests and no list, even though one of them turned out
    // to be deleted.
    expect([list.mock.calls.length, detail.mock.calls.length]).toEqual([0, 2]);

    server.turnOn({ name: 'refused', value: 404, path: 'event/detail', times: 1 });
    await app.followPosts(club, [{ content: { data: { id: ids.Found } } }]);
    expect(await storedAs('Found'), 'a back-end may have nothing left of it').toBeUndefined();

    await app.chatApi.deleteEvent({ id: ids.Other!, groupId: club });
    // Without any messages the client can't tell which posts have changed, so it has to fetch the
    // list. That adds one list call and no further single request.
    await app.followPosts(club, undefined);
    expect(await storedAs('Other')).toBeUndefined();
    expect([list.mock.calls.length, detail.mock.calls.length]).toEqual([1, 3]);
  });

  test('a slow list undoes neither a like nor a deletion', async () => {
    for (const title of ['Liked', 'Deleted']) await ann.app.createEvent(draft(title));
    const outdated = await ann.app.chatApi.fetchEventList({ group_id: club });
    let answer!: (list: typeof outdated) => void;
    // The list stays unanswered until answer is called. The promise runs its function at once, so
    // answer is already set when the mock is in place.
    vi.spyOn(ann.app.chatApi, 'fetchEventList').mockReturnValue(new Promise(resolve => (answer = resolve)));
    const fetching = ann.app.fetchGroupPosts(club);

    await ann.app.likeEvent({ id: (await storedAs('Liked'))!.id });
    await ann.app.removeEvent({ id: (await storedAs('Deleted'))!.id, groupId: club });
    // The list arriving now dates from before the like and the deletion. Stored as it is, it would
    // take back the like and bring the deleted post back.
    answer(outdated);
    await fetching;
    expect([await storedAs('Liked'), await storedAs('Deleted')]).toMatchObject([{ is_liked: true }, undefined]);
  });
});
