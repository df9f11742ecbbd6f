/*
 * Edits a task's start hours and reminder in a panel, then saves or postpones with the same set of
 * choices. The stored settings seed local state, which the checkboxes, the switch and the reminder
 * wheel change; nothing is written before one of the two buttons is pressed. The list of hours is
 * built from the current hour and today's tasks, which are read again when the day's stored entry
 * changes. While the reminder wheel is dragged, it stops the surrounding list from scrolling.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MySecondaryButton } from '@/core/ui/buttons/MySecondaryButton';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyCheckbox } from '@/core/ui/controls/MyCheckbox';
import { MySwitchView } from '@/core/ui/controls/MySwitchView';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyDivider } from '@/core/ui/layout/dividers';
import { Backdrop, ModalFrame } from '@/core/ui/modals/ModalFrame';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { ButtonSize, FontSizes, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getNow } from '@/core/utils/dates';
import { globalVariable } from '@/core/utils/globalVariable';
import { useByClock, useToday } from '@/core/utils/hooks/useClock';
import { ReminderType } from '@/features/planner/constants/plannerTypes';
import { getEventListByDate, vereriziStorage } from '@/features/planner/data/dayLists';
import { fetchOnlyTasksById } from '@/features/planner/data/plannerTasks';
import { seriesIdOf } from '@/features/planner/functions/itemKind';
import { getReminderTitleByType, shownTimes } from '@/features/planner/functions/reminders';
import { hourSlots } from '../functions/hourSlots';
import { useEventTimeUpdate } from '../hooks/useEventTimeUpdate';
import { VereriziFlatListPicker } from './VereriziFlatListPicker';

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.TASK_EVENT_SETTING_TIME_MODAL]: { task: Task };
  }
}

/**
 * Only these three fields are asked for, so a caller can pass less than a whole row.
 */
type Task = Pick<TaskModel, 'id' | 'parent_id' | 'time_data'>;

/**
 * The wheel speaks in indexes, so this order is both the order of the rows and the way back from
 * an index to its reminder.
 */
const REMINDERS: readonly string[] = [
  ReminderType.TIME_OF_EVENT,
  ReminderType.BEFORE_15_MINS,
  ReminderType.BEFORE_30_MINS,
  ReminderType.BEFORE_1_HOUR,
  ReminderType.BEFORE_2_HOURS,
  ReminderType.BEFORE_3_HOURS,
];

const close = () => closeModal(ModalName.TASK_EVENT_SETTING_TIME_MODAL);

/**
 * Loads the task rows of one day and keeps them up to date. The subscription gives a new `entry`
 * when the day's list in storage changes; the effect doesn't read `entry`, but needs it as a
 * dependency to fetch again. Until the first answer the list is empty.
 */
function useTasksOf(day: string) {
  const entry = useSyncExternalStore(
    onChange => vereriziStorage.onChange(day, onChange),
    () => vereriziStorage.get(day),
  );
  const [tasks, setTasks] = useState<readonly TaskModel[]>([]);
  useEffect(() => {
    let isWanted = true;
    void fetchOnlyTasksById(getEventListByDate(day).tasks ?? []).then(found => isWanted && setTasks(found ?? []));
    // Runs before the next fetch and on unmount, so a slow answer for an earlier day or entry
    // can't replace a newer one.
    return () => {
      isWanted = false;
    };
  }, [day, entry]);
  return tasks;
}

interface ReminderBoxProps {
  reminder: string;
  onChange: (reminder: string) => void;
  setParentScrollEnabled: (isEnabled: boolean) => void;
}

/**
 * A title that opens and closes the wheel below it. The wheel is mounted only while open, so each
 * opening starts at the current reminder. The value itself belongs to the modal and outlives this
 * box when the alarm is switched off and on.
 */
function ReminderBox({ reminder, onChange, setParentScrollEnabled }: ReminderBoxProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const [isOpen, setIsOpen] = useState(false);
  return (
    <View style={[styles.reminder, { borderColor: color.interface[40] }]}>
      <MyTouchableOpacity aria-expanded={isOpen} onPress={() => setIsOpen(!isOpen)} style={styles.reminderTitle}>
        <MyTextXs style={globalStyles.fill}>{getReminderTitleByType(reminder, t)}</MyTextXs>
        <ChevronDown size={normalize(16)} color={color.interface[60]} />
      </MyTouchableOpacity>
      {isOpen && (
        <VereriziFlatListPicker
          label={t('title_vererizi_time_setting_send_noti')}
          data={REMINDERS.map(value => ({ value, label: getReminderTitleByType(value, t) }))}
          initialIndex={REMINDERS.indexOf(reminder)}
          onValueChange={index => onChange(REMINDERS[index] ?? reminder)}
          setParentScrollEnabled={setParentScrollEnabled}
        />
      )}
    </View>
  );
}

/** Sets today's start hours and the reminder of a task, or postpones it. */
export function TaskEventSettingTimeModal({ visible, task }: { visible?: boolean; task: Task }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { updateEventTime } = useEventTimeUpdate();
  const hour = useByClock(() => getNow().getHours());
  const slots = hourSlots(hour, useTasksOf(useToday()));
  // Keeps `time_data` as it was when the modal was mounted. If the task changes meanwhile, the
  // seeded choices and the value passed to `updateEventTime` still stem from the same settings.
  const [seen] = useState(task.time_data);
  const shown = shownTimes(seen);
  // Start times are compared as plain text with the `time` of a slot, so both must be written in
  // the same way for a box to appear ticked. A time without a row in the list stays in this array
  // and is saved too. Newly ticked hours go to the end, so the order is that of ticking, not of
  // the clock.
  const [times, setTimes] = useState(shown.times.map(({ start_time }) => start_time));
  const [isAlarm, setIsAlarm] = useState(shown.is_alarm);
  const [reminder, setReminder] = useState<string>(shown.reminder_alarm_type);
  // False while the reminder wheel is being dragged: the wheel reports `!isDragging` through
  // `setParentScrollEnabled`.
  const [canScroll, setCanScroll] = useState(true);

  // Both buttons end here and differ only in `is_delay`; postponing sends the ticked hours and the
  // reminder as well.
  function save(is_delay: boolean) {
    // The modal closes first and the update isn't awaited, so its outcome can't be shown in this
    // panel. The values are taken from this render, which lets the update go on after the modal
    // has gone.
    close();
    const chosen = {
      times: times.map(start_time => ({ start_time })),
      is_alarm: isAlarm,
      reminder_alarm_type: reminder,
    };
    // The id sent is the one `seriesIdOf` gives for the task, which is why `Task` includes
    // `parent_id`.
    void updateEventTime({ event_id: seriesIdOf(task), is_delay, ...chosen }, seen);
  }

  return (
    <ModalFrame visible={visible} onClose={close} label={t('label_picker_hour')}>
      <Backdrop onPress={close} />
      <View
        style={[
          styles.panel,
          { backgroundColor: color.background.primary, paddingBottom: globalVariable.insets.bottom },
        ]}
      >
        <MyPrimaryButton
          title={t('btn_vererizi_time_setting_save')}
          heightType={ButtonSize.xs}
          onPress={() => save(false)}
          style={styles.button}
        />
        <MySecondaryButton
          title={t('title_vererizi_time_setting_delay')}
          heightType={ButtonSize.xs}
          onPress={() => save(true)}
          style={styles.button}
        />
        <MyDivider isDark />
        <MySwitchView
          label={t('title_vererizi_time_setting_send_noti')}
          isOn={isAlarm}
          onToggle={setIsAlarm}
          labelStyle={styles.switchLabel}
          style={styles.switch}
        />
        {isAlarm && <ReminderBox reminder={reminder} onChange={setReminder} setParentScrollEnabled={setCanScroll} />}
        <MyDivider isDark />
        <ScrollView scrollEnabled={canScroll}>
          {slots.map(({ time, count }) => (
            <View key={time} style={styles.slot}>
              <MyCheckbox
                rightText={time}
                isChecked={times.includes(time)}
                onClick={isChecked => setTimes(isChecked ? [...times, time] : times.filter(other => other !== time))}
                style={styles.hour}
              />
              <MyTextBoldSm>{`+${count}`}</MyTextBoldSm>
            </View>
          ))}
        </ScrollView>
      </View>
    </ModalFrame>
  );
}

/**
 * The panel sits in the bottom corner at the end side and takes 2.3 / 3.3 * 100, about 69.7%, of
 * the frame's height. The bottom padding is added in the component, because it depends on the
 * device's insets.
 */
const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    end: 0,
    bottom: 0,
    width: normalize(150),
    height: `${(2.3 / 3.3) * 100}%`,
    gap: Spacing.xs,
    paddingTop: Spacing.sm,
    borderTopStartRadius: Spacing.md,
    boxShadow: '0px 0px 12px rgba(0, 0, 0, 0.2)',
  },
  button: { marginHorizontal: Spacing.sm },
  switch: { paddingHorizontal: Spacing.xs, gap: Spacing.xxs },
  switchLabel: { fontSize: FontSizes.xs },
  reminder: { marginHorizontal: Spacing.xs, borderWidth: 1, borderRadius: RadiusSizes.md },
  reminderTitle: { flexDirection: 'row', alignItems: 'center', padding: Spacing.xs },
  slot: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: Spacing.sm },
  hour: { flex: 1, paddingVertical: Spacing.xs },
});
