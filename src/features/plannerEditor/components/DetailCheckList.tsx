/*
 * Lists the entries of an item's check list, each with a way to change its status. The item's type
 * decides the kind of row once for the whole list: full statuses for a task, a checkbox otherwise.
 * Both kinds take the possible statuses from the item but send changes with the entry's own id,
 * and they show a new status when a new item is passed in.
 */
import Circle from 'lucide-react-native/icons/circle';
import { StyleSheet, View } from 'react-native';
import { isMe } from '@/core/storage/signInKeys';
import { VereriziEventStatusType, type TaskModel } from '@/core/storage/tables/tasks';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { StatusComponent } from '@/features/planner/components/StatusComponent';
import { changeEventStatus, reopenTaskEventStatus } from '@/features/planner/data/changeItem';
import { isDone, isTaskType } from '@/features/planner/functions/itemKind';

type Check = TaskModel['check_list'][number];

interface EntryProps {
  item: TaskModel;
  check: Check;
}

function TaskEntry({ item, check }: EntryProps) {
  const { color } = useTheme();
  // An entry may have no id yet; both handlers then do nothing, as there is nothing to address the
  // change to.
  const { id } = check;
  // A finished entry ignores steps and offers reopening instead, so leaving the done state goes
  // through reopenTaskEventStatus.
  const isFinished = isDone(check);
  return (
    <View style={styles.entry}>
      <View style={styles.title}>
        <Circle size={normalize(8)} color={color.primary} fill={color.primary} />
        <MyTextSm autolink={false} style={globalStyles.fill}>
          {check.title}
        </MyTextSm>
      </View>
      <StatusComponent
        statuses={item.statuses}
        status={check.status?.id}
        isMeCreate={isMe(item.creator.id)}
        onStepChange={step => void (id && !isFinished && changeEventStatus(id, step.id))}
        needShowReOpen={isFinished}
        onReopenTaskEvent={() => void (id && reopenTaskEventStatus(id))}
      />
    </View>
  );
}

/** An event's entries are only open or done. */
function EventEntry({ item, check }: EntryProps) {
  const { id } = check;
  // The opposite of the present state, which is where a press leads.
  const wanted = isDone(check) ? VereriziEventStatusType.READY : VereriziEventStatusType.DONE;
  // The change needs an id, so the type is looked up among the item's statuses and the first match
  // counts. With READY as id 7 and DONE as id 9, ticking an open entry sends 9 and unticking it
  // sends 7.
  const target = item.statuses.find(({ type }) => type === wanted);
  // Once the event itself is done, its entries can no longer be ticked or unticked.
  return (
    <MyCheckbox
      type={TypeCheckBox.CIRCLE}
      isChecked={isDone(check)}
      disabled={isDone(item)}
      onClick={() => void (id && changeEventStatus(id, target?.id))}
      leftText={check.title ?? ''}
      numberOfLines={3}
      style={styles.entry}
    />
  );
}

/** The subtasks of an item, for whoever opens it. */
export function DetailCheckList({ item }: { item: TaskModel }) {
  // The capital letter is needed: JSX would take a lower-case name for a built-in element.
  const Entry = isTaskType(item.event_type) ? TaskEntry : EventEntry;
  // Entries without an id fall back on their position as key.
  return item.check_list.map((check, position) => <Entry key={check.id ?? position} item={item} check={check} />);
}

const styles = StyleSheet.create({
  entry: { gap: Spacing.xs, paddingVertical: Spacing.xs },
  title: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
});
