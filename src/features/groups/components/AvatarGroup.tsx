/*
 * Draws the picture that stands for a chat. Picture tries the sources in a fixed order: a memo's
 * icon, the chat's own avatar, the support icon, the other person's face, and last a collage of
 * members. pictureMembers supplies the people for the last two, and countFaces uses the same list,
 * so its number matches the collage. AvatarGroup adds the edit badge and the press handler around
 * the result.
 */
import Headset from 'lucide-react-native/icons/headset';
import Pencil from 'lucide-react-native/icons/pencil';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { MemberRecord } from '@/core/network/answers/groups';
import { isMe } from '@/core/storage/signInKeys';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MySvgUri } from '@/core/ui/images/MySvgUri';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import { getAvatarRows, getAvatarSize } from '@/features/chat/functions/groupAvatar';
import { isGroupMySelf, isPersonalGroup, isSupportFolderGroup } from '@/features/chat/functions/groupKind';
import { filterActiveMemberInGroup } from '@/features/chat/functions/memberRoles';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { SOFT_VIOLET } from '../constants/colors';

/**
 * Just the fields the picture depends on, all optional, so partial records and even an empty
 * object can be drawn.
 */
export interface PicturedGroup {
  group_type?: string | null;
  avatar?: string | null;
  is_staff?: boolean | null;
  avatar_members?: readonly MemberRecord[] | null;
  members?: readonly MemberRecord[] | null;
}

interface AvatarGroupProps {
  group: PicturedGroup | null | undefined;
  size?: number;
  /** Shows the edit badge and makes the picture pressable. */
  canEditGroupInfo?: boolean;
  onUpdateAvatar?: () => void;
}

const SIZE = normalize(48);
const MEMO_ICON = normalize(28);

/**
 * A filled avatar_members wins. When it is missing or empty, the faces come from the active ones
 * among members, and a chat with neither gives an empty list.
 */
const pictureMembers = ({ avatar_members, members }: PicturedGroup) =>
  avatar_members?.length ? avatar_members : filterActiveMemberInGroup(members ?? []);

/** How many faces the chat's collage has; 0 for a chat with a single picture. */
export const countFaces = (group: PicturedGroup) =>
  group.avatar || isPersonalGroup(group) ? 0 : getAvatarRows(pictureMembers(group)).flat().length;

/**
 * Lays the faces out in up to two rows inside a square of the given size. The face size and the
 * rows are both worked out from the same members, so they must be given the same list.
 */
function Collage({ members, size }: { members: readonly MemberRecord[]; size: number }) {
  const faceSize = getAvatarSize(members, size);
  const [above, below] = getAvatarRows(members);
  // Two people get a layout of their own, with the faces set diagonally and overlapping instead of
  // in plain rows.
  const isPair = members.length === 2;
  // The index serves as key, so a face is tied to its place in the row rather than to a person.
  const face = ({ user }: MemberRecord, index: number) => (
    <MyAvatar key={index} source={getUserAvatar(user)} size={faceSize} />
  );
  return (
    <View style={[globalStyles.center, { width: size, height: size }]}>
      <View style={[styles.row, isPair && styles.firstOfPair]}>{above.map(face)}</View>
      {below.length > 0 && (
        <View style={[styles.row, isPair ? styles.secondOfPair : styles.below]}>{below.map(face)}</View>
      )}
    </View>
  );
}

/**
 * Corner and icon grow with the tile: a size of 50 gives a radius of 20 and an icon of 27.5.
 */
function SupportIcon({ size }: { size: number }) {
  const { color } = useTheme();
  return (
    <View style={[styles.tile, { width: size, height: size, borderRadius: size / 2.5 }]}>
      <Headset size={size * 0.55} color={color.primary} />
    </View>
  );
}

function Picture({ group, size }: { group: PicturedGroup; size: number }) {
  // Has to come before the general avatar case, because a memo's icon is drawn as an SVG and not
  // by MyAvatar. The key mounts a fresh image when the icon changes.
  if (group.avatar && isGroupMySelf(group)) {
    return (
      <View style={[styles.tile, styles.memo]}>
        <MySvgUri key={group.avatar} uri={getImageUrl(group.avatar)} width={MEMO_ICON} height={MEMO_ICON} />
      </View>
    );
  }
  if (group.avatar) return <MyAvatar source={getImageUrl(group.avatar)} size={size} />;

  const isSupport = isSupportFolderGroup(group);
  // The chat's own record says whether the person is staff, so a long list needs no query of members.
  if (isSupport && !group.is_staff) return <SupportIcon size={size} />;

  // From here on the chat has no avatar of its own, and if it is a support folder, the viewer is
  // staff.
  const members = pictureMembers(group);
  // A support chat of two is treated like a personal one: staff see the other person's face. With
  // three or more members it falls through to the collage.
  if (isPersonalGroup(group) || (isSupport && members.length === 2)) {
    // Takes the first member who isn't the viewer, by user id or, without one, by member_id. If
    // there is none, getUserAvatar gets undefined.
    const other = members.find(({ user, member_id }) => !isMe(user?.id ?? member_id));
    return <MyAvatar source={getUserAvatar(other?.user)} size={size} />;
  }
  return <Collage members={members} size={size} />;
}

/** The picture of a chat: its own, the other person's, or a collage of its members. */
export function AvatarGroup({ group, size = SIZE, canEditGroupInfo, onUpdateAvatar }: AvatarGroupProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const picture = <Picture group={group ?? {}} size={size} />;
  // Without the right to edit, the bare picture is returned with no touchable of its own around
  // it.
  if (!canEditGroupInfo) return picture;
  return (
    <MyTouchableOpacity aria-label={t('label_chat_choose_picture')} onPress={() => onUpdateAvatar?.()}>
      {picture}
      <View style={[styles.badge, { backgroundColor: color.interface[60], borderColor: color.background.primary }]}>
        <Pencil size={normalize(11)} color={color.text[0]} />
      </View>
    </MyTouchableOpacity>
  );
}

/**
 * In a pair the first face moves 5 towards the start and the second 5 towards the end, 10 apart in
 * all, while the negative margin pulls the lower one up by 6 so that they overlap. Using start and
 * end instead of left and right mirrors this in right-to-left layouts.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  below: { marginTop: normalize(2) },
  firstOfPair: { start: -normalize(5), marginBottom: -normalize(6) },
  secondOfPair: { start: normalize(5) },
  tile: { ...globalStyles.center, backgroundColor: SOFT_VIOLET },
  memo: { width: SIZE, height: SIZE, borderRadius: SIZE / 2.5 },
  badge: {
    ...globalStyles.center,
    position: 'absolute',
    end: 0,
    bottom: 0,
    width: normalize(20),
    height: normalize(20),
    borderRadius: normalize(10),
    borderWidth: 2,
  },
});
