import type { GroupRecord } from '@/core/network/answers/groups';
import { asFailure } from '@/core/network/failure';
import { chatSocket } from '@/core/network/services/registry';
import { hideLoading, showLoading } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { storeAnsweredGroups } from '../groups/groupAnswers';
import { navigateToChat } from './openChat';

/** Asks for a chat, which the server begins if there is none, and opens it. */
async function openAnsweredChat(ask: () => Promise<unknown>, params?: object) {
  const isWanted = latest();
  showLoading();
  try {
    const group = (await ask()) as GroupRecord;
    if (!isWanted()) return;
    await storeAnsweredGroups([group]);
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

/** The chat with the makers of the app. */
export const createAndNavigateToAppSupport = () => openAnsweredChat(chatSocket.requestAppChatSupport);
