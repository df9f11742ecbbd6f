/*
 * Turns a list of users into a row of small round avatars that works as one button. The row has a
 * limited number of places, and if the total goes beyond them, the last place holds a number
 * instead of a face. `rest` decides both the number and how many faces are drawn, and the label
 * for screen readers follows it too. Without users nothing is rendered, whatever the total says.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { hitSlop } from '@/core/ui/buttons/hitSlop';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize } from '@/core/ui/sizes';
import { MyTextMediumXxs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { getTotalCountDisplay } from '../functions/getTotalCountDisplay';

interface UsersLikedProps {
  userList?: readonly { id: string; avatar?: string | null }[] | null;
  /** The number of places. */
  maxToTalDisplay?: number;
  /** It may exceed the list. */
  totalUser?: number | null;
  /**
   * Without it the row is disabled, but the arrow still shows unless `isShowArrowIcon` is false.
   */
  onPressed?: () => void;
  isShowArrowIcon?: boolean;
  /** For screen readers; "Liked By" unless given. */
  'aria-label'?: string;
}

/**
 * Gives the avatars and the counter the same height, so the row stays even.
 */
const FACE = normalize(23);

/** A row of overlapping faces. If there are more people than places, the last place counts the rest. */
export function UsersLikedComponent(props: UsersLikedProps) {
  const { userList, maxToTalDisplay = 4, totalUser, onPressed, isShowArrowIcon = true } = props;
  const { t } = useTranslation();
  const { color } = useTheme();
  if (!userList?.length) return null;
  // Only a list that fills the places can get a counter: 2 known users with a total of 50 show 2
  // faces and no number. With a null total the result is negative, which is why the checks ask for
  // `rest > 0` and not merely for a value other than 0.
  const rest = userList.length >= maxToTalDisplay ? (totalUser ?? 0) - maxToTalDisplay : 0;
  // One place is given up for the counter: with 4 places that makes 3 faces and the number,
  // otherwise up to 4 faces.
  const faces = userList.slice(0, rest > 0 ? maxToTalDisplay - 1 : maxToTalDisplay);
  const label = props['aria-label'] ?? t('title_liker_post_list');
  return (
    <MyTouchableOpacity
      aria-label={rest > 0 ? `${label} ${getTotalCountDisplay(rest)}` : label}
      disabled={!onPressed}
      hitSlop={hitSlop}
      style={styles.row}
      onPress={() => onPressed?.()}
    >
      {faces.map(({ id, avatar }, i) => (
        <MyAvatar
          key={id}
          rounded
          size={FACE}
          borderColor={color.background.primary}
          source={getThumbnailUrl(avatar)}
          style={i > 0 && styles.overlapping}
        />
      ))}
      {rest > 0 && (
        <View style={[styles.rest, styles.overlapping, { backgroundColor: color.interface[30] }]}>
          <MyTextMediumXxs>{getTotalCountDisplay(rest)}</MyTextMediumXxs>
        </View>
      )}
      {isShowArrowIcon && <ChevronRight size={normalize(16)} color={color.interface[60]} />}
    </MyTouchableOpacity>
  );
}

/**
 * `minWidth` keeps a short number in a circle and lets a longer one widen it into a pill. The
 * overlap is left off the first face, which would otherwise shift out of the row's start.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  overlapping: { marginStart: -normalize(6) },
  rest: { ...globalStyles.center, minWidth: FACE, height: FACE, borderRadius: FACE / 2 },
});
