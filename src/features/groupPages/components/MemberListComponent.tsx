import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { isMe } from '@/core/storage/signInKeys';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyFlatList } from '@/core/ui/lists/MyFlatList';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { ChatIcon } from '@/features/chat/components/ChatIcon';
import type { GroupMember } from '@/features/chat/data/members/observePeople';
import { useMembers } from '@/features/chat/hooks/useMembers';
import { MEMBER_TILE_WIDTH, MemberItemComponent } from '@/features/friends/components/MemberItemComponent';
import { askToReopen } from '@/features/groups/data/confirm';
import { canAddFromPreview } from '../functions/pageFlags';
import { useReopenGroup } from '../hooks/useReopenGroup';
import { Card } from './Card';
import type { SectionProps } from './GroupInfoComponent';
import { SettingItemComponent } from './SettingItemComponent';

function AddButton({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <MyTouchableOpacity onPress={onPress} style={styles.add}>
      <View style={[styles.plus, { backgroundColor: color.primaryLight }]}>
        <Plus size={normalize(24)} color={color.primary} />
      </View>
      <MyTextXs numberOfLines={2} style={styles.label}>
        {t('btn_search_member_add')}
      </MyTextXs>
    </MyTouchableOpacity>
  );
}

/** The members in one row: the person, the add button, then everybody else. `userId` is a personal chat's other person. */
export function MemberListComponent({ groupId, flags, userId }: SectionProps & { userId?: string }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { reopenGroup } = useReopenGroup();
  const members = useMembers(groupId);
  const me = members.find(({ user }) => isMe(user?.original_id));

  const openMember = ({ member_id }: GroupMember) =>
    navigate(ScreenConstant.CHAT_MEMBER_OPTION_SCREEN, { userId: member_id, groupId });

  function add() {
    if (flags.isGroupFinished) askToReopen('title_finish_group_notice_message', () => reopenGroup(groupId));
    else if (flags.isGroupPersonal) navigate(ScreenConstant.CREATE_GROUP_SCREEN, { userId });
    else navigate(ScreenConstant.ADD_MEMBER_TO_GROUP_SCREEN, { groupId });
  }

  return (
    <Card>
      <SettingItemComponent
        title={t('title_chat_option_group_members')}
        icon={<ChatIcon name="group" color={color.interface[60]} />}
        hasBorder={false}
        onPress={() => navigate(ScreenConstant.MEMBER_LIST_SCREEN, { groupId })}
      />
      <View style={styles.row}>
        {me && <MemberItemComponent item={me} onPress={openMember} />}
        {canAddFromPreview(flags) && <AddButton onPress={add} />}
        <MyFlatList
          horizontal
          showsHorizontalScrollIndicator={false}
          data={members.filter(member => member !== me)}
          keyExtractor={({ id }) => id}
          renderItem={({ item }) => <MemberItemComponent item={item} onPress={openMember} />}
        />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingStart: Spacing.xs, paddingBottom: Spacing.sm },
  add: { width: MEMBER_TILE_WIDTH, alignItems: 'center', gap: Spacing.xxs, paddingTop: Spacing.xxs },
  plus: { ...globalStyles.center, width: normalize(48), height: normalize(48), borderRadius: normalize(18) },
  label: { textAlign: 'center' },
});
