import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { DatePickerType } from '@/core/utils/datePickerType';
import {
  addYears,
  FORMAT_SERVER_DEFAULT,
  formatDate,
  getDatePlusByMinute,
  getFirstDayOfMonth,
  getStartOfDay,
} from '@/core/utils/dates';
import { toDateOption } from '@/features/messages/functions/pollOptions';
import { fetchEventListByDate } from '@/features/planner/data/syncRange';
import { getVereriziStore } from '@/features/planner/data/vereriziStore';

/** Opens the planner's calendar. `onPicked` gets the text of the option for the chosen day. */
export const pickDay = (onPicked: (text: string) => void) =>
  navigate(ScreenConstant.CALENDAR_PICKER_SCREEN, {
    mode: DatePickerType.calendar,
    isMultiple: false,
    isVereriziSelect: true,
    minimumDate: getDatePlusByMinute(30),
    onTimePickerChange: (day: string) => onPicked(toDateOption(day)),
  });

/** Fetches the planner's items of a year first, so that the calendar shows which of the days to come are taken. */
export async function pickDayWithPlans(onPicked: (text: string) => void) {
  const { dateSelected, setDateSelected } = getVereriziStore();
  const thisMonth = getFirstDayOfMonth();
  await fetchEventListByDate({
    from_date: formatDate(thisMonth, FORMAT_SERVER_DEFAULT),
    to_date: formatDate(addYears(thisMonth, 1), FORMAT_SERVER_DEFAULT),
    isShowLoading: true,
  });
  setDateSelected(getStartOfDay(dateSelected));
  pickDay(onPicked);
}
