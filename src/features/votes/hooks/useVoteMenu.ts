/*
 * Builds the menu of one vote and carries out the entry that is chosen. The hooks run at render,
 * and the function they leave behind works out, each time it is called, what this person may do,
 * hands that to `getVoteAction` for the entries, and looks up the chosen entry's id in `actions`.
 * Pinning and deleting end with `refreshVotes`, while copying and editing only open the form.
 */
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { Vote } from '@/core/network/answers/votes';
import { isMe } from '@/core/storage/signInKeys';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openActionSheet, openModal } from '@/core/ui/modals/modalRegistry';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useMayPin } from '@/features/chat/hooks/useMembers';
import { PollActionType, PollStatus } from '@/features/messages/constants/poll';
import { getMenuEntries } from '@/features/posts/components/menuEntries';
import { useDeleteEvent } from '@/features/posts/hooks/useEventOperations';
import { ReportType } from '@/features/support/constants/reportType';
import { VoteActionType } from '../constants/voteTypes';
import { refreshVotes } from '../data/changeVotes';
import { getVoteAction } from '../functions/voteTexts';
import { useUpdateVote } from './useVoteOperations';

/** Returns a function that opens the vote's menu. */
export function useVoteMenu({ id, creator, is_pinned, poll_status, total_voters }: Vote, groupId: string) {
  const theme = useTheme();
  const mayPin = useMayPin(groupId);
  const { updateVote } = useUpdateVote();
  const { deleteEvent } = useDeleteEvent();
  // The action type is part of the key, so copying and editing the same vote give two different
  // keys.
  const openEditor = (actionType: PollActionType) =>
    navigate(ScreenConstant.CREATE_VOTE_SCREEN, { voteId: id, groupId, actionType, key: `${actionType} ${id}` });

  const actions: Record<VoteActionType, () => unknown> = {
    // Sends the opposite of the state at the last render. The refresh is skipped if the update
    // rejects.
    [VoteActionType.PIN]: () => updateVote({ event_id: id, is_pinned: !is_pinned }).then(refreshVotes),
    [VoteActionType.COPY]: () => openEditor(PollActionType.COPY),
    [VoteActionType.EDIT]: () => openEditor(PollActionType.UPDATE),
    [VoteActionType.REPORT]: () =>
      openModal(ModalName.REPORT, { reportId: id, reportType: ReportType.EVENT_CHAT_REPORT }),
    [VoteActionType.DELETE]: () => deleteEvent({ id, groupId }).then(refreshVotes),
  };

  return () => {
    const isCreator = isMe(creator?.id);
    // `canEdit` holds only for the creator, and only while nobody has voted: a `total_voters` of 0
    // or a missing one counts as nobody.
    const facts = {
      isCreator,
      isPinned: !!is_pinned,
      isClosed: poll_status === PollStatus.CLOSED,
      canEdit: isCreator && !total_voters,
      mayPin,
    };
    openActionSheet({
      title: ' ',
      datas: getMenuEntries(getVoteAction(facts, theme)),
      // Without an entry nothing is done.
      onPress: entry => entry && actions[entry.id](),
    });
  };
}
