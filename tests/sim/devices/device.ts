import type { Client } from '@tests/helpers/client';

/** The app's actions that `Client` doesn't load. They come from the same load. */
const loadMore = async () => ({
  ...(await import('@/features/groups/data/createGroup')),
  ...(await import('@/features/groupPages/hooks/useGroupUpdate')).useGroupUpdate(),
  ...(await import('@/features/groupPages/hooks/useAddMembers')).useAddMembers(),
  ...(await import('@/features/groupPages/hooks/useRemoveMember')).useRemoveMember(),
  ...(await import('@/features/groupPages/hooks/useUpdateEmpower')).useUpdateEmpower(),
  ...(await import('@/features/friends/data/friendSteps')),
  ...(await import('@/features/friends/hooks/useBlockFriend')).useBlockFriend(),
  ...(await import('@/features/friends/hooks/useDeleteFriend')).useDeleteFriend(),
  ...(await import('@/features/friends/hooks/useFriendShipName')).useFriendShipName(),
  ...(await import('@/features/account/data/changeProfile')),
  ...(await import('@/features/extendedMessages/data/saveNote')),
  ...(await import('@/features/businessCards/data/saveCards')),
  ...(await import('@/features/businessCards/data/changeCards')),
  ...(await import('@/features/businessCards/data/fetchCards')),
  ...(await import('@/features/businessCards/data/businessCardStore')),
  ...(await import('@/features/map/data/changePost')),
  ...(await import('@/features/mapPosts/data/comments')),
  ...(await import('@/features/notifications/data/workers')),
  ...(await import('@/features/notifications/data/notificationSlice')),
  ...(await import('@/features/openChat/data/joinOpenChat')),
  ...(await import('@/features/profiles/data/follow')),
  ...(await import('@/features/profiles/data/deleteVisitorMessage')),
});
type More = Awaited<ReturnType<typeof loadMore>>;

/** Modules are loaded for one device at a time. */
let loading: Promise<unknown> = Promise.resolve();

export class Device {
  more!: More;
  isOffline = false;
  busy: Promise<unknown> = Promise.resolve();
  /** How often the app has been ended. */
  ends = 0;
  mapFeed: readonly { id: string }[] = [];

  constructor(
    readonly client: Client,
    readonly label: string,
  ) {}

  get app() {
    return this.client.app;
  }
  get uid() {
    return this.client.person.uid;
  }

  private load(start: () => Promise<unknown>) {
    const loaded = loading.then(async () => {
      await start();
      this.more = await loadMore();
    });
    loading = loaded.catch(() => {});
    return loaded;
  }
  async start() {
    await this.load(() => this.client.start());
    await this.showMain();
  }
  /** Ends the app at this very moment, whatever it is doing. */
  async restart() {
    this.ends += 1;
    this.busy = Promise.resolve();
    this.isOffline = false;
    await this.load(() => this.client.restart());
    await this.showMain();
  }

  /** What the main screen asks for when it opens. */
  private showMain = () =>
    this.client.run(({ fetchFolderList, fetchRelations, fetchProfile, moveOverdueTasks }) =>
      Promise.all([fetchFolderList(), fetchRelations(), fetchProfile(), moveOverdueTasks()]),
    );
  /** What the app does as soon as it sees that the day is another. One that is just starting does it then. */
  noticeDay = async () => {
    const { ends } = this;
    await this.client
      .run(app => app.moveOverdueTasks())
      .catch((error: unknown) => {
        if (ends === this.ends) throw error;
      });
  };

  /** Presses the last button of the alert that `ask` opens. */
  confirm(ask: () => unknown) {
    const { openModals } = this.feedback;
    openModals.setState([], true);
    ask();
    const { buttons } = (openModals.getState().at(-1)?.props ?? {}) as { buttons?: { onPress?: () => void }[] };
    openModals.setState([], true);
    buttons?.at(-1)?.onPress?.();
  }
  private get feedback() {
    return this.app as unknown as typeof import('@/core/utils/feedback');
  }
}
