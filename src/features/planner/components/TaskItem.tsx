/*
 * Draws one planner item as a row that opens its detail screen when tapped. Tasks and events share
 * the frame, title, chat button and first check entry, but a task leads with its priority and day
 * count and has a status area, while an event leads with a checkbox. Being done or delayed is
 * worked out once in `TaskItem` and passed down as dimming. An event's checkbox changes the status
 * directly, whereas a task's status area only asks the parent to open its modal.
 */
import MessageCircle from 'lucide-react-native/icons/message-circle';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { isMe } from '@/core/storage/signInKeys';
import { VereriziEventStatusType, type TaskModel } from '@/core/storage/tables/tasks';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyCheckbox } from '@/core/ui/controls/MyCheckbox';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBoldXs, MyTextMediumXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import type { DateInput } from '@/core/utils/dates';
import { useByClock, useToday } from '@/core/utils/hooks/useClock';
import { getTaskTitle } from '@/core/utils/taskTitle';
import { navigateToChat } from '@/features/chat/data/opening/openChat';
import { VereriziTypeScreenMode } from '../constants/plannerTypes';
import { changeEventStatus } from '../data/changeItem';
import { isTodayVererizi } from '../functions/calendarDays';
import { dDayLabel, nearestDayOf } from '../functions/dDayLabel';
import { isDone, isTaskType } from '../functions/itemKind';
import { getDefaultStatusByType } from '../functions/statusTitle';
import { CheckListItem } from './CheckListItem';
import { PriorityBox, RowFrame, RowTitle } from './rowParts';
import { StatusComponent } from './StatusComponent';
import { TaskTimeButton } from './TaskTimeButton';
import { VereriziMemberList } from './VereriziMemberList';

/**
 * `TaskItem` spreads these props on to `DDay` and `StatusArea`, so a new prop reaches them as
 * well.
 */
export interface TaskItemProps {
  task: TaskModel;
  /** The day of the list that the row stands in. A search result has none. */
  dateSelected?: DateInput;
  /** Called for a tap on the stepper, and on the reopen button of a finished task. */
  onOpenModalTaskStatus?: (task: TaskModel) => void;
  /** Highlighted in the title. */
  textSearch?: string;
  /** Ignored. */
  needFetchData?: boolean;
}

/**
 * The list is cut to this many before `VereriziMemberList` gets it, so that component isn't told
 * of the rest.
 */
const MOST_AVATARS = 3;

function DDay({ task, dateSelected, isDimmed }: TaskItemProps & { isDimmed: boolean }) {
  const { color } = useTheme();
  const today = useToday();
  // The count is made for the day of the list the row stands in. Without one, as in search
  // results, `nearestDayOf` picks a day of the item in relation to today.
  const { text, isOverdue } = dDayLabel(task.overdue_days, dateSelected ?? nearestDayOf(task, today), today);
  // Dimming wins over this colour, so an overdue task that is also finished shows in grey.
  const active = isOverdue ? color.accents.primary : '#0061B3';
  return (
    <MyTextBoldXs numberOfLines={1} style={{ color: isDimmed ? color.interface[40] : active }}>
      {text}
    </MyTextBoldXs>
  );
}

function EventCheckbox({ task, title }: { task: TaskModel; title: string }) {
  // The box toggles between two types: a finished event goes back to READY, any other goes to
  // DONE. The id is looked up in the event's own statuses, where the first of that type is taken.
  // It is undefined if there is none.
  const wanted = isDone(task) ? VereriziEventStatusType.READY : VereriziEventStatusType.DONE;
  const toggle = () => void changeEventStatus(task.id, task.statuses.find(({ type }) => type === wanted)?.id);
  return <MyCheckbox aria-label={title} isChecked={isDone(task)} onClick={toggle} style={styles.checkbox} />;
}

/**
 * The dimming is only opacity on the wrapper. The button can still be pressed on a finished item.
 */
function ChatButton({ groupId, isDimmed }: { groupId: string; isDimmed: boolean }) {
  const { color } = useTheme();
  const { t } = useTranslation();
  return (
    <View style={isDimmed && styles.dimmed}>
      <MyIconButton
        aria-label={t('label_vererizi_open_chat')}
        icon={<MessageCircle size={normalize(20)} color={color.text[60]} />}
        onPress={() => void navigateToChat({ groupId, isGroupVererizi: true, needFetchGroupDetail: false })}
      />
    </View>
  );
}

function StatusArea({ task, onOpenModalTaskStatus }: TaskItemProps) {
  const { color } = useTheme();
  const { t } = useTranslation();
  // Passes the task and drops the step that was tapped, so the choice of a new status is left to
  // whatever the parent opens.
  const open = () => onOpenModalTaskStatus?.(task);
  // An unfinished task shows the short stepper. `needCheckLikeId` is false because a tap on any
  // step, the current one too, should open the modal. The creator check keeps a task made by
  // someone else on its own statuses instead of the list in the store.
  if (!isDone(task)) {
    return (
      <StatusComponent
        statuses={task.statuses}
        status={task.status.id}
        isShortTitle
        isMeCreate={isMe(task.creator.id)}
        needCheckLikeId={false}
        onStepChange={open}
      />
    );
  }
  // A finished task shows a reopen button in place of the stepper, or nothing if its status has no
  // default title.
  if (!getDefaultStatusByType(task.status, t)) return null;
  return (
    <MyTouchableOpacity
      onPress={open}
      style={[styles.reopen, { borderColor: color.interface[40], backgroundColor: color.interface[0] }]}
    >
      <MyTextMediumXs style={styles.centred}>{t('btn_vererizi_status_reopen')}</MyTextMediumXs>
    </MyTouchableOpacity>
  );
}

/**
 * The stamp takes no taps, so pressing it acts on the row behind it. Tasks and events have
 * different wordings.
 */
function DoneStamp({ isTask }: { isTask: boolean }) {
  const { color } = useTheme();
  const { t } = useTranslation();
  return (
    <View style={[styles.stamp, { borderColor: color.accents.primary }]}>
      <MyTextBoldXs style={[styles.centred, { color: color.accents.primary }]}>
        {t(isTask ? 'title_vererizi_status_done' : 'title_vererizi_status_done_dday')}
      </MyTextBoldXs>
    </View>
  );
}

/** A task or an event in the day list and in search results. */
export function TaskItem(props: TaskItemProps) {
  const { task, dateSelected, textSearch } = props;
  const { t } = useTranslation();
  const title = getTaskTitle(task, t);
  const isTask = isTaskType(task.event_type);
  const isFinished = isDone(task);
  const isToday = useByClock(() => isTodayVererizi(dateSelected));
  // A finished item is dimmed on every day, but a delayed one only in today's list. The same
  // delayed task keeps its full colours under another date.
  const isDimmed = isFinished || (isToday && !!task.time_data.is_delay);
  // A missing watcher list counts as empty, which matters below, where the number of members helps
  // decide whether the last line is drawn.
  const members = task.watchers_data.watchers?.slice(0, MOST_AVATARS) ?? [];
  // Only the first entry is shown in the row. An empty check list gives undefined here, and the
  // entry is left out.
  const [firstCheck] = task.check_list;

  const open = () =>
    navigate(ScreenConstant.CREATE_NEW_TASK_VERERIZI_SCREEN, {
      eventId: task.id,
      modeScreen: VereriziTypeScreenMode.MODE_VIEW,
      needFetchData: true,
    });

  // The last line is there for every task, for any finished item and for an event with watchers,
  // so an unfinished event without watchers has none. At its end stands the stamp if the item is
  // finished, or the time button if it is an unfinished task in today's list.
  return (
    <RowFrame label={title} isWhite={!isTask && !isDimmed} onPress={open}>
      {isTask ? (
        <PriorityBox priority={task.priority} isDimmed={isDimmed}>
          <DDay {...props} isDimmed={isDimmed} />
        </PriorityBox>
      ) : (
        <EventCheckbox task={task} title={title} />
      )}
      <View style={styles.column}>
        <View style={styles.line}>
          <RowTitle title={title} isDimmed={isDimmed} highlight={textSearch} />
          {/* An unsent item has no chat yet. */}
          {task.group_chat_id ? <ChatButton groupId={task.group_chat_id} isDimmed={isDimmed} /> : null}
        </View>
        {firstCheck && <CheckListItem checkList={firstCheck} isTaskDone={isFinished} />}
        {(isTask || isFinished || members.length > 0) && (
          <View style={styles.line}>
            {isTask && <StatusArea {...props} />}
            <View style={[styles.members, isDimmed && styles.dimmed]}>
              <VereriziMemberList watchers={members} />
            </View>
            {isFinished ? <DoneStamp isTask={isTask} /> : isTask && isToday && <TaskTimeButton task={task} />}
          </View>
        )}
      </View>
    </RowFrame>
  );
}

/* Taps between the row's buttons must reach the row's own, which lies behind them. */
const styles = StyleSheet.create({
  column: { flex: 1, justifyContent: 'center', gap: Spacing.xls, padding: Spacing.xsm, pointerEvents: 'box-none' },
  line: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, pointerEvents: 'box-none' },
  members: { flexGrow: 1, paddingLeft: normalize(7), pointerEvents: 'none' },
  dimmed: { opacity: 0.5 },
  checkbox: { alignSelf: 'flex-start', height: normalize(22), marginTop: Spacing.xsm, marginLeft: Spacing.xls },
  centred: { marginTop: 0, paddingBottom: 0 },
  reopen: {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: normalize(70),
    height: normalize(24),
    paddingHorizontal: Spacing.xs,
    borderWidth: 1,
    borderRadius: RadiusSizes.xs,
  },
  stamp: {
    paddingHorizontal: Spacing.xs,
    paddingVertical: Spacing.xxxs,
    borderWidth: 1,
    borderRadius: RadiusSizes.xxs,
    transform: [{ rotate: '-5deg' }],
    pointerEvents: 'none',
  },
});
