import { rejectRequestAddFriend } from '../data/friendSteps';

export const useRejectRequestAddFriend = () => ({ rejectRequestAddFriend });
