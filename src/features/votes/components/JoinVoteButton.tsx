import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { Vote } from '@/core/network/answers/votes';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { makeTextHighlight, plainText } from '@/core/utils/markup';

/** Says how many have voted, and leads to who they are unless every poll is anonymous. */
export function JoinVoteButton({ vote, groupId }: { vote: Vote; groupId: string }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const isAnonymous = vote.polls.every(({ settings }) => settings?.is_anonymous);
  return (
    <MyTouchableOpacity
      disabled={isAnonymous}
      style={styles.button}
      onPress={() => navigate(ScreenConstant.VIEW_VOTING_ACTIVITY_SCREEN, { eventId: vote.id, groupId })}
    >
      <MyTextSm markup={t('title_vote_person_joined').format(makeTextHighlight(plainText(vote.total_voters ?? 0)))} />
      {!isAnonymous && <ChevronRight size={normalize(18)} color={color.interface[60]} />}
    </MyTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', paddingVertical: Spacing.xxs },
});
