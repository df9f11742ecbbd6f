import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { DividerType } from '@/core/ui/buttons/buttonTypes';
import { Invitation } from '@/core/ui/empty/Invitation';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyList } from '@/core/ui/lists/MyList';
import { NotLoaded } from '@/core/ui/lists/NotLoaded';
import { useNews } from '@/core/ui/useNews';
import { EmitEventConstant } from '@/core/utils/emitter';
import { useEventCount } from '@/core/utils/hooks/useEmitter';
import { MessageType } from '@/features/chat/constants/messageTypes';
import { useMembers } from '@/features/chat/hooks/useMembers';
import { useMessageNews } from '@/features/chat/hooks/useMessageNews';
import { useFetchVoteList } from '../hooks/useFetchVotes';
import { useVoteEnds } from '../hooks/useVoteEnds';
import { BallotPicture } from './BallotPicture';
import { VoteComponent } from './VoteComponent';

const Gap = () => <MyDivider type={DividerType.md} />;

/** A group's votes, as the server lists them. */
export function VoteListComponent({ groupId }: { groupId: string }) {
  const { t } = useTranslation();
  const members = useMembers(groupId);
  const { volteList, hasFailed, fetchVoteList, followVotes } = useFetchVoteList(groupId);
  const [messages, ends] = [useMessageNews(groupId, MessageType.POLL), useVoteEnds(volteList)];
  useNews([messages, ends, useEventCount(EmitEventConstant.REFRESH_VOTE)], followVotes);

  if (!volteList) return <NotLoaded hasFailed={hasFailed} onRetry={fetchVoteList} />;
  return (
    <MyList
      data={volteList}
      keyExtractor={({ id }) => id}
      ItemSeparatorComponent={Gap}
      refreshing={false}
      onRefresh={() => void fetchVoteList()}
      renderItem={({ item }) => <VoteComponent vote={item} groupId={groupId} members={members} />}
      empty={
        <Invitation
          text={t('title_vote_empty_suggestion')}
          button={t('btn_create_vote')}
          onPress={() => navigate(ScreenConstant.CREATE_VOTE_SCREEN, { groupId })}
        >
          <BallotPicture />
        </Invitation>
      }
    />
  );
}
