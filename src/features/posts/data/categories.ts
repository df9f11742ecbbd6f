import { eq } from 'drizzle-orm';
import type { CategoryRecord } from '@/core/network/answers/posts';
import { createOnce } from '@/core/network/createOnce';
import { unlessGone } from '@/core/network/failure';
import { goneFrom } from '@/core/network/goneFrom';
import type { CategoryFields } from '@/core/network/services/postRequests';
import { chatApi } from '@/core/network/services/registry';
import { database } from '@/core/storage/database/database';
import { remove } from '@/core/storage/database/operations';
import { personal } from '@/core/storage/personal';
import { categorySchema } from '@/core/storage/tables/posts';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { AnswerOrder } from '@/core/utils/answerOrder';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';
import { fetchGroupPosts } from './fetchPosts';
import { fetchQuietly } from './fetchQuietly';

/** Keeps a slow list from undoing a renaming or a deletion. */
const order = personal(new AnswerOrder());

export const readCategories = (groupId: string) =>
  database.query(categorySchema, eq(categorySchema.group_id, groupId)).fetch();

/** Stores a group's categories, and removes those that have been deleted. Resolves to whether it succeeded. */
export function fetchGroupCategories(groupId: string, needLoading: boolean) {
  const askedAt = order.ask();
  return (needLoading ? underOverlay : fetchQuietly)(
    () => chatApi.fetchEventCategories({ group_id: groupId }),
    async ({ categories }) => {
      await getChatStore2().createOrUpdateCategories(categories.filter(({ id }) => order.accept(id, askedAt)));
      const gone = goneFrom(await readCategories(groupId), [categories], order, askedAt);
      if (gone.length === 0) return;
      await database.write(remove(categorySchema, gone));
      // Its posts may have moved to another category before it was deleted. Their own list tells.
      await fetchGroupPosts(groupId);
    },
  );
}

/** Undefined if the category is gone. */
export async function fetchCategory(id: string): Promise<CategoryRecord | undefined> {
  const [stored] = await database.query(categorySchema, eq(categorySchema.id, id)).fetch();
  if (!stored?.group_id) return undefined;
  const { categories } = await chatApi.fetchEventCategories({ group_id: stored.group_id });
  return categories.find(category => category.id === id);
}

function storeWritten(category: CategoryRecord) {
  order.noteChange(category.id);
  return getChatStore2().createOrUpdateCategories([category]);
}

/** `keptAs` is the name of the form's draft. */
export function createCategory({ group_id, ...fields }: CategoryFields & { group_id: string }, keptAs?: string) {
  const whatOf = ({ title }: { title?: string | null }) => `category in ${group_id}: ${title?.trim()}`;
  const create = () =>
    createOnce({
      what: whatOf(fields),
      keptAs,
      readKnown: async () => (await readCategories(group_id)).map(({ id }) => id),
      create: () => chatApi.createCategory({ group_id, ...fields }),
      async find(isNew) {
        const { categories } = await chatApi.fetchEventCategories({ group_id });
        return categories.find(category => isNew(category, whatOf(category)));
      },
      update: ({ id }) => chatApi.updateCategory({ ...fields, id }),
    });
  return underOverlay(create, storeWritten);
}

export const updateCategory = (request: CategoryFields & { id: string }) =>
  underOverlay(() => chatApi.updateCategory(request), storeWritten);

/** Gives it another name, and keeps its icon as it is by now. */
export const renameCategory = (category: Pick<CategoryRecord, 'id' | 'icon_url'>, title: string) =>
  underOverlay(async () => {
    const { id, icon_url } = (await fetchCategory(category.id)) ?? category;
    return chatApi.updateCategory({ id, title, icon_url });
  }, storeWritten);

/** Also deletes the category's posts. */
export const deleteCategory = ({ id }: { id: string }) =>
  underOverlay(
    () => unlessGone(chatApi.deleteCategory({ id })),
    () => {
      order.noteChange(id);
      return getChatStore2().deleteCategories([id]);
    },
  );
