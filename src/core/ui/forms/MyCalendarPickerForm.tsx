/*
 * Shows a picked day, month, time or number of minutes in one of six layouts, and opens a picker
 * when pressed. `settingType` chooses the layout, while `mode` decides how the value is written
 * and whether the picker is a screen or a modal. The picker receives `onTimePickerChange` in its
 * parameters, so a result goes straight to the parent, which has to pass a new `value` for the
 * text here to change.
 */
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import Clock from 'lucide-react-native/icons/clock';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { DatePickerType, isCalendarFullScreenMode } from '@/core/utils/datePickerType';
import type { DateInput } from '@/core/utils/dates';
import { MySecondaryButton } from '../buttons/MySecondaryButton';
import { MyPrimaryTextButton } from '../buttons/smallButtons';
import { MyTouchableOpacity } from '../buttons/touchables';
import { globalStyles } from '../globalStyles';
import { MyRow } from '../layout/containers';
import { ModalName } from '../modals/modalNames';
import { openModal } from '../modals/modalRegistry';
import { MySettingTwoLines } from '../rows/MySettingTwoLines';
import { SettingViewInfo } from '../rows/SettingViewInfo';
import { FontSizes, InputHeight, normalize, Spacing } from '../sizes';
import { MyText } from '../text/MyText';
import { MyTextXsGray } from '../text/textVariants';
import { useTheme } from '../theme/ThemeProvider';
import { getDayValue } from './getDayValue';

/**
 * The two button kinds show just the label, not the picked value. Line is what a field gets
 * without a `settingType`.
 */
export enum SettingCalendarType {
  Line,
  TwoLine,
  SecondaryButton,
  TextButton,
  FilterAdminBooking,
  FilterAdminBill,
}

export interface MyCalendarPickerFormProps<Type = unknown> {
  mode?: DatePickerType;
  settingType?: SettingCalendarType;
  /** Controlled: picking a date only calls `onTimePickerChange`. */
  value?: DateInput;
  /** Shown while there is no value. */
  defaultValue?: string;
  /** The picker's initial date while there is no value. */
  expectedValue?: DateInput;
  placeholder?: string;
  label?: string;
  /**
   * Used only by the text button; `leftIcon` belongs to the two-line layout.
   */
  icon?: ReactNode;
  leftIcon?: ReactNode;
  /**
   * Puts a clock in place of the calendar, in the two-line layout only.
   */
  isTimeIcon?: boolean;
  /**
   * For the two-line layout. Counts as true when left out, and has no effect beside a `leftIcon`.
   */
  twoLineShowIcon?: boolean;
  isDisable?: boolean;
  isRequired?: boolean;
  minimumDate?: Date;
  maximumDate?: Date;
  minuteInterval?: number;
  /**
   * Goes to `getDayValue` for the text of the field as well as to the picker.
   */
  zeroTitle?: string;
  /** Passed back to `onTimePickerChange`. */
  type?: Type;
  /**
   * Like `businessId`, only passed on to the picker; the field itself doesn't use it.
   */
  productId?: string | number;
  businessId?: string | number;
  /** Days come as "YYYY-MM-DD", days with a time as "YYYY-MM-DD HH:mm". */
  onTimePickerChange?: (result: string, type?: Type, extra?: unknown) => void;
  /** Called instead of opening the picker, in the two-line and filter layouts. */
  customOnPress?: () => void;
  style?: StyleProp<ViewStyle>;
  /**
   * Styles the white box of the FilterAdminBill layout, whereas `style` goes to the touchable
   * around it.
   */
  calendarFormStyle?: StyleProp<ViewStyle>;
  /**
   * Used only by the secondary button.
   */
  styleTitle?: StyleProp<TextStyle>;
  twoLineContentStyle?: StyleProp<ViewStyle>;
  twoTextStyle?: StyleProp<TextStyle>;
}

/**
 * Opens the picker as a screen of its own or as a modal, depending on `mode`. Both get the same
 * parameters, so one that is added or renamed here concerns both.
 */
function openDatePicker<Type>(props: MyCalendarPickerFormProps<Type>, mode: DatePickerType) {
  // `selected` falls back to `expectedValue` for any falsy value, not only for undefined.
  const params = {
    isMultiple: false,
    selected: props.value || props.expectedValue,
    mode,
    minimumDate: props.minimumDate,
    maximumDate: props.maximumDate,
    minuteInterval: props.minuteInterval ?? 1,
    onTimePickerChange: props.onTimePickerChange,
    zeroTitle: props.zeroTitle,
    type: props.type,
    productId: props.productId,
    businessId: props.businessId,
  };
  if (isCalendarFullScreenMode(mode)) navigate(ScreenConstant.CALENDAR_PICKER_SCREEN, params);
  else openModal(ModalName.MY_CALENDAR_PICKER, params);
}

/** A form field for picking a day, a month, a time or minutes. */
export function MyCalendarPickerForm<Type = unknown>(props: MyCalendarPickerFormProps<Type>) {
  const { mode = DatePickerType.datepicker, settingType = SettingCalendarType.Line, label, customOnPress } = props;
  const { color } = useTheme();
  const { t } = useTranslation();
  // An empty text falls back to `defaultValue`. `expectedValue` plays no part here, so a field can
  // look empty although its picker opens on a date.
  const text =
    getDayValue(props.value, { mode, type: props.type, zeroTitle: props.zeroTitle }, t) || props.defaultValue;
  // The parameters are gathered at the press, so the picker gets the value and the callback of the
  // render that was on screen then.
  const open = () => openDatePicker(props, mode);
  const icon = { size: normalize(20), color: color.interface[60] };
  // For the line and two-line layouts. The others take the label and text directly, without the
  // placeholder or the two flags.
  const row = {
    label,
    value: text,
    placeholder: props.placeholder,
    isDisable: props.isDisable,
    isRequired: props.isRequired,
  };

  switch (settingType) {
    case SettingCalendarType.TwoLine: {
      // A left icon wins: with `leftIcon` set this is false, even if `twoLineShowIcon` is true.
      // With neither given it is true.
      const hasIcon = !props.leftIcon && (props.twoLineShowIcon ?? true);
      return (
        <MySettingTwoLines
          {...row}
          leftIcon={props.leftIcon}
          rightIcon={props.isTimeIcon ? <Clock {...icon} /> : <CalendarDays {...icon} />}
          isShowArrow={hasIcon}
          onPress={customOnPress ?? open}
          style={[{ marginTop: 0 }, props.style]}
          contentStyle={props.twoLineContentStyle}
          textStyle={props.twoTextStyle}
        />
      );
    }
    case SettingCalendarType.SecondaryButton:
      return <MySecondaryButton title={label} styleTitle={props.styleTitle} onPress={open} style={props.style} />;
    case SettingCalendarType.TextButton:
      return <MyPrimaryTextButton title={label} icon={props.icon} onPress={open} style={props.style} />;
    case SettingCalendarType.FilterAdminBooking:
      // The value may shrink, so a long text is cut to one line and leaves room for the chevron.
      return (
        <MyTouchableOpacity onPress={customOnPress ?? open} style={[styles.block, props.style]}>
          <MyTextXsGray numberOfLines={1}>{label}</MyTextXsGray>
          <MyRow style={styles.line}>
            <MyText autolink={false} numberOfLines={1} style={styles.blockValue}>
              {text}
            </MyText>
            <ChevronDown {...icon} />
          </MyRow>
        </MyTouchableOpacity>
      );
    case SettingCalendarType.FilterAdminBill:
      // The label isn't drawn in this layout, so the accessible name carries it. Empty parts are
      // left out: 'From' and '2030-05-01' give 'From 2030-05-01', and without a label only the
      // date remains.
      return (
        <MyTouchableOpacity
          aria-label={[label, text].filter(Boolean).join(' ')}
          onPress={customOnPress ?? open}
          style={props.style}
        >
          <View style={[styles.line, styles.box, props.calendarFormStyle]}>
            <MyText autolink={false} numberOfLines={1} style={styles.boxValue}>
              {text}
            </MyText>
            <CalendarDays {...icon} />
          </View>
        </MyTouchableOpacity>
      );
    // Line ends up here, as does a value that has no case above.
    default:
      return <SettingViewInfo {...row} onPress={open} style={props.style} />;
  }
}

/**
 * Only the two filter layouts use these. They share `line`, so changing its gap moves the icon in
 * both.
 */
const styles = StyleSheet.create({
  block: { minHeight: InputHeight, justifyContent: 'center' },
  line: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs },
  blockValue: { ...globalStyles.fontWeightMedium, fontSize: FontSizes.sm, flexShrink: 1 },
  box: { minHeight: InputHeight, paddingHorizontal: Spacing.xs, borderRadius: normalize(5), backgroundColor: 'white' },
  boxValue: { flex: 1, fontSize: FontSizes.sm },
});
