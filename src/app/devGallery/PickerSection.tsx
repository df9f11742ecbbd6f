/*
 * Offers the calendar picker in each of its modes, two dialogs of the planner, and one calendar
 * rendered inline. Parameter sets are turned into press handlers once, at load, and the opener
 * lists show them by name. What the user picks comes back through the callbacks and is passed to
 * tell.
 */
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { DatePickerType } from '@/core/utils/datePickerType';
import { CalendarPickerComponent } from '@/features/pickers/components/CalendarPickerComponent';
import type { CalendarPickerParams } from '@/features/pickers/constants/calendarPickerParams';
import { Example, Openers, tell } from './Example';

/**
 * The minute 07 lies between the steps 05 and 10 of a five-minute interval, so the picker starts
 * from a time that is off its own grid.
 */
const day = { selected: '2024-03-05 09:07', minuteInterval: 5 };
const shop = { ...day, businessId: 'shop', productId: 'table' };
/**
 * Takes over the selected day but not the minute interval, and asks for a multiple selection.
 */
const range = { selected: day.selected, isMultiple: true };

/**
 * The Record type demands an entry for every key of DatePickerType, so a new mode without
 * parameters here fails to compile.
 */
const modes: Record<keyof typeof DatePickerType, CalendarPickerParams> = {
  datepicker: { ...day, minimumDate: '2024-03-04' },
  calendar: day,
  monthYear: { ...day, minimumDate: '2023-06-15', maximumDate: '2025-03-01' },
  time: { selected: '09:07', minuteInterval: 5, headerTitle: 'Start of work' },
  calendarBooking: shop,
  time_minute: { selected: '09:10', minuteInterval: 15 },
  number_only: { minutesArrayLength: 10, initNumberValue: 3, zeroTitle: 'None', hasNumberOnlyFooter: true },
  calendarTakeaway: shop,
  rentByHour: shop,
  rentOneNight: range,
  rentManyDays: range,
  holidayPayPicker: range,
  registerQueue: shop,
};

/**
 * Returns a handler and opens nothing itself, so it can be called while the tables below are
 * built. The callbacks follow the spread and therefore win over any in the parameters.
 */
const open = (params: CalendarPickerParams) => () =>
  openModal(ModalName.MY_CALENDAR_PICKER, {
    ...params,
    // Custom data is appended only when truthy; otherwise tell gets one argument instead of a
    // trailing undefined.
    onTimePickerChange: (value, _, customData) => tell(value, ...(customData ? [customData] : [])),
    onMultiplePickerChange: (days, customData) => tell(days, ...(customData ? [customData] : [])),
  });

/**
 * The key serves twice: as the label of the opener and to look up the mode's value in
 * DatePickerType.
 */
const byMode = Object.fromEntries(
  Object.entries(modes).map(([name, params]) => [
    name,
    open({ ...params, mode: DatePickerType[name as keyof typeof modes] }),
  ]),
);

/**
 * The repeat here ends on 2024-03-20, fifteen days after the selected 2024-03-05. The second
 * dialog gets a task whose one time starts at 23:00, an hour before midnight.
 */
const ofThePlanner = {
  'Days of a task': open({
    ...range,
    mode: DatePickerType.calendar,
    isVereriziSelect: true,
    isTask: true,
    event: { repeat_end_type: 'UNTIL', repeat_until: '2024-03-20' },
  }),
  'Hours of a task': () =>
    openModal(ModalName.TASK_EVENT_SETTING_TIME_MODAL, {
      task: { id: 'task', parent_id: '', time_data: { times: [{ start_time: '23:00' }] } },
    }),
};

export const PickerSection = () => (
  <>
    <Openers name="Modes" of={byMode} />
    <Openers name="Planner" of={ofThePlanner} />
    <Example name="Inside a screen">
      <CalendarPickerComponent
        mode={DatePickerType.calendar}
        selected="2023-11-07"
        isShowFooterButtonCalendar={false}
      />
    </Example>
  </>
);
