import { updateEventTime } from '@/features/planner/data/changeItem';

/** Saves a task's start times and reminder, under the loading overlay. */
export const useEventTimeUpdate = () => ({ updateEventTime });
