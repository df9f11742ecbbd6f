import type { PlannerPriority } from '@/core/network/answers/planner';
import { vereriziApi } from '@/core/network/services/registry';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';
import { getVereriziStore, selectEventColors } from '@/features/planner/data/vereriziStore';

/** Saves the colours of the levels. The screen closes either way, so a lost connection must be told as well. */
export async function updateEventPriorities(request: { priorities: readonly PlannerPriority[] }): Promise<void> {
  const store = getVereriziStore();
  await underOverlay(
    () => vereriziApi.updateEventPriorities(request),
    ({ event_priorities }) => store.setPriorityList({ colors: selectEventColors(store), event_priorities }),
    showFormError,
  );
}
