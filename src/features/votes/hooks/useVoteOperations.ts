/*
 * Wraps the functions of `changeVotes` in hooks that hold no state of their own.
 */
import { addVoteOption, createVote, updateVote, voting } from '../data/changeVotes';

export const useVoting = () => ({ voting });
export const useAddVoteOption = () => ({ addVoteOption });
export const useCreateVote = () => ({ createVote });
export const useUpdateVote = () => ({ updateVote });
