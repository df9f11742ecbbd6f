/*
 * Joins the brands of an answer into one list, and gives the layout of a post its picture size and
 * translated name.
 */
import i18n from '@/core/i18n/i18n';
import type { BusinessModel } from '@/core/network/answers/business';
import type { FranchisesAnswer } from '@/core/network/answers/customers';
import { FranchiseRatioType, type BusinessPostLayoutType } from '../constants/franchise';

/** The brands that everybody is offered come first. */
export const flattenFollowingFranchiseList = (answer?: FranchisesAnswer | null): BusinessModel[] => [
  ...(answer?.default_businesses ?? []),
  ...(answer?.following_businesses ?? []),
];

const ratios: Record<BusinessPostLayoutType, number> = {
  LAYOUT_1: FranchiseRatioType.TYPE_1,
  LAYOUT_2: FranchiseRatioType.TYPE_2,
  LAYOUT_3: FranchiseRatioType.TYPE_3,
  MAIN: FranchiseRatioType.BANNER,
  LINE: FranchiseRatioType.BANNER_ROW,
  NEWS: FranchiseRatioType.NEWS,
};

export function getFranchiseImageSize(layout: string, width = 1000) {
  // An own key is asked for because layout can be any string: a plain lookup of 'toString' would
  // find the inherited function, and the height would be NaN.
  if (!Object.hasOwn(ratios, layout)) return undefined;
  const type = ratios[layout as BusinessPostLayoutType];
  // The ratio is width by height, so a LAYOUT_1 picture of the default width 1000 is 1250 high, at
  // a ratio of 0.8.
  return { type, width, height: width / type };
}

export function generateFranchiseTypeName(layout: string): string {
  // Layouts other than the first two share the third name, and so does an unknown one.
  if (layout === 'LAYOUT_1') return i18n.t('title_franchise_create_post_type_1');
  return i18n.t(layout === 'LAYOUT_2' ? 'title_franchise_create_post_type_2' : 'title_franchise_create_post_type_3');
}
