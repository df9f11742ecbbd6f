import { asFailure } from '@/core/network/failure';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { getUid } from '@/core/storage/signInKeys';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { createOrKeepItem, requestCreateOrUpdateEvent } from '@/features/planner/data/saveItem';
import type { PlannerForm } from '@/features/planner/functions/saveRequest';

/** Saves what the editor holds: on the server, or on the device if the item is new and there is no network. */
export function useCreateUpdateEventTask() {
  const { profile } = useProfile(undefined, false);

  async function createUpdateEventTask(
    request: PlannerForm,
    attachments: readonly UploadFile[],
    images: readonly UploadFile[],
    isUpdate: boolean,
    editedItem?: { id: string } | null,
    needGoToTaskDay?: boolean,
  ): Promise<void> {
    if (isUpdate) {
      await requestCreateOrUpdateEvent(request, attachments, images, true, true, editedItem, needGoToTaskDay);
      return;
    }
    const creator = profile?.user ?? { id: getUid() ?? '' };
    await createOrKeepItem(request, attachments, images, creator, needGoToTaskDay).catch((error: unknown) =>
      showFormError(asFailure(error).message),
    );
  }
  return { createUpdateEventTask };
}
