/*
 * Shows one vote with its likes and comments and keeps it up to date in two ways. What the person
 * does here, such as a like or a comment, ends in `refresh`, which fetches with the loading
 * overlay and shows an unexpected failure. News from elsewhere goes through `useNews` to
 * `followVote`, which takes over the new answer quietly. Both write to the same answer in
 * `useFetchVoteDetail`, so the vote, its likes and its comments change together.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { chatApi } from '@/core/network/services/registry';
import { DividerType } from '@/core/ui/buttons/buttonTypes';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyKeyboardAvoidingView } from '@/core/ui/layout/formBodies';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { NotLoaded } from '@/core/ui/lists/NotLoaded';
import { useNews } from '@/core/ui/useNews';
import { EmitEventConstant } from '@/core/utils/emitter';
import { useEventCount } from '@/core/utils/hooks/useEmitter';
import { ChatPage } from '@/features/chat/components/ChatPage';
import { MessageType } from '@/features/chat/constants/messageTypes';
import { useMembers } from '@/features/chat/hooks/useMembers';
import { useMessageNews } from '@/features/chat/hooks/useMessageNews';
import { CommentInputComponent } from '@/features/posts/components/CommentInputComponent';
import { CommentListComponent } from '@/features/posts/components/CommentListComponent';
import { LikeRow } from '@/features/posts/components/LikeRow';
import { useCommentThread } from '@/features/posts/hooks/useCommentThread';
import { useToggleLike } from '@/features/posts/hooks/useEventOperations';
import { VoteComponent } from '../components/VoteComponent';
import { useFetchVoteDetail } from '../hooks/useFetchVotes';
import { useVoteEnds } from '../hooks/useVoteEnds';

interface VoteDetailParams {
  voteId: string;
  groupId: string;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.VOTE_DETAIL_SCREEN]: VoteDetailParams;
  }
}

/** Votes are not stored, so the page fetches its vote again after every change, its own or somebody else’s. */
function VoteDetail({ voteId, groupId }: VoteDetailParams) {
  const members = useMembers(groupId);
  const { voteDetail: vote, hasFailed, fetchVoteDetail, followVote } = useFetchVoteDetail(voteId);
  // Needs no `catch`, as `fetchAgain` turns a rejected request into a failure in the state.
  const refresh = () => void fetchVoteDetail();
  const { barRef, onReply, onCommentPress } = useCommentThread(voteId, {
    groupId,
    comments: vote?.comments,
    // Asks the server directly, so this answer doesn't enter the page's state or overtake a
    // running fetch.
    fetch: async () => (await chatApi.fetchVoteDetail({ event_id: voteId })).event,
    onSent: refresh,
  });
  const toggleLike = useToggleLike();
  // `useVoteEnds` takes a list, and undefined until the vote is there.
  const [messages, end] = [useMessageNews(groupId, MessageType.POLL, voteId), useVoteEnds(vote && [vote])];
  useNews([messages, end, useEventCount(EmitEventConstant.REFRESH_VOTE)], followVote);

  // After a first answer a failed fetch leaves the vote on the page, so this shows only before
  // one.
  if (!vote) return <NotLoaded hasFailed={hasFailed} onRetry={refresh} />;
  return (
    <MyKeyboardAvoidingView
      bottomComponent={
        <CommentInputComponent ref={barRef} eventId={voteId} groupId={groupId} onCommentPress={onCommentPress} />
      }
    >
      <VoteComponent isDetail vote={vote} groupId={groupId} members={members} />
      <MyDivider type={DividerType.md} />
      <LikeRow event={vote} groupId={groupId} onLikePress={() => void toggleLike(vote).then(refresh)} />
      <CommentListComponent groupId={groupId} event={vote} onReply={onReply} onRefresh={refresh} onEditEnd={refresh} />
    </MyKeyboardAvoidingView>
  );
}

/**
 * The title and the frame stay even without parameters. The key gives another vote a fresh page,
 * without the answer of the one before.
 */
export function VoteDetailScreen() {
  const { t } = useTranslation();
  const params = useRouteParams(ScreenConstant.VOTE_DETAIL_SCREEN, 'voteId', 'groupId');
  return (
    <ChatPage groupId={params?.groupId}>
      <TitledScreen title={t('title_vote_detail')}>
        {params && <VoteDetail key={params.voteId} {...params} />}
      </TitledScreen>
    </ChatPage>
  );
}
