/*
 * Draws a check list entry as an icon and a one-line title, for display only. Two states are kept
 * apart: the entry's own decides the icon and its colour, while `isTaskDone` only fades the row.
 */
import Circle from 'lucide-react-native/icons/circle';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import { View } from 'react-native';
import type { PlannerCheck } from '@/core/network/answers/planner';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { isDone } from '../functions/itemKind';

/** One entry of an item's check list. */
export function CheckListItem({ checkList, isTaskDone }: { checkList: PlannerCheck; isTaskDone?: boolean }) {
  const { color } = useTheme();
  const Icon = isDone(checkList) ? CircleCheck : Circle;
  // With `pointerEvents` set to none, a tap on the entry goes to whatever lies behind it, such as
  // the row in `TaskItem`.
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center', gap: Spacing.xls, pointerEvents: 'none' }}>
      <View style={{ opacity: isTaskDone ? 0.5 : 1 }}>
        <Icon
          size={normalize(20)}
          strokeWidth={1.5}
          color={isDone(checkList) ? color.secondaryGreen : color.text[60]}
        />
      </View>
      <MyTextSm autolink={false} numberOfLines={1} style={{ flex: 1, color: color.text[isTaskDone ? 60 : 80] }}>
        {checkList.title}
      </MyTextSm>
    </View>
  );
}
