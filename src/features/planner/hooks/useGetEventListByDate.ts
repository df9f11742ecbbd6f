/*
 * Gives components `fetchEventListByDate` through a hook that holds no state.
 */
import { fetchEventListByDate } from '../data/syncRange';

export const useGetEventListByDate = () => ({ fetchEventListByDate });
