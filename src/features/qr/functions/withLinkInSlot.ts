import type { QrTarget } from '../constants/changeQrType';

const SLOTS = 4;

/** The product's links with the new one in its slot. Undefined if there is no such slot. */
export function withLinkInSlot({ dynamic_links, index, productId }: QrTarget, link: string): string[] | undefined {
  if (productId && !dynamic_links) return Array.from({ length: SLOTS }, (_, slot) => (slot === 0 ? link : ''));
  const slot = Number.parseInt(String(index), 10);
  if (dynamic_links?.length !== SLOTS || !(slot >= 0 && slot < SLOTS)) return undefined;
  return dynamic_links.map((known, at) => (at === slot ? link : known));
}
