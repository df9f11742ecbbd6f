import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test, vi } from 'vitest';
import type { NotificationListAnswer } from '@/core/network/answers/notifications';
import type { PlannerItem } from '@/core/network/answers/planner';
import { sendDueReminders } from '../features/plannerReminders';
import { startServer } from '../start';
import { Device } from './device';

const dataDir = mkdtempSync(join(tmpdir(), 'reminders-'));
vi.useFakeTimers({ toFake: ['Date'], now: new Date('2090-06-10T07:00Z') });
let server = await startServer({ quiet: true, dataDir });

afterAll(async () => {
  await server.close();
  vi.useRealTimers();
  rmSync(dataDir, { recursive: true, force: true });
});

async function restart() {
  await server.close();
  server = await startServer({ quiet: true, dataDir });
}

const signIn = (key: string) => new Device(server).signInAs(key);
const planner = (path: string) => `social/calendar/${path}`;

const told = new Set<string>();

/** What the planner has newly told these people by then. */
async function newsAt(time: string, prepare?: () => Promise<void>) {
  vi.setSystemTime(`2090-06-${time}Z`);
  await prepare?.();
  sendDueReminders(server.backend);
  const news: string[] = [];
  for (const key of ['emma', 'daniel', 'jack']) {
    const device = await signIn(key);
    const { messages } = await device.call<NotificationListAnswer>('noti/message/get', { limit: 50, offset: 0 });
    for (const { id, title, body, message } of messages) {
      if (!String(message.type).startsWith('CALENDAR_EVENT_') || told.has(id)) continue;
      told.add(id);
      news.push(`${key}: ${message.type!.slice('CALENDAR_EVENT_'.length)}, ${title}, ${body}`);
    }
  }
  return news;
}

test('the creator and whoever has accepted are reminded by their own clocks, each once, also after a restart', async () => {
  const [emma, daniel, jack] = [await signIn('emma'), await signIn('daniel'), await signIn('jack')];
  daniel.timeZone = 1;
  const { id: event_id }: PlannerItem = await emma.call(planner('event/create'), {
    title: 'Bread',
    from_date: '2090-06-08T00:00Z',
    to_date: '2090-06-08T23:59:59.999Z',
    repeat_type: 'EVERY_DAY',
    repeat_end_type: 'FOREVER',
    watchers: [daniel.uid, jack.uid],
  });
  const invitation = 'ADD_WATCHER, Emma Clarke, Bread\nInvites you to take part.';
  expect(await newsAt('10T07:01')).toEqual([`daniel: ${invitation}`, `jack: ${invitation}`]);

  await daniel.call(planner('event-watcher/action'), { event_id, action: 'ACCEPT' });
  const slots = { event_id, times: [{ start_time: '09:00' }, { start_time: '14:00' }], is_alarm: true };
  await emma.call(planner('event-time/update'), { ...slots, reminder_alarm_type: 'BEFORE_15_MINS' });
  expect(await newsAt('10T07:44:59')).toEqual([]);
  expect(await newsAt('10T07:45')).toEqual(['daniel: REMINDER, Bread, Planned for 09:00']);
  expect(await newsAt('10T08:45:10', restart)).toEqual(['emma: REMINDER, Bread, Planned for 09:00']);
  expect(await newsAt('10T08:46', restart)).toEqual([]);
  // What fell due while the back-end was down comes late, but not when it is long past.
  expect(await newsAt('10T13:50', restart)).toEqual(['emma: REMINDER, Bread, Planned for 14:00']);

  const later = await signIn('emma');
  await later.call(planner('event-time/update'), { ...slots, reminder_alarm_type: 'TIME_OF_EVENT' });
  expect(await newsAt('11T08:00')).toEqual(['daniel: ALARM, Bread, Planned for 09:00']);
  expect(await newsAt('11T09:00')).toEqual(['emma: ALARM, Bread, Planned for 09:00']);

  const again = await signIn('emma');
  const { statuses }: PlannerItem = await again.call(planner('event/detail'), { event_id });
  await again.call(planner('event/change-status'), { event_id, status_id: statuses!.at(-1)!.id });
  expect(await newsAt('11T14:00')).toEqual([]);
});
