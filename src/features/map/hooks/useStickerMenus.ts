import { useTranslation } from '@/core/i18n/useTranslation';
import { DEFAULT_KEY_COMMUNITY } from '@/features/shops/storefront/functions/categoryList';
import { useBusinessCategories } from '@/features/shops/storefront/hooks/useBusinessCategories';
import type { StickerTabType } from '../constants/stickers';
import { getMapPostAllFilter } from '../functions/audiences';
import { getMapFilterName, getStickerName } from '../functions/labels';
import {
  chosenItems,
  hasStickers,
  makeStickerFilter,
  type ItemKey,
  type StickerChoices,
} from '../functions/stickerFilter';
import { useFetchStickerList } from './useFetchStickerList';

export interface MenuItem {
  key: ItemKey;
  name: string;
}

/** What each tab of the sticker menu offers, and what the choices ask for. */
export function useStickerMenus(choices: StickerChoices) {
  const { t } = useTranslation();
  const { stickerTabTypeList } = useFetchStickerList(true);
  const { businessCategoryList } = useBusinessCategories();
  const tabOf = (tab: StickerTabType) => stickerTabTypeList.find(({ sticker_type }) => sticker_type.key === tab);

  const stickersOf = (tab: StickerTabType): { key: string; name: string }[] =>
    hasStickers(tab)
      ? (tabOf(tab)?.stickers ?? []).flatMap(({ sticker_key: key, name }) =>
          key ? { key, name: getStickerName(key, t) ?? name ?? '' } : [],
        )
      : [];

  function itemsOf(tab: StickerTabType): MenuItem[] {
    if (tab === 'STORY') return getMapPostAllFilter().map(key => ({ key, name: getMapFilterName(key, t) }));
    if (tab === 'OTHER') return businessCategoryList;
    return (tabOf(tab)?.categories ?? []).flatMap(({ key, name }) => (key ? { key, name: name ?? '' } : []));
  }

  /** What has been chosen in a tab, in the menu's order. */
  function summaryOf(tab: StickerTabType) {
    const chosen = chosenItems(choices, tab);
    const names = itemsOf(tab).flatMap(({ key, name }) => (chosen.includes(key) ? name : []));
    const sticker = hasStickers(tab) ? getStickerName(choices.stickers[tab], t) : undefined;
    return chosen.length > 0 ? [...(sticker ? [sticker] : []), ...names].join(', ') : '';
  }

  const recruitmentKey = tabOf('RECRUITMENT')?.stickers?.[0]?.sticker_key ?? undefined;
  return {
    stickersOf,
    itemsOf,
    summaryOf,
    makeFilter: () => makeStickerFilter(choices, recruitmentKey, DEFAULT_KEY_COMMUNITY),
  };
}
