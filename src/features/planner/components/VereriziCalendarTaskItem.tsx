import { View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { Spacing } from '@/core/ui/sizes';
import { getTaskTitle } from '@/core/utils/taskTitle';
import { VereriziTypeScreenMode } from '../constants/plannerTypes';
import { isDone, isTaskType } from '../functions/itemKind';
import { useEvent } from '../hooks/useEvent';
import { CheckListItem } from './CheckListItem';
import { PriorityBox, RowFrame, RowTitle } from './rowParts';

/** The small row under the range calendar. It follows the stored item. */
export function VereriziCalendarTaskItem({ eventId }: { eventId: string }) {
  const { t } = useTranslation();
  const { eventDetail: item } = useEvent(eventId);
  const title = getTaskTitle(item, t);
  const isDelayed = !!item?.time_data.is_delay;
  const firstCheck = item?.check_list[0];
  // The calendar is opened from the editor, so this one must open on top of that one.
  const open = () =>
    push(ScreenConstant.CREATE_NEW_TASK_VERERIZI_SCREEN, { eventId, modeScreen: VereriziTypeScreenMode.MODE_VIEW });

  return (
    <RowFrame label={title} onPress={open}>
      {item && isTaskType(item.event_type) && <PriorityBox priority={item.priority} isDimmed={isDelayed} />}
      <View
        style={{ flex: 1, justifyContent: 'center', gap: Spacing.xxs, padding: Spacing.xsm, pointerEvents: 'none' }}
      >
        <View style={{ flexDirection: 'row' }}>
          <RowTitle title={title} isDimmed={isDelayed} />
        </View>
        {item && firstCheck && <CheckListItem checkList={firstCheck} isTaskDone={isDone(item)} />}
      </View>
    </RowFrame>
  );
}
