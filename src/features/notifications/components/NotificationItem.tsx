/*
 * Draws one row of the notification list: a picture, the title, and the text and date where there
 * are any. The row holds no state and changes nothing itself; a press hands the whole entry to the
 * parent.
 */
import Bell from 'lucide-react-native/icons/bell';
import { StyleSheet, View } from 'react-native';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextMediumSm, MyTextSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMDDYYYYHHmm } from '@/core/utils/dates';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import type { NotificationEntry } from '../data/notificationSlice';

/**
 * Shared by the avatar and the bell, so that the texts of all rows start at the same distance from
 * the edge.
 */
const PICTURE = normalize(36);

/**
 * A missing, null or empty thumbnail gives the bell in its place.
 */
function Picture({ thumbnail }: { thumbnail?: string | null }) {
  const { color } = useTheme();
  if (thumbnail) return <MyAvatar source={getPhotoUrl(thumbnail)} size={PICTURE} />;
  return (
    <View style={[styles.bell, { backgroundColor: color.primary }]}>
      <Bell size={normalize(18)} color={color.primaryContrast} />
    </View>
  );
}

/** The first of several lines is a heading. */
function Body({ text }: { text: string }) {
  // "Sale\nToday\nOnly" gives the heading "Sale" and below it "Today\nOnly", with its line break
  // kept. A text of one line leaves rest empty and is shown in the plain style.
  const [first, ...rest] = text.split('\n');
  const Heading = rest.length > 0 ? MyTextMediumSm : MyTextSm;
  return (
    <>
      <Heading autolink={false} style={styles.text}>
        {first}
      </Heading>
      {rest.length > 0 && (
        <MyTextSm autolink={false} style={styles.text}>
          {rest.join('\n')}
        </MyTextSm>
      )}
    </>
  );
}

interface NotificationItemProps {
  item: NotificationEntry;
  onPress: (item: NotificationEntry) => void;
}

/**
 * The optional parts use a conditional with null. With && an empty string or a 0 would itself be
 * rendered inside the View, and React Native takes text only within a Text.
 */
export function NotificationItem({ item, onPress }: NotificationItemProps) {
  const { color } = useTheme();
  // An unread entry stands out by its lighter primary colour alone.
  const backgroundColor = item.is_read ? color.background.primary : color.primaryLight;
  return (
    <MyTouchableOpacity style={[styles.row, { backgroundColor }]} onPress={() => onPress(item)}>
      <Picture thumbnail={item.thumbnail} />
      <View style={styles.texts}>
        <MyTextMedium autolink={false} style={styles.text}>
          {item.title}
        </MyTextMedium>
        {item.body ? <Body text={item.body} /> : null}
        {item.created_at ? <MyTextXs style={styles.date}>{formatDateMMDDYYYYHHmm(item.created_at)}</MyTextXs> : null}
      </View>
    </MyTouchableOpacity>
  );
}

/**
 * The bell's corner radius follows its size: a side of 36 gives 14.4, a rounded square, where a
 * circle would need 18.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: Spacing.sm, paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm },
  bell: { ...globalStyles.center, width: PICTURE, height: PICTURE, borderRadius: PICTURE * 0.4 },
  texts: { flex: 1, gap: Spacing.xxxs },
  // Beside its picture, in whatever script.
  text: { textAlign: 'left' },
  date: { opacity: 0.65 },
});
