import Pencil from 'lucide-react-native/icons/pencil';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextAccent, MyTextBold } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showError } from '@/core/utils/feedback';
import { useUnsavedText } from '@/features/account/hooks/useUnsavedText';
import type { DraftGroup } from '@/features/chat/hooks/useGroup';
import { AvatarGroup } from '@/features/groups/components/AvatarGroup';
import { pickAvatar } from '../data/pickPicture';
import { groupNameRule, openChatNameRule } from '../functions/groupName';
import { canEditGroupInfo, type PageFlags } from '../functions/pageFlags';
import { useGroupUpdate } from '../hooks/useGroupUpdate';

/** What each section of the option page gets. `group` is absent until it is stored. */
export interface SectionProps {
  groupId: string;
  group: DraftGroup | undefined;
  flags: PageFlags;
}

/** The group's picture and name, which those who run it can change. */
export function GroupInfoComponent({ groupId, group, flags }: SectionProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { updateGroup } = useGroupUpdate();
  const isEditable = canEditGroupInfo(flags);
  const title = group?.display_name ?? '';
  const [typedName, keepName] = useUnsavedText(title);

  function rename(name: string) {
    if (name.trim()) keepName(name);
    const verdict = (flags.isOpenChat ? openChatNameRule : groupNameRule)(name);
    if (verdict === true) void updateGroup({ group_id: groupId, name });
    else showError(verdict);
  }
  const askForName = () =>
    openModal(ModalName.MY_INPUT_MODAL, { title: t('title_edit_group_name'), text: typedName, onConfirm: rename });

  const name = (
    <MyTextBold role="heading" autolink={false} numberOfLines={2} style={styles.name}>
      {title}
    </MyTextBold>
  );
  return (
    <View pointerEvents="box-none" style={styles.column}>
      <AvatarGroup
        group={group}
        size={normalize(100)}
        canEditGroupInfo={isEditable}
        onUpdateAvatar={() => pickAvatar(avatarLocal => void updateGroup({ group_id: groupId, avatarLocal }))}
      />
      {isEditable ? (
        <MyTouchableOpacity
          aria-label={`${t('title_edit_group_name')}: ${title}`}
          onPress={askForName}
          style={styles.row}
        >
          {name}
          <Pencil size={normalize(16)} color={color.interface[60]} />
        </MyTouchableOpacity>
      ) : (
        <View style={styles.row}>{title ? name : null}</View>
      )}
      {flags.isGroupDeleted && (
        <MyTextAccent autolink={false} style={styles.notice}>
          {t('title_group_deleted').format(title)}
        </MyTextAccent>
      )}
      {flags.isGroupPersonal && flags.isProfileBlock && (
        <MyTextAccent style={styles.notice}>{t('title_user_blocked')}</MyTextAccent>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: Spacing.xs, paddingBottom: Spacing.xs },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, maxWidth: '90%' },
  name: { flexShrink: 1, fontSize: FontSizes.xl, textAlign: 'center' },
  notice: { fontSize: FontSizes.sm, textAlign: 'center' },
});
