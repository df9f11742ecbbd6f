/*
 * Shows one chat as a pressable row that opens it: avatar, name and time above, preview and marks
 * below. Unlike a row that only reports presses, it navigates by itself. The preview is rendered
 * inside an error boundary, so a failure there leaves the name, the time and the press working.
 */
import BellOff from 'lucide-react-native/icons/bell-off';
import Lock from 'lucide-react-native/icons/lock';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { GroupModel } from '@/core/storage/tables/groups';
import { MyBadge } from '@/core/ui/badges/MyBadge';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { ErrorBoundary } from '@/core/ui/errors/ErrorBoundary';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextSmGray, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useTickingText } from '@/core/utils/hooks/useTickingText';
import { formatMaxNumber } from '@/core/utils/number';
import { getBadgeCountOfGroup } from '@/features/chat/data/groups/unread';
import { navigateToChat } from '@/features/chat/data/opening/openChat';
import { isGroupShowNoti } from '@/features/chat/functions/groupMarks';
import { getLastMessageDisplay } from '@/features/chat/functions/messageTexts';
import { getGroupNameDisplay } from '@/features/chat/functions/names';
import { getChatTime } from '../functions/chatTime';
import { GroupAvatar } from './GroupAvatar';

/**
 * Being a separate component puts the text building inside the boundary; called directly in
 * GroupRow, an error would escape it. A locked chat gets an empty text, which still fills the line
 * and keeps the marks at the end.
 */
function Preview({ group }: { group: GroupModel }) {
  const { t } = useTranslation();
  return (
    <MyTextSmGray autolink={false} numberOfLines={1} style={styles.main}>
      {group.is_lock ? '' : getLastMessageDisplay(group.latest_message, t)}
    </MyTextSmGray>
  );
}

/**
 * Has the same flexible style as the preview it stands in for, so the marks don't move when the
 * preview fails.
 */
const renderEmptyPreview = () => <View style={styles.main} />;

/** A chat in a list: its newest message, when that came, and how many are unread. A locked one tells only when. */
export function GroupRow({ group }: { group: GroupModel }) {
  const { color } = useTheme();
  // Shared by the bell and the lock, which keeps them alike in size and colour.
  const mark = { size: normalize(16), color: color.text[60] };
  const unread = getBadgeCountOfGroup(group);
  // A missing or zero date_sort falls back to updated_at. The text is given as a function, so that
  // the hook can work it out again as time passes.
  const time = useTickingText(() => getChatTime(group.date_sort || group.updated_at));
  // The group goes along with its id. The promise is dropped on purpose with void, so nothing here
  // waits for the chat to open.
  return (
    <MyTouchableOpacity style={styles.row} onPress={() => void navigateToChat({ groupId: group.id, group })}>
      <GroupAvatar group={group} />
      <View style={styles.texts}>
        <View style={styles.line}>
          <MyTextMedium autolink={false} numberOfLines={1} style={styles.main}>
            {getGroupNameDisplay(group)}
          </MyTextMedium>
          <MyTextXsGray autolink={false}>{time}</MyTextXsGray>
        </View>
        <View style={styles.line}>
          {/* A newest message that can't be rendered must not keep the person from opening the chat. */}
          <ErrorBoundary where="preview" resetKey={group} fallback={renderEmptyPreview}>
            <Preview group={group} />
          </ErrorBoundary>
          {!isGroupShowNoti(group) && <BellOff {...mark} />}
          {group.is_lock ? <Lock {...mark} /> : unread > 0 && <MyBadge badge={formatMaxNumber(unread)} />}
        </View>
      </View>
    </MyTouchableOpacity>
  );
}

/**
 * The height is fixed, and the two lines need at least 22 each, 44 of the 72.
 */
const styles = StyleSheet.create({
  row: {
    height: normalize(72),
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
  },
  texts: { flex: 1 },
  line: { minHeight: normalize(22), flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  main: { flex: 1 },
});
