/*
 * Asks the server for a business's working hours on the calendar's selected date and shows them in
 * a coloured box. The hook fetches again whenever the business or the formatted date changes, and
 * the view renders nothing until a first answer has arrived. A failed request is reported as an
 * error message and leaves the stored day as it was.
 */
import { useEffect, useId, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { WorkingDay } from '@/core/network/answers/booking';
import { asFailure } from '@/core/network/failure';
import { businessApis } from '@/core/network/services/laterRegistry';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyDivider } from '@/core/ui/layout/dividers';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { FORMAT_SERVER_DEFAULT, formatDate } from '@/core/utils/dates';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { arrayToString } from '@/core/utils/text';
import { useCalendar } from '../hooks/useCalendar';

function useWorkingDay(business_id: string | number | undefined, date: string) {
  const [day, setDay] = useState<WorkingDay>();
  const asker = useId();
  useEffect(() => {
    if (!business_id) return;
    // Requests can finish in another order than they were sent, so both outcomes are used only if
    // `isWanted` still agrees. The name contains `useId`, which differs between mounted views, so
    // two of them don't share one name.
    const isWanted = latest(`opening hours of ${asker}`);
    businessApis.getTodayWorkingTime({ business_id, date }).then(
      answer => isWanted() && setDay(answer),
      error => isWanted() && showError(asFailure(error).message),
    );
  }, [asker, business_id, date]);
  return day;
}

/** The opening hours of the picker's business on the selected day. */
export function TakeAwayView() {
  const { t } = useTranslation();
  const { accents } = useTheme().color;
  const { state, businessId } = useCalendar();
  const day = useWorkingDay(businessId, formatDate(state[0].selectedDate, FORMAT_SERVER_DEFAULT));
  if (!day) return null;

  // Periods are written as, say, 09:00~18:00. If the result is empty, the view shows the "no data"
  // text in an accent colour instead. A closed day is decided by `is_close_date` first, whatever
  // periods came with it.
  const hours = arrayToString(day.working_times?.map(period => `${period.start_time}~${period.end_time}`));
  const backgroundColor = day.is_close_date ? accents.primaryLight : accents.secondaryTertiaryLight;
  return (
    <>
      <View style={[styles.box, { backgroundColor }]}>
        <MyTextSm>{t('title_business_takeaway_open_time')}</MyTextSm>
        {day.is_close_date ? (
          <MyTextBold style={{ color: accents.primary }}>{t('title_check_working_time_day_off')}</MyTextBold>
        ) : (
          <MyTextBold style={!hours && { color: accents.secondaryTertiary }}>
            {hours || t('title_check_working_time_no_data')}
          </MyTextBold>
        )}
      </View>
      <MyDivider />
    </>
  );
}

const styles = StyleSheet.create({
  box: { minHeight: normalize(96), padding: Spacing.md, gap: Spacing.xxs, ...globalStyles.center },
});
