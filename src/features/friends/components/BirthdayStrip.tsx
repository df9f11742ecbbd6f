/*
 * Shows a heading, a button to view everybody, and a sideways scrolling row of people. The friends
 * come in as a prop and no state is kept here, so the strip follows whatever list the parent
 * passes. Pressing a person opens that one profile, while the button hands the whole list on to
 * the birthday screen.
 */
import Cake from 'lucide-react-native/icons/cake';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import type { ProfileItem } from '../data/observeProfiles';
import { getUserId } from '../functions/rowPerson';
import { MemberItemComponent } from './MemberItemComponent';

/** The friends whose birthday it is. */
export function BirthdayStrip({ friends }: { friends: readonly ProfileItem[] }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The list travels with the navigation, along with its length as the total, so both describe the
  // strip as it was at the press. With three friends, totalCount is 3.
  const openAll = () =>
    navigate(ScreenConstant.FRIEND_BIRTHDAY_LIST_SCREEN, { totalCount: friends.length, birthdayFriends: friends });
  // There is no check for an empty list: the heading and the button are drawn even without
  // friends.
  return (
    <View>
      <View style={styles.title}>
        <MyTextBoldSm role="heading" numberOfLines={2} style={styles.text}>
          {t('title_contact_friend_list_birthday')}
        </MyTextBoldSm>
        <Cake size={normalize(18)} color={color.accents.primary} />
        <View style={styles.space} />
        <MyPrimaryTextButton title={t('btn_app_view_all')} onPress={openAll} />
      </View>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.people}>
        {friends.map(friend => (
          <MemberItemComponent
            key={friend.id}
            item={friend}
            onPress={() => push(ScreenConstant.PROFILE_SCREEN, { userId: getUserId(friend) })}
          />
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * The empty view styled with space takes up the spare width and so pushes the button to the far
 * end, while text may shrink to leave it room.
 */
const styles = StyleSheet.create({
  title: {
    minHeight: normalize(40),
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xls,
    paddingHorizontal: Spacing.md,
  },
  text: { flexShrink: 1 },
  space: { flex: 1 },
  people: { gap: Spacing.xxs, paddingHorizontal: Spacing.xs, paddingBottom: Spacing.xs },
});
