/** The three pages of a vote's activity. */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { PollOverview, VoterInfo } from '@/core/network/answers/votes';
import { DividerType } from '@/core/ui/buttons/buttonTypes';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyList } from '@/core/ui/lists/MyList';
import { NotLoaded } from '@/core/ui/lists/NotLoaded';
import { MySection } from '@/core/ui/rows/MySection';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextMedium, MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import type { GroupMember } from '@/features/chat/data/members/observePeople';
import { useMembers } from '@/features/chat/hooks/useMembers';
import { MemberAvatar } from '@/features/friends/components/MemberAvatar';
import { MemberItemComponent } from '@/features/friends/components/MemberItemComponent';
import { getListedOption } from '@/features/messages/functions/pollOptions';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { openProfileOf } from '@/features/posts/data/openProfileOf';
import { findMemberOf } from '@/features/posts/functions/profileTarget';
import type { MemberVoteSummary } from '../functions/votersByMember';
import { useFetchMembersOverview, useFetchMembersUnvoted, useFetchMembersVoted } from '../hooks/useVotingActivity';

interface PageProps {
  eventId: string;
  groupId: string;
}

type Members = readonly GroupMember[];

/** Under the name that this device knows them by. Somebody who has left keeps the server's record. */
const asKnown = ({ user, role }: VoterInfo, members: Members) => ({
  role,
  user: findMemberOf(user.id, members)?.user ?? user,
});

const VoterTile = ({ voter, members }: { voter: VoterInfo; members: Members }) => (
  <MemberItemComponent item={asKnown(voter, members)} onPress={() => openProfileOf(voter.user, members)} />
);

function PollVoters({ poll, members }: { poll: PollOverview; members: Members }) {
  const { t } = useTranslation();
  return (
    <View>
      <MySection isShowFullPrimaryText primaryText={poll.title} />
      {poll.options.map(({ text, total_voters, voters_info }, i) => (
        // oxlint-disable-next-line react/no-array-index-key -- options come without ids here
        <View key={i} style={styles.option}>
          <MyTextMedium autolink={false}>{`${i + 1}. ${getListedOption(text)}`}</MyTextMedium>
          <MyTextXsGray>{t('title_vote_member_selected').format(total_voters ?? 0)}</MyTextXsGray>
          <View style={styles.grid}>
            {voters_info.map(voter => (
              <View key={voter.user.id} style={styles.cell}>
                <VoterTile voter={voter} members={members} />
              </View>
            ))}
          </View>
          <MyDivider />
        </View>
      ))}
      <MyDivider type={DividerType.md} />
    </View>
  );
}

/** Who chose each option. */
export function VotedDetailComponent({ eventId, groupId }: PageProps) {
  const members = useMembers(groupId);
  const { membersOverview, failure, fetchAgain } = useFetchMembersOverview(eventId);
  if (!membersOverview) return <NotLoaded hasFailed={!!failure} onRetry={fetchAgain} />;
  return <MyList data={membersOverview} renderItem={({ item }) => <PollVoters poll={item} members={members} />} />;
}

function MemberChoices({ voter, members }: { voter: MemberVoteSummary; members: Members }) {
  const { color } = useTheme();
  const known = asKnown(voter, members);
  return (
    <View style={[styles.member, { backgroundColor: color.background.primary }]}>
      <MyTouchableOpacity style={styles.person} onPress={() => openProfileOf(voter.user, members)}>
        <MemberAvatar member={known} size={normalize(40)} />
        <MyTextMedium autolink={false} numberOfLines={1} style={styles.name}>
          {getUserDisplayName(known.user)}
        </MyTextMedium>
      </MyTouchableOpacity>
      {voter.polls.map(({ title, optionTitle }) => (
        <View key={title} style={styles.choice}>
          <MyTextBoldSm autolink={false}>{title}</MyTextBoldSm>
          <MyTextSm autolink={false}>{optionTitle.map(getListedOption).join(', ')}</MyTextSm>
        </View>
      ))}
    </View>
  );
}

/** What each voter chose. */
export function VoteMemberComponent({ eventId, groupId }: PageProps) {
  const members = useMembers(groupId);
  const { membersVoted, failure, fetchAgain } = useFetchMembersVoted(eventId);
  if (!membersVoted) return <NotLoaded hasFailed={!!failure} onRetry={fetchAgain} />;
  return (
    <View style={styles.members}>
      <MyList
        data={membersVoted}
        keyExtractor={({ userId }) => userId}
        empty={<EmptyScreen />}
        renderItem={({ item }) => <MemberChoices voter={item} members={members} />}
      />
    </View>
  );
}

/** Who hasn't voted. */
export function UnvotedDetailComponent({ eventId, groupId }: PageProps) {
  const members = useMembers(groupId);
  const { membersUnvoted, failure, fetchAgain } = useFetchMembersUnvoted(eventId);
  if (!membersUnvoted) return <NotLoaded hasFailed={!!failure} onRetry={fetchAgain} />;
  if (membersUnvoted.length === 0) return <EmptyScreen />;
  return (
    <ScrollView horizontal contentContainerStyle={styles.unvoted}>
      {membersUnvoted.map(voter => (
        <VoterTile key={voter.user.id} voter={voter} members={members} />
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  option: { paddingHorizontal: Spacing.md, paddingTop: Spacing.xs },
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginVertical: Spacing.xxs },
  cell: { width: '20%', alignItems: 'center' },
  members: { flex: 1, backgroundColor: '#F5F6F8' },
  member: { gap: Spacing.xs, marginBottom: Spacing.xs, padding: Spacing.md },
  person: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  name: { flex: 1 },
  choice: { marginStart: normalize(52) },
  unvoted: { alignItems: 'flex-start', padding: Spacing.md },
});
