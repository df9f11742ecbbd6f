import { resendQuietly } from '@/core/network/jobs/resendQuietly';
import { latest } from '@/core/utils/generation';

interface Item {
  id: string;
}

interface ItemRequest {
  attachment_files?: unknown;
  images?: unknown;
}

export interface OfflinePlanner<Request extends ItemRequest> {
  findAllTasksParentOfflineInDb(): Promise<Item[]>;
  getRequestFromTaskModel(items: Item[]): Request[];
  /** Resolves to false when it failed. */
  requestCreateOrUpdateEvent(
    request: Request,
    attachmentFiles: unknown,
    images: unknown,
    isUpdate: boolean,
    showsLoading: boolean,
  ): Promise<boolean>;
  /** The item's own row and its children's. */
  findAllTasksAndChildOfflineInDb(id: string): Promise<{ id?: string | null }[]>;
  deleteCalendarTasks(ids: string[]): Promise<boolean>;
}

/** Items that the server has but whose local rows could not be deleted. They must not be created a second time. */
const sentTaskIds = new Set<string>();

/**
 * Not registered yet, because the app can't create planner items. Once it can, import the five functions in place of the
 * parameter and add this to `resends` in `feature.ts` as `HANDLE_SEND_FAILED_TASK_EVENT`.
 */
export async function sendFailTaskEventVererizi<Request extends ItemRequest>(planner: OfflinePlanner<Request>) {
  const isWanted = latest();

  async function create(item: Item) {
    const [request] = planner.getRequestFromTaskModel([item]);
    if (!request) return false;
    return planner.requestCreateOrUpdateEvent(request, request.attachment_files, request.images, false, false);
  }

  for (const item of await planner.findAllTasksParentOfflineInDb()) {
    if (!isWanted()) return;
    await resendQuietly(async () => {
      if (!sentTaskIds.has(item.id) && !(await create(item))) return;
      sentTaskIds.add(item.id);
      if (!isWanted()) return;
      const rows = await planner.findAllTasksAndChildOfflineInDb(item.id);
      const isDeleted = await planner.deleteCalendarTasks(rows.flatMap(({ id }) => id || []));
      if (isDeleted) sentTaskIds.delete(item.id);
    });
  }
}
