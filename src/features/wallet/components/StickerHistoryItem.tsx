/*
 * Draws one row of the tag history: a picture of the post, the date, a title with the tag, and the
 * signed or plain quantity as the shared helpers format it. Most fields of the transaction may be
 * absent, so they are filled in or skipped before drawing. Title, amount and colour are all
 * derived from the same reduced transaction, which keeps them in agreement.
 */
import Tag from 'lucide-react-native/icons/tag';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { StickerTransaction } from '@/core/network/answers/wallet';
import { MyImage } from '@/core/ui/images/MyImage';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMDDYYYYHHmm } from '@/core/utils/dates';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { PostStickerTag } from '@/features/map/components/PostStickerTag';
import { PostStickerSize } from '@/features/map/constants/postStickerSize';
import {
  formatStickerTransaction,
  getStickerTransactionTitle,
  isUseSticker,
} from '@/features/mapPosts/functions/stickerTransaction';

/**
 * Sizes both the grey box and the image in it, which share one style. A picture therefore covers
 * its box exactly.
 */
const PICTURE = normalize(40);

/** How the person came by a tag, or the post that used it. */
export function StickerHistoryItem({ item }: { item: StickerTransaction }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The helpers get an action and a quantity without null: a missing action becomes an empty
  // string and a missing quantity 0.
  const transaction = { action: item.action ?? '', quantity: item.quantity ?? 0 };
  // Only the first image of the post is used. Any gap on the way, such as a transaction without a
  // post, gives undefined instead of throwing.
  const picture = getThumbnailUrl(item.data?.post?.images?.[0]?.url);
  // Serves two cases: there is no picture address, or the image fails to load.
  const noPicture = <Tag size={normalize(20)} color={color.text[60]} />;
  return (
    <View style={styles.row}>
      <View style={[styles.picture, { backgroundColor: color.background.secondary }]}>
        {picture ? <MyImage source={{ uri: picture }} childrenError={noPicture} style={styles.picture} /> : noPicture}
      </View>
      <View style={styles.middle}>
        <MyTextXsGray>{formatDateMMDDYYYYHHmm(item.created_at)}</MyTextXsGray>
        <View style={styles.title}>
          <MyTextSm autolink={false}>{getStickerTransactionTitle(transaction, t)}</MyTextSm>
          {item.sticker?.sticker_key ? (
            <PostStickerTag stickerType={item.sticker.sticker_key} stickerSize={PostStickerSize.SMALL} />
          ) : null}
        </View>
      </View>
      <MyTextMediumSm style={{ color: isUseSticker(transaction) ? color.accents.primary : color.secondary }}>
        {formatStickerTransaction(transaction)}
      </MyTextMediumSm>
    </View>
  );
}

/**
 * The title row wraps, so the tag moves below a long title.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xsm,
  },
  picture: {
    alignItems: 'center',
    justifyContent: 'center',
    width: PICTURE,
    height: PICTURE,
    borderRadius: RadiusSizes.xs,
    overflow: 'hidden',
  },
  middle: { flex: 1, gap: Spacing.xxs },
  title: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.xls },
});
