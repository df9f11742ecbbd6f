import type { CategoryRecord } from '@/core/network/answers/posts';
import type { CategoryFields } from '@/core/network/services/postRequests';
import { chatApi } from '@/core/network/services/registry';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';
import { AnswerOrder } from '@/core/utils/answerOrder';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';
import { fetchQuietly } from './fetchQuietly';

/** Keeps a slow list from undoing a renaming or a deletion. */
const order = new AnswerOrder();

/** Categories that the answer lacks stay stored. */
export async function fetchGroupCategories(groupId: string, needLoading: boolean) {
  const askedAt = order.ask();
  await (needLoading ? underOverlay : fetchQuietly)(
    () => chatApi.fetchEventCategories({ group_id: groupId }),
    ({ categories }) =>
      getChatStore2().createOrUpdateCategories(categories.filter(({ id }) => order.accept(id, askedAt))),
  );
}

function storeWritten(category: CategoryRecord) {
  order.noteChange(category.id);
  return getChatStore2().createOrUpdateCategories([category]);
}

export const createCategory = (request: CategoryFields & { group_id: string }) =>
  underOverlay(() => chatApi.createCategory(request), storeWritten, showFormError);

export const updateCategory = (request: CategoryFields & { id: string }) =>
  underOverlay(() => chatApi.updateCategory(request), storeWritten, showFormError);

/** Also deletes the category's posts. */
export const deleteCategory = ({ id }: { id: string }) =>
  underOverlay(
    () => chatApi.deleteCategory({ id }),
    () => {
      order.noteChange(id);
      return getChatStore2().deleteCategories([id]);
    },
  );
