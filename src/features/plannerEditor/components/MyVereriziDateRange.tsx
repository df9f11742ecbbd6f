import ArrowRight from 'lucide-react-native/icons/arrow-right';
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyRequiredText } from '@/core/ui/inputs/MyRequiredText';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { DatePickerType } from '@/core/utils/datePickerType';
import { formatDateMMDDYYYY, type DateInput } from '@/core/utils/dates';
import type { CalendarPickerParams } from '@/features/pickers/constants/calendarPickerParams';
import { FormRow } from './FormRow';

interface Range {
  fromDate?: DateInput;
  toDate?: DateInput;
}

interface DateRangeProps {
  dateRange: Range;
  onDateRangeChanged?: (range: Range) => void;
  isTask?: boolean;
  disable?: boolean;
  startDateTitle?: string;
  endDateTitle?: string;
  /** Marks the end as required. */
  needShowRequire?: boolean;
  /** The item being edited: the picker refuses a range that begins after its repeats have ended. */
  event?: CalendarPickerParams['event'];
  /** The colour of the icon. */
  accent?: string;
  style?: StyleProp<ViewStyle>;
}

function End({ title, date, isRequired }: { title: string; date: DateInput; isRequired?: boolean }) {
  const { color } = useTheme();
  return (
    <View style={styles.end}>
      <MyRequiredText numberOfLines={1} isRequired={isRequired} style={[styles.title, { color: color.text[60] }]}>
        {title}
      </MyRequiredText>
      <MyTextBoldSm
        autolink={false}
        numberOfLines={1}
        adjustsFontSizeToFit
        enableScaleFont
        minFontSize={normalize(8)}
        maxFontSize={FontSizes.lg}
        style={styles.date}
      >
        {date ? formatDateMMDDYYYY(date) : '–'}
      </MyTextBoldSm>
    </View>
  );
}

/** The first and the last day of an item, which are picked together. */
export function MyVereriziDateRange(props: DateRangeProps) {
  const { dateRange, isTask, disable, needShowRequire = true, event } = props;
  const { color } = useTheme();
  const { t } = useTranslation();

  const pick = () =>
    navigate(ScreenConstant.CALENDAR_PICKER_SCREEN, {
      isMultiple: true,
      mode: DatePickerType.calendar,
      rangeSelected: dateRange,
      isVereriziSelect: true,
      isTask,
      event,
      onMultiplePickerChange: range => range && props.onDateRangeChanged?.(range),
    });

  return (
    <FormRow Icon={CalendarDays} accent={props.accent} onPress={disable ? undefined : pick} style={props.style}>
      <View style={styles.ends}>
        <End
          title={
            props.startDateTitle ??
            t(isTask ? 'title_create_vererizi_todo_start_time' : 'title_create_vererizi_dday_start_time')
          }
          date={dateRange.fromDate}
        />
        <ArrowRight size={normalize(16)} color={color.interface[40]} />
        <End
          title={
            props.endDateTitle ??
            t(isTask ? 'title_create_vererizi_todo_end_time' : 'title_create_vererizi_dday_end_time')
          }
          date={dateRange.toDate}
          isRequired={needShowRequire}
        />
      </View>
    </FormRow>
  );
}

const styles = StyleSheet.create({
  ends: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  end: { flex: 1, minWidth: 0 },
  title: { fontSize: FontSizes.xs },
  date: { marginTop: Spacing.xxxs, paddingBottom: 0 },
});
