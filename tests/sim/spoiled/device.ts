/*
 * Starts a client against a test server, then puts one map of answers between the app and the
 * network, so that a test decides what later posts and socket requests get. Payloads arrive in two
 * ways: as answers that the app asks for, or through `hear`, which calls the socket's listeners
 * directly. `stored` then takes a snapshot of tables, stores and sync marks, and `empty` clears up
 * between payloads, so that one device can serve many in turn. `stop` ends both client and server.
 */
import { getTableName } from 'drizzle-orm';
import type { GroupMemberModel } from '@/core/storage/tables/groupMembers';
import type { GroupModel } from '@/core/storage/tables/groups';
import type { MessageModel } from '@/core/storage/tables/messages';
import type { CategoryModel, EventModel } from '@/core/storage/tables/posts';
import type { ProfileModel, UserModel } from '@/core/storage/tables/profiles';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { startClient } from '@tests/helpers/client';
import { startTestServer } from '@tests/helpers/server';
import { CHAT } from './samples';

/**
 * Keyed by the names that `getTableName` gives. `stored` only casts to this type, so the compiler
 * won't notice a key that matches no table.
 */
interface Tables {
  category: Record<string, CategoryModel>;
  events: Record<string, EventModel>;
  groups: Record<string, GroupModel>;
  group_members: Record<string, GroupMemberModel>;
  messages: Record<string, MessageModel>;
  profiles: Record<string, ProfileModel>;
  users: Record<string, UserModel>;
  tasks: Record<string, TaskModel>;
}

/** What the rows call and the checks look into, beside the client's own modules. They come from the same load. */
const loadMore = async () => ({
  ...(await import('@/core/network/failure')),
  ...(await import('@/core/network/services/laterRegistry')),
  ...(await import('@/core/storage/clearData')),
  ...(await import('@/core/storage/database/operations')),
  ...(await import('@/core/storage/keyValue')),
  ...(await import('@/features/chat/functions/messageTexts')),
  ...(await import('@/features/chat/functions/names')),
  ...(await import('@/features/chat/functions/reactions')),
  ...(await import('@/features/chat/functions/translations')),
  ...(await import('@/features/friends/data/fetchProfiles')),
  ...(await import('@/features/people/data/storeProfiles')),
  ...(await import('@/features/people/functions/userDisplayName')),
  ...(await import('@/features/notifications/data/notificationSlice')),
  ...(await import('@/features/notifications/data/start')),
  ...(await import('@/features/notifications/data/workers')),
  ...(await import('@/core/utils/taskTitle')),
  i18n: (await import('@/core/i18n/i18n')).default,
});

/** A signed-in client whose back-end the test plays from then on, just below the decoding. */
export async function startDevice() {
  const server = await startTestServer({ people: ['Ann'] });
  const client = await startClient(server, server.people.Ann);
  await client.rest();
  const app = { ...client.app, ...(await loadMore()) };
  // Comes before the answers take over below, so what the app requests while it starts still goes
  // to the test server.
  await app.notificationInit();
  const socket = app.connection.default;

  /** By path, or by the event of a socket request. Anything else gets no answer. */
  const answers = new Map<string, unknown>();
  for (const service of Object.values(app)) {
    // `Object` turns null and undefined into an empty record, so exports that are no service can
    // be destructured too.
    const { apis } = Object(service) as { apis?: { post(path: string): Promise<unknown> } };
    if (!apis) continue;
    apis.post = async path => {
      // Tests for the key and not the value, so that null or undefined can be delivered as a
      // payload as well.
      if (!answers.has(path)) throw new app.RequestFailure('unanswered');
      return answers.get(path);
    };
  }
  socket.emit = (event: string, ...[, acknowledge]: unknown[]) => {
    // Runs after `emit` has returned, as a real acknowledgement would. An event without an entry
    // is acknowledged with undefined, where a post would reject.
    queueMicrotask(() => (acknowledge as (body: unknown) => void)(answers.get(event)));
    return socket;
  };

  return {
    app,
    me: client.person.uid,
    answers,

    /** Ends when the app's listeners are done with the event. */
    async hear(event: string, payload: unknown) {
      const listeners = socket.listeners(event);
      // With no listeners `Promise.all` would resolve at once, and a row would pass although
      // nobody got its payload.
      if (listeners.length === 0) throw new Error(`Nobody listens to ${event}`);
      await Promise.all(listeners.map(listener => listener(payload)));
    },

    /** All that the device has stored, each kind by id. */
    async stored() {
      // What a handler started without waiting for it may take a few turns to reach the database.
      for (let turn = 0; turn < 2; turn += 1) {
        await new Promise(resolve => setImmediate(resolve));
        await client.written();
      }
      const byId = <Row extends { id?: string }>(rows: readonly Row[]): Record<string, Row> =>
        Object.fromEntries(rows.map(row => [row.id, row]));
      const tables = app.schema.tables.map(async table => [
        getTableName(table),
        byId(await app.database.query(table).fetch()),
      ]);
      // The marks say up to where the app believes it is in step. Rows use them to accept a
      // missing record as long as the mark is unset.
      return {
        ...(Object.fromEntries(await Promise.all(tables)) as Tables),
        folders: app.getChatStore().groupFolders.byId,
        notifications: byId(app.store.getState().notification.notifications.messages),
        marks: {
          groups: app.getLastFetchGroup(),
          messages: app.getLastFetchMessage(CHAT),
          news: app.getNotiLatestDate(),
        },
      };
    },

    async empty() {
      // Goes first, so that a request made during the clean-up can't store an earlier row's answer
      // again.
      answers.clear();
      await app.database.write(...app.schema.tables.map(table => app.remove(table, app.everyRow)));
      await app.clearZustandStore();
      for (const day of app.storedDays()) app.deleteDay(day);
      const none = { messages: [], total: 0, total_unread: 0 };
      app.store.dispatch(app.fetchNotificationsSuccess({ needClear: true, data: none }));
      app.setLastFetchGroup(undefined, true);
      app.setLastFetchMessage(CHAT, undefined, true);
      app.setLocalStorageItem(app.HOME_NOTI_LATEST_DATE);
    },

    async stop() {
      await client.stop();
      await server.close();
    },
  };
}

export type Device = Awaited<ReturnType<typeof startDevice>>;
export type Stored = Awaited<ReturnType<Device['stored']>>;
