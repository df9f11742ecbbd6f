import Cake from 'lucide-react-native/icons/cake';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { PlannerDay, PlannerHoliday } from '@/core/network/answers/planner';
import type { UserRecord } from '@/core/network/answers/profiles';
import { isMe } from '@/core/storage/signInKeys';
import { DividerType } from '@/core/ui/buttons/buttonTypes';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MyDivider } from '@/core/ui/layout/dividers';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import { useDisplayName } from '@/features/people/hooks/useKnownPeople';
import { BIRTHDAY_COLOR } from '../constants/plannerColors';
import { holidayLineColors } from '../functions/dayLooks';
import { useHolidayCountry } from '../hooks/useHolidayCountry';

function BirthdayRow({ person }: { person: UserRecord }) {
  const { t } = useTranslation();
  const isOwn = isMe(person.id);
  const name = useDisplayName(person);
  const open = () =>
    isOwn ? navigate(ScreenConstant.EDIT_USER_INFO) : navigate(ScreenConstant.PROFILE_SCREEN, { userId: person.id });
  return (
    <MyTouchableOpacity onPress={open} style={styles.row}>
      <View>
        <MyAvatar source={getImageUrl(person.avatar)} size={normalize(40)} />
        <View style={styles.badge}>
          <Cake size={normalize(11)} color="white" />
        </View>
      </View>
      <View style={globalStyles.fill}>
        <MyTextMedium autolink={false} numberOfLines={1} style={styles.title}>
          {t('title_vererizi_birthday_my_friend').format(name)}
        </MyTextMedium>
        <MyTextSmGray numberOfLines={1}>
          {t(isOwn ? 'title_vererizi_birthday_me_description' : 'title_vererizi_birthday_my_friend_description')}
        </MyTextSmGray>
      </View>
    </MyTouchableOpacity>
  );
}

function HolidayRow({ holiday, date }: { holiday: PlannerHoliday; date: string }) {
  const colors = holidayLineColors(useTheme(), holiday, useHolidayCountry());
  return (
    <>
      <MyTouchableOpacity
        onPress={() => navigate(ScreenConstant.VERERIZI_HOLIDAY_DETAIL_SCREEN, { holiday, dateSelected: date })}
        style={styles.row}
      >
        <View style={[styles.bar, { backgroundColor: colors.bar }]} />
        <MyTextMedium autolink={false} numberOfLines={1} style={[styles.title, styles.name, { color: colors.text }]}>
          {holiday.holiday_name}
        </MyTextMedium>
      </MyTouchableOpacity>
      <MyDivider />
    </>
  );
}

/** The birthdays and holidays of a day, below its items. */
export function DayFeasts({ entry, date }: { entry: PlannerDay | undefined; date: string }) {
  const [birthdays, holidays] = [entry?.birthdays ?? [], entry?.holidays ?? []];
  if (birthdays.length + holidays.length === 0) return null;
  return (
    <View>
      <MyDivider type={DividerType.md} style={styles.divider} />
      {birthdays.map(person => (
        <BirthdayRow key={person.id} person={person} />
      ))}
      {holidays.map((holiday, index) => (
        <HolidayRow key={holiday.id ?? index} holiday={holiday} date={date} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  divider: { marginTop: Spacing.xs },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xsm,
  },
  badge: {
    position: 'absolute',
    top: -normalize(5),
    right: -normalize(5),
    width: normalize(19),
    height: normalize(19),
    borderWidth: normalize(1.5),
    borderColor: 'white',
    borderRadius: normalize(10),
    backgroundColor: BIRTHDAY_COLOR,
    ...globalStyles.center,
  },
  title: { fontSize: FontSizes.sm, marginTop: 0 },
  bar: { width: normalize(3), alignSelf: 'stretch', borderRadius: normalize(2) },
  name: { flex: 1 },
});
