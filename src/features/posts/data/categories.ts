import { eq } from 'drizzle-orm';
import type { CategoryRecord } from '@/core/network/answers/posts';
import { createOnce } from '@/core/network/createOnce';
import { unlessGone } from '@/core/network/failure';
import type { CategoryFields } from '@/core/network/services/postRequests';
import { chatApi } from '@/core/network/services/registry';
import { database } from '@/core/storage/database/database';
import { personal } from '@/core/storage/personal';
import { categorySchema } from '@/core/storage/tables/posts';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';
import { AnswerOrder } from '@/core/utils/answerOrder';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';
import { fetchQuietly } from './fetchQuietly';

/** Keeps a slow list from undoing a renaming or a deletion. */
const order = personal(new AnswerOrder());

/** Categories that the answer lacks stay stored. Resolves to whether it succeeded. */
export function fetchGroupCategories(groupId: string, needLoading: boolean) {
  const askedAt = order.ask();
  return (needLoading ? underOverlay : fetchQuietly)(
    () => chatApi.fetchEventCategories({ group_id: groupId }),
    ({ categories }) =>
      getChatStore2().createOrUpdateCategories(categories.filter(({ id }) => order.accept(id, askedAt))),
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

export function createCategory(request: CategoryFields & { group_id: string }) {
  const { group_id, title } = request;
  const readStored = () => database.query(categorySchema, eq(categorySchema.group_id, group_id)).fetch();
  const create = () =>
    createOnce({
      what: `category in ${group_id}: ${title}`,
      readKnown: async () => (await readStored()).map(({ id }) => id),
      create: () => chatApi.createCategory(request),
      async find(isNew) {
        const { categories } = await chatApi.fetchEventCategories({ group_id });
        return categories.find(category => isNew(category) && category.title?.trim() === title.trim());
      },
    });
  return underOverlay(create, storeWritten, showFormError);
}

export const updateCategory = (request: CategoryFields & { id: string }) =>
  underOverlay(() => chatApi.updateCategory(request), storeWritten, showFormError);

/** Also deletes the category's posts. */
export const deleteCategory = ({ id }: { id: string }) =>
  underOverlay(
    () => unlessGone(chatApi.deleteCategory({ id })),
    () => {
      order.noteChange(id);
      return getChatStore2().deleteCategories([id]);
    },
    showFormError,
  );
