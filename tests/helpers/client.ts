import { cpSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { basename, join } from 'node:path';
import { vi } from 'vitest';
import { startSession } from '@server/kernel/sessions';
import { byClock } from './clocks';
import type { TestPerson, TestServer } from './server';

/** The modules that tests look into or call. Their own imports come along, so a client is the app without its screens. */
async function loadModules() {
  const { schema } = await import('@/core/storage/tables/schema');
  const { features } = await import('@/app/features');
  const { joinFeatures } = await import('@/app/joinFeatures');
  await joinFeatures(features).joinLaterWork();
  return {
    schema,
    ...(await import('@/core/network/keepTrying')),
    ...(await import('@/core/network/services/laterRegistry')),
    ...(await import('@/core/network/services/registry')),
    ...(await import('@/core/network/socket/connection')),
    ...(await import('@/core/platform/files')),
    ...(await import('@/core/platform/keyValue')),
    ...(await import('@/core/platform/purchases')),
    ...(await import('@/core/storage/database/database')),
    ...(await import('@/core/storage/settings')),
    ...(await import('@/core/storage/signInKeys')),
    ...(await import('@/core/storage/tables/groups')),
    ...(await import('@/core/storage/tables/groupMembers')),
    ...(await import('@/core/storage/tables/profiles')),
    ...(await import('@/core/storage/tables/messages')),
    ...(await import('@/core/store/personalData')),
    ...(await import('@/core/store/store')),
    ...(await import('@/core/ui/modals/modalRegistry')),
    ...(await import('@/core/utils/feedback')),
    ...(await import('@/core/utils/emitter')),
    ...(await import('@/core/utils/generation')),
    ...(await import('@/core/utils/globalVariable')),
    ...(await import('@/core/utils/identity')),
    ...(await import('@/core/utils/platformInfo')),
    ...(await import('@/features/account/data/accountActions')),
    ...(await import('@/features/account/data/signIn')),
    ...(await import('@/features/account/data/translationSettings')),
    ...(await import('@/features/businessCards/functions/cardForm')),
    ...(await import('@/features/businessCards/functions/getBusinessCardType')),
    ...(await import('@/features/chat/data/messages/changeMessage')),
    ...(await import('@/features/chat/data/store/chatStore')),
    ...(await import('@/features/chat/data/store/databaseChatStore')),
    ...(await import('@/features/chat/data/groups/fetchGroups')),
    ...(await import('@/features/chat/data/folders/fetchFolders')),
    ...(await import('@/features/chat/data/messages/fetchMessages')),
    ...(await import('@/features/chat/data/members/memberRequests')),
    ...(await import('@/features/chat/data/sending/fileStore')),
    ...(await import('@/features/chat/data/messages/messageWindow')),
    ...(await import('@/features/chat/data/groups/observeGroups')),
    ...(await import('@/features/chat/data/members/observePeople')),
    ...(await import('@/features/chat/data/opening/openChat')),
    ...(await import('@/features/chat/data/messages/receipts')),
    ...(await import('@/features/chat/data/sending/sendMessage')),
    ...(await import('@/features/chat/data/live/socketEvents')),
    ...(await import('@/features/chat/data/groups/unread')),
    ...(await import('@/features/albums/data/albumJobs')),
    ...(await import('@/features/albums/data/albums')),
    ...(await import('@/features/chat/data/albums/uploadAlbums')),
    ...(await import('@/features/chat/data/sending/uploadProgress')),
    ...(await import('@/features/chat/functions/messageModel')),
    ...(await import('@/features/chat/functions/messageOrder')),
    ...(await import('@/features/messages/data/bookmarks')),
    ...(await import('@/features/friends/data/changeFriendship')),
    ...(await import('@/features/friends/data/databaseSocialStore')),
    ...(await import('@/features/friends/data/fetchProfiles')),
    ...(await import('@/features/friends/data/fetchSuggestions')),
    ...(await import('@/features/friends/data/friendEvents')),
    ...(await import('@/features/friends/data/visitorMessages')),
    ...(await import('@/features/groups/data/createGroup')),
    ...(await import('@/features/groups/data/folderActions')),
    ...(await import('@/features/groups/data/groupActions')),
    ...(await import('@/features/groups/data/groupOptions')),
    ...(await import('@/features/openChat/data/fetchOpenChats')),
    ...(await import('@/features/groupPages/hooks/useAddMembers')),
    ...(await import('@/features/groupPages/hooks/useRemoveMember')),
    ...(await import('@/features/groupPages/hooks/useUpdateEmpower')),
    ...(await import('@/features/map/data/changePost')),
    ...(await import('@/features/map/data/imageLikes')),
    ...(await import('@/features/map/data/MapMarkers')),
    ...(await import('@/features/map/data/mapStore')),
    ...(await import('@/features/map/data/postAnswers')),
    ...(await import('@/features/map/data/resend')),
    ...(await import('@/features/map/data/sendMapPost')),
    ...(await import('@/features/nearby/functions/markers')),
    ...(await import('@/features/planner/data/applyDeletion')),
    ...(await import('@/features/planner/data/applyItem')),
    ...(await import('@/features/planner/data/changeItem')),
    ...(await import('@/features/planner/data/dayLists')),
    ...(await import('@/features/planner/data/fetchPlannerEvent')),
    ...(await import('@/features/planner/data/newDay')),
    ...(await import('@/features/planner/data/offlineItem')),
    ...(await import('@/features/planner/data/plannerTasks')),
    ...(await import('@/features/planner/data/rangeMarks')),
    ...(await import('@/features/planner/data/resend')),
    ...(await import('@/features/planner/data/saveItem')),
    ...(await import('@/features/planner/data/singleDayChanges')),
    ...(await import('@/features/planner/data/statusRequests')),
    ...(await import('@/features/planner/data/syncRange')),
    ...(await import('@/features/planner/data/vereriziStore')),
    ...(await import('@/features/plannerCalendar/data/plannerSettings')),
    ...(await import('@/features/plannerEditor/data/updateEventPriorities')),
    ...(await import('@/features/posts/data/categories')),
    ...(await import('@/features/posts/data/changeComments')),
    ...(await import('@/features/posts/data/changePosts')),
    ...(await import('@/features/posts/data/fetchPosts')),
    ...(await import('@/features/profiles/data/followPages')),
    ...(await import('@/features/votes/data/changeVotes')),
    ...(await import('@/features/wallet/data/pointPurchases')),
    businessActions: await import('@/features/shops/business/data/businessActions'),
    ordering: {
      ...(await import('@/features/shops/ordering/data/createOrder')),
      ...(await import('@/features/shops/ordering/data/orderSlice')),
      ...(await import('@/features/shops/ordering/data/orderSocket')),
      ...(await import('@/features/shops/ordering/data/posPrinter')),
      ...(await import('@/features/shops/ordering/functions/menuSelection')),
      ...(await import('@/features/shops/ordering/functions/orderRequest')),
    },
    connection: await import('@/core/network/socket/connection'),
    queue: (await import('@/core/network/jobs/queue')).default,
  };
}
type ClientModules = Awaited<ReturnType<typeof loadModules>>;

/** Modules are loaded for one client at a time: what is loaded meanwhile belongs to it. */
let loading: Promise<unknown> = Promise.resolve();

function loadClient(address: string, folder: string): Promise<ClientModules> {
  const load = async () => {
    vi.resetModules();
    (await import('@/core/platform/endpoints/buildEndpoints')).setEndpoints({ API_URL: address });
    (await import('@/core/platform/keyValue/index.node')).keepStoresIn(join(folder, 'stores'));
    (await import('@/core/platform/files/index.node')).keepFilesIn(join(folder, 'files'));
    vi.doMock(import('@/core/platform/database'), async original => {
      const { openDatabase } = await original();
      return { openDatabase: name => openDatabase(join(folder, name)) };
    });
    return loadModules().finally(() => vi.doUnmock('@/core/platform/database'));
  };
  const loaded = loading.then(load);
  loading = loaded.catch(() => {});
  return loaded;
}

interface ClientOptions {
  /** How far this device's clock is ahead, in milliseconds. */
  clockAhead?: number;
}

/** One person's device: all of the app but its screens, with storage and a connection of its own. */
export class Client {
  /** What the app's modules give, as this client has loaded them. After `restart` it is another one. */
  app!: ClientModules;
  private readonly home = mkdtempSync(join(tmpdir(), 'client-'));
  private runs = 0;

  constructor(
    private readonly server: TestServer,
    public person: TestPerson,
    private readonly options: ClientOptions = {},
  ) {}

  /** Where this run of the app keeps what it stores. */
  private get folder() {
    return join(this.home, String(this.runs));
  }

  /** Runs code as this device does, by its own clock. */
  run<T>(work: (app: ClientModules) => T): T {
    return byClock(this.options.clockAhead ?? 0, () => work(this.app));
  }

  /** Loads the app and does what it does when it starts; ends when the server knows the device. */
  async start(): Promise<this> {
    this.app = await byClock(this.options.clockAhead ?? 0, () => loadClient(this.server.url, this.folder));
    await this.run(app => app.updatePlatform());
    await (this.app.isLoggedApp() ? this.goOnline() : this.signIn(this.person));
    return this;
  }

  /** As if this person had typed their password. Somebody else who was signed in leaves nothing here. */
  async signIn(person: TestPerson): Promise<void> {
    this.person = person;
    const device = { id: basename(this.home), name: 'Test' };
    const session = startSession(this.server.backend.db, person.uid, 'normal', device);
    this.run(app => app.validateAuthSuccess(session));
    await this.goOnline();
  }

  /** As the person does it in the settings. Ends when the device has forgotten them. */
  async signOut(): Promise<void> {
    const { store, logout } = this.app;
    this.run(() => store.dispatch(logout({})));
    await vi.waitUntil(() => store.getState().auth.loginState === 'not_login');
    await this.written();
  }

  /** Ends when all that has been handed to the database so far is stored. */
  async written(): Promise<void> {
    await this.app.database.write();
  }

  goOffline() {
    this.app.globalVariable.isInternetReachable = false;
    this.app.connection.default.disconnect();
  }

  /**
   * Ends when the server knows the device again and its list of chats is up to date. No platform reports the network here,
   * so the socket's return alone must bring everything back.
   */
  async goOnline(): Promise<void> {
    await this.run(async ({ connectSocket, getConnectionState, fetchGroupList }) => {
      connectSocket();
      await vi.waitUntil(() => getConnectionState() === 'REGISTERED');
      await fetchGroupList();
    });
  }

  /** The person looks into every chat, which brings what this device has missed there. */
  async openAllChats(): Promise<void> {
    await this.app.fetchGroupList();
    for (const { id } of await this.app.fetchGroupsOnce()) await this.app.fetchGroupMessage(id);
  }

  /** The person looks into those chats that they have never opened here. */
  async openNewChats(): Promise<void> {
    for (const { id } of await this.app.fetchGroupsOnce()) {
      if (!this.app.getLastFetchMessage(id)) await this.app.fetchGroupMessage(id);
    }
  }

  /** The system ends the app at this very moment, whatever it is doing, and the person opens it again. */
  async restart(): Promise<void> {
    const [ended, before] = [this.app, this.folder];
    this.halt();
    this.runs += 1;
    cpSync(before, this.folder, { recursive: true, filter: file => !file.endsWith('-shm') });
    void ended.database.close();
    await this.start();
  }

  /** What still runs of an app that has ended can neither send nor hear anything. */
  private halt() {
    this.goOffline();
    this.app.connection.default.off();
    this.app.setConnectionState(this.app.ConnectionState.DISCONNECTED);
    this.app.nextGeneration();
  }

  /** Ends when nothing is being sent again. */
  async rest(): Promise<void> {
    await vi.waitUntil(() => !this.app.queue.isRunning);
  }

  async stop(): Promise<void> {
    this.halt();
    await this.rest();
    await this.app.database.close();
    rmSync(this.home, { recursive: true, force: true });
  }
}

/** A device that is signed in, connected and has its chats. */
export const startClient = (server: TestServer, person: TestPerson, options?: ClientOptions): Promise<Client> =>
  new Client(server, person, options).start();
