import type { StickerTab, UserSticker } from '@/core/network/answers/map';
import { formatDateDefaultServer, type DateInput } from '@/core/utils/dates';
import type { AddressPlace } from '@/features/addresses/functions/addressForm';
import { StickerTabType } from '@/features/map/constants/stickers';

export type TagPlace = AddressPlace & { detail_address?: string | null };

/** What the person has chosen for a post's tag. Whatever is absent follows from the tags that they own. */
export interface StickerChoice {
  /** The id of a kind of tag. */
  stickerType?: string;
  stickerTags?: readonly string[];
  category?: string;
  address?: TagPlace;
  endDate?: DateInput;
}

/** The fields that a map post's request takes. */
export interface StickerData {
  stickers: string[];
  sticker_category?: string;
  address?: TagPlace;
  /** Today, "YYYY-MM-DD" as the other one. */
  start_date?: string;
  end_date?: string;
}

/** A sticker belongs to the kind that its key ends with: SELL_OLD_STUFF to OLD_STUFF. */
export const belongsTo = (tab: StickerTab, stickerKey: string | null | undefined) =>
  Boolean(tab.sticker_type.key && stickerKey?.endsWith(tab.sticker_type.key));

const idOfSticker = ({ sticker }: UserSticker) => sticker?.id ?? undefined;

export const stickerIdsOf = (tab: StickerTab | undefined) =>
  (tab?.user_stickers ?? []).flatMap(holding => idOfSticker(holding) ?? []);

/**
 * The choice as it stands. Until something is chosen, it is the first kind with its first tag and category, so tags that
 * arrive late are still ticked.
 */
export function completeChoice(choice: StickerChoice, tabs: readonly StickerTab[]) {
  const tab = tabs.find(({ sticker_type }) => sticker_type.id === choice.stickerType) ?? tabs[0];
  return {
    tab,
    stickerTags: choice.stickerTags ?? stickerIdsOf(tab).slice(0, 1),
    category: choice.category ?? tab?.categories?.[0]?.id ?? undefined,
    address: choice.address,
    endDate: choice.endDate,
    needsEndDate: tab?.sticker_type.key === StickerTabType.RECRUITMENT,
  };
}

export type CompleteChoice = ReturnType<typeof completeChoice>;

/** Nothing while something is missing. */
export function stickerDataOf(choice: CompleteChoice, now: DateInput): StickerData | undefined {
  const { stickerTags, category, address, endDate, needsEndDate } = choice;
  if (stickerTags.length === 0 || (needsEndDate && !endDate)) return undefined;
  return {
    stickers: [...stickerTags],
    sticker_category: category,
    address,
    start_date: formatDateDefaultServer(now),
    end_date: needsEndDate ? formatDateDefaultServer(endDate) : undefined,
  };
}

/** What is for sale stands before what is for rent. */
const comesFirst = new Set<string>(['SELL_OLD_STUFF', 'SELL_REAL_ESTATE']);

/** The tabs after a holding was earned, bought or spent. */
export const withHolding = (tabs: readonly StickerTab[], changed: UserSticker): StickerTab[] =>
  tabs.map(tab => {
    const known = tab.user_stickers ?? [];
    if (known.some(({ id }) => id === changed.id)) {
      const update = (holding: UserSticker) =>
        holding.id === changed.id ? { ...holding, quantity: changed.quantity } : holding;
      return { ...tab, user_stickers: known.map(update) };
    }
    const key = changed.sticker?.sticker_key;
    if (!belongsTo(tab, key)) return tab;
    return { ...tab, user_stickers: comesFirst.has(key ?? '') ? [changed, ...known] : [...known, changed] };
  });
