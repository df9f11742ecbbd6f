import type { ImageSource } from '@/core/ui/images/pictureSource';
import { getImageUrl, type MediaRecord } from '@/core/utils/files/mediaRecords';
import { ActionFromType } from '@/features/shops/ordering/constants/orderRequests';
import atTill from '../../../../assets/images/customers/pos.png';
import atTablet from '../../../../assets/images/customers/tablet.png';

interface PicturedUser {
  avatar?: string | MediaRecord | null;
  /** Where a customer has ordered: an `ActionFromType`. */
  action_from?: unknown;
}

/** Whoever orders at a shop's own device does so without an account. `scripts/drawCustomers.ts` draws them. */
const customers = new Map<unknown, ImageSource>([
  [ActionFromType.POS, atTill],
  [ActionFromType.TABLET, atTablet],
]);

/** A person's picture; empty if they have none. */
export const getUserAvatar = (user: PicturedUser | null | undefined): ImageSource =>
  customers.get(user?.action_from) ?? getImageUrl(user?.avatar);
