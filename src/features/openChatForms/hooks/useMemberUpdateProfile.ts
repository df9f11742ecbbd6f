import { chatApi } from '@/core/network/services/registry';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';

/** Changes the profile under which the person takes part in a room. Resolves to whether it did; a failure is shown. */
const updateMemberProfile = ({ group_id, profile_id }: { group_id: string; profile_id: string }) =>
  underOverlay(
    () => chatApi.updateMemberProfile({ group_id, profile_id }),
    ({ member }) => getChatStore2().createOrUpdateMember([{ ...member, group_id }]),
  );

export const useMemberUpdateProfile = () => ({ updateMemberProfile });
