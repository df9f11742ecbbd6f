import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPressable, MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyFlatList } from '@/core/ui/lists/MyFlatList';
import { openActionSheet } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs, MyTextXxsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getMemberRoleIcon } from '@/features/chat/components/memberRoleIcon';
import { MyAvatarWithIcon } from '@/features/chat/components/MyAvatarWithIcon';
import type { ChatMessage, GroupMember } from '@/features/chat/data/members/observePeople';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { openMemberProfile } from '@/features/groupPages/data/openMemberProfile';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { getUnreadMembers, isAlbumOnItsWay } from '../functions/rowRules';
import { useRoomMembers } from '../hooks/useRoomTraits';

const ITEM_WIDTH = normalize(60) + 2 * Spacing.xls;

const UnreadMember = ({ member }: { member: GroupMember }) => (
  <MyTouchableOpacity onPress={() => openMemberProfile(member)} style={styles.member}>
    <MyAvatarWithIcon source={getUserAvatar(member.user)} icon={getMemberRoleIcon(member.role)} />
    <MyTextXs autolink={false} numberOfLines={1}>
      {getUserDisplayName(member.user)}
    </MyTextXs>
  </MyTouchableOpacity>
);

const UnreadMembers = ({ members }: { members: readonly GroupMember[] }) => (
  <MyFlatList
    horizontal
    data={members}
    keyExtractor={({ id }) => id}
    renderItem={({ item }) => <UnreadMember member={item} />}
    getItemLayout={(_, index) => ({ index, length: ITEM_WIDTH, offset: index * ITEM_WIDTH })}
    initialNumToRender={5}
    maxToRenderPerBatch={10}
    contentContainerStyle={styles.strip}
  />
);

/** How many of the others have yet to see the message. A tap tells who they are. */
export function UnreadMessageComponent({ message }: { message: ChatMessage }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const unread = getUnreadMembers(useRoomMembers(), message);
  if (unread.length === 0 || isAlbumOnItsWay(message)) return null;

  const showMembers = () =>
    openActionSheet({ title: t('title_message_unread'), renderCustomContent: <UnreadMembers members={unread} /> });
  return (
    <MyPressable onPress={showMembers}>
      <MyTextXxsGray autolink={false} style={{ color: color.primary }}>
        {t('title_message_unread_message').format(unread.length)}
      </MyTextXxsGray>
    </MyPressable>
  );
}

const styles = StyleSheet.create({
  strip: { paddingHorizontal: Spacing.xsm, paddingTop: Spacing.md, paddingBottom: Spacing.xsl },
  member: { width: ITEM_WIDTH, alignItems: 'center', gap: Spacing.xls, paddingHorizontal: Spacing.xls },
});
