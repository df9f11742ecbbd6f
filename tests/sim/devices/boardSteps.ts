import { newDraft } from '@/features/posts/functions/postForm';
import type { Steps, World } from './world';

/** A group's albums, posts and votes. */
export const boardSteps = (world: World): Steps => ({
  createAlbum: [
    2,
    async device => {
      const group = await world.group(device, one => one.group_type === 'NORMAL');
      if (group) await world.make(device, 'album', name => device.app.createAlbum({ group_id: group.id, name }));
    },
  ],
  changeAlbum: [
    4,
    async device => {
      const albums = Object.entries(device.app.getChatStore().albums.byGroupId);
      const [groupId, list] = world.pick(albums) ?? ['', undefined];
      const album = world.pick(Object.values(list?.byId ?? {}));
      if (!album) return;
      const what = world.random.below(6);
      const image = world.pick(album.images ?? []);
      if (what === 0) await device.app.deleteAlbum(groupId, album.id);
      else if (what === 1) await device.app.updateAlbum(groupId, { album_id: album.id, name: world.newName('album') });
      else if (what === 2 && image)
        await device.app.deleteImagesInAlbum(groupId, { album_id: album.id, image_ids: [image.id!] });
      else {
        const files = (await world.pictures(device, 2)).map(file =>
          Object.assign(file, { id: device.app.uuid(), url: file.uri }),
        );
        const upload = { id: device.app.uuid(), groupId, albumId: album.id, name: album.name ?? '', files };
        await device.app.submitUploadAlbums(upload as never);
      }
    },
  ],
  post: [
    3,
    async device => {
      const group = await world.group(device, one => one.group_type === 'NORMAL');
      if (!group) return;
      const category = world.pick(
        (await world.stored(device, 'categorySchema')).filter(one => one.group_id === group.id),
      );
      await world.make(device, 'post', title =>
        device.app.createEvent({ ...newDraft(group.id, { content: 'Hi' }), title, category_id: category?.id ?? '' }),
      );
    },
  ],
  changePost: [
    6,
    async device => {
      const post = world.pick(await world.stored(device, 'eventGroupSchema'));
      if (!post) return;
      const { id, group_id: groupId } = post;
      const what = world.random.below(6);
      if (what === 0) await device.app.removeEvent({ id, groupId });
      else if (what === 1) await device.app.likeEvent({ id });
      else if (what === 2) await device.app.unLikeEvent({ id });
      else if (what === 3) await device.app.pinEvent({ id, is_pinned: world.chance(0.5) });
      else
        await world.make(device, 'comment', content =>
          device.app.commentEvent(
            { id, content: { content }, tag_user_ids: [] },
            {
              comments: post.comments as never,
              fetch: () => device.app.chatApi.fetchEventDetail({ id }),
              isMine: ({ creator }) => device.app.isMe(creator?.id),
            },
          ),
        );
    },
  ],
  lookAtPosts: [
    3,
    async device => {
      const group = await world.group(device, one => one.group_type === 'NORMAL');
      if (!group) return;
      await Promise.all([
        device.app.fetchGroupPosts(group.id),
        device.app.fetchGroupCategories(group.id, false),
        device.app.fetchAlbums({ group_id: group.id }, false, false),
      ]);
    },
  ],
  category: [
    1,
    async device => {
      const group = await world.group(device, one => one.group_type === 'NORMAL');
      if (group)
        await world.make(device, 'category', title => device.app.createCategory({ group_id: group.id, title }));
    },
  ],
  deleteCategory: [
    0.5,
    async device => {
      const category = world.pick(
        (await world.stored(device, 'categorySchema')).filter(({ title }) => title?.includes('x')),
      );
      if (category) await device.app.deleteCategory({ id: category.id });
    },
  ],
  vote: [
    2,
    async device => {
      const group = await world.group(device, one => one.group_type === 'NORMAL');
      if (!group) return;
      await world.make(device, 'vote', title => {
        const polls = [{ title, options: [{ text: 'Yes' }, { text: 'No' }] }];
        return device.app.createVote({ group_id: group.id, close_time: '2999-01-01', is_pinned: false, polls });
      });
    },
  ],
  castVote: [
    2,
    async device => {
      const group = await world.group(device, one => one.group_type === 'NORMAL');
      const answer = group && (await device.app.chatApi.fetchVoteList({ group_id: group.id }).catch(() => undefined));
      const vote = world.pick(answer?.events ?? []);
      if (!vote) return;
      const polls = vote.polls.map(poll => ({ poll_id: poll.id, option_ids: [world.pick(poll.options)!.id!] }));
      await device.app.voting({ event_id: vote.id, polls });
    },
  ],
});
