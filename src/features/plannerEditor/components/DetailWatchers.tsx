/*
 * Shows the people invited to an item as a row of avatars that scrolls sideways, under a line of
 * counts and above a chat button. The counts come from total and total_pending, not from the
 * length of the list, so they needn't equal the number of avatars. Each person is put together
 * from two lists: the watcher gives avatar, status and profile link, and useKnownPeople gives the
 * name.
 */
import Check from 'lucide-react-native/icons/check';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import Users from 'lucide-react-native/icons/users';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { EventWatcherStatus, type TaskModel } from '@/core/storage/tables/tasks';
import { MySecondaryButton } from '@/core/ui/buttons/MySecondaryButton';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm, MyTextXs, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showDevelopingAlert } from '@/core/utils/feedback';
import { makeTextHighlight } from '@/core/utils/markup';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { useKnownPeople } from '@/features/people/hooks/useKnownPeople';

/** Who was invited to an item, and how many haven't answered. */
export function DetailWatchers({
  watchers_data: { total, total_pending, watchers },
}: Pick<TaskModel, 'watchers_data'>) {
  const { color } = useTheme();
  const { t } = useTranslation();
  // Names are read back as people[position], so this list must keep the length and order of
  // watchers. A watcher without a user stays in as an empty entry: were the second of three
  // dropped, the third would look for its name at position 2 and miss it. The empty array lets the
  // hook run in every render, even when there are no watchers.
  const people = useKnownPeople((watchers ?? []).map(({ user }) => user));
  // A missing pending count is shown as 0. Only those who accepted get the green badge; any other
  // status leaves the avatar unmarked. A watcher without a user can't be pressed, because there is
  // no id to open a profile with.
  return (
    <View style={styles.box}>
      <View style={styles.header}>
        <Users size={normalize(20)} color={color.interface[80]} />
        <MyTextSm
          markup={t('title_create_vererizi_invite_member').format(makeTextHighlight(total))}
          style={styles.title}
        />
        <MyTextXsGray>{t('title_create_vererizi_invite_member_pending').format(total_pending ?? 0)}</MyTextXsGray>
      </View>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.people}>
        {watchers?.map(({ id, user, status }, position) => (
          <MyTouchableOpacity
            key={id ?? position}
            disabled={!user}
            onPress={() => user && push(ScreenConstant.PROFILE_SCREEN, { userId: user.id })}
            style={styles.person}
          >
            <MyAvatar rounded size={normalize(40)} source={getUserAvatar(user)} />
            {status === EventWatcherStatus.ACCEPTED && (
              <View style={[styles.badge, { backgroundColor: color.secondaryGreen }]}>
                <Check size={normalize(10)} strokeWidth={4} color="white" />
              </View>
            )}
            <MyTextXs autolink={false} numberOfLines={1}>
              {getUserDisplayName(people[position])}
            </MyTextXs>
          </MyTouchableOpacity>
        ))}
      </ScrollView>
      <MySecondaryButton
        title={t('btn_vererizi_task_detail_goto_chat')}
        icon={<MessageCircle size={normalize(20)} color={color.text[80]} />}
        onPress={() => showDevelopingAlert()}
        style={styles.chat}
      />
    </View>
  );
}

/**
 * The badge is placed against the person's box, so its offsets depend on the other sizes. Before
 * scaling, a 40 wide avatar centred in a box of 60 ends 10 from the side, and the badge, 8 from
 * the side and 16 wide, overlaps that edge by 14. Its bottom is at 26 + 16 = 42, just below the
 * avatar's 40. Change one of these sizes and the offsets must follow. Using end instead of right
 * mirrors the badge in right-to-left layouts.
 */
const styles = StyleSheet.create({
  box: { gap: Spacing.sm },
  header: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  title: { flex: 1, textAlign: 'left' },
  people: { gap: Spacing.sm },
  person: { alignItems: 'center', width: normalize(60), gap: Spacing.xxs },
  badge: {
    ...globalStyles.center,
    position: 'absolute',
    top: normalize(26),
    end: normalize(8),
    width: normalize(16),
    height: normalize(16),
    borderRadius: normalize(8),
  },
  chat: { marginHorizontal: 0 },
});
