import type { BusinessCard, CardAddress } from '@/core/network/answers/businessCards';
import { readPhoneNumber } from '@/features/messages/functions/contentShapes';

/** Older cards have records instead of texts. */
export const phonesOf = ({ phone_numbers }: Omit<BusinessCard, 'id'>): string[] =>
  (phone_numbers ?? []).flatMap(entry => readPhoneNumber(entry) || []);

/** "Head office: 12 Wattle Street" */
export const describeAddress = ({ detail_address, name }: CardAddress) =>
  [detail_address, name].filter(Boolean).join(': ');
