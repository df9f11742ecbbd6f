/*
 * Hands components a shared function, which stays the same between renders.
 */
import { acceptRequestAddFriend } from '../data/friendSteps';

export const useAcceptRequestAddFriend = () => ({ acceptRequestAddFriend });
