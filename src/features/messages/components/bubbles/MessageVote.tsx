/* oxlint-disable react/no-array-index-key -- questions and options are their places */
import Clock from 'lucide-react-native/icons/clock';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { tryDecode } from '@/core/network/shapes';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MySecondaryButton } from '@/core/ui/buttons/MySecondaryButton';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { ButtonSize, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextSm, MyTextSmGray, MyTextXs, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDate, formatDateMMDDYYYYHHmm, getDayJs } from '@/core/utils/dates';
import { makeTextHighlight, plainText } from '@/core/utils/markup';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { PollType } from '../../constants/poll';
import { openVote } from '../../data/navigateToDetail';
import { isVoteDeleted, Vote, type Question } from '../../functions/contentShapes';
import { getOptionDate } from '../../functions/pollOptions';
import type { RowProps } from '../rowProps';

const SHOWN_OPTIONS = 3;

const optionText = (text: string, type: Question['type']) =>
  type === PollType.DATE && text && getDayJs(text).isValid() ? formatDate(getOptionDate(text)) : text;

/** A single question shows its first options; of several only the titles show. */
function Questions({ questions }: { questions: readonly Question[] }) {
  const only = questions.length === 1 ? questions[0] : undefined;
  return (
    <>
      {questions.map(({ title }, index) => (
        <MyTextMedium key={index} autolink={false}>
          {title}
        </MyTextMedium>
      ))}
      {only?.options?.slice(0, SHOWN_OPTIONS).map(({ text }, index) => (
        <MyTextSm key={index} autolink={false} numberOfLines={2}>
          {`${index + 1}: ${optionText(text ?? '', only.type)}`}
        </MyTextSm>
      ))}
    </>
  );
}

/** What the vote asks and when it ends, with the button that opens it. */
function Summary({ vote, onOpen }: { vote: Vote; onOpen: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { polls, closed_at, is_expired, has_voted, total_voters } = vote;
  const questions = polls ?? [];
  const otherOptions = questions.length === 1 ? (questions[0]?.options?.length ?? 0) - SHOWN_OPTIONS : 0;
  const endColor = is_expired ? color.accents.primary : color.text[60];
  const button = { heightType: ButtonSize.sm, onPress: onOpen };
  return (
    <>
      <View style={[styles.box, { borderColor: color.interface[30] }]}>
        {!!closed_at && (
          <View style={[styles.row, styles.strip, { backgroundColor: color.interface[20] }]}>
            <Clock size={normalize(14)} color={endColor} />
            <MyTextXs style={{ color: endColor }}>
              {t('title_message_vote_finish_time').format(formatDateMMDDYYYYHHmm(closed_at))}
            </MyTextXs>
          </View>
        )}
        <View style={styles.questions}>
          <Questions questions={questions} />
          <View style={styles.row}>
            <MyTextXsGray style={globalStyles.fill}>
              {otherOptions > 0 ? t('title_message_vote_other_vote_option').format(otherOptions) : ''}
            </MyTextXsGray>
            {!!total_voters && (
              <MyTextXs
                markup={t('title_vote_person_joined').format(makeTextHighlight(total_voters))}
                colorHighlight={color.secondary}
              />
            )}
          </View>
        </View>
      </View>
      {is_expired || has_voted ? (
        <MySecondaryButton
          {...button}
          title={t(is_expired ? 'title_voting_see_again_vote' : 'title_message_vote_change_vote')}
          style={styles.secondary}
        />
      ) : (
        <MyPrimaryButton {...button} title={t('title_join_vote')} />
      )}
    </>
  );
}

/** The summary of a vote. Voting happens on the vote's own screen. */
export function MessageVote({ message }: RowProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const vote = tryDecode(Vote, message.content) ?? {};
  return (
    <View style={[styles.card, { backgroundColor: color.interface[0] }]}>
      <View style={styles.row}>
        <MyAvatar source={getUserAvatar(message.creator)} size={normalize(24)} rounded />
        <View style={globalStyles.fill}>
          <MyTextSm
            markup={t('title_message_vote_creator').format(
              makeTextHighlight(plainText(getUserDisplayName(message.creator))),
            )}
            numberOfLines={2}
          />
          <MyTextXsGray>{formatDateMMDDYYYYHHmm(message.created_at)}</MyTextXsGray>
        </View>
      </View>
      {isVoteDeleted(vote) ? (
        <MyTextSmGray>{t('title_voting_deteled_poll')}</MyTextSmGray>
      ) : (
        <Summary vote={vote} onOpen={() => openVote(message)} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: Spacing.xsm, padding: Spacing.sm, borderRadius: RadiusSizes.md },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  box: { borderWidth: 1, borderRadius: RadiusSizes.md, overflow: 'hidden' },
  strip: { paddingHorizontal: Spacing.sm, paddingVertical: Spacing.xls },
  questions: { gap: Spacing.xxs, paddingHorizontal: Spacing.sm, paddingVertical: Spacing.xsm },
  secondary: { marginHorizontal: 0 },
});
