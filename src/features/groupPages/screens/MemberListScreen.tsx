/*
 * Shows the people in a chat with a search field, and the header leads to adding more. Group,
 * members and the person's own standing come from hooks keyed by groupId, and pulling to refresh
 * calls fetchGroupDetail. A tap goes through handlePressItem, which opens either the profile or a
 * sheet of actions; the action chosen there comes back to run.
 */
import UserRoundPlus from 'lucide-react-native/icons/user-round-plus';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { isMe } from '@/core/storage/signInKeys';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { normalize } from '@/core/ui/sizes';
import { MyTextMedium, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatNumber } from '@/core/utils/number';
import { formatPhone } from '@/core/utils/phone';
import { ChatPage } from '@/features/chat/components/ChatPage';
import { MemberAction } from '@/features/chat/constants/roomParts';
import { fetchGroupDetail } from '@/features/chat/data/groups/fetchGroups';
import type { GroupMember } from '@/features/chat/data/members/observePeople';
import { useGroup } from '@/features/chat/hooks/useGroup';
import { useAdmin, useMembers } from '@/features/chat/hooks/useMembers';
import { FriendListByTypeComponent } from '@/features/friends/components/FriendListByTypeComponent';
import { ScreenTypeFriendList } from '@/features/friends/constants/screenTypeFriendList';
import { openMemberSheet, openPermissionSheet } from '../components/memberSheets';
import { openMemberProfile } from '../data/openMemberProfile';
import { getListActions } from '../functions/memberActions';
import { canAddFromList, getPageFlags } from '../functions/pageFlags';
import { useRemoveMember } from '../hooks/useRemoveMember';
import { useUpdateEmpower } from '../hooks/useUpdateEmpower';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.MEMBER_LIST_SCREEN]: { groupId: string };
  }
}

function MemberList({ groupId }: { groupId: string }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Until the chat's record is there, a bare object with the id stands in, so the handlers and
  // flags below need no null checks. The header then counts 0 members.
  const group = useGroup(groupId) ?? { id: groupId };
  const members = useMembers(groupId);
  // What useAdmin returns decides two things: which actions a member's sheet offers, and whether
  // the header shows the add button.
  const standing = useAdmin(groupId);
  const { removeMember } = useRemoveMember();
  const { updateEmpower } = useUpdateEmpower();

  // Profile and removal are matched by name, and whatever else arrives opens the permission sheet.
  // A new MemberAction would land there too unless it gets a branch of its own.
  function run(action: MemberAction, member: GroupMember) {
    // removeMember takes a list of ids, so the one member is wrapped in an array. updateEmpower
    // runs later, once the permission sheet calls back with a role.
    if (action === MemberAction.VIEW_PROFILE) openMemberProfile(member);
    else if (action === MemberAction.REMOVE) void removeMember(group, [member.member_id]);
    else openPermissionSheet(group, member, role => updateEmpower(group, member, role));
  }

  function handlePressItem(member: GroupMember) {
    // The person's own row gets no actions, whatever their role. For others the choice depends on
    // both sides: the viewer's standing and the role of the member tapped.
    const actions = isMe(member.user?.original_id) ? undefined : getListActions(standing, member.role);
    // With no actions to offer, a sheet would be pointless, so the tap goes straight to the
    // profile.
    if (!actions) return openMemberProfile(member);
    // An empty result leaves detail null, so the sheet has no blank line where the number would
    // be.
    const phone = formatPhone(member.user?.phone);
    const detail = phone ? <MyTextXsGray autolink={false}>{phone}</MyTextXsGray> : null;
    openMemberSheet({ member, actions, detail, color, onAction: action => run(action, member) });
  }

  // The count in the title comes from the group's total_members, not from the length of the list
  // below, so the two can differ while members are still loading.
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader
        titleCustomComponent={
          <View style={styles.title}>
            <MyTextMedium role="heading">{t('title_chat_member_in_group')}</MyTextMedium>
            <MyTextXsGray autolink={false}>
              {t('title_chat_member_in_group_count').format(formatNumber(group.total_members ?? 0))}
            </MyTextXsGray>
          </View>
        }
        hideRightComponent={!canAddFromList(getPageFlags({ group, ...standing }))}
        rightLabel={t('title_add_member_to_group_chat')}
        rightCustomComponent={<UserRoundPlus size={normalize(24)} color={color.text[100]} />}
        onRightPress={() => navigate(ScreenConstant.ADD_MEMBER_TO_GROUP_SCREEN, { groupId })}
      />
      <FriendListByTypeComponent
        friendList={members}
        screenType={ScreenTypeFriendList.CHAT_MEMBERS}
        needShowSearch
        onRefresh={() => void fetchGroupDetail(groupId)}
        onPress={handlePressItem}
      />
    </MySafeAreaView>
  );
}

export function MemberListScreen() {
  const params = useRouteParams(ScreenConstant.MEMBER_LIST_SCREEN, 'groupId');
  return (
    params && (
      <ChatPage groupId={params.groupId}>
        <MemberList groupId={params.groupId} />
      </ChatPage>
    )
  );
}

const styles = StyleSheet.create({ title: { alignItems: 'center' } });
