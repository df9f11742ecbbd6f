import type { PlannerPriority } from '@/core/network/answers/planner';
import { vereriziApi } from '@/core/network/services/registry';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { getVereriziStore } from '@/features/planner/data/vereriziStore';

/**
 * Saves the colours of the levels that the person has changed. The request holds all levels, so the others go as they are
 * by now. The screen closes either way, so a lost connection must be told as well.
 */
export async function updateEventPriorities({ priorities }: { priorities: readonly PlannerPriority[] }): Promise<void> {
  const changed = new Map(priorities.map(level => [level.id, level]));
  function recolor(level: PlannerPriority): PlannerPriority {
    const { color, background_color } = changed.get(level.id) ?? level;
    return { ...level, color, background_color };
  }
  await underOverlay(
    async () => {
      const { colors, event_priorities } = await vereriziApi.fetchVereriziPriorityList();
      const saved = await vereriziApi.updateEventPriorities({ priorities: event_priorities.map(recolor) });
      return { colors, event_priorities: saved.event_priorities };
    },
    priorityList => getVereriziStore().setPriorityList(priorityList),
  );
}
