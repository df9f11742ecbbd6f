/*
 * Opens a sheet of radio entries from which the person picks a profile for joining a room, with a
 * row above them for adding another. It neither joins nor adds anything by itself: the chosen id
 * goes to onJoin, and a press on the extra row calls onAdd. openProfileSheet is a plain function
 * and can't use hooks, so it reads its texts from i18n, while the rows are components and use the
 * hooks.
 */
import UserRoundPlus from 'lucide-react-native/icons/user-round-plus';
import { StyleSheet, View } from 'react-native';
import i18n from '@/core/i18n/i18n';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { AnonymousProfile } from '@/core/network/answers/anonymousProfiles';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { openActionSheet } from '@/core/ui/modals/modalRegistry';
import { MyModalType } from '@/core/ui/modals/sheetSelection';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showError } from '@/core/utils/feedback';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';

function ProfileLabel({ profile }: { profile: AnonymousProfile }) {
  const { t } = useTranslation();
  // A missing is_default would pick the anonymous text here, but the line is drawn only for a real
  // boolean. A profile with null or undefined therefore shows just its name.
  const kind = profile.is_default
    ? 'title_over_view_open_chat_default_profile'
    : 'title_over_view_open_chat_anonymous_profile';
  return (
    <View style={[styles.row, globalStyles.fill]}>
      <MyAvatar source={getUserAvatar(profile)} />
      <View style={globalStyles.fill}>
        <MyTextMediumSm autolink={false} numberOfLines={1}>
          {profile.name}
        </MyTextMediumSm>
        {typeof profile.is_default === 'boolean' && <MyTextXsGray numberOfLines={1}>{t(kind)}</MyTextXsGray>}
      </View>
    </View>
  );
}

/**
 * Shares the row and entry styles with the profiles below, so a change of padding there moves this
 * row along with them.
 */
function AddProfile({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <MyTouchableOpacity onPress={onPress} style={[styles.row, styles.entry]}>
      <View style={[styles.plus, { backgroundColor: color.primaryLight }]}>
        <UserRoundPlus size={normalize(20)} color={color.primary} />
      </View>
      <MyTextMediumSm style={{ color: color.primary }}>
        {t('btn_create_open_chat_used_anonymous_account_other')}
      </MyTextMediumSm>
    </MyTouchableOpacity>
  );
}

interface ProfileChoice {
  profiles: readonly AnonymousProfile[];
  /**
   * Matched by id alone, so it may be another object than the one in `profiles`.
   */
  preselected: AnonymousProfile | undefined;
  onAdd: () => void;
  onJoin: (profileId: string) => void;
}

/** Asks under which profile the person joins an open chat. */
export function openProfileSheet({ profiles, preselected, onAdd, onJoin }: ProfileChoice) {
  // The same entry objects serve as the list and as the selection, so a selected entry is
  // identical to its row and not a copy. If `preselected` is undefined or isn't among the
  // profiles, the filter gives an empty array and nothing is selected at first.
  const entries = profiles.map(profile => ({ id: profile.id, leftComponent: <ProfileLabel profile={profile} /> }));
  openActionSheet({
    type: MyModalType.RADIO,
    title: i18n.t('title_overview_open_select_profile'),
    datas: entries,
    itemsSelected: entries.filter(({ id }) => id === preselected?.id),
    styleItem: styles.entry,
    listHeaderCustomContent: <AddProfile onPress={onAdd} />,
    buttonName: i18n.t('btn_overview_open_chat_join_group'),
    // Without a chosen entry onJoin isn't called, and the person gets an error instead, so onJoin
    // can rely on an id from `profiles`.
    onPress: entry => (entry ? onJoin(entry.id) : showError(i18n.t('error_over_view_open_chat_join_group'))),
  });
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  entry: { paddingHorizontal: Spacing.xs, paddingVertical: Spacing.xs },
  plus: { ...globalStyles.center, width: normalize(40), height: normalize(40), borderRadius: normalize(16) },
});
