import { createJSONStorage, persist } from 'zustand/middleware';
import { createStore } from 'zustand/vanilla';
import type { PlannerPrioritiesAnswer, PlannerStatus } from '@/core/network/answers/planner';
import { openKeyValueStore } from '@/core/platform/keyValue';
import { onLocalDataCleared } from '@/core/storage/personal';
import { AnswerOrder } from '@/core/utils/answerOrder';
import { withDefaults } from '@/core/utils/objects';

export interface PlannerSettings {
  id: string;
  is_show_holidays: boolean;
  holidays_of_countries: Record<string, boolean>;
  holiday_country_codes?: { country_code: string; holiday_code: string }[];
  is_show_current_location_weather?: boolean;
  is_show_google_calendar?: boolean;
  google_linked_accounts?: unknown[];
  scopes?: string[];
  client_web_id?: string;
}

interface PlannerState {
  /** The signed-in person's own task statuses. */
  statuses: PlannerStatus[];
  vereriziSetting: PlannerSettings;
  /** The day that the planner shows. A date comes back as its ISO text after a restart. */
  dateSelected: Date | string;
  /** The person's priority levels, and the colours that they can have. */
  priorities: Partial<PlannerPrioritiesAnswer>;
}

interface PlannerActions {
  reset(): void;
  updateStatuses(statuses: PlannerStatus[]): void;
  addStatus(status: PlannerStatus): void;
  updateStatus(status: PlannerStatus): void;
  deleteStatus(status: { id: string | number }): void;
  insertVereriziSetting(settings: PlannerSettings): void;
  setDateSelected(date: Date | string): void;
  setPriorityList(priorities: PlannerPrioritiesAnswer): void;
}

/** Until the server has told them. */
export const firstSettings: PlannerSettings = { holidays_of_countries: {}, id: '', is_show_holidays: false };

const initialState = (): PlannerState => ({
  statuses: [],
  vereriziSetting: firstSettings,
  dateSelected: new Date(),
  priorities: {},
});

const hasId = (status: PlannerStatus, id: string | number) => String(status.id) === String(id);

/** The new status goes before the last two, and the last one's position moves behind the new one's. */
function withStatus(statuses: readonly PlannerStatus[], added: PlannerStatus) {
  const all = [...statuses];
  all.splice(Math.max(all.length - 2, 0), 0, added);
  return [...all.slice(0, -1), { ...all.at(-1)!, position: (added.position ?? 0) + 1 }];
}

const saved = openKeyValueStore('Vererizi-Store');

function save(name: string, text: string) {
  try {
    saved.set(name, text);
  } catch (error) {
    // A browser's storage can be full. The state in memory stays valid, and the next change saves again.
    console.warn('CheckStore: the planner store could not be saved', error);
  }
}

/** What the planner wants at once when it opens. Its items are in the database. */
export const vereriziStore = createStore<PlannerState & PlannerActions>()(
  persist(
    (set, get) => ({
      ...initialState(),
      reset: () => set(initialState()),
      updateStatuses: statuses => set({ statuses }),
      addStatus: status => set({ statuses: withStatus(get().statuses, status) }),
      updateStatus: status => set({ statuses: get().statuses.map(own => (hasId(own, status.id) ? status : own)) }),
      deleteStatus: ({ id }) => set({ statuses: get().statuses.filter(own => !hasId(own, id)) }),
      insertVereriziSetting: settings => set({ vereriziSetting: settings }),
      setDateSelected: dateSelected => set({ dateSelected }),
      setPriorityList: priorities => set({ priorities }),
    }),
    {
      name: 'vererizi-storage',
      storage: createJSONStorage(() => ({
        getItem: name => saved.get(name) ?? null,
        setItem: save,
        removeItem: saved.delete,
      })),
      merge: withDefaults,
    },
  ),
);

/** The store's state and actions, for code outside components. */
export const getVereriziStore = vereriziStore.getState;

const statusOrder = new AnswerOrder();
const OWN_LIST = 'own';

/** The person's own list comes by itself and with the items of a range sync. The one that was asked for last stays. */
export function takeStatuses(statuses: PlannerStatus[], askedAt: number) {
  if (statusOrder.accept(OWN_LIST, askedAt)) getVereriziStore().updateStatuses(statuses);
}

/** Call it when the person has changed the list: whatever is still under way may be without that. */
export const noteStatusChange = () => statusOrder.noteChange(OWN_LIST);

export const selectStatuses = (state: PlannerState) => state.statuses;
export const vereriziSetting = (state: PlannerState) => state.vereriziSetting;
/** Before the first answer there are none. */
const NONE: never[] = [];
export const selectEventPriorities = (state: PlannerState) => state.priorities.event_priorities ?? NONE;
export const selectEventColors = (state: PlannerState) => state.priorities.colors ?? NONE;

/** Deletes the saved copy. What is in memory stays, and is saved again with the next change. */
export function clearVereriziStore() {
  for (const key of saved.keys()) saved.delete(key);
}

onLocalDataCleared(() => getVereriziStore().reset());
