/*
 * Draws one joined room as a narrow card: its picture, name, description and member count, with
 * the pin and mute marks and the unread badge laid over them. Everything is worked out from
 * `group` at each render, and presses are handed to the parent, so the card keeps no state.
 */
import BellOff from 'lucide-react-native/icons/bell-off';
import Pin from 'lucide-react-native/icons/pin';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { GroupModel } from '@/core/storage/tables/groups';
import { MyBadge } from '@/core/ui/badges/MyBadge';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { formatMaxNumber } from '@/core/utils/number';
import { getBadgeCountOfGroup } from '@/features/chat/data/groups/unread';
import { isGroupShowNoti, isGroupShowPin } from '@/features/chat/functions/groupMarks';
import { PictureMark } from './PictureMark';
import { RoomPicture } from './RoomPicture';

interface MyOpenChatProps {
  group: GroupModel;
  onPressGroupChat: (groupId: string) => void;
  onLongPress?: () => void;
}

/** The card of an open chat that the person has joined. */
export function MyOpenChatComponent({ group, onPressGroupChat, onLongPress }: MyOpenChatProps) {
  const { t } = useTranslation();
  // The number decides whether the badge shows at all; its formatted text is just for showing and
  // reading aloud.
  const unread = getBadgeCountOfGroup(group);
  const badge = formatMaxNumber(unread);
  // An empty display name falls back to the room's name, and an empty description takes no line.
  // The counts fall back only when they are missing: 12 members without a known maximum show as 12
  // and 0.
  return (
    <MyTouchableOpacity onPress={() => onPressGroupChat(group.id)} onLongPress={onLongPress} style={styles.card}>
      <RoomPicture avatar={group.avatar} style={styles.picture} />
      <MyTextBoldSm autolink={false} numberOfLines={1} style={styles.name}>
        {group.display_name || group.name}
      </MyTextBoldSm>
      {group.info?.description ? (
        <MyTextXsGray autolink={false} numberOfLines={1}>
          {group.info.description}
        </MyTextXsGray>
      ) : null}
      <MyTextXsGray autolink={false} numberOfLines={1}>
        {t('title_open_chat_member_ratio').format(group.total_members ?? 0, group.info?.max_member ?? 0)}
      </MyTextXsGray>
      {/* These lie over the picture, but come last, so that a screen reader begins with the room's name. */}
      <View style={styles.marks}>
        {isGroupShowPin(group) && <PictureMark Icon={Pin} label={t('label_chat_pinned')} />}
        {!isGroupShowNoti(group) && <PictureMark Icon={BellOff} label={t('label_chat_muted')} />}
      </View>
      {unread > 0 && (
        <MyBadge badge={badge} aria-label={t('title_message_unread_message').format(badge)} style={styles.badge} />
      )}
    </MyTouchableOpacity>
  );
}

/**
 * The marks and the badge are placed from the card's top edge, where the picture begins. The marks
 * start at 76 of the picture's 100, which leaves them its lowest 24, so change both numbers
 * together. Being absolute, they don't push the text down.
 */
const styles = StyleSheet.create({
  card: { width: normalize(100), marginHorizontal: Spacing.xls },
  picture: { height: normalize(100), borderRadius: RadiusSizes.md },
  marks: { position: 'absolute', left: Spacing.xxs, top: normalize(76), flexDirection: 'row', gap: Spacing.xxs },
  badge: { position: 'absolute', top: Spacing.xxs, right: Spacing.xxs },
  name: { marginTop: Spacing.xls },
});
