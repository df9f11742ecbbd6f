import { createJSONStorage, persist } from 'zustand/middleware';
import { createStore } from 'zustand/vanilla';
import type { PlannerPrioritiesAnswer } from '@/core/network/answers/planner';
import { openKeyValueStore } from '@/core/platform/keyValue';
import { onLocalDataCleared } from '@/core/storage/clearData';

interface PlannerState {
  /** The person's priority levels, and the colours that they can have. */
  priorities: Partial<PlannerPrioritiesAnswer>;
}

const initialState: PlannerState = { priorities: {} };

const saved = openKeyValueStore('Vererizi-Store');

/** What the planner wants at once when it opens. Its items are in the database. */
export const vereriziStore = createStore<PlannerState>()(
  persist(() => initialState, {
    name: 'vererizi-storage',
    storage: createJSONStorage(() => ({
      getItem: name => saved.get(name) ?? null,
      setItem: saved.set,
      removeItem: saved.delete,
    })),
  }),
);

export const setPriorityList = (priorities: PlannerPrioritiesAnswer) => vereriziStore.setState({ priorities });
export const resetVereriziStore = () => vereriziStore.setState(initialState);

onLocalDataCleared(resetVereriziStore);
