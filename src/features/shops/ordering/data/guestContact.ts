import i18n from '@/core/i18n/i18n';
import { getOwnPhone } from '@/core/i18n/ownPhone';
import { getUserName } from '@/core/storage/signInKeys';
import { parsePhoneFromString } from '@/core/utils/phone';
import { ProductViewSource } from '@/features/shops/catalogue/constants/products';

interface GuestContact {
  name: string;
  /** The national number. */
  phone: string;
  /** Such as "+82". */
  phoneCode: string;
}

type Named = { name?: string | null } | null | undefined;

function contactOf(name: string, number?: string | null): GuestContact {
  const { phone, phoneCode } = parsePhoneFromString(number);
  return { name, phone, phoneCode };
}

/** Whom a new booking names first: the person, or the business whose staff book for a guest. */
export function getPersonBookingInfoDefault(
  source: ProductViewSource,
  product?: Named,
  business?: Named & { phone?: string | null },
): GuestContact {
  if (source === ProductViewSource.CUSTOMER) return contactOf(getUserName() ?? '', getOwnPhone());
  const name = product
    ? i18n.t('title_tablet_booking_create_hotel_name_default').format(business?.name ?? '', product.name ?? '')
    : '';
  return contactOf(name, business?.phone);
}
