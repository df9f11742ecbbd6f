/*
 * Puts together the picture with its role badge, the tag for oneself and the name into one
 * pressable tile of fixed width.
 */
import { StyleSheet } from 'react-native';
import { isMe } from '@/core/storage/signInKeys';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { getFriendshipName } from '@/features/people/functions/userDisplayName';
import { MemberAvatar, type ShownMember } from './MemberAvatar';
import { MeTag } from './MeTag';

/**
 * Exported so that a layout around the tiles can reckon with their width.
 */
export const MEMBER_TILE_WIDTH = normalize(66);

/** A friend or a group member as a tile: the picture above the name. */
export const MemberItemComponent = <Member extends ShownMember>({
  item,
  onPress,
}: {
  item: Member;
  /**
   * Gets the item back in the caller's own type, since the component is generic over it.
   */
  onPress: (item: Member) => void;
}) => (
  <MyTouchableOpacity onPress={() => onPress(item)} style={styles.tile}>
    <MemberAvatar member={item} />
    {isMe(item.user?.original_id) && <MeTag style={styles.tag} />}
    <MyTextXs autolink={false} numberOfLines={1}>
      {getFriendshipName(item)}
    </MyTextXs>
  </MyTouchableOpacity>
);

/**
 * The tag lies over the tile's upper corner and takes no room, so one's own name stands level with
 * the others.
 */
const styles = StyleSheet.create({
  tile: { width: MEMBER_TILE_WIDTH, alignItems: 'center', gap: Spacing.xxs, padding: Spacing.xxs },
  tag: { position: 'absolute', top: 0, start: Spacing.xxs },
});
