import Clock from 'lucide-react-native/icons/clock';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { Poll, Vote } from '@/core/network/answers/votes';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMDDYYYYHHmm } from '@/core/utils/dates';
import type { GroupMember } from '@/features/chat/data/members/observePeople';
import { PollStatus } from '@/features/messages/constants/poll';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { CardSurface } from '@/features/posts/components/CardSurface';
import { IconText } from '@/features/posts/components/IconText';
import { MoreButton } from '@/features/posts/components/MoreButton';
import { PinnedAvatar } from '@/features/posts/components/PinnedAvatar';
import { findMemberOf } from '@/features/posts/functions/profileTarget';
import { refreshVotes } from '../data/changeVotes';
import { getStoredSelection } from '../functions/selection';
import { useSelection } from '../hooks/useSelection';
import { useVoteMenu } from '../hooks/useVoteMenu';
import { useVoting } from '../hooks/useVoteOperations';
import { AddOptionButton } from './AddOptionButton';
import { JoinVoteButton } from './JoinVoteButton';
import { PendingOption } from './PendingOption';
import { PollResults } from './PollResults';

interface VoteProps {
  vote: Vote;
  groupId: string;
  /** The group's members, read once for all cards. */
  members: readonly GroupMember[];
  /** The form in which one votes. Otherwise the card only shows the results, and opens the detail. */
  isDetail?: boolean;
}

const isClosedVote = (vote: Vote) => vote.poll_status === PollStatus.CLOSED;

function Heading({ vote, groupId, members, onOpen }: VoteProps & { onOpen?: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const openMenu = useVoteMenu(vote, groupId);
  const isClosed = isClosedVote(vote);
  const creator = findMemberOf(vote.creator?.id, members)?.user ?? vote.creator;
  return (
    <View style={styles.heading}>
      <View style={styles.line}>
        <PinnedAvatar user={creator} size={normalize(38)} isPinned={vote.is_pinned} />
        <View style={globalStyles.fill}>
          <MyTextBoldSm autolink={false} numberOfLines={1}>
            {getUserDisplayName(creator)}
          </MyTextBoldSm>
          <MyTextXsGray>{formatDateMMDDYYYYHHmm(vote.created_at ?? null)}</MyTextXsGray>
        </View>
        <MoreButton onPress={openMenu} />
      </View>
      <View style={styles.line}>
        <IconText
          icon={Clock}
          tint={isClosed ? color.accents.primary : undefined}
          text={t('title_message_vote_finish_time').format(formatDateMMDDYYYYHHmm(vote.close_time ?? null))}
        />
        {onOpen && (
          <MyPrimaryTextButton title={t(isClosed ? 'title_view_again_vote' : 'title_join_vote')} onPress={onOpen} />
        )}
      </View>
    </View>
  );
}

function ListCard(props: VoteProps) {
  const { vote, groupId } = props;
  const open = () => navigate(ScreenConstant.VOTE_DETAIL_SCREEN, { voteId: vote.id, groupId });
  const shared = { groupId, totalVoters: vote.total_voters, isClosed: isClosedVote(vote) };
  const selection = getStoredSelection(vote.polls);
  return (
    <CardSurface style={styles.card} onPress={open}>
      <Heading {...props} onOpen={open} />
      {vote.polls.map(poll => (
        <PollResults key={poll.id} {...shared} poll={poll} selection={selection} />
      ))}
      <JoinVoteButton vote={vote} groupId={groupId} />
    </CardSurface>
  );
}

function DetailCard(props: VoteProps) {
  const { vote, groupId } = props;
  const { t } = useTranslation();
  const { voting } = useVoting();
  const { selection, hasVoted, canVote, toggle } = useSelection(vote.polls);
  const [addingTo, setAddingTo] = useState<string>();
  const isClosed = isClosedVote(vote);
  const shared = { groupId, selection, totalVoters: vote.total_voters, isClosed };
  const isAdding = vote.polls.some(({ id }) => id === addingTo);

  const tick = (poll: Poll, optionId: string) => {
    toggle(poll, optionId);
    setAddingTo(undefined);
  };
  const addition = (poll: Poll) => {
    if (isClosed || !poll.settings?.allow_others_to_add_choices) return null;
    if (!isAdding) return <AddOptionButton onPress={() => setAddingTo(poll.id)} />;
    return (
      addingTo === poll.id && <PendingOption voteId={vote.id} poll={poll} onClose={() => setAddingTo(undefined)} />
    );
  };

  return (
    <View style={styles.card}>
      <Heading {...props} />
      {vote.polls.map(poll => (
        <PollResults key={poll.id} {...shared} poll={poll} onToggle={optionId => tick(poll, optionId)}>
          {addition(poll)}
        </PollResults>
      ))}
      {!isClosed && (
        <MyPrimaryButton
          title={t(hasVoted ? 'title_message_vote_change_vote' : 'title_message_vote')}
          disable={!canVote}
          onPress={() => void voting({ event_id: vote.id, polls: selection }).then(refreshVotes)}
        />
      )}
      <JoinVoteButton vote={vote} groupId={groupId} />
    </View>
  );
}

/** A vote's card. */
export const VoteComponent = (props: VoteProps) =>
  props.isDetail ? <DetailCard {...props} /> : <ListCard {...props} />;

const styles = StyleSheet.create({
  card: { gap: Spacing.md, padding: Spacing.md, paddingBottom: Spacing.sm },
  heading: { gap: Spacing.xsm },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: Spacing.xs },
});
