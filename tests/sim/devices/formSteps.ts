import { eq } from 'drizzle-orm';
import { mergeChanges } from '@/core/utils/mergeChanges';
import { folderRequest } from '@/features/groups/functions/folderForm';
import { withoutEmptyEnd } from '@/features/posts/functions/postForm';
import { boardSteps } from './boardSteps';
import { chatSteps } from './chatSteps';
import type { Device } from './device';
import type { Steps, World } from './world';

/** Types a text into a form that has been open for a while, and saves it. */
type Save = (text: string) => Promise<unknown>;

interface Kind {
  find: (device: Device) => Promise<string | undefined> | string | undefined;
  open: (device: Device, id: string) => Promise<Save>;
  /** Makes one, if there is none yet. */
  make?: (device: Device) => unknown;
  /** The row in which the back-end keeps it. */
  row: string;
}

/** Saves as the app's forms do. */
async function openForm<Values extends object>(
  fetch: () => Promise<Values | undefined>,
  type: (values: Values, text: string) => Values,
  send: (values: Values) => Promise<unknown>,
): Promise<Save> {
  const seen = await fetch();
  return async text => {
    const newest = await fetch();
    return seen && newest && send(mergeChanges(seen, type(seen, text), newest));
  };
}

/** Forms stay open while the person changes the same thing on their other device. */
export const formSteps = (world: World): Steps => {
  const idOf = (rows: readonly { id: string }[]) => world.pick(rows)?.id;
  const isFirst = ({ label }: Device) => label.endsWith('1');

  const { post, vote, category } = boardSteps(world);
  const { createFolder } = chatSteps(world);

  const kinds: readonly Kind[] = [
    {
      make: post![1],
      row: 'SELECT * FROM board_entries WHERE id = ? AND is_deleted = 0',
      async find(device) {
        const posts = (await world.stored(device, 'eventGroupSchema')) as { id: string; creator_id?: string }[];
        return idOf(posts.filter(({ creator_id }) => creator_id === device.uid));
      },
      open: ({ app }, id) =>
        openForm(
          () => app.fetchDraft(id),
          (post, content) => ({ ...post, content_list: [...post.content_list.slice(0, -1), { content, images: [] }] }),
          post => app.editEvent({ ...post, content_list: withoutEmptyEnd(post.content_list) }),
        ),
    },
    {
      make: vote![1],
      row: 'SELECT * FROM board_entries WHERE id = ? AND is_deleted = 0',
      async find(device) {
        const group = await world.group(device, one => one.group_type === 'NORMAL');
        if (!group) return undefined;
        const { events } = await device.app.chatApi.fetchVoteList({ group_id: group.id });
        return idOf(events.filter(({ creator }) => creator?.id === device.uid));
      },
      open: ({ app }, id) =>
        openForm(
          () => app.fetchValues(id),
          ({ polls: [first, ...polls], ...vote }, text) => ({
            ...vote,
            polls: [{ ...first!, options: [...first!.options, { text }] }, ...polls],
          }),
          vote => app.updateVote({ ...vote, event_id: id }),
        ),
    },
    {
      make: category![1],
      row: 'SELECT * FROM post_categories WHERE id = ?',
      find: async device =>
        idOf((await world.stored(device, 'categorySchema')).filter(one => one.title?.includes('x'))),
      open: (device, id) =>
        openForm(
          () => device.app.fetchCategory(id),
          (category, text) => ({ ...category, [isFirst(device) ? 'title' : 'icon_url']: text }),
          ({ title, icon_url }) => device.app.updateCategory({ id, title: title ?? '', icon_url: icon_url ?? '' }),
        ),
    },
    {
      make: createFolder![1],
      row: 'SELECT * FROM folders WHERE id = ?',
      find: ({ app }) =>
        idOf(Object.values(app.getChatStore().groupFolders.byId).filter(one => one.name?.includes('x'))),
      open: (device, id) =>
        openForm(
          () => device.app.fetchFolderValues(id, 'KR'),
          (folder, text) => ({
            ...folder,
            name: world.newName('folder'),
            members: [world.someoneElse(device)],
            greetings: [...folder.greetings, { text }],
          }),
          folder => device.app.updateFolder({ ...folderRequest(folder), group_id: id }),
        ),
    },
    {
      row: `SELECT labels FROM relations WHERE person_id || other_id = ? AND type = 'FRIEND'`,
      async find({ app, uid }) {
        const friend = idOf(await app.database.query(app.profileSchema, eq(app.profileSchema.type, 'FRIEND')).fetch());
        return friend && uid + friend;
      },
      async open({ app, uid: own }, id) {
        const uid = id.slice(own.length);
        const before = (await app.socialApi.fetchUserProfile({ uid })).friendship?.relationship ?? '';
        return text => app.changeLabels({ uid, before, chosen: `${before}_${text}` });
      },
    },
    {
      row: 'SELECT planner_settings FROM people WHERE id = ?',
      find: ({ uid }) => uid,
      async open({ app }) {
        const seen = app.withoutCountries(await app.requestSettings());
        return text =>
          app.saveSettings(seen, { ...seen, holidays_of_countries: { ...seen.holidays_of_countries, [text]: true } });
      },
    },
  ];

  /** Two that save at the same moment can undo each other's changes: no request says on which version it is based. */
  const edited = new Set<string>();

  async function editOnBoth(device: Device, { find, make, open, row }: Kind) {
    let id = await find(device);
    if (!id) {
      await make?.(device);
      id = await find(device);
    }
    if (!id || edited.has(id)) return;
    edited.add(id);
    try {
      const other = world.devices.find(one => one.uid === device.uid && one !== device)!;
      const save = await open(device, id);
      const saveOther = await other.client.run(() => open(other, id));
      const text = world.newName('typed');
      const stored = () => JSON.stringify(world.server.backend.db.one(row, id) ?? text);
      await other.client.run(() => saveOther(text));
      const before = stored();
      await save(world.newName('typed'));
      const after = stored();
      const isUndone = before.includes(text) && !after.includes(text);
      if (isUndone) world.problems.push(`Undone by ${device.label}: ${text}\n      ${before}\n      ${after}`);
    } finally {
      edited.delete(id);
    }
  }

  // Without a connection, the person is told that a form can't be opened or saved.
  return { editOnBoth: [25, device => editOnBoth(device, world.pick(kinds)!).catch(() => {})] };
};
