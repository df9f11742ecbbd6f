import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { ResponseCode } from '@/core/network/envelope';
import { asFailure, isGone } from '@/core/network/failure';
import { chatApi } from '@/core/network/services/registry';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { myEmitter } from '@/core/utils/emitter';
import { OPEN_CHAT_GONE } from '@/features/chat/constants/openChatGone';
import { requestGroup } from '@/features/chat/data/groups/groupAnswers';
import { navigateToChat } from '@/features/chat/data/opening/openChat';

/**
 * Joins an open chat under one of the person's profiles, and opens it. `password` is the MD5 digest. With
 * `asksForPassword`, a room that needs one leads to the password screen instead of an error.
 */
export function joinOpenChat(
  groupId: string,
  profileId: string,
  password: string | undefined,
  asksForPassword: boolean,
) {
  // The row may be stored as hidden, from the look at the room's overview.
  const join = async () => ({
    ...(await chatApi.joinOpenChat({ group_id: groupId, profile_id: profileId, password })),
    is_hidden: false,
  });

  async function joinOrAskForPassword(isWanted: () => boolean) {
    try {
      return await requestGroup(join);
    } catch (error) {
      if (isGone(error)) myEmitter.emit(OPEN_CHAT_GONE, { groupId });
      if (!asksForPassword || asFailure(error).code !== ResponseCode.PRECONDITION_FAILED) throw error;
      if (isWanted()) navigate(ScreenConstant.CONFIRM_PASSWORD_OPEN_GROUP_SCREEN, { groupId, menu: profileId });
      return undefined;
    }
  }

  return underOverlay(joinOrAskForPassword, group => group && navigateToChat({ groupId }));
}
