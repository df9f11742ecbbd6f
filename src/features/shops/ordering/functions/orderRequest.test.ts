import { expect, test } from 'vitest';
import { getBenefitLimitDescription, getMaxValueWhenEditBenefit } from './benefits';
import { makePaymentAgainRequest, makePreviewOrderRequest, normalizePreviewRequest } from './orderRequest';

const points = { has_use_points: true, has_use_personal_points: true };

test.each([
  ['TAKE_AWAY', { business_id: 'shop', order_data: [], table_id: 't' }, { take_away_data: { business_id: 'shop' } }],
  ['STAY', { table_id: 't', booking_id: 'b', order_id: 'o' }, { stay_data: { table_id: 't', booking_id: 'b' } }],
  ['ORDER', { group_order_id: 'g', benefit_data: {} }, { group_order_data: { group_order_id: 'g' } }],
])('%s sends its own fields, and none that is empty', (action, choices, expected) => {
  const [[field, data]] = Object.entries(expected) as [[string, object]];
  expect(makePreviewOrderRequest(action, choices)).toEqual({ action, [field]: { ...points, ...data } });
});

test('points are used unless the customer says no, and an unknown action has no data', () => {
  const { at_store_data } = makePreviewOrderRequest('AT_STORE', { has_use_points: false });
  expect(at_store_data).toEqual({ has_use_points: false, has_use_personal_points: true });
  expect(makePreviewOrderRequest('__proto__', {})).toEqual({ action: '__proto__' });
});

test('a bill is paid for the whole visit, or for one order', () => {
  const paid = [true, false].map(isWhole => makePaymentAgainRequest('g', 'o', isWhole).bill_data);
  expect(paid).toEqual([
    { ...points, group_order_id: 'g' },
    { ...points, order_id: 'o' },
  ]);
});

test('an order shared by a benefit is cleaned for sending, and counts one line for each person', () => {
  const benefit_data = {
    benefit: {},
    customer: { count: 3 },
    anonymous: { count: '0' },
    members: [
      { id: 'a', remaining_benefit_amount: 9, is_static: true, money: 4 },
      { id: 'b', remaining_benefit_amount: 9, is_static: false, money: 1 },
    ],
  };
  const order_data = [{ menu_item_id: 'soup', quantity: 1 }];
  const request = makePreviewOrderRequest('BENEFIT', { order_data, benefit_data });
  expect(normalizePreviewRequest(request, 'benefit_data').benefit_data).toEqual({
    ...points,
    order_data: [{ menu_item_id: 'soup', quantity: 5 }],
    benefit_data: { customer: { count: 3 }, members: [{ id: 'a', is_static: true, money: 4 }, { id: 'b' }] },
  });
  expect(benefit_data.members[0]).toHaveProperty('remaining_benefit_amount');
});

test('nobody can be given more than the others leave, nor more than their own benefit', () => {
  const members = [
    { id: 'a', remaining_benefit_amount: 50 },
    { id: 'b', is_static: true, money: 20 },
  ];
  const benefit_data = { members, customer: { is_static: true, money: 10 }, anonymous: { is_static: true, money: 5 } };
  const previewData = {
    total_price_for_benefit: 60,
    benefit_data,
    order_data: [{ menu_item_id: 'x', price: 12, quantity: 3 }],
  };
  const most = (edited: object) => getMaxValueWhenEditBenefit({ previewData, maxValueEstimate: 99, ...edited });
  expect([
    most({ benefitMember: members[0] }),
    most({ benefitMember: members[0], action: 'BENEFIT' }),
    most({ isCustomer: true }),
    most({}),
  ]).toEqual([25, 4, 35, 30]);
});

test.each([
  [{ is_limited: true, limit_count: 3, duration: 'every_month' }, '(3/M)'],
  [{ is_limited: true, limit_count: 5, duration: 'unlimited' }, '(5/∞)'],
  [{ duration: 'every_day' }, '(∞/D)'],
  [{}, '(∞)'],
  [undefined, ''],
])('%o is shown as "%s"', (benefit, expected) => expect(getBenefitLimitDescription(benefit)).toBe(expected));
