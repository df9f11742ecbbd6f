/*
 * Runs a seeded random simulation of several people's devices against one test server and checks
 * that nothing they made is lost or doubled. start builds the server and devices; each step then
 * draws an action by weight and a device, and lets actions overlap unless they restart or
 * reconnect a device. note records what is about to be made, while triggers and a wrapped
 * live.tell record what the back-end created. settle belongs before the final checks, since unsent
 * work would look lost; countCopies then compares both records. stop comes last and puts the clock
 * back.
 */
import { setTimeout as pause } from 'node:timers/promises';
import { getTableName } from 'drizzle-orm';
import type { GroupModel } from '@/core/storage/tables/groups';
import type { MessageModel } from '@/core/storage/tables/messages';
import { addGroup, addMember } from '@server/features/chats';
import { startSession } from '@server/kernel/sessions';
import { Device as RawDevice } from '@server/tests/device';
import { Client } from '@tests/helpers/client';
import { letTimePass } from '@tests/helpers/clocks';
import { startTestServer, type TestServer } from '@tests/helpers/server';
import { Random } from '../random';
import { boardSteps } from './boardSteps';
import { chatSteps } from './chatSteps';
import { clocks, MINUTE, names, PIN, RANGE } from './constants';
import { Device } from './device';
import { formSteps } from './formSteps';
import { messageSteps } from './messageSteps';
import { mishaps } from './mishaps';
import { otherSteps } from './otherSteps';
import { peopleSteps } from './peopleSteps';
import { plannerSteps } from './plannerSteps';

/** How often each step is taken, and what the device does. */
export type Steps = Record<string, [weight: number, act: (device: Device) => unknown]>;

/** Where the things are made that carry a name of their own, so that each can be counted. */
const made: Record<string, [table: string, column: string]> = {
  message: ['messages', 'content'],
  group: ['groups', 'name'],
  folder: ['folders', 'name'],
  album: ['albums', 'name'],
  post: ['board_entries', 'title'],
  vote: ['board_entries', 'body'],
  comment: ['board_comments', 'content'],
  category: ['post_categories', 'title'],
  status: ['planner_statuses', 'name'],
  mapPost: ['map_posts', 'content'],
  mapComment: ['map_comments', 'content'],
  card: ['business_cards', 'card'],
  guestBook: ['visitor_messages', 'content'],
};

/**
 * One record for each thing that a step sets out to make, held against the made table by
 * countCopies. While isDone is false, a missing copy is no problem.
 */
interface Thing {
  kind: string;
  name: string;
  /** The person was told that it is there. */
  isDone: boolean;
  by: string;
}

export class World {
  readonly log: string[] = [];
  readonly things: Thing[] = [];
  readonly problems: string[] = [];
  /**
   * Numbers both names and pictures, so names can skip numbers but never repeat one.
   */
  private count = 0;
  private daysPassed = 0;

  private constructor(
    readonly server: TestServer<(typeof names)[number], 'Family' | 'Club'>,
    readonly plaza: string,
    readonly devices: Device[],
    readonly random: Random,
    readonly isPlain: boolean,
  ) {
    const { db } = server.backend;
    // Temporary tables and triggers belong to this database connection, so only inserts made
    // through it are noted. The noted rows stay when the original is edited or deleted. A board
    // entry fires both the post and the vote trigger, once with its title and once with its body.
    db.run('CREATE TEMP TABLE made (kind, text, id)');
    for (const [kind, [table, column]] of Object.entries(made)) {
      db.run(`CREATE TEMP TRIGGER note_${kind} AFTER INSERT ON ${table} BEGIN
        INSERT INTO made VALUES ('${kind}', new.${column}, new.id); END`);
    }
    // A change can split a series, so its rows don't tell how often an item was made.
    const { live } = server.backend;
    // Bound before live.tell is replaced, or the wrapper would call itself.
    const tell = live.tell.bind(live);
    live.tell = (people, event, payload) => {
      const { action, data } = payload as { action?: string; data?: { id: string; name?: string; can_edit?: boolean } };
      if (action === 'CALENDAR_EVENT_CREATED' && data?.can_edit) {
        // Telling several people of the same item inserts equal rows, which the SELECT DISTINCT in
        // countCopies folds into one.
        db.run('INSERT INTO made VALUES (?, ?, ?)', 'item', data.name, data.id);
      }
      tell(people, event, payload);
    };
  }

  static async start(seed: number, isPlain: boolean) {
    const groups = { Family: names, Club: ['Bo', 'Ann', 'Cy'] } as const;
    const server = await startTestServer({ people: names, groups, plain: isPlain });
    const { backend, people } = server;
    const plaza = backend.write(() => {
      const id = addGroup(backend, { group_type: 'OPEN_CHAT', name: 'Plaza' });
      addMember(backend, id, people.Cy.uid, { role: 'OWNER' });
      return id;
    });
    const devices: Device[] = [];
    for (const [i, clockAhead] of clocks.entries()) {
      // Each name gets two devices: indexes 2 and 3 both give names[1], labelled 1 and 2. clocks
      // must not hold more than two entries per name.
      const name = names[i >> 1]!;
      const device = new Device(new Client(server, people[name], { clockAhead }), `${name}${(i % 2) + 1}`);
      await device.start();
      devices.push(device);
    }
    // Only the first device of each person, the one with the even index, sets the PIN.
    for (const device of devices.filter((_, i) => i % 2 === 0)) await device.app.authApi.pinCodeSetup({ pincode: PIN });
    return new World(server, plaza, devices, new Random(seed), isPlain);
  }

  /**
   * These helpers draw from the seeded generator, so adding, dropping or reordering draws changes
   * what a given seed plays out.
   */
  pick = <T>(list: readonly T[]) => this.random.pick(list);
  chance = (part: number) => this.random.next() < part;
  /**
   * The closing x keeps numbers apart: x1x does not occur in x12x.
   */
  newName = (kind: string) => `${kind} x${(this.count += 1)}x`;
  someoneElse = (device: Device) =>
    this.pick(Object.values(this.server.people).filter(({ uid }) => uid !== device.uid))!.uid;

  /** What is about to be made, so that its copies can be counted. */
  note(device: Device, kind: string): Thing {
    const thing = { kind, name: this.newName(kind), isDone: false, by: device.label };
    this.things.push(thing);
    return thing;
  }

  /** Something is made, and after a failure the button is pressed again, as people do. */
  async make(device: Device, kind: string, press: (name: string) => Promise<unknown>) {
    const thing = this.note(device, kind);
    // A restart changes ends, after which the press is not repeated.
    const { ends } = device;
    for (let tries = 0; tries < 3 && !thing.isDone && ends === device.ends; tries += 1) {
      // A falsy answer counts as failure. The same name goes out again, so an earlier try that
      // succeeded unseen shows up as a second copy. A thrown error leaves the loop at once.
      thing.isDone = !!(await press(thing.name));
      // Meanwhile the line may come back, and the app catch up.
      if (!thing.isDone) await pause(this.random.below(400));
    }
    return thing;
  }

  async group({ app }: Device, isMeant: (group: GroupModel) => boolean = () => true) {
    return this.pick((await app.databaseChatStore.getGroups().fetch()).filter(isMeant));
  }
  async message(device: Device, isMeant: (message: MessageModel) => boolean) {
    const group = await this.group(device);
    if (!group) return undefined;
    const all = await device.app.databaseChatStore.getMessage(group.id).fetch();
    // Only the last fifteen that fit are candidates. Entries with message_id 0 are never offered,
    // so callers can go by the sign alone.
    return this.pick(all.filter(message => message.message_id !== 0 && isMeant(message)).slice(-15));
  }
  isOwn = (device: Device) => (message: MessageModel) =>
    message.creator_id === device.uid && message.type === 'TEXT' && !message.is_recalled;

  submit(device: Device, build: (name: string) => object) {
    const thing = this.note(device, 'message');
    // isDone follows the app's report of success, not the return of submitMessage.
    const onSuccess = () => (thing.isDone = true);
    return device.app.submitMessage(build(thing.name) as never, { onSuccess });
  }

  async stored<Schema extends 'eventGroupSchema' | 'categorySchema'>(device: Device, name: Schema) {
    const { database, schema } = device.app;
    const wanted = name === 'eventGroupSchema' ? 'events' : 'category';
    // Finds the table by its name in the database and takes for granted that it exists.
    const table = schema.tables.find(each => getTableName(each) === wanted)!;
    return (await database.query(table).fetch()) as {
      id: string;
      group_id: string;
      title: string;
      comments?: unknown;
    }[];
  }

  pictures = (device: Device, count: number) =>
    Promise.all(
      Array.from({ length: count }, async () => {
        // The number makes the content of each picture different. It is read again for the file
        // name before the first await, so both match although the pictures are made side by side.
        const svg = `<svg xmlns="http://www.w3.org/2000/svg"><!-- ${(this.count += 1)} --></svg>`;
        const { uri, name } = await device.app.files.keep(new Blob([svg]), `${this.count}.svg`);
        return { uri, name, type: 'image/svg+xml', location: { latitude: 37.5, longitude: 127 } };
      }),
    );

  async item(device: Device, mustBeOwn: boolean) {
    const rows = await device.app.fetchTasks();
    const fitting = rows.filter(row => (row.can_edit || !mustBeOwn) && !row.is_offline_status);
    // Sorted by name and date first, so that the draw does not depend on the order in which the
    // app returns its rows.
    return this.pick(fitting.sort((a, b) => (a.name + a.from_date).localeCompare(b.name + b.from_date)));
  }
  scope = () => this.pick(['EVENT_AND_CHILDREN', 'ONLY_THIS_EVENT', 'EVENT_AND_FUTURE'] as const)!;

  /**
   * The builders run during construction, before the constructor body, so they should only keep
   * the world and use it later inside their acts. A step name used twice would silently replace
   * the earlier step.
   */
  private readonly steps: Steps = {
    ...messageSteps(this),
    ...chatSteps(this),
    ...boardSteps(this),
    ...peopleSteps(this),
    ...plannerSteps(this),
    ...otherSteps(this),
    ...formSteps(this),
    ...mishaps(this),
  };

  /** For the back-end and all devices together. Each app notices a new day. */
  async letDaysPass(days: number) {
    // The sum is kept for stop: 3 days ahead and 1 back leave 2 to undo.
    this.daysPassed += days;
    letTimePass(days * 24 * 60 * MINUTE);
    await Promise.all(this.devices.map(device => device.noticeDay()));
  }

  async lookAtMap(device: Device) {
    const { app } = device;
    // Taken before the request leaves, so that storePosts gets the time of asking and not that of
    // the answer.
    const askedAt = app.askForPosts();
    const request = { privacy_settings_filters: [100, 101, 102], sort_by: 'NEWEST', page_count: 50, page_number: 1 };
    const { posts } = await app.mapApi.fetchMapPostList(request as never);
    app.storePosts(posts, askedAt);
    device.mapFeed = posts;
  }

  /** Of a call like one that was made a moment ago. */
  disturb(device: Device, name: 'lost_answer' | 'slow_answer' | 'refused', value?: number) {
    const paths = this.server.backend.log
      .list()
      .slice(-40)
      .map(({ path }) => path)
      .filter(path => !path.startsWith('test'));
    // Half of the time the fault is tied to a recently used path; otherwise, or when there is
    // none, path stays undefined. The uid is the person's, which both of their devices share.
    const path = this.chance(0.5) ? this.pick(paths) : undefined;
    this.server.turnOn({ name, value, path, uid: device.uid, times: 1 });
  }

  /** Speaks the protocol itself. */
  raw(uid: string) {
    // A new device with a session of its own, so the call does not use those of the simulated
    // devices.
    const device = new RawDevice(this.server);
    return device.accept(startSession(this.server.backend.db, uid, 'normal', { id: device.id, name: 'Test' }));
  }

  async step() {
    const weights = Object.fromEntries(Object.entries(this.steps).map(([name, [weight]]) => [name, weight]));
    const name = this.random.weighted(weights);
    const device = this.pick(this.devices)!;
    const act = this.steps[name]![1];
    // Reconnecting waits for earlier work; a restart does so in three of ten cases and otherwise
    // breaks into it.
    if (name === 'goOnline' || (name === 'restart' && this.chance(0.3))) await device.busy;
    // push returns the new length, so this is the index of the line, to which a late error can
    // still be added.
    const at = this.log.push(`${device.label} ${name}`) - 1;
    // A restart is expected to raise ends by one, so its own errors still match. For other steps,
    // a changed ends means that the app has ended meanwhile, and the error is dropped.
    const ends = device.ends + (name === 'restart' ? 1 : 0);
    const run = async () => {
      try {
        await device.client.run(() => act(device));
      } catch (error) {
        // What still runs of an app that has ended may do so.
        if (ends !== device.ends) return;
        this.log[at] += ` threw ${error}`;
        this.problems.push(
          `${device.label} ${name} threw ${(error as Error)?.stack?.split('\n').slice(0, 4).join(' ')}`,
        );
      }
    };
    const running = run();
    // Other steps are not awaited here, so they can overlap on a device; busy gathers them for
    // settle and for the wait above. run catches what an act throws, so that busy does not fail
    // through it.
    if (name !== 'restart') device.busy = Promise.all([device.busy, running]);
    if (name === 'restart' || name === 'goOnline') await running;
    await pause(this.random.below(12));
  }

  /** The line is good again, and every device has sent what it had. */
  async settle() {
    this.server.backend.switches.reset();
    for (const device of this.devices) {
      // Steps still under way must end before the connection is cycled. A device that hangs makes
      // settle throw after a minute.
      await within(device.busy, `${device.label} has not ended`);
      device.isOffline = false;
      device.app.globalVariable.isInternetReachable = true;
      // What a running resend fails to send waits a minute, or for the next connection.
      for (let times = 0; times < 2; times += 1) {
        await device.client.rest();
        device.client.goOffline();
        await device.client.goOnline();
        await device.client.rest();
      }
    }
    await this.quiet('after the storm');
  }

  /** Ends when nobody has asked the back-end for anything for a while. */
  async quiet(when: string) {
    const { log } = this.server.backend;
    let calls = -1;
    for (let tries = 0; tries < 40; tries += 1) {
      // Each try watches a fresh window of 600 ms, so forty tries take at least 24 seconds, and
      // the report lists only the calls of the last window.
      log.reset();
      await pause(600);
      calls = log.list().length;
      if (calls === 0) return;
    }
    this.problems.push(
      `Endless requests ${when}: ${log
        .list()
        .map(({ path }) => path)
        .join(', ')}`,
    );
  }

  /** The person looks at every screen once. */
  async lookAround(device: Device) {
    const { app, more } = device;
    await device.client.run(async () => {
      await app.fetchGroupList();
      await Promise.all([app.fetchFolderList(), app.fetchRelations(), app.fetchProfile()]);
      for (const { uid } of Object.values(this.server.people)) await app.fetchProfile(uid);
      await app.fetchMyOpenChatRoom();
      for (const { id, group_type } of await app.fetchGroupsOnce()) {
        await Promise.all([app.fetchGroupMessage(id), app.fetchGroupDetail(id), app.fetchBookMark({ group_id: id })]);
        if (group_type !== 'NORMAL') continue;
        await Promise.all([
          app.fetchGroupPosts(id),
          app.fetchGroupCategories(id, false),
          app.fetchAlbums({ group_id: id }, false, false),
        ]);
        // Read after fetchAlbums has ended, since the album ids come from the store.
        const albums = Object.keys(app.getChatStore().albums.byGroupId[id]?.byId ?? {});
        for (const album_id of albums) await app.fetchAlbumDetail(id, { album_id });
      }
      await app.fetchEventListByDate(RANGE);
      await app.fetchEventStatusList(device.uid);
      await app.requestSettings();
      await more.fetchOwnCards();
      await this.lookAtMap(device);
      // The action reports through callbacks, so the promise makes lookAround wait for the
      // notifications and fail when they do.
      await new Promise((onSuccess, onFailure) => {
        app.store.dispatch(
          more.fetchNotifications({ request: { page_number: 1 }, callback: { onSuccess, onFailure } }),
        );
      });
    });
    await app.database.write();
  }

  /**
   * What a person's newest device may lack: what was said before they left a chat and came back, and what isolated members
   * wrote while the person ran the chat.
   */
  earlierMessages(uid: string) {
    // With sees_after at 40, messages 1 to 40 count as earlier; at 0 the range is empty. Negative
    // ids fall outside it.
    const rows = this.server.backend.db.all<{ id: string }>(
      `SELECT id FROM messages JOIN members USING (group_id)
        WHERE person_id = ? AND (messages.is_isolated = 1 OR message_id BETWEEN 1 AND sees_after)`,
      uid,
    );
    return new Set(rows.map(({ id }) => id));
  }

  /** Everything that a person was told is there must be there, and nothing twice. */
  countCopies(): string[] {
    const { db } = this.server.backend;
    const rows = db.all<{ kind: string; text: string }>('SELECT DISTINCT * FROM made');
    return this.things.flatMap(({ kind, name, isDone, by }) => {
      // The key keeps the number with both its x, as x12x, and is searched for within the text,
      // since a row may hold more than the name.
      const key = / x\d+x/.exec(name)![0];
      const copies = rows.filter(row => row.kind === kind && row.text.includes(key)).length;
      // In the plain mode, no device can tell that a message has arrived which was changed before its sender saw it.
      const isChanged = 'SELECT 1 FROM messages WHERE instr(content, ?) AND (is_edited OR is_recalled)';
      const isExcused = this.isPlain && kind === 'message' && db.one(isChanged, key.trim());
      // Doubles count even when the person was never told of success, whereas a missing copy
      // counts only after it.
      if (copies > 1 && !isExcused) return `${copies} times: ${name} by ${by}`;
      return copies < 1 && isDone ? `Lost: ${name} by ${by}` : [];
    });
  }

  async stop() {
    // Takes back the sum of all shifts, so the clock is where it was before the first one.
    letTimePass(-this.daysPassed * 24 * 60 * MINUTE);
    for (const device of this.devices) await device.client.stop();
    await this.server.close();
  }
}

/**
 * Throws when work takes longer than a minute, but does not stop the work itself. The timer is
 * unreferenced, so it does not keep the process alive once work has ended in time.
 */
async function within(work: Promise<unknown>, problem: string) {
  const late = pause(60_000, 'late', { ref: false });
  if ((await Promise.race([work, late])) === 'late') throw new Error(problem);
}
