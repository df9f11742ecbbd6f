/*
 * Offers updateEventPriorities in the form of a hook, without adding state.
 */
import { updateEventPriorities } from '../data/updateEventPriorities';

export const useUpdateEventPriorities = () => ({ updateEventPriorities });
