/*
 * Draws a row of buttons for one member of a chat. `getChatOptionActions` decides which actions
 * apply, from the props and from two facts worked out here: whether the user owns an open chat,
 * and whether the member is isolated. Each action is then looked up in two tables, `looks` for its
 * appearance and `press` for its handler. The handlers come from the props, except for isolating a
 * member and lifting that, which are requests made here.
 */
import Ban from 'lucide-react-native/icons/ban';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import Phone from 'lucide-react-native/icons/phone';
import Send from 'lucide-react-native/icons/send';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import ShieldUser from 'lucide-react-native/icons/shield-user';
import UserRound from 'lucide-react-native/icons/user-round';
import UserRoundMinus from 'lucide-react-native/icons/user-round-minus';
import UserRoundPlus from 'lucide-react-native/icons/user-round-plus';
import { StyleSheet, View } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm, MyTextXs } from '@/core/ui/text/textVariants';
import type { Palette } from '@/core/ui/theme/theme';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showAlertDialog } from '@/core/utils/feedback';
import { fetchGroupDetail } from '@/features/chat/data/groups/fetchGroups';
import { isOpenChatGroup } from '@/features/chat/functions/groupKind';
import { useGroup } from '@/features/chat/hooks/useGroup';
import { useAdmin, useGroupMember } from '@/features/chat/hooks/useMembers';
import { isIsolated } from '@/features/groupPages/functions/memberActions';
import { useMemberIsolation } from '@/features/groupPages/hooks/useMemberIsolation';
import { getChatOptionActions, type ChatOptionAction, type ChatOptionContext } from '../functions/chatOptionActions';

/**
 * The colours are functions because the table is built when the module loads, before there is a
 * palette to read from. Either may be left out, and `ActionButton` then falls back to a default.
 */
interface Look {
  icon: typeof Ban;
  title: TextKey;
  text?: (color: Palette) => string;
  background?: (color: Palette) => string;
}

const accent = (color: Palette) => color.accents.primary;

/**
 * Being a `Record` over all actions, this doesn't compile if an action is added without a look.
 */
const looks: Record<ChatOptionAction, Look> = {
  PROFILE: { icon: UserRound, title: 'title_chat_member_option_profile' },
  REMOVE: { icon: UserRoundMinus, title: 'title_chat_group_name_remove_out_group', text: accent },
  PERMISSIONS: { icon: ShieldUser, title: 'title_chat_member_permission_setting' },
  CHAT: { icon: MessageCircle, title: 'title_chat_member_option_chat' },
  SPAM: { icon: Ban, title: 'title_chat_member_option_ban', text: accent },
  NOT_SPAM: {
    icon: ShieldCheck,
    title: 'btn_cancel_isolated_chat_option_action',
    text: accent,
    // A background of its own also turns the icon to `interface[0]`. The title below the disc
    // keeps the accent colour.
    background: color => color.state.error,
  },
  CALL: { icon: Phone, title: 'title_chat_member_option_call' },
  ADD_FRIEND: { icon: UserRoundPlus, title: 'title_chat_member_option_add_friend' },
  INVITE: {
    icon: Send,
    title: 'title_chat_member_option_invite_friend',
    // No `text` is given here, so the title falls back to `text[80]`, while the icon stands out
    // against the filled disc.
    background: color => color.primary,
  },
};

interface ActionButtonProps {
  action: ChatOptionAction;
  isWide: boolean;
  onPress?: () => void;
}

/**
 * Has two layouts: icon and title side by side in a wide button, or a round disc with the title
 * below. The wide one uses neither `background` nor the tint for its title; only its icon is
 * tinted.
 */
function ActionButton({ action, isWide, onPress }: ActionButtonProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { icon: Icon, title, text, background } = looks[action];
  // For example, REMOVE gets the accent colour, and CHAT, which has no `text`, gets `text[80]`.
  const tint = text?.(color) ?? color.text[80];
  if (isWide) {
    return (
      <MyTouchableOpacity style={[styles.wide, { backgroundColor: color.primaryLight }]} onPress={onPress}>
        <Icon size={normalize(20)} color={tint} />
        <MyTextSm numberOfLines={1} style={styles.text}>
          {t(title)}
        </MyTextSm>
      </MyTouchableOpacity>
    );
  }
  return (
    <MyTouchableOpacity style={styles.button} onPress={onPress}>
      <View style={[styles.disc, { backgroundColor: background?.(color) ?? color.primaryLight }]}>
        <Icon size={normalize(20)} color={background ? color.interface[0] : tint} />
      </View>
      <MyTextXs style={[styles.title, { color: tint }]}>{t(title)}</MyTextXs>
    </MyTouchableOpacity>
  );
}

/**
 * The two omitted fields are worked out inside the component, so callers can't pass values that
 * contradict the group or the member.
 */
interface ChatOptionActionProps extends Omit<ChatOptionContext, 'ownsOpenChat' | 'isIsolated'> {
  onClickMessage?: () => void;
  onClickCall?: () => void;
  onClickProfile?: () => void;
  onAddFriend?: () => void;
  onClickInvite?: () => void;
  onRemoveMember?: () => void;
  onPermissionSetting?: () => void;
}

/**
 * What can be done about one person, on the page of a chat's member. All but the marking as spam is left to the screen
 * around it.
 */
export function ChatOptionActionComponent(props: ChatOptionActionProps) {
  const { t } = useTranslation();
  // The ids come from the route and not from the props, so the component belongs on the screen
  // named here. Either id can be missing, which `isolate` checks for.
  const { groupId, userId } = useRouteParams(ScreenConstant.CHAT_MEMBER_OPTION_SCREEN);
  const group = useGroup(groupId);
  const member = useGroupMember(groupId, userId);
  const { isOwner } = useAdmin(groupId);
  const { updateMemberIsolation } = useMemberIsolation();

  // Serves both directions. The group is read again only after the update has finished; asked
  // earlier, the server could still answer with the old state, and the buttons depend on it. If
  // the update rejects, the group isn't read.
  async function isolate(is_isolated: boolean) {
    if (!groupId || !userId) return;
    await updateMemberIsolation({ group_id: groupId, user_id: userId, is_isolated });
    await fetchGroupDetail(groupId);
  }
  // Only isolating asks for confirmation; `onUnBan` lifts it at once.
  const onShowWarningInfo = () =>
    showAlertDialog({
      title: t('title_alert_chat_option_action_anonymous_member'),
      message: t('title_chat_option_action_content'),
      buttons: [
        { text: t('btn_app_cancel'), style: 'cancel' },
        { text: t('btn_alert_chat_option_Action_oke'), onPress: () => void isolate(true) },
      ],
    });
  const onUnBan = () => void isolate(false);

  // A handler that the screen didn't pass stays undefined. The button is still drawn, as `actions`
  // doesn't depend on this table.
  const press: Record<ChatOptionAction, (() => void) | undefined> = {
    PROFILE: props.onClickProfile,
    REMOVE: props.onRemoveMember,
    PERMISSIONS: props.onPermissionSetting,
    CHAT: props.onClickMessage,
    SPAM: onShowWarningInfo,
    NOT_SPAM: onUnBan,
    CALL: props.onClickCall,
    ADD_FRIEND: props.onAddFriend,
    INVITE: props.onClickInvite,
  };
  // The props are spread first, so that the two computed values win. A member who isn't found
  // counts as not isolated.
  const actions = getChatOptionActions({
    ...props,
    ownsOpenChat: isOwner && isOpenChatGroup(group),
    isIsolated: !!member && isIsolated(member),
  });
  // On a profile the wide layout is used unless INVITE or PROFILE is among the actions. For
  // example, CHAT and CALL alone give wide buttons, and adding INVITE makes all of them round, so
  // the two layouts never mix in one row.
  const isWide = !!props.isProfile && !actions.includes('INVITE') && !actions.includes('PROFILE');
  return (
    <View style={styles.row}>
      {actions.map(action => (
        <ActionButton key={action} action={action} isWide={isWide} onPress={press[action]} />
      ))}
    </View>
  );
}

/**
 * In both layouts the buttons have `flex: 1` and share the row evenly, however many there are. The
 * disc is a circle because its radius, 20, is half of its side, 40.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: Spacing.xs, padding: Spacing.md },
  button: { flex: 1, alignItems: 'center', gap: Spacing.xxs },
  disc: { ...globalStyles.center, width: normalize(40), height: normalize(40), borderRadius: normalize(20) },
  title: { textAlign: 'center' },
  wide: {
    ...globalStyles.center,
    flex: 1,
    flexDirection: 'row',
    gap: Spacing.xs,
    minHeight: normalize(44),
    paddingHorizontal: Spacing.xs,
    borderRadius: 8,
  },
  text: { flexShrink: 1 },
});
