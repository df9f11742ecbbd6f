/*
 * Puts the like button at the start of a fixed-height row and the likers' faces at its end. A
 * press on the button goes to the caller, while a press on the faces opens the list of likers with
 * the same people and the group's id. Both halves read from the one `event`, so the caller has to
 * pass an updated `event` after a like.
 */
import { StyleSheet, View } from 'react-native';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { UserRecord } from '@/core/network/answers/profiles';
import type { StoredList } from '@/core/storage/tables/posts';
import { normalize, Spacing } from '@/core/ui/sizes';
import { asList } from '../functions/postDisplay';
import { LikeButton } from './LikeButton';
import { UsersLikedComponent } from './UsersLikedComponent';

interface LikeRowProps {
  /** A post or a vote. */
  event: { is_liked?: boolean | null; like_count?: number | null; likes?: StoredList<UserRecord> | null };
  groupId?: string;
  disabled?: boolean;
  onLikePress: () => void;
}

/** The like button and the faces of those who have pressed it. */
export function LikeRow({ event, groupId, disabled, onLikePress }: LikeRowProps) {
  // May come out empty. The faces then render nothing, and the button stands alone at the start of
  // the row, which keeps its height.
  const liker = asList(event.likes);
  return (
    <View style={styles.row}>
      <LikeButton isLiked={event.is_liked} count={event.like_count ?? 0} disabled={disabled} onPress={onLikePress} />
      <UsersLikedComponent
        userList={liker}
        totalUser={event.like_count}
        onPressed={() => navigate(ScreenConstant.POST_LIKER_LIST_SCREEN, { liker, groupId })}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    height: normalize(48),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: Spacing.md,
  },
});
