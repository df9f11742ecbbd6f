import type { GroupRecord } from '@/core/network/answers/groups';
import { asFailure } from '@/core/network/failure';
import { chatSocket } from '@/core/network/services/registry';
import { hideLoading, showLoading } from '@/core/utils/feedback';
import { requestGroup } from '../groups/groupAnswers';
import { navigateToChat } from './openChat';

/** Requests a chat, which the server creates if needed, and opens it. */
async function openAnsweredChat(ask: () => Promise<GroupRecord>, params?: object) {
  showLoading();
  try {
    const group = await requestGroup(ask);
    if (!group) return;
    await navigateToChat({ groupId: group.id, needFetchGroupDetail: false, ...params });
  } catch (error) {
    console.debug('CheckChat: a support chat could not be opened', asFailure(error).reason);
  } finally {
    hideLoading();
  }
}

/** The chat with a business; `product` is what the person asks about. */
export const createAndNavigateToChatSupport = (businessId: string, product?: unknown) =>
  openAnsweredChat(() => chatSocket.createGroupSupport({ business_id: businessId }), { product });

/** The chat with the app's support. */
export const createAndNavigateToAppSupport = () => openAnsweredChat(chatSocket.requestAppChatSupport);
