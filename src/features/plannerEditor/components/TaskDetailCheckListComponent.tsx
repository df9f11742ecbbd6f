import Circle from 'lucide-react-native/icons/circle';
import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { PlannerCheck } from '@/core/network/answers/planner';
import { isMe } from '@/core/storage/signInKeys';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyDivider } from '@/core/ui/layout/dividers';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showError } from '@/core/utils/feedback';
import { StatusComponent } from '@/features/planner/components/StatusComponent';
import { isDone } from '@/features/planner/functions/itemKind';
import { useChangeEventStatus } from '@/features/planner/hooks/useChangeEventStatus';
import { useEventPriorityData } from '@/features/planner/hooks/useEventPriorityData';
import { useReopenTaskEventStatus } from '@/features/planner/hooks/useReopenTaskEventStatus';
import { canChangeStatus } from '../functions/participation';

interface CheckListProps {
  eventDetail: TaskModel;
  /** A tap on a title, by which the creator begins to edit. */
  onSetTypeModeInput: () => void;
  /** The person has moved a subtask on, or reopened it. */
  onMoved?: () => void;
}

function Entry({ check, eventDetail, onSetTypeModeInput, onMoved }: CheckListProps & { check: PlannerCheck }) {
  const { color } = useTheme();
  const { t } = useTranslation();
  const { changeEventStatus } = useChangeEventStatus();
  const { reopenTaskEventStatus } = useReopenTaskEventStatus();
  const isMine = isMe(eventDetail.creator.id);
  const accent = useEventPriorityData().getEventPriority(eventDetail.priority, t)?.color ?? color.primary;
  const isFinished = isDone(check);
  const moveTo = async (statusId: string) => {
    if (isFinished || !canChangeStatus(eventDetail)) return;
    // The subtasks get their ids from the server.
    if (!check.id) showError(t('error_vererizi_not_sent'));
    else if (await changeEventStatus(check.id, statusId)) onMoved?.();
  };
  const reopen = async () => {
    if (!isMine || !check.id) return;
    let isReopened = false;
    await reopenTaskEventStatus(check.id, answer => (isReopened = !!answer));
    if (isReopened) onMoved?.();
  };
  const Icon = check.title ? Circle : Plus;

  return (
    <View>
      <MyTouchableOpacity style={styles.title} onPress={onSetTypeModeInput}>
        <View style={styles.icon}>
          <Icon size={normalize(check.title ? 8 : 18)} color={accent} fill={check.title ? accent : 'none'} />
        </View>
        <MyTextSm autolink={false} enableScaleFont style={[globalStyles.fill, isFinished && styles.finished]}>
          {check.title}
        </MyTextSm>
      </MyTouchableOpacity>
      <StatusComponent
        statuses={eventDetail.statuses}
        status={check.status?.id}
        isMeCreate={isMine}
        onStepChange={step => void moveTo(step.id)}
        needShowReOpen={isFinished}
        onReopenTaskEvent={() => void reopen()}
        heightTriangle={normalize(32)}
        style={styles.stepper}
      />
      <MyDivider isDark style={styles.divider} />
    </View>
  );
}

/** The subtasks of a task, each with its own status. */
export function TaskDetailCheckListComponent(props: CheckListProps) {
  return props.eventDetail.check_list.map((check, position) => (
    <Entry key={check.id ?? position} {...props} check={check} />
  ));
}

const styles = StyleSheet.create({
  title: { flexDirection: 'row', gap: Spacing.xs, paddingVertical: Spacing.xs },
  icon: { ...globalStyles.center, width: normalize(20), height: normalize(20) },
  finished: { textDecorationLine: 'line-through', opacity: 0.6 },
  stepper: { marginStart: normalize(28) },
  divider: { marginTop: Spacing.sm, marginBottom: Spacing.xxs },
});
