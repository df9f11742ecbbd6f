import { reopenTaskEventStatus } from '../data/changeItem';

export const useReopenTaskEventStatus = () => ({ reopenTaskEventStatus });
