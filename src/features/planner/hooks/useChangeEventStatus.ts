/*
 * Gives components `changeEventStatus` through a hook that holds no state.
 */
import { changeEventStatus } from '../data/changeItem';

export const useChangeEventStatus = () => ({ changeEventStatus });
