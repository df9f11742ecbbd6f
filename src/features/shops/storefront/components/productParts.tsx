/*
 * Draws the pieces of a product card: name with a mark, address and distance, rating, favourite
 * switch, description and opening time. Most pieces take optional data and choose a fallback or
 * leave a part out when it is missing. Product names go through a general name part, which reviews
 * the label, type and visibility flag separately. The favourite switch is the one piece that acts,
 * and its state comes from a hook and not from the card.
 */
import Clock from 'lucide-react-native/icons/clock';
import Heart from 'lucide-react-native/icons/heart';
import MapPin from 'lucide-react-native/icons/map-pin';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle, ViewProps, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { ProductModel } from '@/core/network/answers/products';
import { hitSlop } from '@/core/ui/buttons/hitSlop';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { StarRating } from '@/core/ui/controls/StarRating';
import { styled } from '@/core/ui/layout/styled';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { AddressText, TitleSecondary } from '@/core/ui/text/secondaryTexts';
import { MyTextMediumSm, MyTextMediumXxs, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { isEmpty } from '@/core/utils/values';
import {
  getDisplayAddress,
  getOpenDate,
  getProductDisplayName,
} from '@/features/shops/catalogue/functions/productTexts';
import { formatDistance, roundRating } from '../functions/shopTexts';
import { useProductFavorite } from '../hooks/useProductFavorite';

/**
 * The address needs just these two fields, so it can come from a business as well as from a
 * product.
 */
interface AddressProps {
  address?: { short_address?: string | null; name?: string | null } | null;
  /** In kilometres. */
  distance?: number | null;
  /**
   * Off unless asked for, so the plain address is the default.
   */
  isShowIcon?: boolean;
  iconSize?: number;
  textStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
}

/**
 * The address may shrink but the distance may not, so in a narrow card the address is cut and the
 * distance stays readable. `textStyle` goes to both, which keeps them looking alike.
 */
export function MyProductAddress(props: AddressProps) {
  const { address, distance, isShowIcon, iconSize = normalize(16), textStyle } = props;
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View style={[styles.row, props.style]}>
      {isShowIcon && <MapPin size={iconSize} color={color.text[60]} />}
      <AddressText autolink={false} numberOfLines={1} style={[styles.shrink, textStyle]}>
        {getDisplayAddress(address)}
      </AddressText>
      {!isEmpty(distance) && <AddressText style={textStyle}>{formatDistance(distance ?? 0, t)}</AddressText>}
    </View>
  );
}

/**
 * A missing average is still passed through the rounding, so the stars and the figure are drawn
 * without reviews too. The count in brackets is the part that drops out.
 */
interface RateProps {
  reviews?: { avg_star?: number | null; total?: number | null } | null;
  starSize?: number;
  style?: StyleProp<ViewStyle>;
}

/** The average of a business's or a product's reviews, and their number. */
export function MyProductRate({ reviews, starSize = normalize(13), style }: RateProps) {
  const { color } = useTheme();
  // Rounded once and used for both the stars and the figure, so they can't disagree. With a total
  // of 12 the line ends in "(12)"; a total of 0 or none adds nothing.
  const rating = roundRating(reviews?.avg_star);
  return (
    <View style={[styles.row, style]}>
      <StarRating isDisable rating={rating} starSize={starSize} />
      <MyTextXs>{String(rating)}</MyTextXs>
      {!!reviews?.total && <MyTextXs style={{ color: color.text[60] }}>{`(${reviews.total})`}</MyTextXs>}
    </View>
  );
}

/** The kind of mark before a name, which chooses its colour. */
export enum MyProductNameType {
  /**
   * Has the numeric value 0, so test a type with `===`. A truthiness check would take NEW for no
   * type at all.
   */
  NEW,
  CATEGORY,
}

/**
 * The mark depends on `isShow` alone: a label without it stays hidden, and `isShow` without a
 * label draws an empty mark.
 */
interface NameProps {
  name?: string;
  /** The mark before the name. */
  label?: string;
  type?: MyProductNameType;
  /** Whether the mark is shown. */
  isShow?: boolean;
  numberOfLines?: number;
  style?: StyleProp<TextStyle>;
}

/** A product's name. */
export function MyNameComponent({ name, label, type, isShow, numberOfLines = 2, style }: NameProps) {
  const { color } = useTheme();
  // Just CATEGORY gets its own colour. NEW and a missing type share the other one, so a further
  // type would look like NEW until it is handled here.
  const isCategory = type === MyProductNameType.CATEGORY;
  const backgroundColor = isCategory ? color.accents.secondaryTertiary : color.accents.primary;
  return (
    <View style={styles.row}>
      {isShow && (
        <View style={[styles.mark, { backgroundColor }]}>
          <MyTextMediumXxs autolink={false} style={{ color: color.text[0] }}>
            {label?.toUpperCase()}
          </MyTextMediumXxs>
        </View>
      )}
      <MyTextMediumSm autolink={false} numberOfLines={numberOfLines} style={[styles.shrink, style]}>
        {name}
      </MyTextMediumSm>
    </View>
  );
}

interface ProductNameProps {
  /**
   * May be undefined. The name is then left to `getProductDisplayName`, unless a title is given.
   */
  item?: ProductModel;
  /** Marks a new product as such. */
  isShowNew?: boolean;
  /** In place of the product's name. */
  title?: string;
  style?: StyleProp<TextStyle>;
}

/**
 * The mark needs both the caller's wish and the product's own `is_new`, so a list can switch marks
 * on for all its items and still have them appear on the new ones alone. An empty title counts as
 * none and gives way to the product's name.
 */
export function MyProductName({ item, isShowNew = false, title, style }: ProductNameProps) {
  const { t } = useTranslation();
  return (
    <MyNameComponent
      label={t('title_product_new')}
      type={MyProductNameType.NEW}
      name={title || getProductDisplayName(item)}
      isShow={isShowNew && !!item?.is_new}
      style={style}
    />
  );
}

interface FavoriteProps {
  item?: ProductModel;
  /**
   * Handed to the favourite hook as it is. This component doesn't call it.
   */
  callBackToggle?: (productId: string, isFavorite: boolean) => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * The hook supplies both the state and the press handler, so nothing is stored here. The switch
 * role and checked flag tell screen readers what sighted users see from the filled heart.
 */
export function MyProductFavorite({ item, callBackToggle, style }: FavoriteProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { isFavorite, onToggleFavorite } = useProductFavorite(item, callBackToggle);
  // A favourite colours outline and inside alike. Otherwise just the outline is coloured, in a
  // fixed white that doesn't follow the theme.
  const look = isFavorite ? { color: color.accents.primary, fill: color.accents.primary } : { color: 'white' };
  return (
    <MyTouchableOpacity
      role="switch"
      aria-checked={isFavorite}
      aria-label={t('label_product_favorite')}
      hitSlop={hitSlop}
      onPress={onToggleFavorite}
      style={style}
    >
      <Heart size={normalize(20)} {...look} />
    </MyTouchableOpacity>
  );
}

interface DescriptionProps {
  item?: { description?: string | null };
  /** For a product that has no description at all. */
  title?: string;
  style?: StyleProp<TextStyle>;
}

/**
 * `??` lets an empty description stand as it is, and the title steps in just for null or
 * undefined. With `||`, an empty description would show the title as well.
 */
export function MyProductDescription({ item, title, style }: DescriptionProps) {
  const { color } = useTheme();
  return (
    <MyTextXs autolink={false} numberOfLines={2} style={[{ color: color.text[60] }, style]}>
      {item?.description ?? title}
    </MyTextXs>
  );
}

/**
 * Passes `t` along so that the function can build a translated text, and uses just the `value` of
 * its result.
 */
export function MyProductOpenTime({ item }: { item?: ProductModel }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View style={styles.row}>
      <Clock size={normalize(16)} color={color.text[60]} />
      <TitleSecondary autolink={false}>{getOpenDate(t, item).value}</TitleSecondary>
    </View>
  );
}

interface DescProps {
  leftIcon?: ReactNode;
  /**
   * The dash stands in for undefined alone. An empty string is shown as it is, which leaves the
   * line blank.
   */
  title?: string;
  textStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
}

/** A fact in one line. */
export function DescView({ leftIcon, title = '-', textStyle, style }: DescProps) {
  // `textStyle` comes last in the list below, so a caller can override the colour as well as the
  // size and width set by `fill`.
  const { color } = useTheme();
  return (
    <View style={[styles.row, style]}>
      {leftIcon}
      <MyTextXs autolink={false} numberOfLines={1} style={[styles.fill, { color: color.text[80] }, textStyle]}>
        {title}
      </MyTextXs>
    </View>
  );
}

/** Holds a badge in the lower corner of its parent, over the border. */
export const CategoryWrapper = styled<ViewProps, ViewStyle>(View, {
  position: 'absolute',
  bottom: -1,
  start: -1,
  overflow: 'hidden',
});

/**
 * `fill` sets a font size besides the width, unlike `shrink`. Using it for another text would
 * change that text's size too.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs },
  shrink: { flexShrink: 1 },
  fill: { flex: 1, fontSize: FontSizes.xs },
  mark: { borderRadius: normalize(2), paddingHorizontal: Spacing.xxs },
});
