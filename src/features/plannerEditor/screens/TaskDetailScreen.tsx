/*
 * Shows one task or event to read, and offers the actions that its state and the person allow.
 * useEvent supplies the item, and the parts below draw it without keeping a copy of their own.
 * Changes go out through calls that take the item's id. After an invitation is accepted, the page
 * fetches the item again; a refusal leaves for another screen. Being late, being done and being
 * the creator decide which controls appear or react.
 */
import Pencil from 'lucide-react-native/icons/pencil';
import Repeat from 'lucide-react-native/icons/repeat';
import StickyNote from 'lucide-react-native/icons/sticky-note';
import Trash from 'lucide-react-native/icons/trash';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { isMe } from '@/core/storage/signInKeys';
import { EventWatcherAction, VereriziEventStatusType, type TaskModel } from '@/core/storage/tables/tasks';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { TwoButtonAtBottomType } from '@/core/ui/buttons/buttonTypes';
import { MyTwoButtonAtBottom } from '@/core/ui/buttons/MyTwoButtonAtBottom';
import { globalStyles } from '@/core/ui/globalStyles';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyKeyboardAwareScrollView } from '@/core/ui/layout/MyKeyboardAwareScrollView';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { ScreenStateType, useMultipleStateHook } from '@/core/ui/lists/screenStates';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm, MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { onViewFileAttach } from '@/core/utils/actions/viewFiles';
import { formatDateMMDDYYYY } from '@/core/utils/dates';
import { showDevelopingAlert } from '@/core/utils/feedback';
import { convertFileModelToFileSelected } from '@/core/utils/objects';
import { getTaskTitle } from '@/core/utils/taskTitle';
import { IconsHeader } from '@/features/extendedMessages/components/IconsHeader';
import { StatusComponent } from '@/features/planner/components/StatusComponent';
import type { EventType } from '@/features/planner/constants/plannerTypes';
import { changeEventStatus, eventWatcherAction, reopenTaskEventStatus } from '@/features/planner/data/changeItem';
import { onOwnDays } from '@/features/planner/functions/itemDays';
import { isDone, isTaskType } from '@/features/planner/functions/itemKind';
import { useEvent } from '@/features/planner/hooks/useEvent';
import { DetailCheckList } from '../components/DetailCheckList';
import { DetailWatchers } from '../components/DetailWatchers';
import { FormRow } from '../components/FormRow';
import { OverdueBanner } from '../components/TaskDetailStatusComponent';
import { TimeLineEntry } from '../components/TimeLineStatusComponent';
import { UploadFileComponent } from '../components/UploadFileComponent';
import { confirmDelete } from '../data/confirmDelete';
import type { HistoryEntry } from '../functions/historyText';
import { isInvited, overdueDaysOf } from '../functions/participation';

/**
 * Just the id travels with the route; the item itself is loaded by the screen, so the caller
 * needn't hold a full one.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.TASK_DETAIL_VERERIZI_SCREEN]: { eventId: string };
  }
}

/** An item that is late can only be finished, with the button at the bottom. */
const isOverdue = (item: TaskModel) => isTaskType(item.event_type) && overdueDaysOf(item) > 0 && !isDone(item);

/**
 * The steps stay visible, but a press is sent on only for a task that is neither late nor done. If
 * overdueDaysOf gives 2 and the task isn't done, the banner gets 2 and the steps are ignored. A
 * done task has no banner, however late it was, and can be reopened instead.
 */
function StatusArea({ item }: { item: TaskModel }) {
  const isFinished = isDone(item);
  return (
    <View>
      {isOverdue(item) && <OverdueBanner days={overdueDaysOf(item)} />}
      <StatusComponent
        statuses={item.statuses}
        status={item.status.id}
        isMeCreate={isMe(item.creator.id)}
        onStepChange={step => void (!isOverdue(item) && !isFinished && changeEventStatus(item.id, step.id))}
        needShowReOpen={isFinished}
        onReopenTaskEvent={() => void reopenTaskEventStatus(item.id)}
        style={styles.status}
      />
    </View>
  );
}

function Summary({ item }: { item: TaskModel }) {
  const { color } = useTheme();
  const { t } = useTranslation();
  const isTask = isTaskType(item.event_type);
  const { from_date, to_date } = onOwnDays(item);
  // A task shows both days, an event just the first. Missing days are dropped before the join: a
  // task with an end day alone shows that day without ' ~ ', and with no days at all the text is
  // empty.
  const dates = (isTask ? [from_date, to_date] : [from_date]).filter(Boolean);
  return (
    <View style={styles.summary}>
      <View style={styles.line}>
        {isTask && <View style={[styles.dot, { backgroundColor: item.label || undefined }]} />}
        <MyTextBold autolink={false} style={styles.title}>
          {getTaskTitle(item, t)}
        </MyTextBold>
      </View>
      {isTask && <MyTextSm autolink={false}>{t('title_create_vererizi_priority').format(item.priority)}</MyTextSm>}
      <MyTextSmGray autolink={false}>{dates.map(date => formatDateMMDDYYYY(date)).join(' ~ ')}</MyTextSmGray>
      {!!item.content && (
        <View style={styles.line}>
          <StickyNote size={normalize(20)} color={color.interface[60]} />
          <MyTextSm autolink={false} style={globalStyles.fill}>
            {item.content}
          </MyTextSm>
        </View>
      )}
    </View>
  );
}

/**
 * Read-only list of attachments. The pressed file is opened together with the whole list, both in
 * the converted form.
 */
function Files({ item }: { item: TaskModel }) {
  const { t } = useTranslation();
  const files = convertFileModelToFileSelected(item.attachment_files);
  // Without files the label would stand over nothing, so the whole block is left out.
  if (files.length === 0) return null;
  return (
    <UploadFileComponent
      files={files}
      isHorizontal
      canAction={false}
      isRequire={false}
      labelText={t('title_create_vererizi_upload_file')}
      viewFileAttach={file => void onViewFileAttach(file as { uri: string }, files as { uri: string }[])}
    />
  );
}

/**
 * Takes the entries as newest first: position 0 is marked as the newest and the end of the list as
 * the last, so a single entry is both. An entry without an id falls back to its position as key.
 */
function History({ item }: { item: TaskModel }) {
  const entries = item.histories as HistoryEntry[];
  return (
    <View style={styles.section}>
      {entries.map((entry, position) => (
        <TimeLineEntry
          key={entry.id ?? position}
          entry={entry}
          eventType={item.event_type}
          isNewest={position === 0}
          isLast={position === entries.length - 1}
        />
      ))}
    </View>
  );
}

/**
 * The two sets of buttons have separate conditions. The done button takes over from the status
 * steps, which don't react on a late task, and needs the creator. The answer buttons depend on
 * isInvited alone.
 */
function BottomBar({ item, onAccepted }: { item: TaskModel; onAccepted: () => void }) {
  const { t } = useTranslation();
  // Looked up by type, since the id to send comes from the item's own list of statuses. If no
  // status has this type, a press on the done button does nothing.
  const done = item.statuses.find(({ type }) => type === VereriziEventStatusType.DONE);

  // The left button carries the refusal, so the `isLeft` of the press arrives here as `isRefusal`.
  async function answer(isRefusal: boolean) {
    const action = isRefusal ? EventWatcherAction.REFUSE : EventWatcherAction.ACCEPT;
    // A falsy result ends it here: the page stays where it is, and the buttons can be pressed
    // again.
    if (!(await eventWatcherAction(item.id, action))) return;
    // A refusal leaves the page, so nothing has to be fetched. After an acceptance the page stays
    // open, and fetching again lets isInvited and the watchers be judged by new data.
    if (isRefusal) navigate(ScreenConstant.VERERIZI_SCREEN);
    else onAccepted();
  }
  return (
    <>
      {isOverdue(item) && isMe(item.creator.id) && (
        <MyPrimaryBottomButton
          title={t('btn_app_done')}
          onPress={() => void (done && changeEventStatus(item.id, done.id))}
        />
      )}
      {isInvited(item) && (
        <MyTwoButtonAtBottom
          type={TwoButtonAtBottomType.LEFT}
          btnLeft={t('btn_vererizi_task_add_planner_cancel')}
          btnRight={t('btn_vererizi_task_add_planner')}
          onPress={isLeft => void answer(isLeft)}
        />
      )}
    </>
  );
}

/** One item to read, with what the person may do with it. */
export function TaskDetailScreen() {
  const { eventId } = useRouteParams(ScreenConstant.TASK_DETAIL_VERERIZI_SCREEN);
  const { color } = useTheme();
  const { t } = useTranslation();
  const { eventDetail: item, isError, isMissing, fetchEventTaskDetail } = useEvent(eventId, true);
  const { renderByState } = useMultipleStateHook(() => void fetchEventTaskDetail());
  // False as long as there is no item, which hides both header icons. It also guards the test for
  // the edit icon: `!isMine || isDone(item)` stops before isDone if the item isn't there.
  const isMine = !!item && isMe(item.creator.id);
  // Used just while there is neither an item nor the news that it is missing. An error beside an
  // item that is already there therefore leaves that item on the screen.
  const waiting = isError
    ? { type: ScreenStateType.ERROR, message: isError.message }
    : { type: ScreenStateType.LOADING };

  // Hands over the id and the type, not the item. The target is the same screen that creates
  // items; without an item the press does nothing.
  const edit = () =>
    item &&
    navigate(ScreenConstant.CREATE_NEW_TASK_VERERIZI_SCREEN, {
      eventId: item.id,
      eventType: item.event_type as EventType,
    });

  // CONTENT covers two outcomes, an item and a missing one, and the second argument picks the page
  // or the notice. The status area and the bottom bar stand outside the scroll view, so they stay
  // in sight while the rest scrolls.
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <IconsHeader
        title={t('title_vererizi_task_detail')}
        icons={[
          { Icon: Pencil, label: t('title_message_action_edit'), onPress: edit, isHidden: !isMine || isDone(item) },
          { Icon: Trash, label: t('btn_app_delete'), onPress: () => item && confirmDelete(item, t), isHidden: !isMine },
        ]}
      />
      {renderByState(
        item || isMissing ? { type: ScreenStateType.CONTENT } : waiting,
        item ? (
          <>
            {isTaskType(item.event_type) && <StatusArea item={item} />}
            <MyKeyboardAwareScrollView>
              <Summary item={item} />
              <MyDivider isDark />
              {item.check_list.length > 0 && (
                <View style={styles.section}>
                  <DetailCheckList item={item} />
                </View>
              )}
              <FormRow Icon={Repeat} onPress={() => showDevelopingAlert()} style={styles.repeat}>
                <MyTextSm>{t('title_create_vererizi_repeat')}</MyTextSm>
              </FormRow>
              <View style={styles.section}>
                <DetailWatchers watchers_data={item.watchers_data} />
              </View>
              <Files item={item} />
              <History item={item} />
            </MyKeyboardAwareScrollView>
            <BottomBar item={item} onAccepted={() => void fetchEventTaskDetail()} />
          </>
        ) : (
          <FailedRequest message={t('error_vererizi_gone')} />
        ),
      )}
    </MySafeAreaView>
  );
}

/**
 * The radius of `dot` is half its side, 12 of 24, which makes it a circle.
 */
const styles = StyleSheet.create({
  status: { marginHorizontal: Spacing.md, marginVertical: Spacing.sm },
  summary: { gap: Spacing.xs, padding: Spacing.md },
  line: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  dot: { width: normalize(24), height: normalize(24), borderRadius: normalize(12) },
  title: { flex: 1, fontSize: normalize(18) },
  section: { padding: Spacing.md },
  repeat: { marginHorizontal: Spacing.md, marginTop: Spacing.md },
});
