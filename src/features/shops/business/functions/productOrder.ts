import { ProductType } from '../constants/productType';

interface SortableProduct {
  type?: string | null;
  code?: string | null;
}

const RANKS = new Map<unknown, number>([
  [ProductType.RENT_AND_STAY, 1],
  [ProductType.RENT_ONLY, 2],
  [ProductType.STAY_ONLY, 3],
  [ProductType.ALLOW_BOOKING, 4],
  [ProductType.NOT_ALLOW_BOOKING, 5],
  [ProductType.INACTIVE, 9999],
]);
const rankOf = ({ type }: SortableProduct) => RANKS.get(type ?? ProductType.INACTIVE) ?? 9999;

/** Creating one costs as much as hundreds of comparisons. */
let collator: Intl.Collator | undefined;
const compareTexts = (a: string, b: string) => (collator ??= new Intl.Collator()).compare(a, b);

const isNumber = (code: string) => /^\d+$/.test(code);
/** Numbers stand before other codes. Compared as texts, "1a" would stand between 10 and 2, and the order have no end. */
const codeRank = (code: string) => (code === '' ? 0 : isNumber(code) ? 1 : 2);

export function sortProductByCode(a: SortableProduct, b: SortableProduct): number {
  const [first, second] = [a.code ?? '', b.code ?? ''];
  const kind = codeRank(first);
  if (kind !== codeRank(second)) return kind - codeRank(second);
  return kind === 1 ? Number(first) - Number(second) : compareTexts(first, second);
}

/** For `sort`: rooms by what they are rented for, then what can be booked, and inactive products last. */
export const sortProductsByType = (a: SortableProduct, b: SortableProduct): number =>
  rankOf(a) - rankOf(b) || sortProductByCode(a, b);
