/*
 * Shows one picture for a chat, or a small collage of its members' faces in two rows. The chat's
 * own picture comes first; without one, the number of usable faces decides between a single avatar
 * and the collage.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import type { MemberRecord } from '@/core/network/answers/groups';
import { isMe } from '@/core/storage/signInKeys';
import type { GroupModel } from '@/core/storage/tables/groups';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize } from '@/core/ui/sizes';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { getAvatarRows, getAvatarSize } from '@/features/chat/functions/groupAvatar';
import { isPersonalGroup } from '@/features/chat/functions/groupKind';

interface GroupAvatarProps {
  group: Partial<GroupModel>;
  size?: number;
}

interface FaceRowProps {
  faces: readonly MemberRecord[];
  size: number;
  style: StyleProp<ViewStyle>;
}

const FaceRow = ({ faces, size, style }: FaceRowProps) => (
  <View style={[styles.row, style]}>
    {faces.map(({ id, user }) => (
      <MyAvatar key={id} source={getPhotoUrl(user?.avatar)} size={size} />
    ))}
  </View>
);

/** The chat's own picture, else the faces of those who are in it. */
export function GroupAvatar({ group, size = normalize(48) }: GroupAvatarProps) {
  const members = group.avatar_members ?? [];
  const others = members.filter(({ member_id }) => !isMe(member_id));
  const faces = isPersonalGroup(group) && others.length > 0 ? others : members;
  // An empty avatar string counts as none. With no members at all, the photo URL is built from
  // undefined.
  if (group.avatar || faces.length < 2) {
    return <MyAvatar source={getPhotoUrl(group.avatar || faces[0]?.user?.avatar)} size={size} />;
  }
  const faceSize = getAvatarSize(faces, size);
  const rows = getAvatarRows(faces);
  const isPair = faces.length === 2;
  // The rows are positioned absolutely and give their parent no size, so the box must set its own.
  return (
    <View style={{ width: size, height: size }}>
      <FaceRow faces={rows[0]} size={faceSize} style={[styles.above, isPair && styles.atStart]} />
      <FaceRow faces={rows[1]} size={faceSize} style={[styles.below, isPair && styles.atEnd]} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { position: 'absolute', width: '100%', flexDirection: 'row', justifyContent: 'space-evenly' },
  above: { top: 0 },
  below: { bottom: 0 },
  atStart: { justifyContent: 'flex-start' },
  atEnd: { justifyContent: 'flex-end' },
});
