/*
 * Shows the panel of one open chat. The room is read by its id through a hook, and a fetch for the
 * same id runs beside it, so a room that is already known shows without waiting. The fetch's
 * result isn't used here: the panel stays empty until the hook gives a room. A press on the room
 * opens its overview screen, and the close button goes to the owner.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { CountryFlag } from '@/core/ui/images/CountryFlag';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useEffectFetchApi } from '@/core/utils/hooks/useEffectFetchApi';
import { formatNumber } from '@/core/utils/number';
import { fetchPublicGroup } from '@/features/chat/data/groups/fetchGroups';
import { countRoomMembers, getRoomOwner } from '@/features/chat/functions/roomMembers';
import { useGroup } from '@/features/chat/hooks/useGroup';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { RoomPicture } from '@/features/openChat/components/RoomPicture';
import { getTopicDisplayName, getTopicIcon } from '@/features/openChat/components/topics';
import { MyNameComponent } from '@/features/shops/storefront/components/businessParts';
import { RoomLock } from '../MapImageView';
import { CloseButton, MapCard } from './MapCard';

interface GroupChatMapInfoProps {
  groupId?: string;
  iconSize?: number;
  onHidden: () => void;
}

/** An open chat of the map. A tap tells what it is about, members too. */
export function GroupChatMapInfo({ groupId = '', iconSize = normalize(72), onHidden }: GroupChatMapInfoProps) {
  const { t } = useTranslation();
  const room = useGroup(groupId);
  // The id is the dependency, so a panel that is reused for another chat fetches that one too.
  useEffectFetchApi(() => fetchPublicGroup(groupId), [groupId]);
  // This has to stay below the hooks, since React needs the same hooks in the same order on each
  // render. Returning before the fetch would also leave an unknown room without the request that
  // asks for it.
  if (!room) return null;

  // Either part may be missing. Without `settings` no lock is drawn, neither open nor closed,
  // because it isn't known whether the room has a password.
  const { info, settings } = room;
  // A missing limit is formatted as 0, so a room with 12 members and no limit fills the text with
  // 12 and 0.
  const limit = info?.max_member;
  // The close button stands beside the touchable area and not inside it, so closing the panel
  // can't open the overview as well.
  return (
    <MapCard>
      <View style={styles.row}>
        <MyTouchableOpacity
          onPress={() => navigate(ScreenConstant.OVERVIEW_OPEN_CHAT, { groupId })}
          style={styles.room}
        >
          <View>
            <RoomPicture
              avatar={room.avatar}
              style={{ width: iconSize, height: iconSize, borderRadius: normalize(12) }}
            />
            {settings && (
              <View style={styles.lock}>
                <RoomLock isLocked={!!settings.is_has_password} />
              </View>
            )}
          </View>
          <View style={styles.text}>
            <MyNameComponent name={room.name} />
            {!!info?.description && (
              <MyTextXs autolink={false} numberOfLines={2}>
                {info.description}
              </MyTextXs>
            )}
            <View style={styles.facts}>
              {!!info?.country && <CountryFlag code={info.country} width={normalize(20)} height={normalize(14)} />}
              {getTopicIcon(info?.topic)}
              <MyTextXsGray autolink={false} numberOfLines={1} style={styles.topic}>
                {getTopicDisplayName(info?.topic, t)}
              </MyTextXsGray>
              <MyAvatar source={getUserAvatar(getRoomOwner(room)?.user)} size={normalize(18)} />
              <MyTextXsGray numberOfLines={1}>
                {t('title_group_chat_total_member').format(
                  formatNumber(countRoomMembers(room)),
                  formatNumber(limit ?? 0),
                )}
              </MyTextXsGray>
            </View>
          </View>
        </MyTouchableOpacity>
        <CloseButton onPress={onHidden} />
      </View>
    </MapCard>
  );
}

/**
 * The lock lies over a corner of the picture, and `end` moves it to the other side in
 * right-to-left layouts. Among the facts `topic` is the style that allows shrinking, so a long
 * topic is cut short and leaves room for the owner and the member count. The icons and the flag
 * keep their sizes.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: Spacing.xs, padding: Spacing.sm },
  room: { flex: 1, flexDirection: 'row', gap: Spacing.sm },
  lock: { position: 'absolute', top: Spacing.xxs, end: Spacing.xxs },
  text: { flex: 1, gap: Spacing.xxs },
  facts: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs },
  topic: { flexShrink: 1 },
});
