import { View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { Spacing } from '@/core/ui/sizes';
import { DatePickerType } from '@/core/utils/datePickerType';
import { formatDateMMDDYYYY, getEndOfDay, type DateInput } from '@/core/utils/dates';
import { CalendarPickerComponent } from '@/features/pickers/components/CalendarPickerComponent';

interface RepeatUntilProps {
  isChecked: boolean;
  dateSelected: DateInput;
  minDate?: DateInput;
  onSelectRepeatUtil: () => void;
  /** Receives the end of the picked day. */
  onTimePickerChange: (date: Date) => void;
}

/** Ends a series on a day, which is picked below the row. */
export function RepeatUtilsDateTimeComponent(props: RepeatUntilProps) {
  const { isChecked, dateSelected, minDate } = props;
  const { t } = useTranslation();
  const day = isChecked ? formatDateMMDDYYYY(dateSelected) : '';
  return (
    <View>
      <MyCheckbox
        role="radio"
        type={TypeCheckBox.CIRCLE}
        isChecked={isChecked}
        onClick={props.onSelectRepeatUtil}
        rightText={t('title_create_vererizi_repeat_util_date').format(day).trim()}
        style={{ paddingVertical: Spacing.sm }}
      />
      {isChecked && (
        <CalendarPickerComponent
          mode={DatePickerType.calendar}
          selected={dateSelected || minDate}
          minimumDate={minDate || undefined}
          isShowFooterButtonCalendar={false}
          onTimePickerChange={picked => props.onTimePickerChange(getEndOfDay(picked))}
        />
      )}
    </View>
  );
}
