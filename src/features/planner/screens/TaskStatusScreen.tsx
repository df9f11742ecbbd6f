/*
 * Shows a dialog with the steps of one task and moves the task to the step that is pressed. The
 * statuses are those of the task's creator, with the task's own copy standing in until they are
 * known. Pressing a step sends the change and then leaves the screen, while the backdrop and the
 * close button leave without a change.
 */
import X from 'lucide-react-native/icons/x';
import { Pressable, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { PlannerStatus } from '@/core/network/answers/planner';
import { isMe } from '@/core/storage/signInKeys';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { MyIconButton, MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { Spinner } from '@/core/ui/modals/Spinner';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { StatusComponent } from '../components/StatusComponent';
import { useChangeEventStatus } from '../hooks/useChangeEventStatus';
import { useEventStatusList } from '../hooks/useEventStatusList';

/**
 * The route needs only these four fields, so an opener may pass less than a whole stored row.
 */
type Task = Pick<TaskModel, 'id' | 'creator' | 'status' | 'statuses'>;

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.VERERIZI_TASK_STATUS_SCREEN]: { event: Task };
  }
}

/**
 * Kept apart from the screen because its hooks read the task at once, so it may be mounted only
 * when there is one.
 */
function StatusCard({ task }: { task: Task }) {
  const { color } = useTheme();
  const { t } = useTranslation();
  const { changeEventStatus } = useChangeEventStatus();
  const { eventStatusList, isLoading, hasFailed, fetchAgain } = useEventStatusList(task.statuses, task.creator.id);

  // The dialog stays open until the change has resolved, and only then goes back; leaving first
  // would close it while the request is still running.
  async function moveTo(step: PlannerStatus) {
    await changeEventStatus(task.id, step.id);
    goBack();
  }

  // The backdrop comes before the card so that the card is drawn over it and takes its own
  // presses. It is hidden from screen readers, which have the close button for the same action.
  // The spinner and the refresh button appear only while there are no statuses: a task that
  // carries three shows those three during loading, and also after a failed fetch.
  return (
    <View style={styles.screen}>
      <Pressable aria-hidden focusable={false} tabIndex={-1} onPress={goBack} style={styles.backdrop} />
      <View style={[styles.card, { backgroundColor: color.interface[0] }]}>
        <MyModalHeader title={t('title_create_task_modal_status_option')} needShortenTitle={false} hideRightComponent />
        <View style={styles.row}>
          <View style={styles.statuses}>
            <StatusComponent
              statuses={eventStatusList}
              status={task.status.id}
              isMeCreate={isMe(task.creator.id)}
              onStepChange={step => void moveTo(step)}
            />
            {eventStatusList.length === 0 && isLoading && <Spinner size="small" />}
            {eventStatusList.length === 0 && hasFailed && (
              <MyPrimaryTextButton title={t('title_app_refresh')} onPress={fetchAgain} />
            )}
          </View>
          <MyIconButton
            aria-label={t('btn_qr_code_popup_close')}
            icon={<X size={normalize(24)} color={color.interface[80]} />}
            onPress={goBack}
          />
        </View>
      </View>
    </View>
  );
}

/** A small dialog over the day list, in which a task is moved to another status. */
export function TaskStatusScreen() {
  // Without an `event` in the params nothing is rendered.
  const params = useRouteParams(ScreenConstant.VERERIZI_TASK_STATUS_SCREEN, 'event');
  return params && <StatusCard task={params.event} />;
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'center' },
  backdrop: { position: 'absolute', inset: 0, backgroundColor: 'rgba(0,0,0,0.3)' },
  card: { marginHorizontal: Spacing.md, borderRadius: normalize(10), overflow: 'hidden' },
  statuses: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, padding: Spacing.md },
});
