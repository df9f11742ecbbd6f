import { setTimeout as pause } from 'node:timers/promises';
import { eq } from 'drizzle-orm';
import type { MessageRecord } from '@/core/network/answers/messages';
import type { GroupModel } from '@/core/storage/tables/groups';
import type { MessageModel } from '@/core/storage/tables/messages';
import { addGroup, addMember, readersOf } from '@server/features/chats';
import type { MessageRow } from '@server/features/messageRecords';
import { sha256 } from '@server/kernel/accounts';
import { startClient, type Client } from '@tests/helpers/client';
import { startTestServer, type TestServer } from '@tests/helpers/server';
import { Random } from './random';

/** As the app sends it: hashed. */
const PIN = sha256('246810');
const HOUR = 60 * 60 * 1000;
const names = ['Ann', 'Bo', 'Cho', 'Dan'] as const;
type Name = (typeof names)[number];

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
  edit: 6,
  recall: 6,
  react: 8,
  read: 12,
  open: 8,
  refreshList: 3,
  sendAgain: 2,
  mute: 2,
  lock: 2,
  leave: 2,
  invite: 2,
  join: 2,
  goOffline: 4,
  goOnline: 8,
  cutLine: 3,
  loseAnswer: 6,
  slowAnswer: 8,
  repeatPush: 4,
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
  'message/seen',
  'group/list',
  'group/detail',
];

interface Sent {
  id: string;
  text: string;
  device: Client;
  uid: string;
  groupId: string;
  /** The person has taken it back, or has signed out before it went out. */
  mayBeMissing: boolean;
}

/**
 * People with their devices, who do what people do. The choices follow from the seed; what overtakes what is up to the
 * machine, so a seed that has failed may need a few runs to fail again.
 */
export class World {
  readonly log: string[] = [];
  private readonly random: Random;
  private readonly underWay: Promise<unknown>[] = [];
  private readonly sent: Sent[] = [];
  /** Who was told that which message is gone, by the name that it had then. */
  private readonly takenBack: { uid: string; groupId: string; name: string | number }[] = [];
  private readonly offline = new Set<Client>();
  /** Who has left which chat at some time, if only for a moment. */
  private readonly leavers = new Set<string>();
  /** What the server has pushed of messages. */
  private readonly told: { event: 'NewMessage' | 'UpdatedMessage'; message: MessageRecord }[] = [];
  private texts = 0;

  private constructor(
    readonly server: TestServer<Name, 'Family' | 'Picnic'>,
    /** Anybody may join it. */
    private readonly plaza: string,
    readonly clients: readonly Client[],
    seed: number,
  ) {
    this.random = new Random(seed);
    const { live } = server.backend;
    const tell = live.tell.bind(live);
    live.tell = (people, event, payload) => {
      if (event === 'NewMessage' || event === 'UpdatedMessage')
        this.told.push({ event, message: payload as MessageRecord });
      tell(people, event, payload);
    };
  }

  static async start(seed: number): Promise<World> {
    const groups = { Family: names, Picnic: ['Bo', 'Ann', 'Cho'] } as const;
    const server = await startTestServer({ people: names, groups });
    const { backend, people } = server;
    const plaza = backend.write(() => {
      const id = addGroup(backend, { group_type: 'OPEN_CHAT', name: 'Plaza' });
      for (const { uid } of [people.Cho, people.Dan]) addMember(backend, id, uid, { role: 'OWNER' });
      return id;
    });
    const start = ([name, clockAhead]: (typeof devices)[number]) => startClient(server, people[name], { clockAhead });
    const clients = await Promise.all(devices.map(start));
    // Whoever has no PIN can lock no chat.
    const firstOf = (name: Name) => clients.find(({ person }) => person.name === name)!;
    await Promise.all(names.map(name => firstOf(name).app.authApi.pinCodeSetup({ pincode: PIN })));
    return new World(server, plaza, clients, seed);
  }

  async stop(): Promise<void> {
    await Promise.all(this.clients.map(client => client.stop()));
    await this.server.close();
  }

  /** The next thing that happens. Most of it isn't waited for, as people don't wait either. */
  async step(among: Partial<Record<Operation, number>> = weights): Promise<void> {
    const operation = this.random.weighted(among as typeof weights);
    const client = this.random.pick(this.clients)!;
    this.log.push(`${this.clients.indexOf(client)} ${client.person.name}: ${operation}`);
    await this[operation](client);
    await pause(this.random.below(4));
  }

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

  private readonly ownMessageOf = (client: Client) =>
    this.messageOf(client, ({ creator_id, type }) => creator_id === client.person.uid && type === 'TEXT');

  // --- What people do ---

  /** In a chat that the person has; now and then to one person alone, which may begin that chat. */
  async send(client: Client) {
    const others = names.map(name => this.server.people[name].uid);
    const pair = [client.person.uid, this.random.pick(others)!].sort().join('&');
    await this.write(client, this.random.below(5) === 0 ? pair : (await this.groupOf(client))?.id);
  }

  async answer(client: Client) {
    await this.write(client, (await this.groupOf(client))?.id);
  }

  private async write(client: Client, groupId: string | undefined) {
    if (!groupId) return;
    this.texts += 1;
    const { uid } = client.person;
    const text = `Text ${this.texts}`;
    const message = client.run(app => app.MessageModel.generateTextMessage(groupId, uid, text));
    this.sent.push({ id: message.id, text, device: client, uid, groupId, mayBeMissing: false });
    this.begin(client.run(app => app.submitMessage(message)));
  }

  async edit(client: Client) {
    const message = await this.ownMessageOf(client);
    if (!message || message.message_id <= 0) return;
    const { group_id, message_id } = message;
    const content = { message: `${message.content.message}, edited` };
    this.begin(client.run(app => app.editMessage({ group_id, message_id, content })));
  }

  /** Any message of the person; or one that was just written, by the name that it had then. */
  async recall(client: Client) {
    const written = this.sent.filter(({ device, uid }) => device === client && uid === client.person.uid);
    const justWritten = this.random.below(3) === 0 && this.random.pick(written.slice(-3));
    const message = justWritten
      ? { id: justWritten.id, group_id: justWritten.groupId, message_id: 0 }
      : await this.ownMessageOf(client);
    if (!message?.group_id) return;
    const { id, group_id, message_id } = message;
    const sent = this.sent.find(sent => sent.id === id);
    if (sent) sent.mayBeMissing = true;
    const takenBack = { uid: client.person.uid, groupId: group_id, name: message_id || id };
    const onDone = () => void this.takenBack.push(takenBack);
    this.begin(client.run(app => app.recallMessage(group_id, takenBack.name, onDone)));
  }

  async react(client: Client) {
    const message = await this.messageOf(client, ({ message_id }) => message_id > 0);
    const reaction = this.random.pick(['👍', '😆', '😡'])!;
    if (message) this.begin(client.run(app => app.reactMessage(message.group_id!, message.message_id, reaction)));
  }

  async read(client: Client) {
    const group = await this.groupOf(client);
    if (group?.current_message_id) {
      this.begin(client.run(app => app.sendSeenMessage(group.id, group.current_message_id!)));
    }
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
    const group_id = this.random.pick([this.server.groups.Family, this.plaza])!;
    this.leavers.add(`${client.person.uid} ${group_id}`);
    this.begin(client.run(app => app.chatApi.leaveMember({ group_id })));
  }

  async join(client: Client) {
    this.begin(client.run(app => app.chatApi.joinOpenChat({ group_id: this.plaza })));
  }

  async invite(client: Client) {
    const members = names.map(name => this.server.people[name].uid);
    this.begin(client.run(app => app.chatApi.addMember({ group_id: this.server.groups.Family, members })));
  }

  // --- What happens to them ---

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
  async loseAnswer({ person }: Client) {
    const path = this.random.pick(['message/send', 'message/send', ...otherPaths]);
    this.server.turnOn({ name: 'lost_answer', path, uid: person.uid, times: 1 });
  }

  /** Long enough for much else to happen before it arrives. */
  async slowAnswer({ person }: Client) {
    const path = this.random.pick(['message/send', ...otherPaths]);
    this.server.turnOn({ name: 'slow_answer', value: 20 + this.random.below(150), path, uid: person.uid, times: 1 });
  }

  /** The server says again what it has said of a message, though that may have changed since. */
  async repeatPush() {
    const { backend } = this.server;
    const told = this.random.pick(this.told);
    const row = told && backend.db.one<MessageRow>('SELECT * FROM messages WHERE id = ?', told.message.id);
    if (row) backend.write(() => backend.live.tell(readersOf(backend.db, row), told.event, told.message));
  }

  /** Two messages stand in their chat: the answer to the first is slow, so the second may not have left yet. */
  async restartWhileSending(client: Client) {
    const groupId = (await this.groupOf(client))?.id;
    this.server.turnOn({ name: 'slow_answer', value: 100, path: 'message/send', uid: client.person.uid, times: 1 });
    await this.write(client, groupId);
    await this.write(client, groupId);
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
    for (const sent of this.sent) if (waiting.has(sent.id)) sent.mayBeMissing = true;
  }

  private async unsentOf(client: Client) {
    await client.written();
    const { database, messageSchema } = client.app;
    return database.query(messageSchema, eq(messageSchema.message_id, 0)).fetch();
  }

  // --- How it ends ---

  /** Ends when everything that people have begun has ended. */
  settle = () => Promise.all(this.underWay);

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

  /** Such a person's devices may have been offline all the while, and still hold what was said before. */
  readonly hasLeft = (uid: string, groupId: string) => this.leavers.has(`${uid} ${groupId}`);

  /** By its text, which no other has and edits only add to: a second copy might have any id. */
  private copiesOf({ text }: Sent): number {
    const question = `SELECT 1 FROM messages WHERE json_extract(content, '$.message') || ',' LIKE ?`;
    return this.server.backend.db.all(question, `${text},%`).length;
  }

  /** Messages that can still be read, though their writers were told that they are gone. */
  findStillReadable() {
    const isReadable = 'group_id = ?1 AND (message_id = ?2 OR temporary_id = ?2) AND is_recalled = 0';
    const question = `SELECT 1 FROM messages WHERE ${isReadable}`;
    return this.takenBack.filter(
      // Nobody reaches what they wrote before they left a chat and came back.
      ({ uid, groupId, name }) => !this.hasLeft(uid, groupId) && this.server.backend.db.one(question, groupId, name),
    );
  }

  /** Messages that the server should have once, and hasn't. */
  findLostAndDoubled(): string[] {
    return this.sent.flatMap(sent => {
      const copies = this.copiesOf(sent);
      const mayBeMissing = sent.mayBeMissing || this.hasLeft(sent.uid, sent.groupId);
      return copies === 1 || (copies === 0 && mayBeMissing) ? [] : `${copies} copies of "${sent.text}"`;
    });
  }
}
