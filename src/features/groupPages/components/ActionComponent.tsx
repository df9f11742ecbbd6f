import Languages from 'lucide-react-native/icons/languages';
import Vote from 'lucide-react-native/icons/vote';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { askToReopen } from '@/features/groups/data/confirm';
import { useReopenGroup } from '../hooks/useReopenGroup';
import { Card } from './Card';
import type { SectionProps } from './GroupInfoComponent';

interface ShortcutProps {
  icon: typeof Vote;
  label: string;
  disabled?: boolean;
  onPress: () => void;
}

function Shortcut({ icon: Icon, label, disabled, onPress }: ShortcutProps) {
  const { color } = useTheme();
  return (
    <MyTouchableOpacity disabled={disabled} onPress={onPress} style={styles.shortcut}>
      <View style={[styles.badge, { backgroundColor: disabled ? color.interface[20] : color.primaryLight }]}>
        <Icon size={normalize(22)} color={disabled ? color.interface[40] : color.primary} />
      </View>
      <MyTextXs numberOfLines={2} style={[styles.label, disabled && { color: color.text[40] }]}>
        {label}
      </MyTextXs>
    </MyTouchableOpacity>
  );
}

/** Shortcuts to the group's translation settings and its polls. */
export function ActionComponent({ groupId, flags }: SectionProps) {
  const { t } = useTranslation();
  const { reopenGroup } = useReopenGroup();
  if (flags.isGroupPersonal && flags.isProfileBlock) return null;

  const openPolls = () =>
    flags.isGroupFinished
      ? askToReopen('title_finish_group_notice_message_feature', () => reopenGroup(groupId))
      : navigate(ScreenConstant.VOTE_LIST_SCREEN, { groupId });
  return (
    <Card style={styles.card}>
      <Shortcut
        icon={Languages}
        label={t('title_chat_option_support_translate_for_myself')}
        disabled={flags.isGroupExpired || flags.isGroupDeleted}
        onPress={() => navigate(ScreenConstant.GROUP_TRANSLATE_SETTING_SCREEN, { groupId })}
      />
      <Shortcut icon={Vote} label={t('title_chat_option_screen_Vote')} onPress={openPolls} />
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row' },
  shortcut: { flex: 1, alignItems: 'center', gap: Spacing.xls, padding: Spacing.sm },
  badge: { ...globalStyles.center, width: normalize(44), height: normalize(44), borderRadius: normalize(22) },
  label: { textAlign: 'center' },
});
