/*
 * Draws a single folder tab: icon, name, an unread dot, and a grip while it is dragged. It keeps
 * no state of its own; selection, dragging and the position among its neighbours come in as props,
 * while the unread count and the sign-in state are read through hooks.
 */
import GripVertical from 'lucide-react-native/icons/grip-vertical';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { useAuth } from '@/core/store/useAuth';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyVerticalDivider } from '@/core/ui/layout/dividers';
import { normalize, SCREEN_WIDTH, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { ChatIcon } from '@/features/chat/components/ChatIcon';
import type { ChatIconName } from '@/features/chat/constants/chatIconNames';
import { useMainBadge } from '@/features/chat/hooks/useMainBadge';
import { TAB_LINE } from '../constants/colors';

interface GroupFolderTabItemProps {
  folderId: string;
  name: string;
  icon: ChatIconName;
  isSelected: boolean;
  isDragging: boolean;
  isLastIndex: boolean;
  /** The next tab is selected, so its border separates the two. */
  isBeforeSelected?: boolean;
}

/**
 * Kept apart from the tab, so the badge hook and the early return stay together. The hook runs in
 * the condition itself and so on every render; a count of zero or less draws nothing.
 */
function UnreadDot({ folderId }: { folderId: string }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  if (useMainBadge(folderId).groupFolderBadge <= 0) return null;
  return (
    <View
      role="img"
      aria-label={t('label_chat_unread')}
      style={[styles.dot, { backgroundColor: color.accents.primary }]}
    />
  );
}

/** One tab of the folder bar. The selected one opens upwards, into its page. */
export function GroupFolderTabItem(props: GroupFolderTabItemProps) {
  const { folderId, name, icon, isSelected, isDragging } = props;
  const { color } = useTheme();
  // Signed in, a tab may take about a third of the screen, otherwise about half. On a screen 360
  // wide that is 360 / 3 - 8 = 112, or 360 / 2 - 12 = 168. Longer names are cut to one line.
  const maxWidth = useAuth() ? SCREEN_WIDTH / 3 - 8 : SCREEN_WIDTH / 2 - 12;
  const backgroundColor = isDragging ? color.chat.background : color.interface[0];
  // The divider marks the end edge only between two resting, unselected tabs. It is left out for
  // the selected or dragged tab, for the last one, and for the one just before the selected tab.
  return (
    <View style={[styles.tab, isSelected ? styles.selected : styles.unselected, { maxWidth, backgroundColor }]}>
      <ChatIcon name={icon} size={normalize(16)} color={isSelected ? color.primary : color.text[80]} />
      <MyTextXs
        autolink={false}
        numberOfLines={1}
        style={[styles.name, { color: isSelected ? color.primary : color.text[60] }]}
      >
        {name}
      </MyTextXs>
      <UnreadDot folderId={folderId} />
      {isDragging && (
        <View style={styles.grip}>
          <GripVertical size={normalize(12)} color={color.text[60]} />
        </View>
      )}
      {!isSelected && !isDragging && !props.isLastIndex && !props.isBeforeSelected && (
        <MyVerticalDivider isDark style={styles.divider} />
      )}
    </View>
  );
}

/**
 * Sideways, a selected tab has a border of 1 plus Spacing.sm, an unselected one no border plus
 * Spacing.sm + 1, which is the same sum. Change one side and the other must follow. The selected
 * top border is transparent but still 1 wide, so the line to the page disappears without moving
 * the content.
 */
const styles = StyleSheet.create({
  // An unselected tab has padding in place of the missing borders, so that selecting it changes no size.
  tab: {
    ...globalStyles.center,
    gap: Spacing.xxxs,
    minWidth: normalize(80),
    height: normalize(48),
    paddingHorizontal: Spacing.sm,
    paddingTop: Spacing.xxxs,
    borderWidth: 1,
  },
  selected: {
    borderColor: TAB_LINE,
    borderTopColor: 'transparent',
    borderBottomLeftRadius: normalize(5),
    borderBottomRightRadius: normalize(5),
  },
  unselected: {
    borderWidth: 0,
    borderTopWidth: 1,
    borderColor: TAB_LINE,
    paddingHorizontal: Spacing.sm + 1,
    paddingBottom: 1,
  },
  name: { maxWidth: '100%' },
  dot: {
    position: 'absolute',
    top: Spacing.xls,
    end: Spacing.xs,
    // Whole numbers: rounded to pixels, others would make an oval.
    width: 8,
    height: 8,
    borderRadius: 4,
  },
  grip: { position: 'absolute', top: normalize(2), left: normalize(2) },
  divider: { position: 'absolute', end: 0, height: normalize(30) },
});
