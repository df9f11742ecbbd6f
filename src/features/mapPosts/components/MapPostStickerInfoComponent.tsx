/*
 * Lists the stickers, category, place and end date of a published post as plain text, with nothing
 * to press. It holds no state: the parts of the post come in as props, and those that are missing
 * are mostly left out.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { MapPost } from '@/core/network/answers/map';
import { Spacing } from '@/core/ui/sizes';
import { MyTextSm, MyTextSmGray } from '@/core/ui/text/textVariants';
import { formatDateMMDDYYYY } from '@/core/utils/dates';
import { PostStickerTag } from '@/features/map/components/PostStickerTag';
import { PostStickerSize } from '@/features/map/constants/postStickerSize';
import { StickerKey } from '@/features/map/constants/stickers';

interface StickerInfoProps {
  stickerTags?: MapPost['stickers'];
  category?: MapPost['sticker_category'];
  /**
   * The short address is shown if there is one; a missing or empty one gives way to the name.
   */
  address?: MapPost['address'];
  /**
   * Shown only if RECRUITMENT is among the sticker keys; with other stickers a date is passed
   * over.
   */
  endDate?: MapPost['end_date'];
}

/**
 * A missing text leaves the label standing alone, which is what happens to the category of a post
 * without one.
 */
const Line = ({ label, text }: { label: string; text?: string | null }) => (
  <View style={styles.line}>
    <MyTextSmGray>{label}</MyTextSmGray>
    <MyTextSm autolink={false}>{text}</MyTextSm>
  </View>
);

/** The tag of a post that was published with one. It can't be changed any more. */
export function MapPostStickerInfoComponent({ stickerTags, category, address, endDate }: StickerInfoProps) {
  const { t } = useTranslation();
  // Returning an empty list for a missing key drops that sticker: the keys 'a', null and 'b'
  // become ['a', 'b']. A post without stickers gives an empty list.
  const keys = (stickerTags ?? []).flatMap(({ sticker_key }) => sticker_key ?? []);
  return (
    <View style={styles.info}>
      <View style={styles.tags}>
        {keys.map(key => (
          <PostStickerTag key={key} stickerType={key} stickerSize={PostStickerSize.SMALL} />
        ))}
      </View>
      <Line label={t('title_create_post_categories')} text={category?.name} />
      {address && <Line label={t('title_create_post_position_on_map')} text={address.short_address || address.name} />}
      {endDate && keys.includes(StickerKey.RECRUITMENT) && (
        <Line label={t('title_create_post_expiry_time')} text={formatDateMMDDYYYY(endDate)} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  info: { gap: Spacing.sm, paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.xs },
  line: { gap: Spacing.xxs },
});
