import type { MenuItemModel } from '@/core/network/answers/menus';
import { getImageUrl, getImageUrls } from '@/core/utils/files/mediaRecords';
import { formatNumber, formatPrice } from '@/core/utils/number';
import { isIOS } from '@/core/utils/platformInfo';
import { sanitizeText } from '@/core/utils/text';
import { getInt } from '@/core/utils/values';
import { MenuStatus } from '../constants/menus';

type Item = Partial<MenuItemModel> | null | undefined;

export const isMenuAvailable = (item: Item): boolean =>
  item?.status === MenuStatus.AVAILABLE && getInt(item.remaining_quantity) > 0;

// --- Prices ---

export const getNamePriceDisplay = (item: Item): string => formatPrice(item?.price, item?.currency ?? undefined);

/** "₩ 5,000 ~ ₩ 7,000", or one price if all are equal. */
export function getSizeNameDisplay(sizes: readonly { price?: number | null }[], currency?: string | null): string {
  const prices = sizes.map(({ price }) => Number(price ?? 0)).sort((a, b) => a - b);
  const write = (price = 0) => (currency ? formatPrice(price, currency) : formatNumber(price));
  const [lowest, highest] = [prices[0], prices.at(-1)];
  return lowest === highest ? write(lowest) : `${write(lowest)} ~ ${write(highest)}`;
}

// --- Pictures ---

/** An advertised item shows its advertising picture, even if that is empty. */
export function getMenuAvatar(item: Item): string {
  const picture = item?.advertise_avatar ?? item?.avatar;
  return picture ? (getImageUrl(picture) ?? '') : '';
}

function ownPictures(item: NonNullable<Item>) {
  if (item.use_advertise_product_images) return getImageUrls(item.advertise_product?.images);
  if (item.images?.length) return getImageUrls(item.images);
  return item.avatar ? [getImageUrl(item.avatar)] : [];
}

export function getMenuImageUrls(item: Item) {
  if (!item) return [];
  const advertising = item.advertise_avatar ? [getImageUrl(item.advertise_avatar)] : [];
  return [...advertising, ...ownPictures(item)];
}

// --- Lists ---

/** An item as it goes into an order that is being put together. */
export const convertMenuToMenuSelected = (item: Partial<MenuItemModel>) => ({
  id: item.id ?? '',
  name: item.name,
  price: item.price,
  currency: item.currency,
  avatar: item.avatar,
  advertise_avatar: item.advertise_avatar,
  description: item.description,
  quantity: 0,
});

interface AdsCategory {
  name?: string | null;
  brands?: readonly { name?: string | null }[] | null;
}

/** A category that is found by its own name keeps all its brands. */
export function filteredAdsCategoryList<T extends AdsCategory>(categories: readonly T[], query: string): readonly T[] {
  if (!query) return categories;
  const isFound = ({ name }: { name?: string | null }) =>
    sanitizeText(name ?? '')
      .toLowerCase()
      .includes(query);
  return categories.flatMap(category => {
    if (isFound(category)) return [{ ...category }];
    const brands = category.brands?.filter(isFound) ?? [];
    return brands.length > 0 ? [{ ...category, brands }] : [];
  });
}

/** The content style of the owner's lists that are sorted by dragging. */
export const draggableFlatList = isIOS() ? { paddingBottom: 300 } : undefined;
