/*
 * Gives components `deleteEventTask` through a hook that holds no state.
 */
import { deleteEventTask } from '../data/changeItem';

export const useDeleteEventTask = () => ({ deleteEventTask });
