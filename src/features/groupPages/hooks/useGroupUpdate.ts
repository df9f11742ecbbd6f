import type { GroupRecord } from '@/core/network/answers/groups';
import type { GroupUpdate } from '@/core/network/services/chat';
import { chatApi } from '@/core/network/services/registry';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { requestGroup } from '@/features/chat/data/groups/groupAnswers';
import { uploadPicture } from '../data/uploadPicture';

export interface GroupUpdateRequest extends GroupUpdate {
  /** Picked pictures. They are uploaded first, and their addresses are sent as `avatar` and `cover`. */
  avatarLocal?: UploadFile | null;
  coverLocal?: UploadFile | null;
}

/** Resolves to the updated group, or to undefined after a failure, which it shows. */
async function updateGroup({ avatarLocal, coverLocal, ...request }: GroupUpdateRequest) {
  let group: GroupRecord | undefined;
  await underOverlay(async isWanted => {
    if (avatarLocal) request.avatar = await uploadPicture(avatarLocal);
    if (coverLocal && isWanted()) request.cover = await uploadPicture({ ...coverLocal, cropUri: undefined });
    if (isWanted()) group = await requestGroup(() => chatApi.updateGroup(request));
  });
  return group;
}

/** The one way to change a group's own fields. */
export const useGroupUpdate = () => ({ updateGroup });
