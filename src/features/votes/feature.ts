import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const votesFeature = {
  memberScreens: {
    [ScreenConstant.VOTE_LIST_SCREEN]: async () => (await import('./screens/VoteListScreen')).VoteListScreen,
    [ScreenConstant.VOTE_DETAIL_SCREEN]: async () => (await import('./screens/VoteDetailScreen')).VoteDetailScreen,
    [ScreenConstant.VOTER_LIST_SCREEN]: async () => (await import('./screens/VoterListScreen')).VoterListScreen,
    [ScreenConstant.CREATE_VOTE_SCREEN]: async () => (await import('./screens/CreateVoteScreen')).CreateVoteScreen,
    [ScreenConstant.VIEW_VOTING_ACTIVITY_SCREEN]: async () =>
      (await import('./screens/ViewVotingActivityScreen')).ViewVotingActivityScreen,
  },
} satisfies Feature;
