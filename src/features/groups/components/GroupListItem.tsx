/*
 * Lays out one chat as a row of fixed height: picture, an optional working-time chip, a title line
 * and a detail line, with pin and grip laid over it. The same props go on to both lines, and the
 * search flags decide there what is highlighted and what the detail says. A plain list shows the
 * newest message, a chat search the members, a message search the message found. Locked chats take
 * their own paths, so that a lock replaces the unread badge and the usual preview text.
 */
import BellOff from 'lucide-react-native/icons/bell-off';
import GripVertical from 'lucide-react-native/icons/grip-vertical';
import Headset from 'lucide-react-native/icons/headset';
import Lock from 'lucide-react-native/icons/lock';
import Pin from 'lucide-react-native/icons/pin';
import { StyleSheet, View } from 'react-native';
import { inReadingOrder } from '@/core/i18n/languages';
import { useTranslation } from '@/core/i18n/useTranslation';
import { isMe } from '@/core/storage/signInKeys';
import type { GroupModel } from '@/core/storage/tables/groups';
import { MyBadge } from '@/core/ui/badges/MyBadge';
import { ErrorBoundary } from '@/core/ui/errors/ErrorBoundary';
import { globalStyles } from '@/core/ui/globalStyles';
import { FontSizes, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextMediumSm, MyTextMediumXxs, MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import type { Palette } from '@/core/ui/theme/theme';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useTimeAgo } from '@/core/utils/hooks/useClock';
import { formatMaxNumber, formatNumber } from '@/core/utils/number';
import { ChatIcon } from '@/features/chat/components/ChatIcon';
import { getBadgeCountOfGroup } from '@/features/chat/data/groups/unread';
import { isSupportFolderGroup } from '@/features/chat/functions/groupKind';
import { isGroupShowNoti, isGroupShowPin } from '@/features/chat/functions/groupMarks';
import { getGroupIcon } from '@/features/chat/functions/groupMenus';
import { getGroupNameDisplay } from '@/features/chat/functions/names';
import { replaceWithBackground } from '@/features/chat/functions/searchHits';
import { getSearchedText } from '@/features/chat/functions/searchMessages';
import { useChatStore } from '@/features/chat/hooks/useChatStore';
import { getUserDisplayName, type NamedUser } from '@/features/people/functions/userDisplayName';
import { SOFT_VIOLET } from '../constants/colors';
import { getLastMessageText, getLockedText } from '../functions/getLastMessageText';
import { getMembersDetail, getMessageDetail } from '../functions/rowTexts';
import { AvatarGroup } from './AvatarGroup';

/**
 * Every field may be missing. The row uses such a message only if message_id is truthy; otherwise
 * it falls back to the newest one.
 */
interface FoundMessage {
  message_id?: number | null;
  creator?: NamedUser | null;
  content?: { title?: string | null; message?: string | null } | null;
}

/**
 * The flags have an order: isSearchGroup beats message for the detail text, and isSearchMessage on
 * a locked chat blanks the detail before either is looked at.
 */
export interface GroupListItemProps {
  group: GroupModel;
  isDragging?: boolean;
  textSearch?: string;
  /** The chat was found by a search: the row lists its members instead of its newest message. */
  isSearchGroup?: boolean;
  /** A message that a search has found; the row describes it instead of the newest one. */
  message?: FoundMessage;
  /**
   * Tells that the search looked at messages: the chat's name is then shown without highlighting.
   */
  isSearchMessage?: boolean;
}

const MARK = normalize(16);

/** Higher with the chip of a working time. Rounded, as the list rounds what it measures: dragging adds the heights up. */
export const getRowHeight = (group: GroupModel) =>
  Math.round(normalize(group.settings?.has_check_working_time ? 84 : 64));

/**
 * Spread into the texts that take markup. The background is transparent, so a hit stands out by
 * its colour alone.
 */
const hitLook = ({ primary }: Palette) => ({ colorHighlight: primary, backgroundColorHighlight: 'transparent' });

/**
 * Labelled as an image, since the icon has no text for a screen reader. It is positioned
 * absolutely and takes no room from the row.
 */
function PinMark() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const look = { backgroundColor: color.interface[0], borderColor: color.interface[40] };
  return (
    <View role="img" aria-label={t('label_chat_pinned')} style={[styles.badge, look, styles.pin]}>
      <Pin size={normalize(11)} color={color.primary} fill={color.primary} />
    </View>
  );
}

/**
 * The headset appears only if both hold: the chat is a support one and the group is flagged
 * is_staff. It sits in the lower right corner of the fixed picture box.
 */
function Picture({ group }: { group: GroupModel }) {
  const { color } = useTheme();
  const badge = [styles.badge, { backgroundColor: color.interface[0], borderColor: color.interface[40] }];
  return (
    <View style={styles.picture}>
      <AvatarGroup group={group} />
      {isSupportFolderGroup(group) && group.is_staff && (
        <View style={[badge, styles.staff]}>
          <Headset size={normalize(12)} color={color.primary} />
        </View>
      )}
    </View>
  );
}

/**
 * Shown under the same flag that makes getRowHeight choose 84 instead of 64; the two must stay in
 * step, or the chip has no room.
 */
function WorkingTimeChip({ group }: { group: GroupModel }) {
  const { color } = useTheme();
  // Only the first working time is shown. Empty ends are dropped before joining: 09:00 and 18:00
  // give "09:00 - 18:00", a start alone gives "09:00" without a dash, and no times give an empty
  // chip.
  const hours = group.settings?.working_times?.[0];
  return (
    <View style={styles.chip}>
      <MyTextMediumXxs autolink={false} style={{ color: color.primary }}>
        {[hours?.display_start_time, hours?.display_end_time].filter(Boolean).join(' - ')}
      </MyTextMediumXxs>
    </View>
  );
}

function TitleLine({ group, textSearch, isSearchMessage }: GroupListItemProps) {
  const { color } = useTheme();
  const { t } = useTranslation();
  const time = useTimeAgo(group.date_sort);
  const members = formatNumber(group.total_members ?? 0);
  // With a message search the hit lies in the message, not in the name, so the name gets no search
  // text to mark.
  const marked = isSearchMessage ? undefined : textSearch;
  // The name is the part that shrinks when space is short. The time may not shrink, and it grows
  // to fill what is left, which keeps it at the right edge.
  return (
    <View style={styles.line}>
      <View>
        <ChatIcon name={getGroupIcon(group.group_type)} size={normalize(14)} color={color.text[60]} />
      </View>
      <MyTextBold
        autolink={false}
        markup={replaceWithBackground(getGroupNameDisplay(group), marked)}
        {...hitLook(color)}
        numberOfLines={1}
        style={styles.name}
      />
      <MyTextMediumSm
        role="img"
        aria-label={t('title_group_list_item_member').format(members)}
        autolink={false}
        style={{ color: color.text[60] }}
      >
        {members}
      </MyTextMediumSm>
      <MyTextXsGray autolink={false} style={styles.time}>
        {time}
      </MyTextXsGray>
    </View>
  );
}

/**
 * A component of its own, so that its texts are built inside the ErrorBoundary of DetailLine.
 * Built in DetailLine itself, an error would be thrown outside that boundary and take the row with
 * it.
 */
function DetailText(props: GroupListItemProps & { isNew: boolean }) {
  const { group, message, textSearch, isSearchGroup, isSearchMessage, isNew } = props;
  const { t } = useTranslation();
  const { color } = useTheme();
  // A search must not read out what the PIN protects.
  if (isSearchMessage && group.is_lock) return renderNoDetail();
  // For a locked chat, latest_message is not used for the text; getLockedText supplies it instead.
  const newest = group.is_lock ? getLockedText(group, t) : getLastMessageText(group.latest_message, t);
  // Sender and content are passed as two parts with ": " between them, and inReadingOrder puts
  // them together.
  const said = message?.message_id
    ? inReadingOrder([getUserDisplayName(message.creator), getSearchedText(message.content)], ': ')
    : newest;
  // Both branches receive the search text, so hits can be marked among the members as well as in a
  // message. The stronger text colour, 100 instead of 60, is for new messages.
  return (
    <MyTextSm
      autolink={false}
      markup={isSearchGroup ? getMembersDetail(group, textSearch) : getMessageDetail(said, textSearch)}
      {...hitLook(color)}
      numberOfLines={1}
      style={[styles.detail, { color: color.text[isNew ? 100 : 60] }]}
    />
  );
}

/**
 * Empty, but still flexible: it fills the place of the text, so the marks after it stay at the end
 * of the line. It serves both the blanked detail and the boundary's fallback.
 */
const renderNoDetail = () => <View style={styles.detail} />;

function DetailLine(props: GroupListItemProps) {
  const { group } = props;
  const { t } = useTranslation();
  const { color } = useTheme();
  const { groupFolders } = useChatStore();
  // The number feeds two things: the badge, and the emphasis of the detail text. The emphasis also
  // needs a newest message by someone else, so my own message stays pale even while the count is
  // above zero.
  const unread = getBadgeCountOfGroup(group, { groupFolders });
  // The badge and its spoken label use this one formatted text, so they can't disagree.
  const badge = formatMaxNumber(unread);
  // Lock and badge exclude each other: a locked chat shows the lock however many messages are
  // unread. The muted bell is independent of both.
  return (
    <View style={styles.line}>
      {/* A newest message that can't be rendered must not keep the person from opening the chat. */}
      <ErrorBoundary where="preview" resetKey={group} fallback={renderNoDetail}>
        <DetailText {...props} isNew={unread > 0 && !isMe(group.latest_message?.creator_id)} />
      </ErrorBoundary>
      {!isGroupShowNoti(group) && (
        <View role="img" aria-label={t('label_chat_muted')}>
          <BellOff size={MARK} color={color.text[60]} />
        </View>
      )}
      {group.is_lock ? (
        <View role="img" aria-label={t('label_chat_locked')}>
          <Lock size={MARK} color={color.text[60]} />
        </View>
      ) : (
        unread > 0 && <MyBadge badge={badge} aria-label={t('title_message_unread_message').format(badge)} />
      )}
    </View>
  );
}

/** What a list shows of one chat. `GroupChatItem` makes it pressable. */
export function GroupListItem(props: GroupListItemProps) {
  const { group, isDragging } = props;
  const { color } = useTheme();
  const backgroundColor = isDragging ? color.chat.background : color.interface[0];
  // The height is set, not measured, so the content must fit: two lines of 25 take 50 of the 64,
  // and the 20 more of a row with a chip are for the chip.
  return (
    <View style={[styles.row, { height: getRowHeight(group), backgroundColor }]}>
      <Picture group={group} />
      <View style={globalStyles.fill}>
        {group.settings?.has_check_working_time && <WorkingTimeChip group={group} />}
        <TitleLine {...props} />
        <DetailLine {...props} />
      </View>
      {/* Last, so that a screen reader begins with the chat's name. */}
      {isGroupShowPin(group) && <PinMark />}
      {isDragging && (
        <View style={styles.grip}>
          <GripVertical size={normalize(12)} color={color.text[60]} />
        </View>
      )}
    </View>
  );
}

/**
 * A badge is a circle because its radius, 9, is half its side of 18. Pin and headset share that
 * shape and differ only in where they are placed.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    paddingStart: Spacing.sm,
    paddingEnd: Spacing.md,
  },
  picture: { ...globalStyles.center, width: normalize(56), height: normalize(56) },
  badge: {
    ...globalStyles.center,
    position: 'absolute',
    width: normalize(18),
    height: normalize(18),
    borderRadius: normalize(9),
    borderWidth: StyleSheet.hairlineWidth,
  },
  pin: { top: normalize(4), left: normalize(10) },
  staff: { right: 0, bottom: 0 },
  grip: { position: 'absolute', top: normalize(4), left: 0 },
  chip: {
    alignSelf: 'flex-start',
    paddingHorizontal: Spacing.xls,
    paddingTop: Spacing.xxxs,
    borderRadius: RadiusSizes.md,
    backgroundColor: SOFT_VIOLET,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs, height: normalize(25) },
  name: { flexShrink: 1, fontSize: FontSizes.lg },
  time: { flexGrow: 1, flexShrink: 0, paddingStart: Spacing.xxs, textAlign: 'right' },
  detail: { flex: 1 },
});
