/*
 * Draws one row with an avatar and a name, and chooses where a press leads. The signed-in user
 * goes to the screen for editing their own details, and anyone else to a profile through
 * `openProfileOf`, which also receives the group's members. Outside a group the members may be
 * left out and count as an empty list.
 */
import { StyleSheet } from 'react-native';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { isMe } from '@/core/storage/signInKeys';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { Spacing } from '@/core/ui/sizes';
import { MyTextBold } from '@/core/ui/text/textVariants';
import type { GroupMember } from '@/features/chat/data/members/observePeople';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import type { NamedUser } from '@/features/people/functions/userDisplayName';
import { useDisplayName } from '@/features/people/hooks/useKnownPeople';
import { openProfileOf } from '../data/openProfileOf';
import type { Person } from '../functions/profileTarget';

interface MyAvatarUserProps {
  item: NamedUser & Person & { avatar?: string | null };
  /** In a group: its members, which tell who takes part under an anonymous profile. */
  members?: readonly GroupMember[];
}

/** A person in a list of likers or voters. A tap opens their profile. */
export function MyAvatarUser({ item, members }: MyAvatarUserProps) {
  // `original_id` takes precedence over `id`, so a row whose `id` isn't the user's own but whose
  // `original_id` is still leads to the edit screen. Comparing `id` alone would treat that row as
  // somebody else.
  const open = () =>
    isMe(item.original_id ?? item.id) ? navigate(ScreenConstant.EDIT_USER_INFO) : openProfileOf(item, members ?? []);
  return (
    <MyTouchableOpacity style={styles.row} onPress={open}>
      <MyAvatar source={getUserAvatar(item)} />
      <MyTextBold autolink={false} numberOfLines={1} style={styles.name}>
        {useDisplayName(item)}
      </MyTextBold>
    </MyTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xs,
  },
  name: { flex: 1 },
});
