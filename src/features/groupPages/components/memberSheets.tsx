import UserRound from 'lucide-react-native/icons/user-round';
import UserRoundCog from 'lucide-react-native/icons/user-round-cog';
import UserRoundMinus from 'lucide-react-native/icons/user-round-minus';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '@/core/i18n/i18n';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import type { MyActionSheetProps } from '@/core/ui/modals/MyActionSheet';
import { MyModalType, type SheetEntry } from '@/core/ui/modals/sheetSelection';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextBoldSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import type { Palette } from '@/core/ui/theme/theme';
import { GroupMemberRole } from '@/features/chat/constants/groupTypes';
import { MemberAction } from '@/features/chat/constants/roomParts';
import type { GroupMember } from '@/features/chat/data/members/observePeople';
import { isNormalGroup } from '@/features/chat/functions/groupKind';
import { getMemberDescriptionTypeDisplay, getMemberTypeDisplay } from '@/features/chat/functions/memberRoles';
import { getMemberActionDisplay } from '@/features/chat/functions/roomParts';
import type { DraftGroup } from '@/features/chat/hooks/useGroup';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { confirmRemoving } from '@/features/groups/data/confirm';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { isIsolated } from '../functions/memberActions';

type RoleEntry = SheetEntry & { id: GroupMemberRole };
type ActionEntry = SheetEntry & { id: MemberAction };

const { ADMIN, MEMBER, ISOLATED } = GroupMemberRole;

/** The rows of the permission sheet. A normal group has no isolation. */
export const getGroupMemberTypeOption = (group: DraftGroup): RoleEntry[] =>
  (isNormalGroup(group) ? [ADMIN, MEMBER] : [ADMIN, MEMBER, ISOLATED]).map(role => ({
    id: role,
    name: getMemberTypeDisplay(role),
    leftComponent: (
      <View style={globalStyles.fill}>
        <MyTextBoldSm>{getMemberTypeDisplay(role)}</MyTextBoldSm>
        <MyTextXsGray>{getMemberDescriptionTypeDisplay(role)}</MyTextXsGray>
      </View>
    ),
  }));

export function openPermissionSheet(
  group: DraftGroup,
  member: GroupMember,
  onApply: (role: GroupMemberRole) => unknown,
) {
  const datas = getGroupMemberTypeOption(group);
  const current = isIsolated(member) ? ISOLATED : member.role;
  const sheet: MyActionSheetProps<RoleEntry> = {
    type: MyModalType.RADIO,
    title: i18n.t('title_chat_member_permission_setting'),
    buttonName: i18n.t('btn_app_apply'),
    datas,
    itemsSelected: datas.filter(({ id }) => id === current),
    onPress: entry => entry && onApply(entry.id),
  };
  openModal(ModalName.MY_ACTION_SHEET, sheet);
}

const icons: Partial<Record<MemberAction, typeof UserRound>> = {
  [MemberAction.CHANGE_ROLE]: UserRoundCog,
  [MemberAction.REMOVE]: UserRoundMinus,
};

interface MemberSheet {
  member: GroupMember;
  actions: readonly MemberAction[];
  /** Stands under the member's name. */
  detail: ReactNode;
  color: Palette;
  onAction: (action: MemberAction) => unknown;
}

/** Opens the menu of what can be done with a member. */
export function openMemberSheet({ member, actions, detail, color, onAction }: MemberSheet) {
  const name = getUserDisplayName(member.user);
  const sheet: MyActionSheetProps<ActionEntry> = {
    title: name,
    headerView: (
      <View style={[styles.header, { borderColor: color.line }]}>
        <MyAvatar source={getUserAvatar(member.user)} size={normalize(48)} />
        <View style={styles.texts}>
          <MyTextBold autolink={false} numberOfLines={1}>
            {name}
          </MyTextBold>
          {detail}
        </View>
      </View>
    ),
    datas: actions.map(action => {
      const Icon = icons[action] ?? UserRound;
      const tint = action === MemberAction.REMOVE ? color.accents.primary : color.text[80];
      const icon = <Icon size={normalize(22)} color={tint} />;
      return { id: action, name: getMemberActionDisplay(action), nameStyle: { color: tint }, icon };
    }),
    onPress(entry) {
      if (entry?.id === MemberAction.REMOVE) confirmRemoving(name, () => onAction(entry.id));
      else if (entry) onAction(entry.id);
    },
  };
  openModal(ModalName.MY_ACTION_SHEET, sheet);
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, padding: Spacing.md, borderBottomWidth: 1 },
  texts: { flex: 1, alignItems: 'flex-start', gap: Spacing.xxxs },
});
