/*
 * Measures how the time to store a restaurant's menu grows with its size. A generated menu goes
 * through the reducer twice, first as a whole and then as a bare list of items on top of the state
 * that resulted. The median for 5,000 items is divided by the one for 500, and the test fails
 * above 15, where 10 would be growth in step with the items.
 */
import { expect, test } from 'vitest';
import { businessReducer, initialState } from '@/features/shops/business/data/businessReducer';
import { addMenuListSuccess, fetchAllGroupMenuSuccess } from '@/features/shops/business/data/businessSlice';
import { percentile, timed } from './databaseMessages';

const GROUPS = 50;
const ROUNDS = 15;
const LIMIT = 15;
const business_id = 'restaurant';

function menuOf(count: number) {
  const all = Array.from({ length: count }, (_, i) => ({
    id: `item ${i}`,
    name: `Dish ${i}`,
    price: 1000 + i,
    // From the last place to the first, so that every group has to be sorted.
    categories: [{ id: `group ${i % GROUPS}`, name: `Group ${i % GROUPS}`, position: count - i }],
  }));
  // Within a group the positions fall as well: 0, -1, -2 and so on. With 500 items, each of the 50
  // groups has ten.
  const category = Array.from({ length: GROUPS }, (_, group) => ({
    id: `group ${group}`,
    menu_items: all.filter((_item, i) => i % GROUPS === group).map(({ id }, i) => ({ id, position: -i })),
  }));
  return { all, category };
}

/** What a shop's owner waits for: the whole menu, then its items once more. */
async function timeOf(count: number) {
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    const menu = menuOf(count);
    // Copied before the clock starts, so the second action brings equal items that are different
    // objects, as a new answer would.
    const items = structuredClone(menu.all);
    times.push(
      await timed(async () => {
        const fetched = businessReducer(initialState, fetchAllGroupMenuSuccess({ business_id, response: menu }));
        businessReducer(fetched, addMenuListSuccess({ business_id, response: items }));
      }),
    );
  }
  return percentile(times, 0.5);
}

test('storing a menu', async () => {
  // The result is thrown away: this run only warms up the code for the two that count.
  await timeOf(500);
  const [small, large] = [await timeOf(500), await timeOf(5000)];
  const ratio = Number((large / small).toFixed(2));
  const figure = { name: 'business: storing 5,000 menu items, beside 500', ms: Number(large.toFixed(2)), ratio };
  process.stdout.write(`${JSON.stringify({ ...figure, limit: LIMIT })}\n`);
  expect(ratio).toBeLessThanOrEqual(LIMIT);
});
