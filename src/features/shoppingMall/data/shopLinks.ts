import { getCorrectLanguage } from '@/core/i18n/languages';
import { personal } from '@/core/storage/personal';
import { currentGeneration, latest } from '@/core/utils/generation';
import { generateShoppingMallLink } from './shoppingMall';

const AT_ONCE = 3;
const KEPT_FOR = 60_000;

let running = 0;
const waiting: (() => void)[] = [];
const kept = personal(new Map<string, { link: string; until: number }>());

/** The links sign a person in, so each is only for the one who asked for it. */
const keyOf = (businessId: string) => `${currentGeneration()} ${getCorrectLanguage()} ${businessId}`;

function getKept(businessId: string): string | undefined {
  const now = Date.now();
  for (const [key, { until }] of kept) if (until < now) kept.delete(key);
  return kept.get(keyOf(businessId))?.link;
}

async function fetchLink(businessId: string): Promise<string> {
  const [key, isWanted] = [keyOf(businessId), latest()];
  const link = await generateShoppingMallLink(businessId);
  if (!isWanted()) return '';
  if (link) kept.set(key, { link, until: Date.now() + KEPT_FOR });
  return link;
}

/**
 * The link to a business for a row of a list: a few are fetched at once, those of rows that have gone meanwhile not at
 * all, and each is kept for a minute. Empty if it can't be had.
 */
export async function getShopLink(businessId: string, isWanted: () => boolean): Promise<string> {
  const known = getKept(businessId);
  if (known) return known;
  if (running < AT_ONCE) running += 1;
  else await new Promise<void>(start => waiting.push(start));
  try {
    return getKept(businessId) ?? (isWanted() ? await fetchLink(businessId) : '');
  } finally {
    const next = waiting.shift();
    if (next) next();
    else running -= 1;
  }
}
