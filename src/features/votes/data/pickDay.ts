import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { DatePickerType } from '@/core/utils/datePickerType';
import { FORMAT_SERVER_DEFAULT, formatDate, getDatePlusByMinute, getStartOfDay, getDayJs } from '@/core/utils/dates';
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

/** Fetches the year's planner items first, so that the calendar shows which days are taken. */
export async function pickDayWithPlans(onPicked: (text: string) => void) {
  const { dateSelected, setDateSelected } = getVereriziStore();
  const day = getDayJs(dateSelected);
  await fetchEventListByDate({
    from_date: formatDate(day.startOf('year'), FORMAT_SERVER_DEFAULT),
    to_date: formatDate(day.endOf('year'), FORMAT_SERVER_DEFAULT),
    isShowLoading: true,
  });
  setDateSelected(getStartOfDay(day));
  pickDay(onPicked);
}
