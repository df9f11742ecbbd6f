/*
 * Shows two ways to bring somebody in: a row that opens the contact picker and a block with a QR
 * code. The picked contact comes back through a callback in the route's parameters, and its phone
 * number goes to the friend search. The screen keeps no state of its own.
 */
import BookUser from 'lucide-react-native/icons/book-user';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyDivider } from '@/core/ui/layout/dividers';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useSearchFriend } from '@/features/friends/hooks/useSearchFriend';
import { MyQrComponent } from '@/features/qr/components/MyQrComponent';

/**
 * Merges this route into the shared `RouteParams` interface, which gives navigation to it its
 * type. `NoParams` means that callers have nothing to pass.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.ADD_MEMBER_TO_GROUP_BY_QR_SCREEN]: NoParams;
  }
}

/** No screen leads here yet. It gets no group, so it has no code to show and adds nobody. */
export function AddMemberToGroupByQRScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { searchFriends } = useSearchFriend();
  const onAddFromContact = () =>
    navigate(ScreenConstant.ADD_MEMBER_FROM_CONTACT, {
      // Runs when the contact screen hands back a choice, not when the row is pressed. Only the
      // phone number is used, and the search isn't waited for.
      callback: ({ phone }: { phone: string }) => void searchFriends(phone),
    });
  return (
    <TitledScreen title={t('title_add_friend_to_group')}>
      <MyTouchableOpacity onPress={onAddFromContact} style={styles.row}>
        <View style={[styles.icon, { borderColor: color.interface[30] }]}>
          <BookUser size={normalize(20)} color={color.interface[80]} />
        </View>
        <MyTextSm>{t('title_search_friend_from_contact')}</MyTextSm>
      </MyTouchableOpacity>
      <MyDivider />
      <View style={styles.block}>
        <MyTextBold>{t('title_add_friend_to_group_qr_chat_room')}</MyTextBold>
        <MyTextXsGray>{t('title_add_friend_to_group_invite_friend')}</MyTextXsGray>
        <MyQrComponent />
      </View>
    </TitledScreen>
  );
}

/**
 * The icon's radius is half its width and height, 20 of 40, which makes the border a circle. All
 * three go through `normalize`, so they have to be changed together.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, padding: Spacing.md },
  icon: {
    ...globalStyles.center,
    width: normalize(40),
    height: normalize(40),
    borderRadius: normalize(20),
    borderWidth: 1,
  },
  block: { alignItems: 'center', gap: Spacing.xxs, padding: Spacing.xsl },
});
