import AlarmClock from 'lucide-react-native/icons/alarm-clock';
import Clock from 'lucide-react-native/icons/clock';
import Hourglass from 'lucide-react-native/icons/hourglass';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

/** Shows the hour that is chosen for a task of today, and opens the sheet that sets it. */
export function TaskTimeButton({ task }: { task: TaskModel }) {
  const { color } = useTheme();
  const { t } = useTranslation();
  const { times, is_delay, is_alarm } = task.time_data;
  const isUnset = !is_delay && !times?.length;
  const ink = isUnset ? color.primaryContrast : color.primary;

  function content() {
    if (is_delay) return { Icon: Hourglass, text: t('title_vererizi_time_setting_delay') };
    if (isUnset) return { Icon: Clock, text: t('title_vererizi_time_setting') };
    return { Icon: is_alarm ? AlarmClock : undefined, text: times?.[0]?.start_time };
  }
  const { Icon, text } = content();

  return (
    <MyTouchableOpacity
      onPress={() => openModal(ModalName.TASK_EVENT_SETTING_TIME_MODAL, { task })}
      style={[
        styles.pill,
        { backgroundColor: isUnset ? color.primary : color.interface[0], borderColor: color.primary },
      ]}
    >
      {Icon && <Icon size={normalize(14)} color={ink} />}
      <MyTextMediumXs autolink={false} numberOfLines={1} style={[styles.text, { color: ink }]}>
        {text}
      </MyTextMediumXs>
    </MyTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.xxs,
    minWidth: normalize(78),
    height: normalize(28),
    paddingHorizontal: Spacing.xs,
    borderWidth: 1,
    borderRadius: normalize(14),
  },
  text: { marginTop: 0, paddingBottom: 0 },
});
