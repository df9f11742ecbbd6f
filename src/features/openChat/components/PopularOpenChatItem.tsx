/*
 * Draws one open chat as a row: its names and description, a line of facts, and its picture with
 * marks on top. The data comes from the fetched record that the row is given, except for the
 * member count, which Facts may take from the stored group instead. A press is only passed on, so
 * the list around the row decides where it leads.
 */
import Lock from 'lucide-react-native/icons/lock';
import LockOpen from 'lucide-react-native/icons/lock-open';
import MapPin from 'lucide-react-native/icons/map-pin';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { GroupRecord } from '@/core/network/answers/groups';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { CountryFlag } from '@/core/ui/images/CountryFlag';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm, MyTextSmGray, MyTextXsGray } from '@/core/ui/text/textVariants';
import { formatNumber } from '@/core/utils/number';
import { getRoomOwner } from '@/features/chat/functions/roomMembers';
import { useGroup } from '@/features/chat/hooks/useGroup';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { PictureMark } from './PictureMark';
import { RoomPicture } from './RoomPicture';
import { getTopicDisplayName, getTopicIcon } from './topics';

/**
 * Only the member count follows the stored room. The country, topic, owner and member limit come
 * from the list's record even when the person has joined. A missing number counts as 0, so 12
 * members without a known limit are formatted as 12 and 0.
 */
function Facts({ room }: { room: GroupRecord }) {
  const { t } = useTranslation();
  const { info } = room;
  // A room that the person has joined is kept current, and also has a card on the same page. The list is as old as its
  // request.
  const stored = useGroup(room.id);
  // The comparison with false is strict. A stored room whose is_hidden is true, null or undefined
  // doesn't count as joined, because a look at the overview can store a hidden row too. Say the
  // list has 10 members and the stored row 12: a joined room shows 12, a hidden one 10.
  const current = stored?.is_hidden === false ? stored : room;
  return (
    <View style={styles.facts}>
      {info?.country ? <CountryFlag code={info.country} width={normalize(18)} height={normalize(13)} /> : null}
      <View>{getTopicIcon(info?.topic)}</View>
      <MyTextXsGray autolink={false} numberOfLines={1} style={styles.topic}>
        {getTopicDisplayName(info?.topic, t)}
      </MyTextXsGray>
      <MyAvatar source={getUserAvatar(getRoomOwner(room)?.user)} size={normalize(20)} />
      <MyTextXsGray autolink={false}>
        {t('title_open_chat_member_ratio').format(current.total_members ?? 0, info?.max_member ?? 0)}
      </MyTextXsGray>
    </View>
  );
}

/**
 * The marks are placed absolutely inside the wrapping View and must come after RoomPicture, since
 * later siblings are drawn on top. One of the two locks is always there, but only the closed one
 * has a label for screen readers. The place mark depends on enable_location alone and not on the
 * distance.
 */
function Picture({ room }: { room: GroupRecord }) {
  const { t } = useTranslation();
  const kilometres = room.distance?.distanceKm;
  // Testing the type keeps a distance of 0, which a test for truth would drop. toFixed rounds to
  // two places, and Number takes the trailing zeros off again before formatting: 3.456 becomes
  // 3.46, and 2.5 passes through "2.50" back to 2.5.
  const distance =
    typeof kilometres === 'number'
      ? t('title_distance_member').format(formatNumber(Number(kilometres.toFixed(2))))
      : '';
  return (
    <View>
      <RoomPicture avatar={room.avatar} style={styles.picture} />
      {room.settings?.is_has_password ? (
        <PictureMark Icon={Lock} label={t('label_open_chat_protected')} style={styles.lock} />
      ) : (
        <PictureMark Icon={LockOpen} style={[styles.lock, styles.open]} />
      )}
      {room.info?.enable_location && <PictureMark Icon={MapPin} text={distance} style={styles.distance} />}
    </View>
  );
}

/** An open chat in the popular list and in the search. */
export const PopularOpenChatItem = ({ item, onPress }: { item: GroupRecord; onPress: () => void }) => (
  <MyTouchableOpacity onPress={() => onPress()} style={styles.row}>
    <View style={styles.texts}>
      <MyTextBold autolink={false} numberOfLines={2}>
        {item.name}
      </MyTextBold>
      {item.display_name && item.display_name !== item.name ? (
        <MyTextSm autolink={false} numberOfLines={1}>{`(${item.display_name})`}</MyTextSm>
      ) : null}
      {item.info?.description ? (
        <MyTextSmGray autolink={false} numberOfLines={1}>
          {item.info.description}
        </MyTextSmGray>
      ) : null}
      <Facts room={item} />
    </View>
    <Picture room={item} />
  </MyTouchableOpacity>
);

/**
 * The distance mark may be 76 wide on a picture of 80, so a long text is cut instead of growing
 * past that width. `open` has to follow `lock` and the mark's own style to lighten the ground.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xsm,
  },
  texts: { flex: 1, gap: Spacing.xxxs },
  facts: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs, marginTop: Spacing.xxs },
  topic: { flexShrink: 1, marginEnd: Spacing.xxs },
  picture: { width: normalize(80), height: normalize(80), borderRadius: RadiusSizes.md },
  lock: { position: 'absolute', top: Spacing.xxs, right: Spacing.xxs },
  open: { backgroundColor: 'rgba(0, 0, 0, 0.2)' },
  distance: { position: 'absolute', left: Spacing.xxxs, bottom: Spacing.xxxs, maxWidth: normalize(76) },
});
