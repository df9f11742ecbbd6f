import { getCountryName } from '@/core/i18n/countries';
import { getSelectAddressDisplay, type RegionNode } from '@/features/addresses/functions/selectAddress';

/** The chosen area: at most two provinces, or the country. */
export function getCity(provinces: readonly RegionNode[] | null | undefined, country: string): string {
  const [first, second] = provinces ?? [];
  if (!first) return getCountryName(country);
  const name = getSelectAddressDisplay(first) ?? '';
  return second ? `${name}, ${getSelectAddressDisplay(second)},...` : name;
}
