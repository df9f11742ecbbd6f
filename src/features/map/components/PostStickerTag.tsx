/*
 * Turns a sticker type into a translated title with two colours, and draws them as a bordered tag.
 * The lookup is a plain function that is handed the translate function, so it can be used without
 * the tag; the tag passes it the one from its own hook.
 */
import { StyleSheet, View } from 'react-native';
import type { Translate } from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { PostStickerSize } from '../constants/postStickerSize';

const RENTING = { border: '#00A379', background: '#CCEBE3' };
const SELLING = { border: '#FAD200', background: '#FCF6C9' };

/**
 * Holds text keys and not texts, because the table is built once on load while the translation is
 * made at each call.
 */
const LOOKS = new Map<string, { title: TextKey; border: string; background: string }>([
  ['RENT_OLD_STUFF', { title: 'title_map_post_rent_old_stuff', ...RENTING }],
  ['SELL_OLD_STUFF', { title: 'title_map_post_sell_old_stuff', ...SELLING }],
  ['RENT_REAL_ESTATE', { title: 'title_map_post_rent_real_estate', ...RENTING }],
  ['SELL_REAL_ESTATE', { title: 'title_map_post_sell_real_estate', ...SELLING }],
  ['RECRUITMENT', { title: 'title_map_post_recruitment', border: '#8653F5', background: '#E6DEF8' }],
]);

/**
 * An unknown type gives undefined, which callers must allow for; the tag then has no title and no
 * colours of its own. The spread has to come first, so that the translated title replaces the key:
 * 'RECRUITMENT' gives its two colours and the text of `title_map_post_recruitment`.
 */
export function getPostStickerByType(stickerType: string, t: Translate) {
  const look = LOOKS.get(stickerType);
  return look && { ...look, title: t(look.title) };
}

/** The tag that says what a map post offers. */
export function PostStickerTag(props: { stickerType: string; stickerSize?: PostStickerSize }) {
  const { t } = useTranslation();
  const look = getPostStickerByType(props.stickerType, t);
  // Only SMALL gives the small look. A size that was left out counts as medium.
  const isSmall = props.stickerSize === PostStickerSize.SMALL;
  return (
    <View
      style={[
        styles.tag,
        isSmall ? styles.small : styles.medium,
        { borderColor: look?.border, backgroundColor: look?.background },
      ]}
    >
      <MyTextBold autolink={false} numberOfLines={2} style={{ fontSize: isSmall ? FontSizes.xs : FontSizes.xl }}>
        {look?.title}
      </MyTextBold>
    </View>
  );
}

const styles = StyleSheet.create({
  tag: { flexShrink: 1, alignSelf: 'flex-start', justifyContent: 'center', borderWidth: 1 },
  small: { paddingHorizontal: Spacing.xxs, paddingVertical: Spacing.xxxs, borderRadius: normalize(4) },
  medium: {
    paddingHorizontal: Spacing.xs,
    paddingVertical: Spacing.xxs,
    borderRadius: normalize(8),
    minHeight: normalize(68),
  },
});
