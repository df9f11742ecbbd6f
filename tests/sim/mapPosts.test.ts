/*
 * Sends map posts from one client app to a test server, once for each back-end mode, and checks
 * that the server and the app agree after lost answers, time offline, restarts, stops and
 * removals. All tests share that server and client, so the hook before each test undoes spies,
 * switches and a lost connection before it empties the call log. Posts are recognised by their
 * text, so a text used twice would spoil the counts. A typical test breaks the line, writes a
 * post, compares the app's pending posts with the server's rows, then repairs the line and sends
 * the same pending post again. The last test mixes such steps at random from a seed.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import { earnSticker, heldQuantity } from '@server/features/ownStickers';
import { startClient, type Client } from '@tests/helpers/client';
import { beQuiet, holdAnswer } from '@tests/helpers/picnic';
import { startTestServer, type TestServer } from '@tests/helpers/server';
import { Random } from './random';

const CREATE = 'map/post/create-v2';

describe.each([
  ['full', false],
  ['plain', true],
])('map posts against the %s back-end', (_, plain) => {
  let server: TestServer<'Ann'>;
  let ann: Client;
  // Runs on through all tests of a back-end, so that no two pictures share their bytes or their
  // file name.
  let drawn = 0;

  beforeAll(async () => {
    server = await startTestServer({ plain, people: ['Ann'] });
    ann = await startClient(server, server.people.Ann);
  });
  beforeEach(async () => {
    // A spy left over from the previous test would otherwise still answer in place of the app's
    // own method.
    vi.restoreAllMocks();
    beQuiet();
    server.backend.switches.reset();
    // A test that broke off may have left the flag at false. The switches are reset before this,
    // so that no lost answer gets in the way of reconnecting.
    if (!ann.app.globalVariable.isInternetReachable) await comeBack();
    await ann.rest();
    // Comes last, so that calls made up to here don't count towards the numbers that a test
    // expects.
    server.backend.log.reset();
  });
  afterAll(async () => {
    await ann.stop();
    await server.close();
  });

  const pictures = (count: number) =>
    Promise.all(
      Array.from({ length: count }, async () => {
        // The number is raised and read before the first await, so pictures made side by side each
        // get their own.
        drawn += 1;
        const svg = `<svg xmlns="http://www.w3.org/2000/svg"><!-- ${drawn} --></svg>`;
        const { uri, name } = await ann.app.files.keep(new Blob([svg]), `${drawn}.svg`);
        return { uri, name, location: { latitude: 37.5, longitude: 127 } };
      }),
    );
  // Resolves even if the sending fails: the post then stays pending as FAILED. Tests therefore
  // look at the state and don't catch an error.
  const write = async (content: string, count = 1) =>
    ann.app.sendMapPost({ content, privacy_settings: [100, 101], imagesSelected: await pictures(count) });
  const pending = () => Object.values(ann.app.getMapStore().pendingMapPost);
  // Looks the post up anew each time. It is undefined once the post is no longer pending, whether
  // it was published or removed.
  const pendingAs = (content: string) => pending().find(post => post.content === content);
  const onServer = () => server.backend.db.all<{ id: string; content: string }>('SELECT * FROM map_posts');
  const publishedAs = (content: string) => onServer().filter(post => post.content === content);
  // Counts what reached the server since the log was last reset, including requests whose answer
  // was lost.
  const calls = (path: string) => server.backend.log.list().filter(call => call.path === path).length;
  /** The next new post reaches the server, but from then on no answer reaches the app. */
  const loseAnswers = () => {
    const create = ann.app.mapApi.createMapPost;
    vi.spyOn(ann.app.mapApi, 'createMapPost').mockImplementationOnce(request => {
      // Turned on only when the post itself is sent, so the uploads before it still get their
      // answers. It names neither a path nor a number of times, so a later search for the post
      // fails too until the switches are reset.
      server.turnOn({ name: 'lost_answer', uid: ann.person.uid });
      return create(request);
    });
  };
  const comeBack = () => {
    ann.app.globalVariable.isInternetReachable = true;
    return ann.goOnline();
  };

  test('a new post goes up with its files, one after the other, and where they were taken', async () => {
    const progress: number[] = [];
    const onProgress = (news: { progress: number }) => progress.push(news.progress);
    ann.app.myEmitter.addListener('UPLOAD_STATUS_PROGRESS', onProgress);
    const told = vi.fn();
    ann.app.myEmitter.addListener('MAP_POST_CREATE_UPDATE', told);
    await write('Lake', 3);
    ann.app.myEmitter.off('UPLOAD_STATUS_PROGRESS', onProgress).off('MAP_POST_CREATE_UPDATE', told);

    // Three pictures give four reports: the start at 0, then one for each file.
    expect([progress, pending(), calls('upload')]).toEqual([[0, 1, 2, 3], [], 3]);
    const [{ id } = { id: '' }] = publishedAs('Lake');
    const stored = ann.app.getMapStore().postList.byId[id];
    expect(stored?.files?.map(({ longitude }) => longitude)).toEqual([127, 127, 127]);
    expect(told).toHaveBeenCalledExactlyOnceWith({ post: expect.objectContaining({ id }) });
  });

  test('a post written offline waits, and goes up by itself after the connection is back', async () => {
    ann.goOffline();
    await write('Train');
    expect(pendingAs('Train')?.state).toBe('FAILED');
    await comeBack();
    // Nothing here sends the post again, so the wait ends only if the app does it by itself after
    // reconnecting.
    await vi.waitUntil(() => !pendingAs('Train'));
    expect(publishedAs('Train')).toHaveLength(1);
  });

  test.each([
    ['is written offline', () => ann.goOffline()],
    ['has lost its answer', () => loseAnswers()],
  ])('a post that %s outlives the app with its files, and goes up once', async (name, breakLine) => {
    // Offline, the server has nothing yet. With a lost answer it already has the post while the
    // app counts it as failed. Both must end with exactly one row.
    breakLine();
    await write(name, 2);
    server.backend.switches.reset();
    await ann.restart();
    // An empty list alone proves little while the app is still starting, so the login is asked for
    // as well.
    await vi.waitUntil(() => ann.app.isLoggedApp() && pending().length === 0);
    expect(publishedAs(name)).toHaveLength(1);
    const { post } = await ann.app.mapApi.fetchPostDetail({ post_id: publishedAs(name)[0]!.id });
    expect(post.files).toHaveLength(2);
  });

  test('a failed file leaves the others on the server, and only it is uploaded again', async () => {
    const upload = ann.app.FileStore.handleUploadFileChat;
    let nth = 0;
    // The second upload gives an empty result without reaching the server, so three files make two
    // logged calls. The retry is the fourth call of this mock and goes through, which brings the
    // log to three.
    vi.spyOn(ann.app.FileStore, 'handleUploadFileChat').mockImplementation(async (...given) => {
      nth += 1;
      return nth === 2 ? {} : upload(...given);
    });
    await write('Three', 3);
    expect([pendingAs('Three')?.state, calls('upload'), calls(CREATE)]).toEqual(['FAILED', 2, 0]);
    const setProgress = vi.spyOn(ann.app.UploadStatusStore, 'setUploadProgress');
    await ann.app.sendMapPost(pendingAs('Three')!);
    expect([publishedAs('Three').length, calls('upload')]).toEqual([1, 3]);
    // The retry starts at 2, for the files that are already up, and ends at 3.
    expect(setProgress.mock.calls.map(([, done]) => done)).toEqual([2, 3]);
  });

  test('stopping keeps what is uploaded, and sends no further file', async () => {
    const first = holdAnswer(ann.app.FileStore, 'handleUploadFileChat');
    const sending = write('Stopped', 3);
    await first.isAnswered;
    ann.app.stopMapPost(pendingAs('Stopped')!.id);
    // Released only after the stop: the first file was already with the server by then, and its
    // result must still be kept.
    first.release();
    await sending;
    // The first picture now has its address on the server, while the other two still point to
    // files on the device.
    const isLocal = pendingAs('Stopped')!.images!.map(({ url }) => url!.startsWith('file:'));
    expect([pendingAs('Stopped')?.state, isLocal, calls(CREATE)]).toEqual(['FAILED', [false, true, true], 0]);
    // The client is shared, and a post left pending would upset later tests that expect an empty
    // list.
    ann.app.removePendingMapPost(pendingAs('Stopped')!.id);
  });

  test.each([
    ['while its request is out', async () => holdAnswer(ann.app.mapApi, 'createMapPost')],
    ['while a file is on its way', async () => holdAnswer(ann.app.uploadApi, 'uploadFiles')],
  ])('a registration %s publishes no second post', async (_when, hold) => {
    // Called here and not in the table, because the table is built before `ann` exists.
    const held = await hold();
    const sending = write('Once');
    await held.isAnswered;
    // Both ways of sending again meet the post while its first sending is still out. This one is
    // awaited before the release, so it must return without waiting for the held answer. The
    // direct call may wait, and is awaited only afterwards.
    await ann.app.sendFailMapPostList();
    const again = ann.app.sendMapPost(pendingAs('Once')!);
    held.release();
    await Promise.all([sending, again]);
    await vi.waitUntil(() => !pendingAs('Once'));
    expect(publishedAs('Once')).toHaveLength(1);
    // The other case of this table uses the same text and also expects exactly one row. The wait
    // below looks at the rows themselves, so the outcome of this call can be ignored.
    ann.app.mapApi.deletePost({ post_id: publishedAs('Once')[0]!.id }).catch(() => {});
    await vi.waitUntil(() => publishedAs('Once').length === 0);
  });

  test('after a lost answer the post is looked for, and not posted again while that fails', async () => {
    loseAnswers();
    await write('Lost');
    expect([pendingAs('Lost')?.state, publishedAs('Lost').length]).toEqual(['FAILED', 1]);
    // The answers to this second try are lost too, so the app can't learn that the post arrived.
    // It must not create it again on a guess, and the count of create calls stays at 1.
    await ann.app.sendMapPost(pendingAs('Lost')!);
    expect([pendingAs('Lost')?.state, calls(CREATE)]).toEqual(['FAILED', 1]);
    server.backend.switches.reset();
    await ann.app.sendMapPost(pendingAs('Lost')!);
    expect([pendingAs('Lost'), publishedAs('Lost').length]).toEqual([undefined, 1]);
  });

  test.each([
    ['post', 'likePost', 'map/post/like', 'fetchPostDetail'],
    ['picture', 'likeImage', 'map/image/like', 'fetchImagesMapUserLiked'],
  ] as const)('the like of a %s is not taken back after a lost answer', async (kind, call, path, look) => {
    const { mapApi, getMapStore, likePost, likeImage } = ann.app;
    await write(`Liked ${kind}`);
    const { post } = await mapApi.fetchPostDetail({ post_id: publishedAs(`Liked ${kind}`)[0]!.id });
    const id = kind === 'post' ? post.id : post.files![0]!.id;
    const isOn = () => !!(kind === 'post' ? getMapStore().postList.byId : getMapStore().imageLiked)[id]?.is_like;
    const isOnAtServer = () => server.backend.db.all('SELECT 1 FROM map_likes WHERE target_id = ?', id).length > 0;
    // `likePost` gets only the id, while `likeImage` is also handed the state that is shown.
    const press = () => (kind === 'post' ? likePost(id) : likeImage(id, isOn()));
    const becomes = async (wanted: boolean) => {
      await vi.waitUntil(() => isOn() === wanted);
      // Checked once without waiting: when the button shows the new state, the server must already
      // have it.
      expect(isOnAtServer()).toBe(wanted);
    };

    server.turnOn({ name: 'lost_answer', path, times: 1 });
    press();
    await becomes(true);
    press();
    await becomes(false);

    // While nothing can be asked, the button doesn't show the like.
    server.turnOn({ name: 'lost_answer', uid: ann.person.uid });
    const looking = vi.spyOn(mapApi, look);
    press();
    // Waits until the app's own question has failed. Only then is it settled that the button stays
    // off although the server has the like.
    await vi.waitUntil(() => looking.mock.settledResults[0]?.type === 'rejected');
    expect([isOn(), isOnAtServer()]).toEqual([false, true]);
    server.backend.switches.reset();
    // The button is off but the like is on the server. This press must bring the button on and
    // leave the like there, not take it away.
    press();
    await becomes(true);

    // A browser sends a broken request again by itself, and only the second answer arrives.
    const send = mapApi[call] as (request: object) => Promise<never>;
    // Taking the like back reaches the server twice. If each request merely flipped the state, the
    // like would go off and come on again, so the second must leave it off.
    vi.spyOn(mapApi, call).mockImplementationOnce((request: object) => send(request).then(() => send(request)));
    press();
    await becomes(false);
  });

  test('a post that is removed while its request is out does not stay on the server', async () => {
    const held = holdAnswer(ann.app.mapApi, 'createMapPost');
    const sending = write('Regretted');
    await held.isAnswered;
    // The server has already answered, but the app hasn't heard it yet. The app has to delete the
    // row after the release, although the post is no longer among its pending ones.
    ann.app.removePendingMapPost(pendingAs('Regretted')!.id);
    held.release();
    await sending;
    await vi.waitUntil(() => publishedAs('Regretted').length === 0);
    expect(pendingAs('Regretted')).toBeUndefined();
    expect(Object.values(ann.app.getMapStore().postList.byId).map(post => post.content)).not.toContain('Regretted');
  });

  test('a post that is removed while it is being looked for is not sent again', async () => {
    const { brokenFailure } = await import('@/core/network/failure');
    // Fails inside the app without reaching the server. To the app a timeout leaves open whether
    // the post arrived, so the next sending starts with a search.
    vi.spyOn(ann.app.mapApi, 'createMapPost').mockRejectedValueOnce(brokenFailure('timeout'));
    await write('Dropped');
    const post = pendingAs('Dropped')!;
    const held = holdAnswer(ann.app.mapApi, 'fetchMapPostList');
    const sending = ann.app.sendMapPost(post);
    await held.isAnswered;
    // Falls between the search and a new create call. The log must show no create at all, as the
    // first one never left the app either.
    ann.app.removePendingMapPost(post.id);
    held.release();
    await sending;
    expect([pendingAs('Dropped'), calls(CREATE)]).toEqual([undefined, 0]);
  });

  test('a change of a post that is gone says so once, and a bad line stays silent', async () => {
    const name = 'Gone';
    await write(name);
    const post_id = publishedAs(name)[0]!.id;
    await ann.app.mapApi.deletePost({ post_id });
    const show = vi.fn();
    ann.app.toastRef.current = { show, hide: () => {} };
    // Runs even if an expectation fails, so that the stub doesn't receive the messages of later
    // tests.
    onTestFinished(() => void (ann.app.toastRef.current = null));
    server.turnOn({ name: 'lost_answer', uid: ann.person.uid });
    await ann.app.sendMapPost({ post_id, content: name });
    expect([pendingAs(name)?.refusal, show.mock.calls]).toEqual([undefined, []]);
    server.backend.switches.reset();

    // Now the server's answer arrives: the 404 is kept as `refusal`, and the person is told once.
    await ann.app.sendMapPost(pendingAs(name)!);
    expect([pendingAs(name)?.refusal, show.mock.calls.length]).toEqual([404, 1]);
    expect(show).toHaveBeenCalledWith(expect.objectContaining({ title: expect.stringMatching(/\w/) }), 4000);
    server.backend.log.reset();
    // The general retry must not tell the person a second time about a post that was refused.
    await ann.app.sendFailMapPostList();
    expect([pendingAs(name)?.state, show.mock.calls.length]).toEqual(['FAILED', 1]);
    ann.app.removePendingMapPost(pendingAs(name)!.id);
  });

  test('after a lost answer, a post with the last tag is there once and costs one, and the next is refused', async () => {
    const tag = { enable_type_tag: true, stickers: ['SELL_OLD_STUFF'] };
    const sell = async (content: string) => ann.app.sendMapPost({ content, ...tag, imagesSelected: await pictures(1) });
    const held = () => heldQuantity(server.backend.db, ann.person.uid, 'SELL_OLD_STUFF');
    // Uses up the tags until one is left: starting with 3, it sends "Sold 3" and "Sold 2" and
    // stops at 1.
    for (let left = held(); left > 1; left -= 1) await sell(`Sold ${left}`);
    loseAnswers();
    await sell('Last tag');
    server.backend.switches.reset();
    await ann.app.sendMapPost(pendingAs('Last tag')!);
    expect([pendingAs('Last tag'), publishedAs('Last tag').length, held()]).toEqual([undefined, 1, 0]);

    loseAnswers();
    await sell('No tag');
    // The server's refusal is lost like any other answer, so the app knows no reason yet. The 412
    // shows up only with the next try.
    expect([pendingAs('No tag')?.state, pendingAs('No tag')?.refusal]).toEqual(['FAILED', undefined]);
    server.backend.switches.reset();
    await ann.app.sendMapPost(pendingAs('No tag')!);
    expect([pendingAs('No tag')?.refusal, publishedAs('No tag').length, held()]).toEqual([412, 0, 0]);

    server.backend.write(() => earnSticker(server.backend.db, ann.person.uid, 'SELL_OLD_STUFF', `${plain}`));
    // A refusal isn't final: with a new tag the same pending post goes through when it is sent by
    // hand, and uses that tag up.
    await ann.app.sendMapPost(pendingAs('No tag')!);
    expect([pendingAs('No tag'), publishedAs('No tag').length, held()]).toEqual([undefined, 1, 0]);
  });

  test('two changes of one post arrive in their order, though the first had failed', async () => {
    await write('Draft');
    const post_id = publishedAs('Draft')[0]!.id;
    ann.goOffline();
    await ann.app.sendMapPost({ post_id, content: 'First change' });
    await ann.app.sendMapPost({ post_id, content: 'Second change' });
    ann.app.globalVariable.isInternetReachable = true;
    // Names only the second change, yet the first must go out before it. If the first arrived
    // later, its text would replace the newer one.
    await ann.app.sendMapPost(pendingAs('Second change')!);
    expect([publishedAs('Second change').length, pending()]).toEqual([1, []]);
    expect(publishedAs('Second change')[0]!.id).toBe(post_id);
  });

  test('a change of the text leaves the pictures and the thread, and no late answer undoes it', async () => {
    await write('Old text', 2);
    const post_id = publishedAs('Old text')[0]!.id;
    const { getMapStore, storePosts, askForPosts } = ann.app;
    getMapStore().createOrUpdateComment(post_id, [{ id: 'further down' }]);
    // Marks a list as asked for before the change. Its rows come in after the change with the old
    // text, and must not overwrite the new one.
    const askedAt = askForPosts();
    await ann.app.sendMapPost({ post_id, content: 'New text' });
    storePosts([{ id: post_id, content: 'Old text' }], askedAt);
    // `toMatchObject` compares the length of arrays, so the two empty objects demand exactly two
    // files, whatever they hold.
    expect(getMapStore().postList.byId[post_id]).toMatchObject({ content: 'New text', files: [{}, {}] });
    expect(getMapStore().commentList.byParentId[post_id]?.allIds).toEqual(['further down']);
  });

  test('an error of a caller after the server has taken the post does not make it fail', async () => {
    vi.spyOn(console, 'error').mockImplementation(() => {});
    const onSuccess = () => {
      throw new Error('gone');
    };
    // The callback throws when the server already has the post. If that counted as a failed
    // sending, the post would stay pending.
    await ann.app.sendMapPost({ content: 'Taken', imagesSelected: await pictures(1) }, { onSuccess });
    expect([pendingAs('Taken'), publishedAs('Taken').length]).toEqual([undefined, 1]);
  });

  const count = Number(process.env.SEEDS) || 3;
  // SEED=7 runs seed 7 alone, and SEEDS=20 runs 1 to 20. Without either, seeds 1 to 3 run.
  const seeds = process.env.SEED ? [Number(process.env.SEED)] : Array.from({ length: count }, (_nth, i) => i + 1);
  test.each(seeds)(
    'seed %i: whatever breaks, each post is there once and no removed one',
    async seed => {
      // Fixes the draws, but not what they hit: that depends on which posts are pending at that
      // moment.
      const random = new Random(seed);
      const [kept, removed] = [new Set<string>(), new Set<string>()];
      const somePost = () => random.pick(pending());
      const runs: Promise<unknown>[] = [];
      const steps: (() => unknown)[] = [
        async () => {
          // A removal moves a name from one set to the other, so the sum never falls and no number
          // comes twice: with 3 kept and 1 removed, the next post gets 4.
          const name = `${plain} ${seed} ${kept.size + removed.size}`;
          kept.add(name);
          const imagesSelected = await pictures(1 + Math.floor(random.next() * 3));
          // Collected and not awaited, so that the following steps meet posts that are still on
          // their way.
          runs.push(ann.app.sendMapPost({ content: name, imagesSelected }));
        },
        () => {
          const post = somePost();
          if (!post) return;
          kept.delete(post.content!);
          removed.add(post.content!);
          ann.app.removePendingMapPost(post.id);
        },
        () => {
          const post = somePost();
          if (post) ann.app.stopMapPost(post.id);
        },
        () => {
          const post = somePost();
          if (post) runs.push(ann.app.sendMapPost(post));
        },
        () => void runs.push(ann.app.sendFailMapPostList()),
        () => server.turnOn({ name: 'lost_answer', path: random.pick([CREATE, 'upload', 'map/post/list'])!, times: 1 }),
        () => server.turnOn({ name: 'slow_answer', value: 30, path: CREATE, times: 1 }),
        () => void (ann.app.globalVariable.isInternetReachable = random.next() < 0.7),
        () => new Promise(resolve => setTimeout(resolve, random.next() * 40)),
      ];
      // Every third step, 20 of the 60, is a new post, so that the others have something to act
      // on. The rest are drawn from all steps, new posts included.
      for (let i = 0; i < 60; i++) await random.pick(i % 3 ? steps : steps.slice(0, 1))!();

      server.backend.switches.reset();
      await comeBack();
      // A sending that rejected fails the test here, since failures should show in the state of
      // the post.
      await Promise.all(runs);
      // Keeps removed names in the list on purpose: a removed post that is still on the server
      // then breaks the comparison, just as a double does. Posts of other tests and seeds are left
      // out.
      const names = () =>
        onServer()
          .map(post => post.content)
          .filter(content => kept.has(content) || removed.has(content))
          .toSorted();
      await vi.waitFor(
        async () => {
          // Each round pushes the retries itself, as one round may leave posts behind. The
          // comparison has to hold within 15 seconds.
          await ann.app.sendFailMapPostList();
          ann.app.tryAgainNow();
          expect([pending(), names()]).toEqual([[], [...kept].toSorted()]);
        },
        { timeout: 15_000, interval: 200 },
      );
    },
    60_000,
  );
});
