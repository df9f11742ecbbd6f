import { expect, test } from 'vitest';
import { isKindDisabled, kioskOrderData, type OrderCircumstances } from './kioskOrders';

test.each([
  ['a wholesaler only sends', ['008'], 'shipping'],
  ['a shop has no tables', ['007'], 'takeAway shipping'],
  ['in whatever order its areas stand', ['008', '007'], 'takeAway shipping'],
  ['a shop that is also a restaurant has tables', ['007', '008', '002'], 'store takeAway shipping'],
  ['nobody takes a haircut away', ['005', '002'], 'salon'],
  ['nothing is known', undefined, 'store takeAway shipping'],
])('how a business can be ordered from: %s', (_, areas, expected) => {
  const given = areas && Object.freeze([...areas]);
  expect(kioskOrderData(given).map(({ icon }) => icon)).toEqual(expected.split(' '));
});

const open = { isShipping: true, isInWorkingTime: true };
test.each<[string, Parameters<typeof isKindDisabled>[0], OrderCircumstances, boolean]>([
  ['a delivery when open', 'SHIPPING', open, false],
  ['a delivery when closed', 'SHIPPING', { isShipping: true }, true],
  ['a delivery from a shop that has none', 'SHIPPING', { ...open, isShipping: false }, true],
  ['taking away what must stay', 'TAKE_AWAY', { ...open, notTakeAway: true }, true],
  ['eating at the shop, always', 'AT_STORE', { notTakeAway: true }, false],
  ['reserving a table that takes no bookings', 'RESERVATION', { product: { type: 'NOT_ALLOW_BOOKING' } }, true],
  ['reserving when nothing is known of the table', 'RESERVATION', { product: {} }, false],
])('%s', (_, kind, circumstances, expected) => {
  expect(isKindDisabled(kind, circumstances)).toBe(expected);
});
