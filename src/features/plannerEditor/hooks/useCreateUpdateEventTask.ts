import { asFailure } from '@/core/network/failure';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { getUid } from '@/core/storage/signInKeys';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { createOrKeepItem, requestCreateOrUpdateEvent } from '@/features/planner/data/saveItem';
import type { PlannerForm } from '@/features/planner/functions/saveRequest';

/**
 * Saves what the editor holds: on the server, or on the device if the item is new and there is no network. Resolves to
 * whether it did.
 */
export function useCreateUpdateEventTask() {
  const { profile } = useProfile(undefined, false);

  async function createUpdateEventTask(
    request: PlannerForm,
    attachments: readonly UploadFile[],
    images: readonly UploadFile[],
    isUpdate: boolean,
    editedItem?: { id: string } | null,
    needGoToTaskDay?: boolean,
    keptAs?: string,
  ): Promise<boolean> {
    if (isUpdate)
      return requestCreateOrUpdateEvent(request, attachments, images, true, true, editedItem, needGoToTaskDay);
    const creator = profile?.user ?? { id: getUid() ?? '' };
    try {
      await createOrKeepItem(request, attachments, images, creator, needGoToTaskDay, keptAs);
      return true;
    } catch (error) {
      showFormError(asFailure(error).message);
      return false;
    }
  }
  return { createUpdateEventTask };
}
