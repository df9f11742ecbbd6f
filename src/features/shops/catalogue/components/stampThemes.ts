/*
 * Ties each stamp theme to two bundled pictures and finds them for a type that may be missing or
 * unknown. Both lookups go through the same membership test, so a type from outside does not index
 * the table unchecked. They part ways on a miss: the large one falls back to the default theme,
 * the small one to an empty source. The list for choosing runs over the theme constants and asks
 * the small lookup for each. Because the table is a Record over all themes, a new theme does not
 * compile until it has its pair here.
 */
import type { ImageSource } from '@/core/ui/images/pictureSource';
import { StampThemeType } from '@/features/shops/business/constants/stamps';
import largeAnimalCat1 from '../../../../../assets/images/stamps/animal_cat_1/images/bg_animal_cat_1.png';
import smallAnimalCat1 from '../../../../../assets/images/stamps/bg_stamp_small_animal_cat_1.png';
import smallDefault from '../../../../../assets/images/stamps/bg_stamp_small_default.png';
import smallFestivalMidAutumn1 from '../../../../../assets/images/stamps/bg_stamp_small_festival_mid_autumn_1.png';
import smallKaraoke1 from '../../../../../assets/images/stamps/bg_stamp_small_karaoke_1.png';
import smallKaraoke2 from '../../../../../assets/images/stamps/bg_stamp_small_karaoke_2.png';
import smallKaraoke3 from '../../../../../assets/images/stamps/bg_stamp_small_karaoke_3.png';
import smallOther1 from '../../../../../assets/images/stamps/bg_stamp_small_other_1.png';
import smallRestaurant1 from '../../../../../assets/images/stamps/bg_stamp_small_restaurant_1.png';
import smallRestaurant2 from '../../../../../assets/images/stamps/bg_stamp_small_restaurant_2.png';
import smallRestaurant5 from '../../../../../assets/images/stamps/bg_stamp_small_restaurant_5.png';
import smallRestaurant7 from '../../../../../assets/images/stamps/bg_stamp_small_restaurant_7.png';
import smallRestaurant8 from '../../../../../assets/images/stamps/bg_stamp_small_restaurant_8.png';
import largeDefault from '../../../../../assets/images/stamps/default/images/bg_default.png';
import largeFestivalMidAutumn1 from '../../../../../assets/images/stamps/festival_mid_autumn_1/images/bg_festival_mid_autumn_1.png';
import largeKaraoke1 from '../../../../../assets/images/stamps/karaoke_1/images/bg_karaoke_1.png';
import largeKaraoke2 from '../../../../../assets/images/stamps/karaoke_2/images/bg_karaoke_2.png';
import largeKaraoke3 from '../../../../../assets/images/stamps/karaoke_3/images/bg_karaoke_3.png';
import largeOther1 from '../../../../../assets/images/stamps/other_1/images/bg_other_1.png';
import largeRestaurant1 from '../../../../../assets/images/stamps/restaurant_1/images/bg_restaurant_1.png';
import largeRestaurant2 from '../../../../../assets/images/stamps/restaurant_2/images/bg_restaurant_2.png';
import largeRestaurant5 from '../../../../../assets/images/stamps/restaurant_5/images/bg_restaurant_5.png';
import largeRestaurant7 from '../../../../../assets/images/stamps/restautant_7/images/bg_restaurant_7.png';
import largeRestaurant8 from '../../../../../assets/images/stamps/restautant_8/images/bg_restaurant_8.png';

/** The large picture lies behind a card, the small one is for choosing it. `scripts/drawStampThemes.ts` draws both. */
const pictures: Record<StampThemeType, { large: ImageSource; small: ImageSource }> = {
  DEFAULT: { large: largeDefault, small: smallDefault },
  RESTAURANT_1: { large: largeRestaurant1, small: smallRestaurant1 },
  RESTAURANT_2: { large: largeRestaurant2, small: smallRestaurant2 },
  OTHER_1: { large: largeOther1, small: smallOther1 },
  FESTIVAL_MID_AUTUMN_1: { large: largeFestivalMidAutumn1, small: smallFestivalMidAutumn1 },
  ANIMAL_CAT_1: { large: largeAnimalCat1, small: smallAnimalCat1 },
  RESTAURANT_5: { large: largeRestaurant5, small: smallRestaurant5 },
  KARAOKE_1: { large: largeKaraoke1, small: smallKaraoke1 },
  KARAOKE_2: { large: largeKaraoke2, small: smallKaraoke2 },
  KARAOKE_3: { large: largeKaraoke3, small: smallKaraoke3 },
  RESTAURANT_7: { large: largeRestaurant7, small: smallRestaurant7 },
  RESTAURANT_8: { large: largeRestaurant8, small: smallRestaurant8 },
};

/**
 * Object.hasOwn sees only the table's own keys, so a name such as 'toString', which objects
 * inherit, is not taken for a theme as it would be with `in`. The match is exact: 'KARAOKE_1'
 * passes, 'karaoke_1' does not.
 */
const isTheme = (type?: string | null): type is StampThemeType => Object.hasOwn(pictures, type ?? '');

/**
 * The theme is settled before the table is read; otherwise an unknown type would read `large` of
 * undefined and throw. 'RESTAURANT_8' gives its own picture, while null or an unknown name gives
 * that of DEFAULT.
 */
export const getChildrenStampBackground = (type?: string | null): ImageSource =>
  pictures[isTheme(type) ? type : StampThemeType.DEFAULT].large;

/**
 * An unknown type gets no default picture here, unlike the large lookup, so a caller has to cope
 * with an empty source.
 */
export const getStampSmallImageByType = (type?: string | null): ImageSource =>
  isTheme(type) ? pictures[type].small : '';

/**
 * The entries follow the order of the constants, not of the table. `uri` carries the ImageSource
 * as it is. Each call builds a new array with new objects, so keep the result where identity
 * matters.
 */
export const getStampSmallList = () =>
  Object.values(StampThemeType).map(type => ({ type, uri: getStampSmallImageByType(type) }));
