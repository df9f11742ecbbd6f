import type { StickerSection } from '@/core/network/services/map';
import { MapPostPrivacyType } from '../constants/audiences';
import type { StickerTabType } from '../constants/stickers';
import type { StickerFilter } from './mapQuery';

/** The tabs in which a sticker is chosen first, and then its categories. */
export type TabWithStickers = 'OLD_STUFF' | 'REAL_ESTATE';
export const hasStickers = (tab: StickerTabType | undefined): tab is TabWithStickers =>
  tab === 'OLD_STUFF' || tab === 'REAL_ESTATE';

export type ItemKey = string | number;

export interface StickerChoices {
  /** The sticker chosen in a tab. */
  stickers: Partial<Record<TabWithStickers, string>>;
  /** The items chosen, by group. */
  items: Readonly<Record<string, readonly ItemKey[] | undefined>>;
}

export const NO_CHOICES: StickerChoices = { stickers: {}, items: {} };

/** Each sticker keeps its own categories; the other tabs have one group each. */
const groupOf = ({ stickers }: StickerChoices, tab: StickerTabType) => (hasStickers(tab) ? stickers[tab] : tab);

export const chosenItems = (choices: StickerChoices, tab: StickerTabType): readonly ItemKey[] =>
  choices.items[groupOf(choices, tab) ?? ''] ?? [];

export function toggleItem(choices: StickerChoices, tab: StickerTabType, key: ItemKey): StickerChoices {
  const group = groupOf(choices, tab);
  if (!group) return choices;
  const chosen = chosenItems(choices, tab);
  const items = chosen.includes(key) ? chosen.filter(other => other !== key) : [...chosen, key];
  return { ...choices, items: { ...choices.items, [group]: items } };
}

/** Somebody else's audiences: a guest sees only what everybody sees. */
export function withStoriesFor(choices: StickerChoices, isSignedIn: boolean): StickerChoices {
  if (!chosenItems(choices, 'STORY').length) return choices;
  return { ...choices, items: { ...choices.items, STORY: isSignedIn ? [] : [MapPostPrivacyType.OTHERS] } };
}

/** Equal choices must make equal requests, in whatever order they were made. */
const sorted = <Key extends ItemKey>(keys: readonly Key[]) =>
  [...keys].sort((a, b) => (String(a) < String(b) ? -1 : 1));

const texts = (keys: readonly ItemKey[]) => sorted(keys.map(String));

function section(choices: StickerChoices, tab: StickerTabType, sticker_key: string | undefined) {
  const keys = chosenItems(choices, tab);
  return keys.length ? ({ sticker_key, category_keys: texts(keys) } satisfies StickerSection) : undefined;
}

/** `recruitmentKey` is the sticker of the recruitment tab, `communityKey` stands for the open chats. */
export function makeStickerFilter(
  choices: StickerChoices,
  recruitmentKey: string | undefined,
  communityKey: string,
): StickerFilter {
  const places = chosenItems(choices, 'OTHER');
  const areas = texts(places.filter(key => key !== communityKey));
  const audiences = sorted(chosenItems(choices, 'STORY').map(Number));
  const tags = {
    old_stuff: section(choices, 'OLD_STUFF', choices.stickers.OLD_STUFF),
    real_estate: section(choices, 'REAL_ESTATE', choices.stickers.REAL_ESTATE),
    recruitment: section(choices, 'RECRUITMENT', recruitmentKey),
    privacy_settings_filters: audiences.length ? audiences : undefined,
  };
  const chosenTags = Object.fromEntries(Object.entries(tags).filter(([, value]) => value));
  return {
    ...(areas.length > 0 && { businessRequest: { business_areas: areas } }),
    ...(Object.keys(chosenTags).length > 0 && { postRequest: chosenTags }),
    isFilterGroup: places.includes(communityKey),
  };
}
