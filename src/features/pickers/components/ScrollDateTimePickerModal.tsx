/*
 * Shows a modal with a year wheel and a month wheel, and hands the caller one date when the bottom
 * button is pressed. The wheels report only indexes, which become the `year` and `month` state;
 * each render derives from them a `chosen` date inside the limits. The list of months, both start
 * positions and the applied date come from `chosen`, so they follow the same limits. Closing
 * without the button reports nothing.
 */
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyDivider } from '@/core/ui/layout/dividers';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getDayJs } from '@/core/utils/dates';
import { monthNames } from '@/core/utils/dayNames';
import { FIRST_YEAR, LAST_YEAR, yearsBetween } from '../functions/wheelEntries';
import { VereriziFlatListPicker } from './VereriziFlatListPicker';
import { WheelColumn } from './WheelColumn';

/**
 * Merges this modal's props into the registry's `ModalProps`, which ties the modal's name to the
 * props declared here.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.SCROLL_DATE_TIME_PICKER_MODAL]: ScrollDateTimePickerModalProps;
  }
}

interface ScrollDateTimePickerModalProps {
  visible?: boolean;
  initialValue?: Date;
  minimumDate?: Date;
  maximumDate?: Date;
  onSelectDateTime?: (date: Date) => void;
}

const VISIBLE_ROWS = 5;
const close = () => closeModal(ModalName.SCROLL_DATE_TIME_PICKER_MODAL);

/** Chooses a year and a month on two wheels. */
export function ScrollDateTimePickerModal(props: ScrollDateTimePickerModalProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const start = getDayJs(props.initialValue);
  const minimum = getDayJs(props.minimumDate ?? new Date(FIRST_YEAR, 0, 1));
  const maximum = getDayJs(props.maximumDate ?? new Date(LAST_YEAR, 11, 31));
  // Both states start from the initial value once and then keep what the wheels last said. A pair
  // outside the limits is corrected in `chosen` and not written back here.
  const [year, setYear] = useState(start.year());
  const [month, setMonth] = useState(start.month());

  // Year and month are set on day 1, which exists in every month, so a long day such as the 31st
  // can't disturb them. The day is put back in the next step.
  const wanted = start.date(1).year(year).month(month);
  // The day comes from the initial value and is cut to the month's length: from 31 January, April
  // gives min(31, 30) = 30, and going on to May gives 31 again.
  const onDay = wanted.date(Math.min(start.date(), wanted.daysInMonth()));
  const chosen = onDay.isBefore(minimum) ? minimum : onDay.isAfter(maximum) ? maximum : onDay;
  // Months count from 0. With a minimum of 10 May 2020 and the year 2020 chosen, this is 4: the
  // wheel's index 0 then means May, and the handler adds the 4 back before storing the month.
  const firstMonth = chosen.year() === minimum.year() ? minimum.month() : 0;
  const lastMonth = chosen.year() === maximum.year() ? maximum.month() : 11;
  const months = monthNames(t).map((label, value) => ({ label, value }));
  const title = t('title_vererizi_date_time_select_month');

  function apply() {
    props.onSelectDateTime?.(chosen.toDate());
    close();
  }

  return (
    <BaseModalComponent
      visible={props.visible}
      onClose={close}
      label={title}
      componentContent={
        <>
          <View style={styles.head}>
            <MyTextBold role="heading">{title}</MyTextBold>
            <MyIconButton
              aria-label={t('btn_qr_code_popup_close')}
              icon={<X size={normalize(20)} color={color.text[80]} />}
              onPress={close}
            />
          </View>
          <MyDivider isDark />
          <View style={styles.wheels}>
            <WheelColumn bandWidth={normalize(130)}>
              <VereriziFlatListPicker
                label={t('label_picker_year')}
                data={yearsBetween(minimum.year(), maximum.year())}
                numberVisibleItem={VISIBLE_ROWS}
                initialIndex={chosen.year() - minimum.year()}
                onValueChange={index => setYear(minimum.year() + index)}
              />
            </WheelColumn>
            <WheelColumn bandWidth={normalize(130)}>
              <VereriziFlatListPicker
                // The first and the last year offer fewer months, so the wheel starts anew there.
                key={`${firstMonth} ${lastMonth}`}
                label={t('label_picker_month')}
                data={months.slice(firstMonth, lastMonth + 1)}
                numberVisibleItem={VISIBLE_ROWS}
                initialIndex={chosen.month() - firstMonth}
                onValueChange={index => setMonth(firstMonth + index)}
              />
            </WheelColumn>
          </View>
        </>
      }
      componentFooter={<MyPrimaryBottomButton title={t('btn_vererizi_date_time_apply')} onPress={apply} />}
    />
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', padding: Spacing.md },
  wheels: { flexDirection: 'row', paddingHorizontal: Spacing.xxl, paddingVertical: Spacing.xs },
});
