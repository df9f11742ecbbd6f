import type { AdvertOwner, ShoppingMallAdvert, ShoppingMallSetting } from '@/core/network/answers/shoppingMall';
import { followRecord } from '@/core/network/followRecord';
import type { ShoppingMallChange } from '@/core/network/services/shoppingMallRequests';
import { getInt } from '@/core/utils/values';
import { AdvertiseShoppingMallType, AdvertiseShoppingMallVisibleType } from '../constants/advertiseShoppingMall';
import { toWebAddress } from './shopLinks';

/** One advert of each type. */
export type ShoppingMallMap = Partial<Record<string, ShoppingMallAdvert>>;

export interface AdvertChoice {
  visible_shopping_mall: string;
  type: string;
}

const { LINK, TOVIK_BUSINESS } = AdvertiseShoppingMallType;

const defaultMap: ShoppingMallMap = {
  [TOVIK_BUSINESS]: { type: TOVIK_BUSINESS, is_selected: true },
  [LINK]: { type: LINK, is_selected: false },
};

export const toShoppingMallMap = (setting: ShoppingMallSetting | undefined): ShoppingMallMap =>
  setting?.shopping_malls
    ? Object.fromEntries(setting.shopping_malls.map(advert => [advert.type, advert]))
    : defaultMap;

export const getSelectedAdvert = (setting: ShoppingMallSetting | undefined) =>
  setting?.shopping_malls?.find(({ is_selected }) => is_selected);

/** What is stored; before that is known, no advert. */
export const getStoredChoice = (setting?: ShoppingMallSetting, owner?: AdvertOwner | null): AdvertChoice => ({
  visible_shopping_mall: owner?.visible_shopping_mall || AdvertiseShoppingMallVisibleType.NOT_VISIBLE,
  type: getSelectedAdvert(setting)?.type || TOVIK_BUSINESS,
});

export const isVisible = ({ visible_shopping_mall }: AdvertChoice) =>
  visible_shopping_mall === AdvertiseShoppingMallVisibleType.VISIBLE;

/** The person or the chat whose advert it is. */
export const ownerOf = (setting: ShoppingMallSetting | undefined) => setting?.group ?? setting?.user;

export interface EditedAdvert {
  choice: AdvertChoice;
  adverts: ShoppingMallMap;
}

/** Whether an advert is shown, and which one, can each have been changed on another device. */
const partsOf = ({ choice: { visible_shopping_mall, type }, adverts }: EditedAdvert) => ({
  visible_shopping_mall,
  advert: { type, adverts },
});
type Parts = ReturnType<typeof partsOf>;

/** A link is stored as a whole address. */
function asStored(parts: Parts): Parts {
  const { type, adverts } = parts.advert;
  const link = adverts[LINK];
  const value = toWebAddress(link?.value) ?? link?.value;
  return link ? { ...parts, advert: { type, adverts: { ...adverts, [LINK]: { ...link, value } } } } : parts;
}

const storedParts = (setting: ShoppingMallSetting) =>
  partsOf({ choice: getStoredChoice(setting, ownerOf(setting)), adverts: toShoppingMallMap(setting) });

/** A save whose answer may get lost, and the setting as it was known before. */
export interface SentAdvert {
  seen: ShoppingMallSetting;
  sent: EditedAdvert;
}

/** Applies what the person has changed in the setting that they saw to the newest one. */
export function followNewest(
  seen: ShoppingMallSetting,
  edited: EditedAdvert,
  newest: ShoppingMallSetting,
  last?: SentAdvert,
): EditedAdvert {
  const sending = last && { before: storedParts(last.seen), sent: partsOf(last.sent), asStored };
  const merged = followRecord(storedParts(seen), partsOf(edited), storedParts(newest), sending);
  const { type, adverts } = merged.advert;
  return { choice: { visible_shopping_mall: merged.visible_shopping_mall, type }, adverts };
}

/**
 * What to save, or undefined if the advert would lead to no shop. One that is switched off needs none: what is stored
 * stays with it.
 */
export function changeFor(
  choice: AdvertChoice,
  adverts: ShoppingMallMap,
  setting?: ShoppingMallSetting,
): ShoppingMallChange | undefined {
  const value = adverts[choice.type]?.value ?? undefined;
  if (choice.type !== LINK) return value || !isVisible(choice) ? { ...choice, value } : undefined;
  const link = toWebAddress(value);
  if (link) return { ...choice, value: link };
  if (isVisible(choice)) return undefined;
  const stored = getSelectedAdvert(setting);
  return { ...choice, type: stored?.type || TOVIK_BUSINESS, value: stored?.value ?? undefined };
}

export const getRemainingDays = (owner?: AdvertOwner | null) => getInt(owner?.visible_shopping_remaining_duration);

/** An outside link is paid for 30 days at a time. */
export const isPaymentNeeded = (choice: AdvertChoice, owner?: AdvertOwner | null) =>
  isVisible(choice) &&
  choice.type !== TOVIK_BUSINESS &&
  (!owner?.visible_shopping_expired_at || getRemainingDays(owner) <= 0);
