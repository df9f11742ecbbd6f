/*
 * Turns audience, sticker and tab keys into text: `named` wraps a table of translation keys in a
 * lookup, which passes the key it finds to `t`. A key outside the table gives undefined. The
 * audience and tab functions replace that with a fallback, while `getStickerName` leaves it to its
 * caller.
 */
import i18n, { type Translate } from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { MapPostPrivacyType } from '../constants/audiences';
import type { StickerKey, StickerTabType } from '../constants/stickers';

/** Components pass their own `t`, so that a label follows a change of the language. */
const named =
  <Key extends string | number>(names: Partial<Record<Key, TextKey>>) =>
  (key: Key | (string & {}) | null | undefined, t: Translate = i18n.t): string | undefined => {
    // `Object.hasOwn` keeps inherited names out: `toString` would otherwise find a function on the
    // prototype. A null or undefined key is looked up as an empty string, which no table here has.
    const name = Object.hasOwn(names, key ?? '') ? names[key as Key] : undefined;
    return name && t(name);
  };

/**
 * `ALL` and `OTHERS` have no entry, so `getMapFilterName` gives both the text for other audiences.
 */
const filterName = named<MapPostPrivacyType>({
  [MapPostPrivacyType.FRIENDS]: 'menu_map_post_filter_type_friends',
  [MapPostPrivacyType.MINE]: 'menu_map_post_filter_type_mine',
  [MapPostPrivacyType.FAMILY]: 'menu_map_post_filter_type_family',
  [MapPostPrivacyType.COLLEAGUE]: 'menu_map_post_filter_type_colleague',
  [MapPostPrivacyType.WORK]: 'menu_map_post_filter_type_company',
});

/** What an audience is called where posts are filtered by it. */
export const getMapFilterName = (audience: MapPostPrivacyType, t: Translate = i18n.t) =>
  filterName(audience, t) ?? t('menu_map_post_filter_type_other');

export const getStickerName = named<StickerKey>({
  RENT_OLD_STUFF: 'title_old_stuff_rent',
  RENT_REAL_ESTATE: 'title_real_estate_rent',
  SELL_OLD_STUFF: 'title_old_stuff_sell',
  SELL_REAL_ESTATE: 'title_real_estate_sell',
  RECRUITMENT: 'title_map_post_recruitment',
});

const tabName = named<StickerTabType>({
  STORY: 'title_create_post_tag_story',
  OLD_STUFF: 'title_create_post_tag_used_goods',
  REAL_ESTATE: 'title_create_post_tag_real_estate',
  RECRUITMENT: 'title_map_post_tag_recruitment',
  OTHER: 'title_map_post_tag_other',
});

export const getMenuTabName = (tab: StickerTabType | (string & {}), t: Translate = i18n.t) => tabName(tab, t) ?? '';
