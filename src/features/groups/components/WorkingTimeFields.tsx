/*
 * Edits working-time settings that the parent holds. `WorkingTimeFields` shows the switch and
 * mounts `Hours` only while it is on; `Hours` adds the days, two `TimeBox`es and the country.
 * Times are picked in a modal and the country on another screen, and both answer through
 * callbacks. Whatever is changed goes up through the same `onChange` as a partial value, and comes
 * back down in `values`.
 */
import { StyleSheet, View } from 'react-native';
import { getCountryName, getTimeZoneByCountryCode, getTimeZoneDisplayByCountryCode } from '@/core/i18n/countries';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { keyboard } from '@/core/platform/keyboard';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MySwitchView } from '@/core/ui/controls/MySwitchView';
import { globalStyles } from '@/core/ui/globalStyles';
import { CountryFlag } from '@/core/ui/images/CountryFlag';
import { MyLabel } from '@/core/ui/inputs/MyRequiredText';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { MySettingTwoLines } from '@/core/ui/rows/MySettingTwoLines';
import { FontSizes, InputHeight, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { DatePickerType } from '@/core/utils/datePickerType';
import { useToday } from '@/core/utils/hooks/useClock';
import { TimeStateType } from '../constants/workingTime';
import type { WorkingTimeValues } from '../functions/workingTimeSettings';
import { DayInWeekSelected } from './DayInWeekSelected';

interface WorkingTimeFieldsProps {
  values: WorkingTimeValues;
  /**
   * Gets only the fields that changed, so the parent must merge them into its values and not
   * replace these.
   */
  onChange: (change: Partial<WorkingTimeValues>) => void;
  /** A folder works on all days. */
  hidesDays?: boolean;
}

/**
 * One component serves both ends of the working time; `end` decides the label and the field that
 * is read and written.
 */
function TimeBox({ end, values, onChange }: WorkingTimeFieldsProps & { end: TimeStateType }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const isStart = end === TimeStateType.START_TIME;
  const label = t(isStart ? 'title_group_apply_working_time_start' : 'title_group_apply_working_time_end');
  // Used both to read the value and as the computed key of the change. A time of 09:30 picked for
  // the start goes up as `{ startTime: '09:30' }` and leaves `endTime` alone.
  const field = isStart ? 'startTime' : 'endTime';

  const pick = () => {
    // Dismissed first, so that an open keyboard doesn't stay up along with the picker.
    keyboard.dismiss();
    openModal(ModalName.MY_CALENDAR_PICKER, {
      isMultiple: false,
      mode: DatePickerType.time,
      minuteInterval: 5,
      selected: values[field],
      ...(isStart && { minimumDate: values.startTime, maximumDate: values.endTime }),
      onTimePickerChange: (time: string) => onChange({ [field]: time }),
    });
  };

  return (
    <View style={globalStyles.fill}>
      <MyLabel isRequired>{label}</MyLabel>
      <MyTouchableOpacity
        aria-label={`${label} ${values[field]}`}
        onPress={pick}
        style={[styles.box, { borderColor: color.interface[30] }]}
      >
        <MyTextBold autolink={false} style={{ fontSize: FontSizes.xl }}>
          {values[field]}
        </MyTextBold>
      </MyTouchableOpacity>
    </View>
  );
}

/**
 * Takes the props whole, since it passes them on to both time boxes.
 */
function Hours(props: WorkingTimeFieldsProps) {
  const { values, onChange } = props;
  const { t } = useTranslation();
  // The time zone's text is worked out for a given day, so the current one is passed in.
  const today = useToday();
  const chooseCountry = () =>
    navigate(ScreenConstant.CHOOSE_TIME_ZONE_COUNTRY, {
      country_code: values.country,
      currentTimeZone: getTimeZoneByCountryCode(values.country),
      // Only the country changes. The hours stay as they were typed: 08:00 remains 08:00 and is
      // not converted to the new zone.
      callback: (country: string) => onChange({ country }),
    });
  // With `hidesDays` the day row is left out, but `values.days` is not touched, so the parent
  // still decides which days are saved.
  return (
    <>
      {!props.hidesDays && (
        <>
          <MyLabel isRequired style={styles.daysLabel}>
            {t('title_working_time_working_day')}
          </MyLabel>
          <DayInWeekSelected initDaysSelected={values.days} onDaysSelected={days => onChange({ days })} />
        </>
      )}
      <View style={styles.times}>
        <TimeBox {...props} end={TimeStateType.START_TIME} />
        <View aria-hidden style={styles.between}>
          <MyTextBold autolink={false}>~</MyTextBold>
        </View>
        <TimeBox {...props} end={TimeStateType.END_TIME} />
      </View>
      <MySettingTwoLines
        isRequired
        label={t('title_user_edit_nation')}
        leftIcon={<CountryFlag code={values.country} />}
        value={`${getCountryName(values.country)} ${getTimeZoneDisplayByCountryCode(values.country, t, today)}`}
        onPress={chooseCountry}
      />
    </>
  );
}

/** The switch of a chat's working time and, while it is on, its days, hours and country. */
export function WorkingTimeFields(props: WorkingTimeFieldsProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Switching off sends only this flag. The days, hours and country stay in the parent's values,
  // so unless the parent resets them they are back when the switch is turned on again.
  const { isOnWorkingTime } = props.values;
  return (
    <View style={styles.block}>
      <MySwitchView
        label={t('title_group_apply_working_time')}
        isOn={isOnWorkingTime}
        onToggle={isOn => props.onChange({ isOnWorkingTime: isOn })}
      />
      <View style={[styles.note, { backgroundColor: color.interface[20] }]}>
        <MyTextXs style={{ color: color.accents.primary }}>{t('title_group_apply_working_time_des')}</MyTextXs>
      </View>
      {isOnWorkingTime && <Hours {...props} />}
    </View>
  );
}

/**
 * `times` aligns its children at the bottom and `between` is as high as a box, so the tilde is
 * level with the boxes and not with the labels above them.
 */
const styles = StyleSheet.create({
  block: { paddingVertical: Spacing.md },
  note: { marginTop: Spacing.sm, marginHorizontal: Spacing.md, padding: Spacing.xsm, borderRadius: RadiusSizes.md },
  daysLabel: { marginTop: Spacing.md, marginHorizontal: Spacing.md },
  times: { flexDirection: 'row', alignItems: 'flex-end', marginTop: Spacing.md, marginHorizontal: Spacing.md },
  between: { ...globalStyles.center, width: normalize(32), height: InputHeight },
  box: { ...globalStyles.center, height: InputHeight, borderWidth: 1, borderRadius: normalize(6) },
});
