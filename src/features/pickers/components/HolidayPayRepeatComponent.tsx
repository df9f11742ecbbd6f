/*
 * Offers two radio choices for how a holiday surcharge repeats and keeps the answer in the
 * picker's shared state. DatePickerBody hands that custom data on with the pick, so no callback is
 * needed here.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { Spacing } from '@/core/ui/sizes';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { HolidayPayRepeatType } from '@/features/shops/business/constants/holidayPayRepeatType';
import { useCalendar } from '../hooks/useCalendar';

/**
 * The order of the pairs is the order on screen. `as const` keeps the title keys as literal types
 * instead of widening them to plain strings.
 */
const choices = [
  [HolidayPayRepeatType.ONCE, 'title_holiday_pay_repeat_once'],
  [HolidayPayRepeatType.EVERY_YEAR, 'title_holiday_pay_repeat_every_year'],
] as const;

/** Whether a holiday surcharge repeats. The choice is returned in the picker's custom data. */
export function HolidayPayRepeatComponent() {
  const { t } = useTranslation();
  const [{ customData }, dispatch] = useCalendar().state;
  // The fallback only marks a choice as checked. This component writes `repeatType` when a choice
  // is tapped, not when it is first shown.
  const chosen = customData?.repeatType ?? HolidayPayRepeatType.EVERY_YEAR;
  // The spread carries over the other custom data, which would otherwise be missing from the new
  // object.
  const onUpdateRepeatType = (repeatType: HolidayPayRepeatType) =>
    dispatch({ type: 'set', customData: { ...customData, repeatType } });
  return (
    <View role="radiogroup" aria-label={t('title_holiday_pay_repeat')} style={styles.container}>
      <MyTextBold>{t('title_holiday_pay_repeat')}</MyTextBold>
      {choices.map(([type, title]) => (
        <MyCheckbox
          key={type}
          role="radio"
          type={TypeCheckBox.CIRCLE}
          leftText={t(title)}
          isChecked={type === chosen}
          onClick={() => onUpdateRepeatType(type)}
          style={styles.choice}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  container: { padding: Spacing.md },
  choice: { marginTop: Spacing.xxs, paddingVertical: Spacing.xxs },
});
