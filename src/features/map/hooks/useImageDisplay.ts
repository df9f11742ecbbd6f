import { useAppSelector } from '@/core/store/store';
import { clientBusinessDetailSelector } from '@/features/shops/commerce/data/clientSlice';
import { kindOfItem, urlOfItem, type GridItem } from '../functions/gridItem';
import { getMarkerBusinessUrl } from '../functions/markers';

/** The address of a tile's picture. A shop has the same one as its marker, once its detail is stored. */
export function useImageDisplay(item: GridItem) {
  const shopId = kindOfItem(item) === 'business' ? item.id : undefined;
  const shop = useAppSelector(clientBusinessDetailSelector(shopId));
  return (shop && getMarkerBusinessUrl(shop)) ?? urlOfItem(item);
}
