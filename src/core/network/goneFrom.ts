import type { AnswerOrder } from '@/core/utils/answerOrder';
import { hasGaps } from './shapes';

type Identified = { readonly id: string };

/**
 * The ids of the stored records that are gone because an answer lists everything there is, and lacks them. What has
 * changed or been created here since `askedAt` stays. After an answer with a record that couldn't be decoded, all do.
 *
 *     const askedAt = order.ask();
 *     const { categories } = await chatApi.fetchEventCategories({ group_id });
 *     const gone = goneFrom(await readCategories(group_id), [categories], order, askedAt);
 *
 * `order` must know of every other write to these records. Where it doesn't, read `stored` before the request.
 */
export function goneFrom(
  stored: readonly Identified[],
  answered: readonly (readonly Identified[])[],
  order: AnswerOrder,
  askedAt: number,
): string[] {
  if (answered.some(hasGaps)) return [];
  const listed = new Set(answered.flat().map(({ id }) => id));
  return stored.flatMap(({ id }) => (!listed.has(id) && order.accept(id, askedAt) ? [id] : []));
}
