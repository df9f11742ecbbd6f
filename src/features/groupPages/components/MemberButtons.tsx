import EllipsisVertical from 'lucide-react-native/icons/ellipsis-vertical';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import Phone from 'lucide-react-native/icons/phone';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { MyIconButton, MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { makeCall } from '@/core/utils/actions/links';
import { MemberAction } from '@/features/chat/constants/roomParts';
import type { GroupMember } from '@/features/chat/data/members/observePeople';
import { navigateToChat } from '@/features/chat/data/opening/openChat';
import { makeDraftPersonGroup } from '@/features/chat/functions/draftGroups';
import { isPersonalGroup } from '@/features/chat/functions/groupKind';
import type { DraftGroup } from '@/features/chat/hooks/useGroup';
import { useAdmin } from '@/features/chat/hooks/useMembers';
import { getMemberRelation } from '@/features/friends/functions/getMemberRelation';
import { ProfileType } from '@/features/people/constants/profileType';
import { openMemberProfile } from '../data/openMemberProfile';
import { getPageActions } from '../functions/memberActions';
import { useRemoveMember } from '../hooks/useRemoveMember';
import { useUpdateEmpower } from '../hooks/useUpdateEmpower';
import { openMemberSheet, openPermissionSheet } from './memberSheets';

function openPersonalChat({ user }: GroupMember) {
  if (!user) return;
  const draftGroup = makeDraftPersonGroup({ user: { ...user, id: user.original_id ?? user.id } });
  void navigateToChat({ groupId: draftGroup.id, draftGroup });
}

/** The right side of the header of a member's page: message and call for a friend, and the menu for managers. */
export function MemberButtons({ group, member }: { group: DraftGroup; member: GroupMember }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { removeMember } = useRemoveMember();
  const { updateEmpower } = useUpdateEmpower();
  const actions = getPageActions(useAdmin(group.id), member.role);
  const isFriend = getMemberRelation(member) === ProfileType.FRIEND;
  const icon = { size: normalize(24), color: color.text[100] };

  async function handlePressActionItem(action: MemberAction) {
    if (action === MemberAction.CHANGE_ROLE) {
      return openPermissionSheet(group, member, role => updateEmpower(group, member, role));
    }
    await removeMember(group, [member.member_id]);
    goBack();
  }

  function viewProfile() {
    closeModal(ModalName.MY_ACTION_SHEET);
    openMemberProfile(member);
  }

  function openPopup() {
    const detail = <MyPrimaryTextButton title={t('btn_chat_member_option_screen_profile')} onPress={viewProfile} />;
    openMemberSheet({ member, actions: actions ?? [], detail, color, onAction: handlePressActionItem });
  }

  return (
    <View style={styles.buttons}>
      {isFriend && !isPersonalGroup(group) && (
        <MyIconButton
          aria-label={t('btn_member_profile_send_message')}
          icon={<MessageCircle {...icon} />}
          onPress={() => openPersonalChat(member)}
        />
      )}
      {isFriend && (
        <MyIconButton
          aria-label={t('label_member_call')}
          icon={<Phone {...icon} />}
          onPress={() => void makeCall(member.user?.phone || member.profile?.phone)}
        />
      )}
      {actions && (
        <MyIconButton aria-label={t('label_member_manage')} icon={<EllipsisVertical {...icon} />} onPress={openPopup} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  buttons: { position: 'absolute', end: Spacing.md, flexDirection: 'row', gap: Spacing.xl },
});
