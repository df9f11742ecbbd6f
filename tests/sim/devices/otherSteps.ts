/*
 * Builds the steps for map posts, business cards and notifications, each a weight and an act that
 * the world draws and runs on a device. New posts, comments and cards get a numbered name recorded
 * in the world for the final count. Changes to posts and cards work on what the device holds or
 * can fetch, and do nothing when there is none.
 */
import type { Steps, World } from './world';

/** The map, business cards and notifications. */
export const otherSteps = (world: World): Steps => ({
  mapPost: [
    2,
    async device => {
      const { name: content } = world.note(device, 'mapPost');
      const imagesSelected = await world.pictures(device, 1);
      await device.app.sendMapPost({ content, privacy_settings: [100, 101], imagesSelected } as never);
    },
  ],
  changeMapPost: [
    3,
    async device => {
      const post = world.pick(Object.values(device.app.getMapStore().postList.byId));
      if (!post) return;
      const what = world.random.below(4);
      if (what === 0) device.more.likePost(post.id);
      else if (what === 1) device.confirm(() => device.more.confirmDeletePost(post.id));
      else if (what === 2)
        await device.app.sendMapPost({ post_id: post.id, content: world.newName('changed') } as never);
      else {
        const { name: content } = world.note(device, 'mapComment');
        // Nothing here waits for the answer, so isDone stays false and only a doubled comment
        // would be reported.
        device.more.commentPost({ post_id: post.id, content } as never, () => {});
      }
    },
  ],
  lookAtMap: [2, device => world.lookAtMap(device).catch(() => {})],
  card: [
    1,
    async device => {
      const draft = {
        company_name: '',
        is_public_on_map: true,
        is_public_on_profile: true,
        phone_numbers: [],
        addresses: [],
      };
      await world.make(device, 'card', company_name => device.more.createCard({ ...draft, company_name } as never));
    },
  ],
  changeCard: [
    1,
    async device => {
      // A failed fetch counts as having no cards, so the step ends without adding a problem.
      const own = await device.more.fetchOwnCards().catch(() => []);
      const card = world.pick(own);
      if (!card) return;
      const what = world.random.below(3);
      if (what === 0) device.confirm(() => device.more.deleteBusinessCardConfirm({ card_id: card.id }));
      else if (what === 1) device.confirm(() => device.more.renewBusinessCard({ card_id: card.id }));
      else await device.more.updateCard(card.id, { company_name: world.newName('card') } as never);
    },
  ],
  notifications: [
    2,
    async device => {
      const { store } = device.app;
      const entry = world.pick(store.getState().notification.notifications.messages);
      if (entry) store.dispatch(device.more.sendNotificationState({ state: 'READ' as never, id: entry.id }));
      else store.dispatch(device.more.fetchNotifications({ request: { page_number: 1 } }));
    },
  ],
});
