/*
 * Shows the planner's task rows, status stepper, status editor and selectable status with sample
 * tasks, plus openers for the dialogs about a series. One list of three statuses is shared by the
 * tasks and the status components, so an id means the same throughout. The stepper and the
 * selectable status keep their choice in local state; nothing here saves a task. Presses on rows
 * of today and the choice of a scope are reported through tell.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { codecOf } from '@/core/storage/database/tableCodec';
import { eventsSchema, type TaskModel } from '@/core/storage/tables/tasks';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { Spacing } from '@/core/ui/sizes';
import { addDays } from '@/core/utils/dates';
import { showInvalidVereriziRepeat } from '@/features/planner/components/showInvalidVereriziRepeat';
import { StatusComponent } from '@/features/planner/components/StatusComponent';
import { StatusListEditor } from '@/features/planner/components/StatusListEditor';
import { TaskItemContainer } from '@/features/planner/components/TaskItemContainer';
import { TaskStatusUpdateItem } from '@/features/planner/components/TaskStatusUpdateItem';
import { Example, Openers, tell } from './Example';

/**
 * The three statuses differ on purpose in shape: this one has no character, and the next has an
 * empty type.
 */
const ready = { id: 'ready', name: 'To do', type: 'READY', color: '#0095FF' };
const review = { id: 'review', name: 'Review', type: '', character: 'RV', color: '#AA47BE' };
const done = { id: 'done', name: 'Done', type: 'DONE', character: 'OK', color: '#00A379' };
/**
 * The order matters: the selectable status below is passed index 1, the place of the review status
 * in this list.
 */
const statuses = [ready, review, done];

/**
 * Four watchers that carry an id and nothing else, shared by a task and an event.
 */
const watchers = ['a', 'b', 'c', 'd'].map(id => ({ user: { id } }));

/**
 * Starts from the blank row of the events schema, so a sample names only the fields it cares
 * about. The title doubles as the id, and hence as the React key, so titles within one list must
 * differ. The overrides come last and can replace any default, such as the status.
 */
const item = (title: string, more: Partial<TaskModel> = {}): TaskModel => ({
  ...codecOf(eventsSchema).blank.row,
  id: title,
  title,
  event_type: 'TASK',
  priority: 'A',
  status: ready,
  statuses,
  group_chat_id: 'chat',
  ...more,
});

/**
 * Each row varies something else: an overdue task with an open check list, a long title with two
 * times and watchers, a delayed task, a finished one, and two events, one of them done.
 */
const today = [
  item('Book the physio', { priority: 'S', overdue_days: 2, check_list: [{ title: 'Find the referral' }] }),
  item('Wash the green shirts, the socks and all that was left in the car', {
    status: review,
    watchers_data: { watchers },
    time_data: { times: [{ start_time: '09:00' }, { start_time: '14:00' }], is_alarm: true },
  }),
  item('Call the council', { priority: 'C', time_data: { is_delay: true } }),
  item('Pay the insurance', { status: done, check_list: [{ title: 'Ask for a receipt', status: done }] }),
  item('Away match', { event_type: 'EVENT', watchers_data: { watchers } }),
  item('Training', { event_type: 'EVENT', status: done }),
];

/**
 * Returns a handler, so the dialog opens on the press and not during render. An empty parent_id is
 * used for the head of a series, and a filled one for an occurrence.
 */
const chooseScope = (parent_id: string, isDelete: boolean) => () =>
  openModal(ModalName.ACTION_EDIT_DELETE_EVENT_MODAL, { event: { id: 'item', parent_id }, isDelete, callBack: tell });

/**
 * Kept outside the component, so the rows get the same function on every render.
 */
const tellTitle = ({ title }: TaskModel) => tell(title);

/** The planner's rows, its stepper and the editor of the statuses. */
export function PlannerSection() {
  const { t } = useTranslation();
  // The lazy initialiser reads the clock once, so later renders compare the tasks with the same
  // moment. The row dated in two days is derived from it too.
  const [now] = useState(() => new Date());
  // Holds the id, not the status object. Reaching "done" offers the reopen action, which moves the
  // stepper back to "ready".
  const [status, setStatus] = useState(review.id);
  const [isChecked, setIsChecked] = useState(false);
  return (
    <>
      <Example name="Today">
        {today.map(event => (
          <TaskItemContainer key={event.id} event={event} dateSelected={now} onOpenModalTaskStatus={tellTitle} />
        ))}
      </Example>
      <Example name="In two days, and found by a search">
        <TaskItemContainer event={item('Buy oranges', { priority: 'E' })} dateSelected={addDays(now, 2)} />
        <TaskItemContainer event={item('Oranges <b>and</b> more oranges', { priority: 'B' })} textSearch="orange" />
      </Example>
      <Example name="Stepper">
        <View testID="stepper" style={{ paddingHorizontal: Spacing.md }}>
          <StatusComponent
            statuses={statuses}
            status={status}
            isPreview
            onStepChange={({ id }) => setStatus(id)}
            needShowReOpen={status === done.id}
            onReopenTaskEvent={() => setStatus(ready.id)}
          />
        </View>
      </Example>
      <Example name="Status editor">
        <View testID="editor" style={{ height: 640 }}>
          <StatusListEditor saved={statuses} />
        </View>
      </Example>
      <Example name="A status to select">
        <TaskStatusUpdateItem
          item={review}
          index={1}
          eventStatusList={statuses}
          isChecked={isChecked}
          onSelectStatus={() => setIsChecked(!isChecked)}
        />
      </Example>
      <Openers
        name="Series"
        of={{
          'Edit an occurrence': chooseScope('head', false),
          'Delete a head': chooseScope('', true),
          'Too long to repeat': () => showInvalidVereriziRepeat(t),
        }}
      />
    </>
  );
}
