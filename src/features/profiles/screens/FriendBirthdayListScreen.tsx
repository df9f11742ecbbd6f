import CakeSlice from 'lucide-react-native/icons/cake-slice';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MyList } from '@/core/ui/lists/MyList';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMDDYYYY } from '@/core/utils/dates';
import { useToday } from '@/core/utils/hooks/useClock';
import { FriendListItemTypeComponent } from '@/features/friends/components/FriendListItemTypeComponent';
import { haveBirthday } from '@/features/friends/functions/friendResults';
import type { RowPerson } from '@/features/friends/functions/rowPerson';
import { useFriendList } from '@/features/friends/hooks/useFriendList';
import { ProfileType } from '@/features/people/constants/profileType';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    /** The friends whose birthday is today, as the caller has found them. */
    [ScreenConstant.FRIEND_BIRTHDAY_LIST_SCREEN]: { totalCount?: number; birthdayFriends?: readonly RowPerson[] };
  }
}

const NOBODY: readonly RowPerson[] = [];

export function FriendBirthdayListScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { totalCount = 0, birthdayFriends = NOBODY } = useRouteParams(ScreenConstant.FRIEND_BIRTHDAY_LIST_SCREEN);
  const today = useToday();
  const [openedOn] = useState(today);
  const { friends } = useFriendList(false);
  const isLater = today !== openedOn;
  const celebrating = isLater ? haveBirthday(friends, today) : birthdayFriends;
  return (
    <TitledScreen title={t('title_contact_friend_list_birthday')}>
      <View style={[styles.band, { backgroundColor: color.background.secondary }]}>
        <View style={styles.date}>
          <CakeSlice size={normalize(32)} color={color.primary} strokeWidth={1.5} />
          <MyTextBold style={styles.today}>{formatDateMMDDYYYY(today)}</MyTextBold>
        </View>
        <MyTextSm style={styles.text}>
          {t('title_contact_friend_list_birthday_desc').format(isLater ? celebrating.length : totalCount)}
        </MyTextSm>
      </View>
      <MyList
        data={celebrating}
        showsVerticalScrollIndicator={false}
        empty={<EmptyScreen />}
        renderItem={({ item }) => (
          <FriendListItemTypeComponent profile={item} profileType={ProfileType.FRIEND} needShowChat />
        )}
      />
    </TitledScreen>
  );
}

const styles = StyleSheet.create({
  band: { alignItems: 'center', gap: Spacing.xs, padding: Spacing.md },
  date: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  today: { fontSize: FontSizes.lg },
  text: { textAlign: 'center' },
});
