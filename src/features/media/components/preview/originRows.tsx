/*
 * Builds the rows that tell where a previewed picture came from: a chat message or a post on the
 * map. Both exported components look up a name and a time, and hand them to the same row layout
 * with a pill that navigates to the origin. Each renders nothing if the ids it needs for that
 * navigation are missing.
 */
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSmWhite, MyTextXs } from '@/core/ui/text/textVariants';
import { formatDateMMDDYYYY } from '@/core/utils/dates';
import { useTimeAgo } from '@/core/utils/hooks/useClock';
import { MediaType } from '@/features/chat/constants/roomParts';
import { navigateToChat } from '@/features/chat/data/opening/openChat';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { useMessage } from '@/features/messages/hooks/useMessage';
import { getFriendshipName, getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { useDisplayName } from '@/features/people/hooks/useKnownPeople';
import type { PreviewRecord } from '../../functions/previewEntry';
import { ImageCountView } from './ImageCountView';

/**
 * The texts take the free width and are cut to one line each, so a long name can't push the button
 * in `children` out of the row.
 */
const OriginRow = ({ name, time, children }: { name: string; time: string; children: ReactNode }) => (
  <View style={styles.row}>
    <View style={globalStyles.fill}>
      <MyTextSmWhite autolink={false} numberOfLines={1}>
        {name}
      </MyTextSmWhite>
      <MyTextXs numberOfLines={1} style={styles.time}>
        {time}
      </MyTextXs>
    </View>
    {children}
  </View>
);

interface MessageInfoProps {
  groupId?: string;
  messageId?: string | number | null;
}

/** Who sent the picture, and the way to its message. */
export function MessageInfoInImage({ groupId, messageId }: MessageInfoProps) {
  const { t } = useTranslation();
  // Both hooks run before the check for missing ids, because React needs the same hooks in each
  // render. They must therefore cope with absent ids, and the profile lookup gets an empty id
  // until the message is known.
  const message = useMessage(groupId, messageId);
  const { profile } = useProfile(message?.creator_id ?? '', false);
  // An empty string or 0 counts as missing too.
  if (!groupId || !messageId) return null;
  // Members of a group who aren't friends have no stored profile.
  const name = profile ? getFriendshipName(profile) : message?.creator && getUserDisplayName(message.creator);
  // Runs only on a press, after the check above, so both ids are present. The promise is dropped
  // on purpose with `void`, as the press handler has nothing to wait for.
  const showInChat = () =>
    void navigateToChat({ groupId, focusMessage: messageId, focusMessageFromOutside: MediaType.IMAGE }, true);
  // A single space stands in for a name or date that isn't known yet, so that the text line isn't
  // empty. `||` also covers an empty name, which `??` would let through.
  return (
    <OriginRow name={name || ' '} time={message?.delivered_at ? formatDateMMDDYYYY(message.delivered_at) : ' '}>
      <ImageCountView title={t('title_preview_image_origin_message')} onPress={showInChat} />
    </OriginRow>
  );
}

/** Who posted the picture on the map, and the way to the post. */
export function MapPostOriginInfo({ mapFile: { post_id, id, creator, created_at } }: { mapFile: PreviewRecord }) {
  const { t } = useTranslation();
  // Both hooks are called in a fixed order and ahead of the return below, for a picture without a
  // post as well.
  const [name, time] = [useDisplayName(creator), useTimeAgo(created_at)];
  if (!post_id) return null;
  return (
    <OriginRow name={name} time={time}>
      <ImageCountView
        title={t('title_map_post_origin_post')}
        icon={<ArrowRight size={normalize(16)} color="white" />}
        onPress={() =>
          navigate(ScreenConstant.MAP_POST_DETAIL_SCREEN, { postId: String(post_id), currentId: String(id) })
        }
      />
    </OriginRow>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, paddingHorizontal: Spacing.md },
  time: { color: '#CBCBCB' },
});
