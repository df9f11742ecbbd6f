/*
 * Shows one person as a row with avatar, name, and optionally a phone number and a delete button.
 * Details are merged from two sources: the profile from useProfile and the member record from
 * useFolderMembers. A press on the person runs onPress or opens the profile, and a press on the
 * bin hands memberId to onDeleteItem; the row itself removes nothing.
 */
import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { isMe } from '@/core/storage/signInKeys';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatPhone } from '@/core/utils/phone';
import { getMemberRoleIcon } from '@/features/chat/components/memberRoleIcon';
import { MyAvatarWithIcon } from '@/features/chat/components/MyAvatarWithIcon';
import { isMemberOwner } from '@/features/chat/functions/memberRoles';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { ProfileType } from '@/features/people/constants/profileType';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { useFolderMembers } from '../hooks/useFolderMembers';

interface ConsultantProps {
  memberId: string;
  /** The folder's id. */
  groupId?: string;
  /**
   * Not enough alone: the viewer's own row never gets the button.
   */
  isShowDelete?: boolean;
  onDeleteItem?: (memberId: string) => void;
  /** In place of opening the person's profile. */
  onPress?: () => void;
  /**
   * Even when set, a number appears just for friends who have one.
   */
  needShowPhoneNumber?: boolean;
}

/**
 * The viewer's own row leads to editing their details. For others push adds a new profile screen,
 * even if a profile is already open below.
 */
const openProfile = (userId: string) =>
  isMe(userId) ? navigate(ScreenConstant.EDIT_USER_INFO) : push(ScreenConstant.PROFILE_SCREEN, { userId });

/** Somebody who answers the customers of a folder, or who is about to. */
export function ConsultantListItemTypeComponent({ memberId, groupId, onPress, ...props }: ConsultantProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { profile } = useProfile(memberId, false);
  // Stays undefined without a folder or before its members are known; the row then has no role
  // icon and takes its name from the profile.
  const member = useFolderMembers(groupId)?.find(({ member_id }) => member_id === memberId);
  // Set just when the profile is that of a friend and not the viewer, so that friend data can take
  // precedence below.
  const friend = profile?.type === ProfileType.FRIEND && !isMe(memberId) ? profile : undefined;
  // The friend's record comes first, then the folder's member record, then whatever profile there
  // is. A member who is no friend is thus shown as the folder knows them.
  const user = friend?.user ?? member?.user ?? profile?.user;
  const name = getUserDisplayName(user);
  // The number on the friend's user wins over the one on the friend record. An empty one counts as
  // missing, hence || and not ??.
  const phone = props.needShowPhoneNumber && (friend?.user?.phone || friend?.phone);
  // The bin stands beside the touchable, not inside it, so pressing it doesn't open the profile as
  // well. Its label includes the name, so a screen reader can tell the rows' buttons apart.
  return (
    <View style={styles.row}>
      <MyTouchableOpacity style={styles.person} onPress={() => (onPress ? onPress() : openProfile(memberId))}>
        <MyAvatarWithIcon
          source={getUserAvatar(user)}
          icon={isMemberOwner(member?.role) && getMemberRoleIcon(member?.role)}
        />
        <View style={globalStyles.fill}>
          <MyTextMediumSm autolink={false} numberOfLines={1}>
            {name}
          </MyTextMediumSm>
          {phone ? <MyTextXsGray autolink={false}>{formatPhone(phone)}</MyTextXsGray> : null}
        </View>
      </MyTouchableOpacity>
      {props.isShowDelete && !isMe(memberId) && (
        <MyIconButton
          aria-label={`${t('btn_app_delete')} ${name}`}
          icon={<Trash2 size={normalize(20)} color={color.interface[60]} />}
          onPress={() => props.onDeleteItem?.(memberId)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.md, paddingHorizontal: Spacing.md },
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, paddingVertical: Spacing.xs },
});
