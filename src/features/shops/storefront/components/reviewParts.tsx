/*
 * Shows a review: its stars and age, the business or product it is about, its pictures and the
 * business's answer. The full rating card puts these parts together, and each can also be used
 * alone with its own switches. Presses lead to three places: the caller's handler for the card, a
 * picture viewer for a thumbnail, and the business's page for the business box. The store is read
 * just to name the business's area.
 */
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useAppSelector } from '@/core/store/store';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { StarRating } from '@/core/ui/controls/StarRating';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { MyImage } from '@/core/ui/images/MyImage';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { CommentText, TitleAddress, TitleNumberStar } from '@/core/ui/text/secondaryTexts';
import { MyDateText, MyTextMediumSm, MyTextMediumXs, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getImageUrl, getImageUrls } from '@/core/utils/files/mediaRecords';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { useTimeAgo } from '@/core/utils/hooks/useClock';
import { isEmpty } from '@/core/utils/values';
import { CardSurface } from '@/features/posts/components/CardSurface';
import { openShopScreen } from '@/features/shops/business/data/shopScreens';
import { findArea } from '@/features/shops/business/functions/categories';
import { ProductViewSource } from '@/features/shops/catalogue/constants/products';
import { getDisplayAddress } from '@/features/shops/catalogue/functions/productTexts';
import type { ReviewItem } from '../functions/reviews';
import { renderNumberStar } from '../functions/shopTexts';
import { MyBookingName } from './bookingParts';

interface RatedStarProps {
  item: ReviewItem;
  /** The time beside the stars, not above them. */
  isShowDateRow?: boolean;
  /**
   * Despite the name, this shows the box of the business and not the product.
   */
  isShowProduct?: boolean;
  /** Lets the box of the business reach past the end of the line. */
  isShowThreeDot?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The stars of a review. */
export function RatedStarView(props: RatedStarProps) {
  // With the defaults, the time stands above the stars and there is no business box. That is the
  // form MyRatingView uses.
  const { item, isShowDateRow = false, isShowProduct = false, isShowThreeDot = false, style } = props;
  // Built once and placed in one of two spots below. Calling the hook here, outside any condition,
  // keeps React's hook order the same whichever spot is used.
  const time = <MyDateText>{useTimeAgo(item.created_at)}</MyDateText>;
  return (
    <View style={style}>
      {!isShowDateRow && time}
      {isShowProduct && (
        <BusinessReviewComponent
          item={item}
          business_areas={item.business?.business_areas}
          style={isShowThreeDot && { marginEnd: -Spacing.md }}
        />
      )}
      <View style={styles.row}>
        <StarRating isDisable rating={item.star_number ?? 0} starSize={normalize(13)} />
        <TitleNumberStar>{renderNumberStar(item.star_number)}</TitleNumberStar>
        {isShowDateRow && <View style={styles.time}>{time}</View>}
      </View>
    </View>
  );
}

type Images = ReviewItem['images'];

/**
 * Looks a picture up by its id, or by the last part of its path when it has none. An id of 7 gives
 * "7", while a url of "media/shop/cat.jpg" gives "cat.jpg".
 */
const thumbnailOf = ({ id, url }: NonNullable<Images>[number]) =>
  getThumbnailUrl(id ? String(id) : url.split('/').pop());

/** A review's pictures. A press shows them large. */
export function PreviewImagesHorizontal({ images, style }: { images?: Images; style?: StyleProp<ViewStyle> }) {
  const { t } = useTranslation();
  // Covers null, undefined and an empty list, so callers needn't check. It has to stay below the
  // hook, or the number of hooks would change once pictures arrive.
  if (!images?.length) return null;
  // The viewer gets all the pictures and the position of the pressed one, so `getImageUrls` has to
  // keep their order and number for the right one to open.
  const show = (index: number) => navigate(ScreenConstant.MY_PREVIEWER_IMAGE, { images: getImageUrls(images), index });
  return (
    <View style={[styles.images, style]}>
      {images.map((image, index) => (
        <MyTouchableOpacity
          key={image.id ?? image.url}
          aria-label={`${t('label_message_photo')} ${index + 1}`}
          onPress={() => show(index)}
        >
          <MyImage
            source={thumbnailOf(image)}
            containerStyle={styles.image}
            childrenError={<ErrorImageDefault style={styles.image} />}
          />
        </MyTouchableOpacity>
      ))}
    </View>
  );
}

/** What the business has answered. */
export function BusinessReplyComponent({
  reply_message,
  styles: style,
}: {
  /**
   * Required, so the check for an answer lies with the caller, as MyRatingView does.
   */
  reply_message: string;
  /**
   * Renamed to `style` when taken apart, because under its own name it would hide the file's
   * stylesheet, which the body also uses.
   */
  styles?: ViewStyle;
}) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View style={[styles.reply, { backgroundColor: color.interface[20] }, style]}>
      <MyTextMediumXs style={{ color: color.secondary }}>{t('title_admin_rate_business_reply')}</MyTextMediumXs>
      <MyTextXs>{reply_message}</MyTextXs>
    </View>
  );
}

interface BusinessReviewProps {
  item: ReviewItem;
  business_areas?: readonly string[] | null;
  /**
   * Optional: RatedStarView leaves it out, and the box then shows the area alone.
   */
  address?: Parameters<typeof getDisplayAddress>[0];
  style?: StyleProp<ViewStyle>;
}

/** The business that a review is about. */
export function BusinessReviewComponent({ item, business_areas, address, style }: BusinessReviewProps) {
  const { color } = useTheme();
  // Falls back to an empty string because the name goes into a template below, where undefined
  // would be printed as a word. An area "Spa" with an address shown as "Old Town" reads "Spa • Old
  // Town", and without an address just "Spa".
  const area = useAppSelector(state => findArea(state.business.businessCategories, business_areas)?.name ?? '');
  // A review without a business still renders: the empty object leaves all three fields undefined,
  // so the name is blank.
  const { id: businessId, avatar, name } = item.business ?? {};
  return (
    <MyTouchableOpacity
      onPress={() =>
        openShopScreen('BUSINESS_CLIENT_DETAIL_SCREEN', { businessId, viewSource: ProductViewSource.CUSTOMER })
      }
      style={[styles.business, { backgroundColor: color.interface[20] }, style]}
    >
      <MyImage
        source={avatar}
        containerStyle={styles.businessImage}
        childrenError={<ErrorImageDefault style={styles.businessImage} />}
      />
      <View style={styles.fill}>
        <MyTextMediumSm autolink={false} numberOfLines={1} style={{ color: color.text[100] }}>
          {name}
        </MyTextMediumSm>
        <TitleAddress autolink={false} numberOfLines={1}>
          {isEmpty(address) ? area : `${area} • ${getDisplayAddress(address)}`}
        </TitleAddress>
      </View>
    </MyTouchableOpacity>
  );
}

interface RatingProps {
  item: ReviewItem;
  /**
   * Runs for a press on the card or on the product row. Without it, both do nothing.
   */
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A review with the product that it is about. */
export function MyRatingView({ item, onPress, style }: RatingProps) {
  // An empty answer counts as none, so the reply box is left out and not drawn empty.
  const { product, message, images, reply_message } = item;
  // The product row has a touchable of its own inside the card. React Native gives a touch to the
  // innermost one, so a press there runs `onPress` once, and a press on a picture opens the viewer
  // instead.
  return (
    <CardSurface onPress={() => onPress?.()} style={style}>
      <MyTouchableOpacity onPress={onPress} style={styles.row}>
        <MyImage
          source={getImageUrl(product?.avatar)}
          containerStyle={styles.product}
          childrenError={<ErrorImageDefault style={styles.product} />}
        />
        <MyBookingName item={product?.name} style={styles.productName} />
      </MyTouchableOpacity>
      <View style={styles.indented}>
        <RatedStarView item={item} />
        <CommentText>{message}</CommentText>
        <PreviewImagesHorizontal images={images} />
      </View>
      {!!reply_message && <BusinessReplyComponent reply_message={reply_message} />}
    </CardSurface>
  );
}

/**
 * `images` doesn't wrap and hides what overflows, so pictures past the edge are cut off. The
 * height of `business` equals the side of `businessImage`, so the picture fills the box from top
 * to bottom; change the two together.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  fill: { flex: 1 },
  time: { marginHorizontal: Spacing.xs },
  images: { flexDirection: 'row', gap: Spacing.xs, overflow: 'hidden' },
  image: { width: normalize(79), height: normalize(79), borderRadius: RadiusSizes.md, overflow: 'hidden' },
  reply: { gap: Spacing.xxxs, marginTop: Spacing.xs, padding: Spacing.xs, borderRadius: RadiusSizes.xs },
  business: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    height: normalize(42),
    paddingEnd: Spacing.xs,
    marginVertical: Spacing.xxs,
    borderRadius: RadiusSizes.xxs,
    overflow: 'hidden',
  },
  businessImage: { width: normalize(42), height: normalize(42), borderRadius: RadiusSizes.xxs },
  product: { width: normalize(32), height: normalize(32), borderRadius: RadiusSizes.xxs, overflow: 'hidden' },
  productName: { flex: 1, marginStart: Spacing.xs },
  indented: { marginStart: Spacing.md },
});
