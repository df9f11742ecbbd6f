import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { keyboard } from '@/core/platform/keyboard';
import { Spacing } from '@/core/ui/sizes';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { onOwnDays } from '@/features/planner/functions/itemDays';
import { useEventPriorityData } from '@/features/planner/hooks/useEventPriorityData';
import { withDays, withType } from '../functions/editorRecord';
import type { Editor } from '../hooks/useEditor';
import { MyVereriziDateRange } from './MyVereriziDateRange';
import { TaskDetailStatusComponent } from './TaskDetailStatusComponent';
import { TaskInviteMemberComponent } from './TaskInviteMemberComponent';
import { TaskPriorityComponent } from './TaskPriorityComponent';
import { TypeStrip } from './TypeStrip';

/** What the item is, when, how urgent, and whose. */
export function EditorHead({ editor }: { editor: Editor }) {
  const { form, stored, isTask, isNew, isCreator, accent, edit } = editor;
  const { t } = useTranslation();
  const { getEventPriority } = useEventPriorityData();
  const me = useProfile(undefined, false).profile?.user;
  const { from_date: fromDate, to_date: toDate } = onOwnDays(form);

  function addWatchers() {
    if (!editor.startEditing()) return;
    navigate(ScreenConstant.ADD_MEMBER_TO_VERERIZI_SCREEN, {
      selectedMembers: form.watchers,
      callback: watchers => edit({ watchers }),
    });
  }

  return (
    <>
      {stored && (
        <TaskDetailStatusComponent
          eventDetail={stored}
          onMoved={() => void editor.startOver()}
          onEditStatusList={() =>
            navigate(ScreenConstant.TASK_LIST_STATUS_SCREEN, { statuses: stored.statuses, userId: stored.creator.id })
          }
        />
      )}
      <View style={styles.types}>
        <TypeStrip type={form.event_type} accent={accent} onChoose={type => edit(now => withType(now, type))} />
      </View>
      <MyVereriziDateRange
        isTask={isTask}
        disable={!isCreator}
        needShowRequire={!editor.isViewing}
        dateRange={{ fromDate, toDate }}
        event={form}
        accent={accent}
        onDateRangeChanged={({ fromDate, toDate }) => edit(now => withDays(now, fromDate, toDate))}
        style={styles.dates}
      />
      {isTask && (
        <TaskPriorityComponent
          defaultSelected={getEventPriority(form.priority, t)}
          isMeCreateTask={isCreator}
          onPress={({ id, level, color }) => {
            keyboard.dismiss();
            edit({ label: color, priority: level, priority_level_id: id });
          }}
        />
      )}
      <View style={styles.people}>
        <TaskInviteMemberComponent
          watchers={form.watchers}
          creator={isNew ? me : stored?.creator}
          isMeCreateTask={isCreator}
          isDday={!isTask}
          priority={form.priority}
          onRightIconPress={addWatchers}
          removeWatcher={id => edit(now => ({ ...now, watchers: now.watchers.filter(entry => entry.id !== id) }))}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  types: { marginTop: Spacing.sm },
  dates: { marginHorizontal: Spacing.md, marginVertical: Spacing.sm },
  people: { marginTop: Spacing.smd },
});
