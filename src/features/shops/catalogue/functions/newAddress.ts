/*
 * Joins the name of an address and its chosen regions into one line, going from the smallest
 * region to the largest.
 */
import {
  getSelectAddress,
  getSelectAddressDisplay,
  type AddressSelection,
} from '@/features/addresses/functions/selectAddress';

type Address = { name?: string | null } & NonNullable<Parameters<typeof getSelectAddress>[0]>;
const LEVELS = ['ward', 'district', 'province'] as const satisfies (keyof AddressSelection)[];

/** The address of a business that is being created: "12 Riverside, Mapo, Seoul". */
export function getCreateDisplayAddress(address?: Address | null): string {
  const regions = getSelectAddress(address);
  const names = LEVELS.map(level => getSelectAddressDisplay(regions?.[level]));
  // Empty parts are dropped before joining, so a missing ward or name leaves no stray comma.
  return [address?.name, ...names].filter(Boolean).join(', ');
}
