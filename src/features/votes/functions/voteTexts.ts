import i18n from '@/core/i18n/i18n';
import type { Theme } from '@/core/ui/theme/theme';
import { VoteActionType, VoteTabType } from '../constants/voteTypes';

export const getVoteType = (isMultiple?: boolean | null) =>
  i18n.t(isMultiple ? 'title_multi_voted' : 'title_single_voted');

export const getVoteTabData = () => [
  { type: VoteTabType.VOTED, name: i18n.t('title_voting_activity_voted') },
  { type: VoteTabType.MEMBER, name: i18n.t('title_voting_activity_member') },
  { type: VoteTabType.UN_VOTED, name: i18n.t('title_voting_activity_unvoted') },
];

interface VoteFacts {
  isCreator: boolean;
  isPinned: boolean;
  isClosed: boolean;
  canEdit: boolean;
  mayPin: boolean;
}

/** The entries of a vote's menu. */
export function getVoteAction({ isCreator, isPinned, isClosed, canEdit, mayPin }: VoteFacts, theme: Theme) {
  const entries: [VoteActionType, key: string, isOffered: boolean][] = [
    [VoteActionType.PIN, isPinned ? 'title_vote_action_unpin_vote' : 'title_vote_action_pin_vote', mayPin && !isClosed],
    [VoteActionType.COPY, 'title_vote_action_copy_vote', true],
    [VoteActionType.EDIT, 'title_vote_action_edit_vote', canEdit && !isClosed],
    [VoteActionType.REPORT, 'title_vote_action_report_vote', !isCreator],
    [VoteActionType.DELETE, 'title_vote_action_delete_vote', isCreator],
  ];
  return entries
    .filter(([, , isOffered]) => isOffered)
    .map(([id, key]) => ({
      id,
      name: i18n.t(key),
      nameStyle: id === VoteActionType.DELETE ? { color: theme.color.accents.primary } : undefined,
    }));
}
