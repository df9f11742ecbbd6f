/*
 * Draws a banner with the title, priority and dates of a planner item, and opens that item for
 * viewing when pressed. It holds no state and fetches nothing: the item comes in from the header,
 * either freshly looked up or as the copy that the group carries. Fields may therefore be missing,
 * and each line copes with that on its own.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMDDYYYY } from '@/core/utils/dates';
import { getTaskTitle } from '@/core/utils/taskTitle';
import { ChatIcon } from '@/features/chat/components/ChatIcon';
import { VereriziTypeScreenMode } from '@/features/planner/constants/plannerTypes';
import { onOwnDays } from '@/features/planner/functions/itemDays';
import { isTaskType } from '@/features/planner/functions/itemKind';
import type { PlannerItem } from '../../functions/groupData';

/** The planner item that the room was made for. A press shows it. */
export function ChatVereriziEventComponent({ event }: { event: PlannerItem | undefined }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const eventId = event?.id;
  // Without an id there is nothing to open, so no banner appears. This also covers an undefined
  // event, so the code below may read its fields.
  if (!eventId) return null;
  // The dates go through onOwnDays before they are formatted, so the banner shows its days and not
  // the item's raw fields.
  const { from_date, to_date } = onOwnDays(event);
  // Missing dates are dropped before the join. Two dates show with a tilde between them, one
  // stands alone without it, and none leaves the line empty.
  const dates = [from_date, to_date].filter(Boolean).map(date => formatDateMMDDYYYY(date));
  return (
    <MyTouchableOpacity
      onPress={() =>
        push(ScreenConstant.CREATE_NEW_TASK_VERERIZI_SCREEN, { eventId, modeScreen: VereriziTypeScreenMode.MODE_VIEW })
      }
      style={[styles.banner, { borderColor: color.interface[30] }]}
    >
      <ChatIcon name="calendar" size={normalize(20)} color={color.primary} />
      <View style={styles.texts}>
        <MyTextBoldSm autolink={false} numberOfLines={2}>
          {getTaskTitle(event, t)}
        </MyTextBoldSm>
        {/* Of an item that has been deleted, the chat only knows the title. */}
        {isTaskType(event.event_type) && !!event.priority && (
          <MyTextXsGray autolink={false}>{t('title_chat_vererizi_event_priority').format(event.priority)}</MyTextXsGray>
        )}
        <MyTextXsGray autolink={false}>{dates.join(' ~ ')}</MyTextXsGray>
      </View>
    </MyTouchableOpacity>
  );
}

/**
 * The texts take the width that the icon leaves, which makes a long title wrap within the banner.
 * It is cut off after two lines.
 */
const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xs,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  texts: { flex: 1 },
});
