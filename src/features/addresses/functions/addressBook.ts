import type { Translate } from '@/core/i18n/i18n';
import type { ShippingNote, UserAddress } from '@/core/network/answers/addresses';
import { cloneObject } from '@/core/utils/objects';
import { DeliverType, DeliverTypeKeys } from '../constants/deliverType';

export const MOST_ADDRESSES = 5;

/** What the courier is asked to do, in words. */
export function getNoteDelivery({ deliverType, note }: ShippingNote, t: Translate): string {
  if (deliverType === DeliverType.OTHER) return note ?? '';
  const key = DeliverTypeKeys[deliverType as DeliverType] as (typeof DeliverTypeKeys)[DeliverType] | undefined;
  return key ? t(key) : '';
}

/** The note as a courier reads it, with the code of the door. */
export function describeDelivery(note: ShippingNote, t: Translate): string {
  const code = note.needPassCode ? `\n${t('title_shipping_info_passcode').format(note.passCode ?? '')}` : '';
  return (getNoteDelivery(note, t) + code).trim();
}

/** The default address comes first. */
export function getSortAddressList(list: readonly UserAddress[] | undefined): UserAddress[] | undefined {
  if (!list?.length) return undefined;
  const copy = cloneObject([...list]);
  return [...copy.filter(address => address.is_default), ...copy.filter(address => !address.is_default)];
}

/** What is ticked before anything is chosen. */
export const getDefaultAddress = (list: readonly UserAddress[]): UserAddress | undefined =>
  list.find(address => address.is_default) ?? list[0];
