import { chatApi } from '@/core/network/services/registry';
import { underOverlay } from '@/core/utils/actions/underOverlay';

/** Changes nothing locally: the server announces the group's new status. */
async function reopenGroup(group_id: string): Promise<void> {
  await underOverlay(() => chatApi.reopenGroup({ group_id }));
}

export const useReopenGroup = () => ({ reopenGroup });
