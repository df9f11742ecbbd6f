import { vi } from 'vitest';
import type { PlannerActionTarget, PlannerItem } from '@/core/network/answers/planner';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { addDays, getDayJs, getEndOfDay } from '@/core/utils/dates';
import { getRequestFromTaskModel, type PlannerForm } from '@/features/planner/functions/saveRequest';
import { sendDueReminders } from '@server/features/plannerReminders';
import { startClient, type Client } from '@tests/helpers/client';
import { inUtc } from '@tests/helpers/clocks';
import { daily, onDays, rangeOnServer, taskForm } from '@tests/helpers/planner';
import { startTestServer, type TestServer } from '@tests/helpers/server';
import { Random } from './random';

/** Where the devices are, two days before their clocks change. The back-end is there too, or in UTC. */
export const HOMES = [
  { zone: 'America/Los_Angeles', start: '2027-03-12T12:00:00', isServerAway: false },
  { zone: 'America/New_York', start: '2027-03-12T12:00:00', isServerAway: true },
  { zone: 'Australia/Sydney', start: '2027-04-02T12:00:00', isServerAway: true },
] as const;

/** Every item lies well inside it. */
export const RANGE = { from_date: '2026-09-01', to_date: '2028-03-01' };

const SCOPES: PlannerActionTarget[] = ['EVENT_AND_CHILDREN', 'ONLY_THIS_EVENT', 'EVENT_AND_FUTURE'];
const CHANGES = ['create', 'create', 'update', 'delete', 'change-status'].map(name => `calendar/event/${name}`);
const LOOK = 'calendar/event/list-by-date-v2';

const RULES: PlannerForm[] = [
  { repeat_type: 'CANNOT_REPEAT' },
  { repeat_type: 'CANNOT_REPEAT' },
  daily(6),
  { ...daily(9), repeat_interval: 2 },
  { repeat_type: 'EVERY_WEEK', repeat_end_type: 'COUNT', repeat_count: 3, repeat_weekday: [0, 4] },
  { repeat_type: 'EVERY_MONTH', repeat_end_type: 'COUNT', repeat_count: 3 },
];

const isOpen = ({ status }: PlannerItem) => status?.type !== 'DONE';

/** An item stands on the days at whose noon it is under way, whatever the clocks do at night; an overdue one until today. */
export function expectedDays(item: PlannerItem): string[] {
  const mayBeOverdue = item.event_type === 'TASK' && item.repeat_type === 'CANNOT_REPEAT' && isOpen(item);
  const end = Math.max(Date.parse(item.to_date!), mayBeOverdue ? getEndOfDay().getTime() : 0);
  const days: string[] = [];
  for (let noon = getDayJs(item.from_date).hour(12); noon.valueOf() <= end; noon = noon.add(1, 'day')) {
    if (noon.valueOf() >= Date.parse(item.from_date!)) days.push(noon.format('YYYY-MM-DD'));
  }
  return days;
}

export type Operation = keyof PlannerWorld['operations'];

/** Ann's two devices and Bo's, and what they have been asked to create. */
export class PlannerWorld {
  /** By `name`, which no edit changes: how many items the people were told are saved, and how many the server made. */
  readonly saved = new Map<string, number>();
  readonly made = new Map<string, number>();
  /** Names of items that were deleted before they were confirmed. The server may or may not have got them. */
  readonly discarded = new Set<string>();
  /** Names of series of which only some days were edited. Nothing else may make two of one. */
  readonly divided = new Set<string>();
  readonly log: string[] = [];
  /** For each person on each new day, the series that had an open occurrence with an alarm, and those that rang. */
  readonly mornings: Record<'open' | 'rang', string[]>[] = [];
  private readonly running = new Map<Client, Promise<unknown>>();
  private readonly beingSaved = new Set<string>();
  private count = 0;

  private constructor(
    readonly server: TestServer<'Ann' | 'Bo'>,
    readonly clients: Client[],
    private readonly random: Random,
    private readonly start: string,
  ) {
    const { live } = server.backend;
    const tell = live.tell.bind(live);
    live.tell = (people, event, payload) => {
      const { action, data } = payload as { action?: string; data?: PlannerItem };
      if (action === 'CALENDAR_EVENT_CREATED' && data?.can_edit) countUp(this.made, data.name!);
      tell(people, event, payload);
    };
  }

  static async start(seed: number, plain: boolean, { start, isServerAway }: (typeof HOMES)[number]) {
    const open = () => startTestServer({ people: ['Ann', 'Bo'], plain });
    const server = await (isServerAway ? inUtc(open) : open());
    const { Ann, Bo } = server.people;
    const clients = await Promise.all([Ann, Ann, Bo].map(person => startClient(server, person)));
    // Everybody has the planner open.
    for (const { app } of clients) await app.fetchEventListByDate(RANGE);
    return new PlannerWorld(server, clients, new Random(seed), start);
  }

  private pick = <T>(list: readonly T[]) => this.random.pick(list)!;
  private someDay = () => addDays(this.start, this.random.below(14) - 4).toDate();

  private someWatchers(client: Client) {
    const other = Object.values(this.server.people).find(({ uid }) => uid !== client.person.uid)!;
    return this.random.below(2) ? [{ user: { id: other.uid } }] : [];
  }

  private newForm(client: Client): PlannerForm {
    const name = `item ${(this.count += 1)}`;
    const rule = this.pick(RULES);
    const length = rule.repeat_type === 'EVERY_DAY' ? 0 : this.random.below(3);
    const check_list = Array.from({ length: this.random.below(3) }, (_, i) => ({ title: `step ${i}` }));
    const kind = { name, event_type: this.pick(['TASK', 'EVENT']), watchers: this.someWatchers(client), check_list };
    return taskForm(name, this.start, { ...kind, ...rule, ...onDays(this.someDay(), length) });
  }

  /** As in the editor: after a failure the person presses Save again, and without a network the item is kept. */
  private async save(client: Client, form: PlannerForm) {
    const { app, person } = client;
    this.beingSaved.add(form.name!);
    for (let isSaved = false; !isSaved;) {
      isSaved = app.globalVariable.isInternetReachable
        ? await app.requestCreateOrUpdateEvent(form, [], [], false)
        : await app.saveItemOffline(form, { id: person.uid }).then(() => true);
    }
    this.beingSaved.delete(form.name!);
    countUp(this.saved, form.name!);
  }

  /**
   * An item that the device lists. The server's copy of an unconfirmed item is left alone: if that is edited or deleted
   * before its sender has seen it, no device can tell that it had arrived.
   */
  private async someItem({ app }: Client, mustBeOwn: boolean): Promise<TaskModel | undefined> {
    const unsent = (await Promise.all(this.clients.map(client => client.app.fetchUnsentTasks()))).flat();
    const open = new Set([...this.beingSaved, ...unsent.map(({ name }) => name)]);
    const listed = app.storedDays().map(app.getEventListByDate);
    const rows = await app.fetchTasksById(listed.flatMap(({ tasks, events }) => (tasks ?? []).concat(events ?? [])));
    const fitting = rows.filter(row => (row.can_edit || !mustBeOwn) && (row.is_offline_status || !open.has(row.name)));
    // Twins are recognised by what they have in common, so one of them must not change while the other is unconfirmed.
    const free = fitting.filter(row => !(open.has(row.name) && this.saved.get(row.name)! > 1));
    return this.random.pick(free.sort((a, b) => (a.name + a.from_date).localeCompare(b.name + b.from_date)));
  }

  private async edit(client: Client, change: (row: TaskModel) => PlannerForm) {
    const row = await this.someItem(client, true);
    if (!row) return;
    const form = { ...getRequestFromTaskModel([row])[0], ...change(row), action_target: this.pick(SCOPES) };
    if (form.action_target !== 'EVENT_AND_CHILDREN') this.divided.add(row.name);
    this.log.push(`  ${row.name} ${row.from_date} ${form.action_target}`);
    await client.app.requestCreateOrUpdateEvent(form, [], [], true, true, row);
  }

  /** Moves one day of an item on, or a step of it. */
  private async progress(client: Client, move: (row: TaskModel, id: string) => Promise<unknown>) {
    const row = await this.someItem(client, false);
    if (!row) return;
    // The steps of an unsent item have no ids yet.
    const id = this.pick([row, row, ...row.check_list.filter(check => check.id)]).id!;
    this.log.push(`  ${row.name} ${row.from_date} ${id === row.id ? '' : 'step'}`);
    await move(row, id);
  }

  private setHours = (client: Client, is_delay: boolean) =>
    this.progress(client, ({ id, parent_id, time_data }) => {
      const times = { times: [{ start_time: '09:00' }], is_alarm: true, is_delay };
      return client.app.updateEventTime({ event_id: parent_id || id, ...times }, time_data);
    });

  private async spendMorning() {
    const { backend, people } = this.server;
    const today = getDayJs(addDays(undefined, 1));
    const since = backend.clock.next();
    for (const hour of [0, 7, 8, 9, 10, 11]) {
      vi.setSystemTime(today.hour(hour).minute(30).toDate());
      sendDueReminders(backend);
    }
    for (const { uid } of Object.values(people)) {
      const { datas } = rangeOnServer(this.server, uid, RANGE);
      const seriesOf = new Map(datas.map(({ id, parent_id, name }) => [id, `${name} ${parent_id || id}`]));
      const isAsked = ({ watchers_data, time_data }: PlannerItem) =>
        time_data?.is_alarm &&
        !time_data.is_delay &&
        watchers_data!.watchers!.every(({ user, status }) => user!.id !== uid || status === 'ACCEPTED');
      const open = datas.filter(
        item => isOpen(item) && isAsked(item) && expectedDays(item).includes(today.format('YYYY-MM-DD')),
      );
      const rang = backend.db.all<{ event: string }>(
        `SELECT data ->> '$.event' event FROM notifications
          WHERE person_id = ? AND created_at > ? AND data ->> '$.type' = 'CALENDAR_EVENT_ALARM'`,
        uid,
        since,
      );
      this.mornings.push({
        open: [...new Set(open.map(({ id }) => seriesOf.get(id)!))].sort(),
        rang: rang.map(({ event }) => seriesOf.get(JSON.parse(event).id) ?? event).sort(),
      });
    }
  }

  private turnOn(client: Client, name: 'lost_answer' | 'slow_answer' | 'refused', value?: number) {
    const path = this.pick([...CHANGES, LOOK]);
    this.server.turnOn({ name, value, path, uid: client.person.uid, times: 1 });
  }

  readonly operations = {
    create: (client: Client) => this.save(client, this.newForm(client)),
    createTwins: async (client: Client) => {
      const form = this.newForm(client);
      if (this.random.below(2)) client.goOffline();
      await this.save(client, form);
      client.goOffline();
      await this.save(client, form);
      const name = this.pick(['refused', 'lost_answer'] as const);
      this.server.turnOn({ name, value: 500, path: 'calendar/event/create', uid: client.person.uid, times: 1 });
    },
    rename: (client: Client) => this.edit(client, () => ({ title: `title ${(this.count += 1)}` })),
    move: (client: Client) =>
      this.edit(client, row => onDays(addDays(row.from_date, this.random.below(7) - 3).toDate())),
    changeKind: (client: Client) =>
      this.edit(client, row => ({ event_type: row.event_type === 'TASK' ? 'EVENT' : 'TASK' })),
    changeRule: (client: Client) =>
      this.edit(client, row => ({ ...this.pick(RULES), ...onDays(new Date(row.from_date)) })),
    invite: (client: Client) => this.edit(client, () => ({ watchers: this.someWatchers(client) })),
    changeStatus: (client: Client) =>
      this.progress(client, (row, id) => client.app.changeEventStatus(id, this.random.pick(row.statuses)?.id)),
    reopen: (client: Client) => this.progress(client, (_, id) => client.app.reopenTaskEventStatus(id)),
    setAlarm: (client: Client) => this.setHours(client, false),
    postpone: (client: Client) => this.setHours(client, true),
    answerInvitation: async (client: Client) => {
      const { app } = client;
      const row = await this.someItem(client, false);
      if (!row || row.can_edit) return;
      const accept = (event_id: string) => app.vereriziApi.eventWatcherAction({ event_id, action: 'ACCEPT' });
      if (this.random.below(3)) await app.changeItem(row.id, accept);
      else await app.vereriziApi.eventWatcherAction({ event_id: row.id, action: 'REFUSE' }).catch(() => {});
    },
    remove: async (client: Client) => {
      const row = await this.someItem(client, true);
      if (!row) return;
      const action_target = this.pick(SCOPES);
      this.log.push(`  ${row.name} ${row.from_date} ${action_target}`);
      const isDeleted = await client.app.deleteEventTask({ event_id: row.id, action_target });
      if (isDeleted && row.is_offline_status) this.discarded.add(row.name);
    },
    open: async (client: Client) => client.app.fetchEventTaskDetailData((await this.someItem(client, false))?.id),
    sync: (client: Client) => client.app.fetchEventListByDate(RANGE),
    goOffline: (client: Client) => client.goOffline(),
    goOnline: (client: Client) => client.goOnline(),
    loseAnswer: (client: Client) => this.turnOn(client, 'lost_answer'),
    delayAnswer: (client: Client) => this.turnOn(client, 'slow_answer', 40),
    failRequest: (client: Client) => this.turnOn(client, 'refused', 500),
    /** Killed while an unsent item is on its way: the server has it, and the device has heard nothing. */
    restartWhileSending: async (client: Client) => {
      const form = this.newForm(client);
      client.goOffline();
      await client.rest();
      await this.save(client, form);
      const path = 'calendar/event/create';
      this.server.turnOn({ name: 'lost_answer', path, uid: client.person.uid, times: 1 });
      client.app.globalVariable.isInternetReachable = true;
      await client.app.sendFailTaskEventVererizi();
      await client.restart();
    },
    restart: (client: Client) => client.restart(),
    nextDay: () => this.spendMorning(),
  };

  /** Each device does one thing at a time, and the devices work side by side. */
  async step(weights: Partial<Record<Operation, number>>) {
    const client = this.pick(this.clients);
    const name = this.random.weighted(weights as Record<Operation, number>);
    const needsQuiet = name.startsWith('restart') || name === 'nextDay';
    await (needsQuiet ? this.finish() : this.running.get(client));
    this.log.push(`${this.clients.indexOf(client)} ${name}`);
    this.running.set(client, Promise.resolve(this.operations[name](client)));
    if (needsQuiet) await this.finish();
  }

  async finish() {
    await Promise.all(this.running.values());
  }

  /** The line is good again, and every device has sent what it had. */
  async settle() {
    await this.finish();
    this.server.backend.switches.reset();
    for (const client of this.clients) {
      await client.rest();
      client.goOffline();
      await client.goOnline();
      await client.rest();
    }
  }

  async stop() {
    await Promise.all(this.clients.map(client => client.stop()));
    await this.server.close();
  }
}

const countUp = (counts: Map<string, number>, name: string) => counts.set(name, (counts.get(name) ?? 0) + 1);
