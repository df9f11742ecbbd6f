import { StyleSheet, View } from 'react-native';
import type { LinkPreview } from '@/core/network/answers/messages';
import { Thumbnail } from '@/core/ui/images/Thumbnail';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextXs, MyTextXxsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { openUrl } from '@/core/utils/actions/links';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { getCardAddress } from '../functions/cardAddress';
import { BubblePressable } from './BubblePressable';

interface LinkPreviewProps {
  linkPreview: Partial<LinkPreview> | null | undefined;
  /** The message whose options a long press opens. */
  messageId?: number;
  /** Its row's id, which names it while it has no number. */
  rowId?: string;
}

/** The card of a message's first link. */
export function LinkPreviewComponent({ linkPreview, messageId, rowId }: LinkPreviewProps) {
  const { color } = useTheme();
  const { url, title, description, image, logo } = linkPreview ?? {};

  function onPreviewLinkAction() {
    const address = getCardAddress(url);
    if (address) void openUrl(address);
  }

  return (
    <BubblePressable message={{ message_id: messageId, id: rowId }} onPress={onPreviewLinkAction} style={styles.card}>
      <Thumbnail source={getPhotoUrl(image || logo)} style={styles.picture} />
      <View style={styles.texts}>
        {!!title && (
          <MyTextMediumSm autolink={false} numberOfLines={1}>
            {title}
          </MyTextMediumSm>
        )}
        {!!description && (
          <MyTextXs autolink={false} numberOfLines={2}>
            {description}
          </MyTextXs>
        )}
        <MyTextXxsGray autolink={false} numberOfLines={2} style={{ color: color.secondary }}>
          {url}
        </MyTextXxsGray>
      </View>
    </BubblePressable>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: Spacing.xs,
    padding: Spacing.xs,
    borderRadius: RadiusSizes.xs,
    backgroundColor: '#F6F3FC',
  },
  picture: { width: normalize(40), height: normalize(40), borderRadius: RadiusSizes.xs },
  texts: { flex: 1, justifyContent: 'center' },
});
