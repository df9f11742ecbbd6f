import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { Poll, PollOption } from '@/core/network/answers/votes';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextXsGray } from '@/core/ui/text/textVariants';
import { getOptionTitle } from '@/features/messages/functions/pollOptions';
import { CardSurface } from '@/features/posts/components/CardSurface';
import { UsersLikedComponent } from '@/features/posts/components/UsersLikedComponent';
import { isChosen, type Selection } from '../functions/selection';
import { getVoteType } from '../functions/voteTexts';
import { VoteOptionComponent } from './VoteOptionComponent';

interface PollResultsProps {
  poll: Poll;
  groupId: string;
  selection: Selection;
  totalVoters?: number | null;
  isClosed: boolean;
  /** Gives each option a box to tick, and shows its voters. */
  onToggle?: (optionId: string) => void;
  /** Below the options. */
  children?: ReactNode;
}

function OptionRow({ option, poll, groupId, isClosed, onToggle, ...props }: PollResultsProps & { option: PollOption }) {
  const { t } = useTranslation();
  const title = getOptionTitle(poll, option.text);
  const isVoted = isChosen(props.selection, poll.id, option.id);
  const bar = (
    <VoteOptionComponent
      title={title}
      imageUrl={option.image?.url}
      votedMember={option.vote_count}
      totalMember={props.totalVoters}
      isExpired={isClosed}
      isVoted={isVoted}
    />
  );
  if (!onToggle) return bar;

  const isAnonymous = !!poll.settings?.is_anonymous;
  const toggle = () => onToggle(option.id);
  const openVoters = () =>
    navigate(ScreenConstant.VOTER_LIST_SCREEN, { voters: option.voters, groupId, title: t('title_vote_voter_list') });
  return (
    <View style={styles.row}>
      <MyCheckbox
        aria-label={title}
        type={poll.settings?.allow_multiple_choices ? TypeCheckBox.RECT : TypeCheckBox.CIRCLE}
        isChecked={isVoted}
        disabled={isClosed}
        onClick={toggle}
      />
      <View style={globalStyles.fill}>{isClosed ? bar : <CardSurface onPress={toggle}>{bar}</CardSurface>}</View>
      <View style={styles.voters}>
        <UsersLikedComponent
          aria-label={`${t('title_vote_voter_list')}: ${title}`}
          userList={option.voters}
          totalUser={option.vote_count}
          maxToTalDisplay={2}
          isShowArrowIcon={!isAnonymous}
          onPressed={isAnonymous ? undefined : openVoters}
        />
      </View>
    </View>
  );
}

/** One poll of a vote: its question and its options. */
export function PollResults({ children, ...props }: PollResultsProps) {
  const { t } = useTranslation();
  const { title, settings, options } = props.poll;
  const kind = [getVoteType(settings?.allow_multiple_choices), settings?.is_anonymous && t('title_vote_anonymous')];
  return (
    <View role="group" aria-label={title} style={styles.poll}>
      <View>
        <MyTextBold autolink={false}>{title}</MyTextBold>
        <MyTextXsGray>{kind.filter(Boolean).join(' - ')}</MyTextXsGray>
      </View>
      {options.map(option => (
        <OptionRow key={option.id} {...props} option={option} />
      ))}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  poll: { gap: Spacing.xs },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xsm },
  voters: { width: normalize(56), alignItems: 'flex-end' },
});
