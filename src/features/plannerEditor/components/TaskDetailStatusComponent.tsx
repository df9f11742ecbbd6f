import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { isMe } from '@/core/storage/signInKeys';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { StatusComponent } from '@/features/planner/components/StatusComponent';
import { isDone, isTaskType } from '@/features/planner/functions/itemKind';
import { useChangeEventStatus } from '@/features/planner/hooks/useChangeEventStatus';
import { useReopenTaskEventStatus } from '@/features/planner/hooks/useReopenTaskEventStatus';
import { canChangeStatus, overdueDaysOf } from '../functions/participation';

export function OverdueBanner({ days }: { days: number }) {
  const { color } = useTheme();
  const { t } = useTranslation();
  return (
    <View style={[styles.banner, { backgroundColor: color.accents.primary }]}>
      <TriangleAlert size={normalize(16)} color="white" />
      <MyTextMediumSm autolink={false} style={styles.overdue}>
        {t('title_vererizi_d_day_expire').format(days)}
      </MyTextMediumSm>
    </View>
  );
}

interface StatusRowProps {
  eventDetail: TaskModel;
  onEditStatusList: () => void;
  /** The person has moved the task on, or reopened it. */
  onMoved?: () => void;
}

/** How far a task is, and whether it is late. */
export function TaskDetailStatusComponent({ eventDetail, onEditStatusList, onMoved }: StatusRowProps) {
  const { color } = useTheme();
  const { t } = useTranslation();
  const { changeEventStatus } = useChangeEventStatus();
  const { reopenTaskEventStatus } = useReopenTaskEventStatus();
  const { id, status, statuses, creator } = eventDetail;
  if (!isTaskType(eventDetail.event_type)) return null;
  const isFinished = isDone(eventDetail);
  const isMine = isMe(creator.id);
  const overdueDays = overdueDaysOf(eventDetail);

  const moveTo = async (statusId: string) => {
    if (isFinished || !canChangeStatus(eventDetail)) return;
    if (await changeEventStatus(id, statusId)) onMoved?.();
  };
  const reopen = async () => {
    let isReopened = false;
    await reopenTaskEventStatus(id, answer => (isReopened = !!answer));
    if (isReopened) onMoved?.();
  };

  return (
    <View>
      {overdueDays > 0 && !isFinished && <OverdueBanner days={overdueDays} />}
      <View style={styles.row}>
        <StatusComponent
          statuses={statuses}
          status={status.id}
          isMeCreate={isMine}
          onStepChange={step => void moveTo(step.id)}
          needShowReOpen={isFinished}
          onReopenTaskEvent={() => void reopen()}
          style={globalStyles.fill}
        />
        {isMine && (
          <MyIconButton
            aria-label={t('title_vererizi_setting_task_status_edit')}
            icon={<SlidersHorizontal size={normalize(20)} color={color.interface[60]} />}
            onPress={onEditStatusList}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {
    ...globalStyles.center,
    flexDirection: 'row',
    gap: Spacing.xs,
    paddingVertical: Spacing.xls,
    paddingHorizontal: Spacing.md,
  },
  overdue: { color: 'white', marginTop: 0, paddingBottom: 0 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingTop: Spacing.sm,
  },
});
