/*
 * Gives components `eventWatcherAction` through a hook that holds no state.
 */
import { eventWatcherAction } from '../data/changeItem';

export const useEventWatcherAction = () => ({ eventWatcherAction });
