import { setTimeout as pause } from 'node:timers/promises';
import { eq } from 'drizzle-orm';
import { vi } from 'vitest';
import type { PostRequest } from '@/core/network/services/postRequests';
import type { GroupModel } from '@/core/storage/tables/groups';
import type { MessageModel } from '@/core/storage/tables/messages';
import { activeMembers, addMessage, findMember, readersOf, touchGroup } from '@server/features/chats';
import type { MessageRow } from '@server/features/messageRecords';
import { messageRoutes } from '@server/features/messages';
import { sha256 } from '@server/kernel/accounts';
import { fromJson } from '@server/kernel/database';
import { startSession } from '@server/kernel/sessions';
import { Device, Refused } from '@server/tests/device';
import { startClient, type Client } from '@tests/helpers/client';
import { firstText, Ledger, type Written } from './ledger';
import { Pushes } from './pushes';
import { Random } from './random';
import { names, startSetting, type Name, type Setting } from './setting';

/** As the app sends it: hashed. */
const PIN = sha256('246810');
const HOUR = 60 * 60 * 1000;

/** Some have two devices, and some of the devices a clock that is wrong. */
const devices: readonly [Name, clockAhead: number][] = [
  ['Ann', 0],
  ['Ann', 5 * HOUR],
  ['Bo', -7 * HOUR],
  ['Cho', 0],
  ['Dan', 0],
];

/** How often people do what, and what happens to them. */
const weights = {
  send: 30,
  answer: 10,
  sayTwice: 4,
  edit: 6,
  recall: 6,
  recallUnanswered: 3,
  react: 8,
  hide: 5,
  read: 12,
  schedule: 3,
  post: 3,
  correctPost: 3,
  open: 8,
  refreshList: 3,
  sendAgain: 2,
  mute: 2,
  lock: 2,
  leave: 2,
  invite: 2,
  join: 2,
  remove: 1,
  removeAndAdd: 1,
  goOffline: 4,
  goOnline: 8,
  cutLine: 3,
  loseAnswer: 6,
  slowAnswer: 8,
  repeatPush: 4,
  reorderPushes: 6,
  announceRecall: 2,
  deleteNewest: 2,
  restartWhileSending: 2,
  changePerson: 1,
  signOutAndIn: 1,
};
type Operation = keyof typeof weights;

const otherPaths = [
  'message/list',
  'message/update',
  'message/recall',
  'message/react',
  'message/toggle-hide',
  'message/seen',
  'group/list',
  'group/detail',
];

/** More than a room's page and than the first batch in which a history is stored. Some seeds also exceed the second. */
const historyLength = (random: Random) => (random.below(12) === 0 ? 1120 : 110);

/**
 * People with their devices, who do what people do. The choices follow from the seed; what overtakes what is up to the
 * machine, so a seed that has failed may need a few runs to fail again.
 */
export class World {
  readonly log: string[] = [];
  readonly ledger: Ledger;
  readonly server: Setting['server'];
  private readonly pushes: Pushes;
  private readonly underWay: Promise<unknown>[] = [];
  private readonly offline = new Set<Client>();
  private readonly corrected = new Set<string>();
  private texts = 0;

  private constructor(
    readonly setting: Setting,
    readonly clients: readonly Client[],
    readonly isPlain: boolean,
    private readonly random: Random,
  ) {
    this.server = setting.server;
    this.ledger = new Ledger(this.server.backend.db, isPlain);
    this.pushes = new Pushes(this.server.backend);
    const seen = messageRoutes['message/seen']!;
    const { handle } = seen;
    vi.spyOn(seen, 'handle').mockImplementation((body, call) => {
      const answer = handle(body, call);
      this.ledger.noteView(call.me, String(body.group_id), Number(body.message_id));
      return answer;
    });
  }

  static async start(seed: number, { plain }: { plain: boolean }): Promise<World> {
    const random = new Random(seed);
    const setting = await startSetting(plain, historyLength(random));
    const { server } = setting;
    const { people } = server;
    const start = ([name, clockAhead]: (typeof devices)[number]) => startClient(server, people[name], { clockAhead });
    const clients = await Promise.all(devices.map(start));
    // Whoever has no PIN can lock no chat.
    const firstOf = (name: Name) => clients.find(({ person }) => person.name === name)!;
    await Promise.all(names.map(name => firstOf(name).app.authApi.pinCodeSetup({ pincode: PIN })));
    return new World(setting, clients, plain, random);
  }

  async stop(): Promise<void> {
    await Promise.all(this.clients.map(client => client.stop()));
    await this.server.close();
  }

  /** The next thing that happens. Most of it isn't waited for, as people don't wait either. */
  async step(among: Partial<Record<Operation, number>> = weights): Promise<void> {
    const operation = this.random.weighted(among as typeof weights);
    const client = this.random.pick(this.clients)!;
    this.log.push(`${this.nameOf(client)}: ${operation}`);
    await this[operation](client);
    await pause(this.random.below(4));
  }

  nameOf = (client: Client) => `${this.clients.indexOf(client)} ${client.person.name}`;

  private begin(work: Promise<unknown> | undefined) {
    if (work) this.underWay.push(work.catch(() => {}));
  }

  private async groupOf({ app }: Client): Promise<GroupModel | undefined> {
    return this.random.pick(await app.databaseChatStore.getGroups().fetch());
  }

  private async messageOf(client: Client, isMeant: (message: MessageModel) => boolean) {
    const group = await this.groupOf(client);
    if (!group) return undefined;
    return this.random.pick((await client.app.databaseChatStore.getMessage(group.id).fetch()).filter(isMeant));
  }

  /** With its number, or still without. In the open chat it may stand under the person's profile. */
  private ownMessageOf(client: Client) {
    const ownIds = new Set([client.person.uid, this.setting.profiles.get(client.person.uid)]);
    const isMeant = ({ creator_id, type, message_id }: MessageModel) =>
      ownIds.has(creator_id ?? '') && type === 'TEXT' && message_id >= 0;
    return this.messageOf(client, isMeant);
  }

  /** Call it before a message is changed on the server: its sender may still be waiting to recognise it by its text. */
  private async noteChangeOf(content: { message?: string | null }, by?: Client) {
    for (const written of this.ledger.written) {
      if (written.text !== firstText(content) || written.device === by) continue;
      const unsent = await this.unsentOf(written.device);
      // A server that remembers requests forgets them with a deleted message.
      if ((this.isPlain || !by) && unsent.some(({ id }) => id === written.id)) written.unseenChanges += 1;
    }
  }

  /** Call it before the person leaves: what still waits on their devices may be deleted with the chat. */
  private async noteLeaving(uid: string, groupId: string) {
    this.ledger.noteLeaving(uid, groupId);
    const unsent = await Promise.all(this.clients.map(client => this.unsentOf(client)));
    const waiting = new Set(unsent.flat().map(({ id }) => id));
    for (const written of this.ledger.written) {
      if (written.uid === uid && written.groupId === groupId && waiting.has(written.id)) written.mayGoWithChat = true;
    }
  }

  // --- What people do ---

  /** In a chat that the person has; now and then to one person alone, which may begin that chat. */
  async send(client: Client) {
    const others = names.map(name => this.server.people[name].uid);
    const pair = [client.person.uid, this.random.pick(others)!].sort().join('&');
    this.write(client, this.random.below(5) === 0 ? pair : (await this.groupOf(client))?.id);
  }

  async answer(client: Client) {
    this.write(client, (await this.groupOf(client))?.id);
  }

  /** The same text twice on purpose, often with the first answer lost. Both must arrive. */
  async sayTwice(client: Client) {
    const groupId = (await this.groupOf(client))?.id;
    if (this.random.below(2) === 0) this.loseAnswerTo(client, 'message/send');
    const first = this.write(client, groupId);
    if (this.random.below(2) === 0) await pause(this.random.below(20));
    this.write(client, groupId, first?.text);
  }

  private write(client: Client, groupId: string | undefined, text = `Text ${(this.texts += 1)}`) {
    if (!groupId) return undefined;
    const { uid } = client.person;
    const message = client.run(app => app.MessageModel.generateTextMessage(groupId, uid, text));
    const mayGoWithChat = this.ledger.hasLeft(uid, groupId);
    const written: Written = { id: message.id, text, device: client, uid, groupId, mayGoWithChat, unseenChanges: 0 };
    this.ledger.written.push(written);
    const onSuccess = () => void (written.isConfirmed = true);
    this.begin(client.run(app => app.submitMessage(message, { onSuccess })));
    return written;
  }

  /** A message that was scheduled, or held for the chat's hours, goes out by itself. */
  async schedule(client: Client) {
    const [{ backend }, { uid: authorId }] = [this.server, client.person];
    const groupId = (await this.groupOf(client))?.id ?? '';
    const scheduleAt = Date.now() + this.random.below(1000);
    if (findMember(backend.db, groupId, authorId)?.is_active !== 1) return;
    const content = { message: 'Good morning, all!' };
    backend.write(() => addMessage(backend, { groupId, authorId, type: 'TEXT', content, scheduleAt }));
  }

  async post(client: Client) {
    const group_id = (await this.groupOf(client))?.id;
    const post = { ...this.newPost(), group_id };
    if (group_id) this.begin(client.run(app => app.chatApi.createEvent(post)));
  }

  /** In the plain mode nothing orders a post's versions within a second, so each is corrected once, and not at once. */
  async correctPost(client: Client) {
    const own = `SELECT board_entries.id FROM board_entries JOIN messages USING (group_id, message_id)
      WHERE person_id = ? AND changed < ? ORDER BY board_entries.rowid`;
    const before = this.isPlain ? Math.floor(Date.now() / 1000) * 1000 : Infinity;
    const posts = this.server.backend.db.all<{ id: string }>(own, client.person.uid, before);
    const post = this.random.pick(posts.filter(({ id }) => !this.isPlain || !this.corrected.has(id)));
    if (!post) return;
    this.corrected.add(post.id);
    this.begin(client.run(app => app.chatApi.updateEvent({ ...this.newPost(), ...post })));
  }

  private newPost = (): PostRequest => ({
    title: `Post ${(this.texts += 1)}`,
    category_id: '',
    is_pinned: false,
    content_list: [{ content: 'Hi' }],
    images: [],
    attachment_files: [],
  });

  async edit(client: Client) {
    const message = await this.ownMessageOf(client);
    if (!message || message.message_id <= 0) return;
    await this.noteChangeOf(message.content, client);
    const { group_id, message_id } = message;
    const content = { message: `${message.content.message}, edited` };
    this.begin(client.run(app => app.editMessage({ group_id: group_id!, message_id, content })));
  }

  /** Any message of the person; or one that was just written, by the id that it had then. */
  async recall(client: Client) {
    const written = this.ledger.written.filter(({ device, uid }) => device === client && uid === client.person.uid);
    const justWritten = this.random.below(3) === 0 && this.random.pick(written.slice(-3));
    if (justWritten) return this.takeBack(justWritten);
    const message = await this.ownMessageOf(client);
    if (!message) return;
    if (message.message_id === 0) return this.takeBack(written.find(({ id }) => id === message.id));
    await this.noteChangeOf(message.content, client);
    const recalled = { groupId: message.group_id!, number: message.message_id };
    const onDone = () => void this.ledger.recalled.push(recalled);
    this.begin(client.run(app => app.recallMessage(recalled.groupId, recalled.number, onDone)));
  }

  /** The server may have the message, but the device has got neither its number nor, at times, its push. */
  async recallUnanswered(client: Client) {
    this.loseAnswerTo(client, 'message/send');
    if (this.random.below(2) === 0) this.pushes.reorder();
    const written = this.write(client, (await this.groupOf(client))?.id);
    await pause(this.random.below(20));
    this.takeBack(written);
  }

  private takeBack(written: Written | undefined) {
    if (!written) return;
    written.mayBeMissing = true;
    const onDone = () => void (written.isTakenBack = true);
    this.begin(written.device.run(app => app.recallMessage(written.groupId, written.id, onDone)));
  }

  async react(client: Client) {
    const message = await this.messageOf(client, ({ message_id }) => message_id > 0);
    const reaction = this.random.pick(['👍', '😆', '😡'])!;
    if (message) this.begin(client.run(app => app.reactMessage(message.group_id!, message.message_id, reaction)));
  }

  /** Or shows it again. Not in the plain mode, where nothing tells the order of hiding and showing within a second. */
  async hide(client: Client) {
    const someHidden =
      this.random.below(2) === 0 ? await this.messageOf(client, ({ is_hide }) => !!is_hide) : undefined;
    const message = someHidden ?? (await this.messageOf(client, ({ message_id }) => message_id > 0));
    if (!message || this.isPlain) return;
    this.begin(client.run(app => app.toggleHideMessage(message.group_id!, message.message_id, !message.is_hide)));
  }

  /** To the end, or up to some message. */
  async read(client: Client) {
    const group = await this.groupOf(client);
    if (!group) return;
    const messages = await client.app.databaseChatStore.getMessage(group.id).fetch();
    const some = this.random.below(2) === 0 ? this.random.pick(messages) : undefined;
    const number = some?.message_id ?? group.current_message_id ?? 0;
    if (number > 0) this.begin(client.run(app => app.sendSeenMessage(group.id, number)));
  }

  /** As the room does it. It stays open until the next one is. */
  async open(client: Client) {
    const group = await this.groupOf(client);
    if (!group) return;
    client.app.globalVariable.groupActive = group.id;
    this.begin(client.run(app => Promise.all([app.fetchGroupMessage(group.id), app.fetchGroupDetail(group.id)])));
  }

  async refreshList(client: Client) {
    this.begin(client.run(app => app.fetchGroupList()));
  }

  /** A tap on the mark of a message that has failed. */
  async sendAgain(client: Client) {
    const message = this.random.pick((await this.unsentOf(client)).filter(({ state }) => state === 'FAILED'));
    if (message) this.begin(client.run(app => app.submitMessage(message)));
  }

  async mute(client: Client) {
    const group = await this.groupOf(client);
    const mute = group?.settings.mute_until ? 'NONE' : 'FOREVER';
    if (group) this.begin(client.run(app => app.chatApi.muteGroupChat({ group_id: group.id, mute })));
  }

  async lock(client: Client) {
    const group = await this.groupOf(client);
    const change = group && { group_id: group.id, is_lock: !group.is_lock, pin_code: PIN };
    if (change) this.begin(client.run(app => app.chatApi.updateLockGroup(change)));
  }

  async leave(client: Client) {
    const group_id = this.random.pick([this.server.groups.Family, this.setting.plaza])!;
    await this.noteLeaving(client.person.uid, group_id);
    this.begin(client.run(app => app.chatApi.leaveMember({ group_id })));
  }

  async join(client: Client) {
    const { plaza, profiles } = this.setting;
    const request = { group_id: plaza, profile_id: profiles.get(client.person.uid) };
    this.begin(client.run(app => app.chatApi.joinOpenChat(request)));
  }

  async invite(client: Client) {
    const members = names.map(name => this.server.people[name].uid);
    this.begin(client.run(app => app.chatApi.addMember({ group_id: this.server.groups.Family, members })));
  }

  // --- What happens to them ---

  /** The owner of the family's chat removes the person. */
  async remove({ person }: Client) {
    await this.noteLeaving(person.uid, this.server.groups.Family);
    await this.asOwner('member/remove', person.uid);
  }

  /** Both events are on their way at once. */
  async removeAndAdd(client: Client) {
    await this.remove(client);
    await this.asOwner('member/add', client.person.uid);
  }

  /** From a device that isn't part of the simulation, so it is never offline. */
  private async asOwner(path: string, uid: string) {
    const { backend, groups } = this.server;
    const owner = activeMembers(backend.db, groups.Family).find(({ role }) => role === 'OWNER');
    if (!owner) return;
    const session = startSession(backend.db, owner.person_id, 'normal', { id: 'owner', name: 'Test' });
    const call = new Device(this.server)
      .accept(session)
      .call(`chat/${path}`, { group_id: groups.Family, members: [uid] });
    // The owner may have left the chat meanwhile.
    await call.catch((error: unknown) => {
      if (!(error instanceof Refused)) throw error;
    });
  }

  /** The server deletes the newest message of a chat for good, as a moderator might. Its number isn't used again. */
  async deleteNewest(client: Client) {
    const { backend } = this.server;
    const newest = 'SELECT * FROM messages WHERE group_id = ? ORDER BY message_id DESC LIMIT 1';
    const row = backend.db.one<MessageRow>(newest, (await this.groupOf(client))?.id);
    if (row?.type !== 'TEXT') return;
    await this.noteChangeOf(fromJson(row.content, {}));
    this.ledger.deleted.push(row);
    backend.write(() => {
      const deletion = { gid: row.group_id, deleted_message_ids: [row.message_id] };
      backend.live.tell(readersOf(backend.db, row), 'GroupDeletedMessages', deletion);
      backend.db.run('DELETE FROM messages WHERE id = ?', row.id);
      touchGroup(backend, row.group_id);
    });
  }

  async goOffline(client: Client) {
    this.offline.add(client);
    client.goOffline();
  }

  async goOnline(client: Client) {
    if (this.offline.delete(client)) await client.goOnline();
  }

  async cutLine({ person }: Client) {
    this.server.backend.live.cut(person.uid);
  }

  /** Of a message, or of whatever the person asks next. */
  async loseAnswer(client: Client) {
    this.loseAnswerTo(client, this.random.pick(['message/send', 'message/send', ...otherPaths])!);
  }

  private loseAnswerTo({ person }: Client, path: string) {
    this.server.turnOn({ name: 'lost_answer', path, uid: person.uid, times: 1 });
  }

  /** Long enough for much else to happen before it arrives. */
  async slowAnswer({ person }: Client) {
    const path = this.random.pick(['message/send', ...otherPaths]);
    this.server.turnOn({ name: 'slow_answer', value: 20 + this.random.below(150), path, uid: person.uid, times: 1 });
  }

  /** The server says again what it has said of a message, though that may have changed since. */
  async repeatPush() {
    const push = this.random.pick(this.pushes.told);
    if (push) this.pushes.send(push);
  }

  async reorderPushes() {
    this.pushes.reorder();
  }

  async announceRecall() {
    const recalled = 'SELECT * FROM messages WHERE is_recalled = 1 ORDER BY rowid';
    const row = this.random.pick(this.server.backend.db.all<MessageRow>(recalled));
    if (row) this.pushes.announceRecall(row);
  }

  /** Two messages stand in their chat: the answer to the first is slow, so the second may not have left yet. */
  async restartWhileSending(client: Client) {
    const groupId = (await this.groupOf(client))?.id;
    this.server.turnOn({ name: 'slow_answer', value: 100, path: 'message/send', uid: client.person.uid, times: 1 });
    this.write(client, groupId);
    this.write(client, groupId);
    await pause(this.random.below(8));
    await client.written();
    this.offline.delete(client);
    await client.restart();
  }

  /** Somebody else signs in on the device, without a word to the one before. */
  async changePerson(client: Client) {
    const next = this.server.people[this.random.pick(names)!];
    if (this.offline.has(client) || next.uid === client.person.uid) return;
    await this.giveUpUnsent(client);
    await client.signIn(next);
  }

  async signOutAndIn(client: Client) {
    if (this.offline.has(client)) return;
    await this.giveUpUnsent(client);
    await client.signOut();
    await client.signIn(this.server.people[this.random.pick(names)!]);
  }

  /** What still waits on the device goes with the one who leaves it. */
  private async giveUpUnsent(client: Client) {
    const waiting = new Set((await this.unsentOf(client)).map(({ id }) => id));
    for (const written of this.ledger.written) if (waiting.has(written.id)) written.mayBeMissing = true;
  }

  private async unsentOf(client: Client) {
    await client.written();
    const { database, messageSchema } = client.app;
    return database.query(messageSchema, eq(messageSchema.message_id, 0)).fetch();
  }

  // --- How it ends ---

  /** Ends when everything that people have begun has ended, and what was to go out by itself has done so. */
  async settle(): Promise<void> {
    await Promise.all(this.underWay);
    const waiting = 'SELECT 1 FROM messages WHERE message_id < 0 AND is_recalled = 0';
    await vi.waitUntil(() => !this.server.backend.db.one(waiting));
    this.pushes.release();
  }

  /** Everybody reads every chat to its end. */
  async readAll(): Promise<void> {
    for (const { app } of this.clients) {
      for (const { id, current_message_id } of await app.fetchGroupsOnce()) {
        if (current_message_id) await app.sendSeenMessage(id, current_message_id);
      }
    }
  }

  /** Everybody comes online, and what hasn't gone out goes out. */
  async comeTogether(): Promise<void> {
    this.server.backend.switches.reset();
    await this.settle();
    await Promise.all(
      this.clients.map(async client => {
        // Each new connection sends again what has failed, unless the one before is still at it.
        await client.rest();
        client.goOffline();
        await client.goOnline();
        await client.rest();
      }),
    );
    this.offline.clear();
  }
}
