import type { Translate } from '@/core/i18n/i18n';
import type { PlannerPriority } from '@/core/network/answers/planner';
import { EventPriority } from '@/core/storage/tables/taskValues';

const BUILT_IN = new Map<unknown, { color: string; backgroundColor: string }>([
  [EventPriority.S, { color: '#D20100', backgroundColor: '#F9D5D4' }],
  [EventPriority.A, { color: '#FB8500', backgroundColor: '#FEE7CC' }],
  [EventPriority.B, { color: '#AA47BE', backgroundColor: '#EED9F2' }],
  [EventPriority.C, { color: '#00447E', backgroundColor: '#ABC2D0' }],
  [EventPriority.D, { color: '#0095FF', backgroundColor: '#CEEBFE' }],
  [EventPriority.E, { color: '#00A379', backgroundColor: '#CCEBE3' }],
]);

/** How a priority letter is shown: in the person's own colours, else in the built-in ones. Null for an unknown letter. */
export function describePriority(
  letter: string | null | undefined,
  levels: readonly PlannerPriority[] | undefined,
  t: Translate,
) {
  const builtIn = BUILT_IN.get(letter);
  if (!builtIn) return null;
  const own = levels?.find(({ level }) => level === letter);
  return {
    id: own?.id,
    priority: own?.level,
    description: t(`title_vererizi_event_priority_${letter}_description`),
    color: own?.color || builtIn.color,
    backgroundColor: own?.background_color || builtIn.backgroundColor,
  };
}
