/*
 * Hands components a shared function and keeps no state itself.
 */
import { cancelRequestAddFriend } from '../data/friendSteps';

export const useCancelRequestAddFriend = () => ({ cancelRequestAddFriend });
