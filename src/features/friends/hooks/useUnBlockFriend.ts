import { unBlockFriend } from '../data/friendSteps';

export const useUnBlockFriend = () => ({ unBlockFriend });
