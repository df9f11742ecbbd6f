import UserRoundPlus from 'lucide-react-native/icons/user-round-plus';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { isMe } from '@/core/storage/signInKeys';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { globalStyles } from '@/core/ui/globalStyles';
import { MySearch } from '@/core/ui/inputs/MySearch';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyPagedList } from '@/core/ui/lists/MyPagedList';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { includeText } from '@/core/utils/text';
import type { GroupMember } from '@/features/chat/data/members/observePeople';
import { ProfileType } from '../constants/profileType';
import { requestFriend } from '../data/requestFriend';
import { getMemberRelation } from '../functions/getMemberRelation';
import { getUserDisplayName } from '../functions/userDisplayName';
import { MemberAvatar } from './MemberAvatar';
import { MeTag } from './MeTag';

const { FRIEND, INVITATIONS, MY_REQUESTS, BLOCK } = ProfileType;
const RELATED = new Set<unknown>([FRIEND, INVITATIONS, MY_REQUESTS, BLOCK]);

interface RowProps {
  item: GroupMember;
  onPress: (item: GroupMember) => void;
}

export function FriendListItemTypeComponent({ item, onPress }: RowProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const name = getUserDisplayName(item.user);
  const uid = item.user?.original_id;
  const canAdd = !!uid && !isMe(uid) && item.user?.is_default !== false && !RELATED.has(getMemberRelation(item));
  return (
    <View style={styles.row}>
      <MyTouchableOpacity onPress={() => onPress(item)} style={styles.person}>
        <MemberAvatar member={item} />
        {isMe(uid) && <MeTag />}
        <MyTextMedium autolink={false} numberOfLines={1} style={styles.name}>
          {name}
        </MyTextMedium>
      </MyTouchableOpacity>
      {canAdd && (
        <MyIconButton
          aria-label={`${t('label_member_add_friend')}: ${name}`}
          icon={<UserRoundPlus size={normalize(20)} color={color.primary} />}
          onPress={() => void requestFriend(uid)}
          style={[styles.add, { backgroundColor: color.primaryLight }]}
        />
      )}
    </View>
  );
}

interface FriendListProps extends Pick<RowProps, 'onPress'> {
  friendList: readonly GroupMember[];
  onRefresh: () => void;
}

const isFoundBy = (query: string, { user }: GroupMember) =>
  [getUserDisplayName(user), user?.name, user?.phone].some(text => includeText(text, query));

/** A group's members, under a search field. */
export function FriendListByTypeComponent({ friendList, onRefresh, onPress }: FriendListProps) {
  const { t } = useTranslation();
  const [query, setQuery] = useState('');
  return (
    <>
      <MySearch placeholder={t('title_app_search')} onTextChange={setQuery} />
      <MyPagedList
        // A group has at least one member, so an empty list is one that hasn't been read yet.
        data={friendList.filter(member => isFoundBy(query, member))}
        emptyComponent={query ? undefined : <View />}
        emptyType={EmptyScreenType.SEARCH}
        ItemSeparatorComponent={MyDivider}
        onRefresh={onRefresh}
        renderItem={({ item }) => <FriendListItemTypeComponent item={item} onPress={onPress} />}
      />
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, paddingHorizontal: Spacing.md },
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.xsm, paddingVertical: Spacing.xs },
  name: { flexShrink: 1 },
  add: { ...globalStyles.center, width: normalize(36), height: normalize(36), borderRadius: normalize(18) },
});
