import { asFailure } from '@/core/network/failure';
import { chatApi } from '@/core/network/services/registry';
import { hideLoading, showError } from '@/core/utils/feedback';
import { requestGroup } from '@/features/chat/data/groups/groupAnswers';
import { isPersonGroup } from '@/features/chat/functions/groupKind';

const NOT_FOUND = 404;

async function fetchGroupDetail(groupId: string): Promise<void> {
  try {
    await requestGroup(() => chatApi.fetchGroupDetail({ group_id: groupId }));
  } catch (error) {
    const { code, message } = asFailure(error);
    // A personal chat doesn't exist on the server before its first message.
    if (code !== NOT_FOUND || !isPersonGroup(groupId)) showError(message);
  } finally {
    hideLoading();
  }
}

/** Fetches and stores a group. Unlike the chat core's `fetchGroupDetail`, it shows a failure. */
export const useFetchGroupDetail = () => ({ fetchGroupDetail });
