/*
 * Requests the chat in which a customer writes to a business, and then opens it. The request is
 * built from the link's data and the stored business card, and the id of the group that comes back
 * leads to the chat. A refused request is told apart by its code, which decides between the
 * folder, a screen for expired folders and an error message.
 */
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { navigate, onGotoMain } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { ResponseCode } from '@/core/network/envelope';
import { asFailure, isGone } from '@/core/network/failure';
import { chatApi } from '@/core/network/services/registry';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { showFormError } from '@/core/utils/actions/underOverlay';
import type { PathData } from '@/core/utils/appLinks/pathData';
import { encodeMd5 } from '@/core/utils/passwordHash';
import { getBusinessCardStore } from '@/features/businessCards/data/businessCardStore';
import { GroupType } from '@/features/chat/constants/groupTypes';
import { requestGroup } from '@/features/chat/data/groups/groupAnswers';
import { navigateToChat } from '@/features/chat/data/opening/openChat';

/** Opens the chat in which a business answers its customers, and begins it when there is none. A guest signs in first. */
export const openCustomerChat = (folderId: string, data: PathData['data']) =>
  isLoggedApp() ? open(folderId, data) : requireLoginAndRun(() => open(folderId, data), true);

async function open(folderId: string, { business_card_id, type }: PathData['data']) {
  // The card only lends its name and picture. If it is missing or either field is empty, `||`
  // turns that into undefined and the chat is still requested.
  const card = getBusinessCardStore().getCardItem(business_card_id);
  try {
    const group = await requestGroup(() =>
      chatApi.createGroup({
        group_type: GroupType.SUPPORT_FOLDER,
        parent_id: folderId,
        members: [],
        name: card?.company_name || undefined,
        avatar: card?.avatar || undefined,
        info: { type, business_card_id },
        settings: { password: business_card_id ? encodeMd5(business_card_id) : undefined },
      }),
    );
    // Without a group there is no id to open, so this ends silently.
    if (!group) return;
    // Awaited inside the `try`, so a failure while opening also reaches the `catch`.
    await navigateToChat({ groupId: group.id, needFetchGroupDetail: false, ignoreLastUpdate: true });
  } catch (error) {
    // Whoever answers these customers has no chat to begin: theirs are in the folder.
    const { code, message } = asFailure(error);
    if (code === ResponseCode.ERROR_CREATE_SUPPORT_FOLDER_CUSTOMER)
      onGotoMain({ screen: ScreenConstant.CHAT_TAB_SCREEN, params: { folderId } });
    else if (code === ResponseCode.ERROR_CREATE_SUPPORT_FOLDER_EXPIRED || isGone(error))
      navigate(ScreenConstant.CUSTOMER_GROUP_FOLDER_EXPIRED_SCREEN);
    else showFormError(message);
  }
}
