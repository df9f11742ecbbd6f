/*
 * Follows the product form from a stored product through its checks to the requests. One hotel
 * room is the sample for most tests, which spread it into new objects and leave it unchanged.
 */
import { expect, test } from 'vitest';
import { findErrors, type RulesByPath } from '@/core/utils/formRules';
import {
  getCreateRequest,
  getScreenType,
  getUpdateRequest,
  productForm,
  productRules,
  sameEveryDay,
  withCategory,
  withFirstCategory,
  type ProductForm,
} from './productForm';

/**
 * The room has no hourly prices and no `end_time`, so it also shows what the form does with gaps.
 * As STAY_ONLY it needs a nightly price alone.
 */
const room = {
  id: 'room',
  name: '301',
  type: 'STAY_ONLY',
  working_time: 'manual_time',
  start_time: '15:00',
  description: 'Quiet',
  capacity: 3,
  standard_num_of_person: 2,
  images: [{ id: 'photo', url: 'room.jpg', file_type: 'photo' }],
  utilities: [{ id: 'water' }],
  categories: [{ id: 'double' }],
  price_per_day_settings: [{ price: 90_000, days_of_week: [0, 1, 2, 3, 4, 5, 6] }],
  dynamic_links: ['https://example.com/301', null, null, null],
};

/**
 * The changes are laid over a form that is valid for a hotel, so the errors come from them. Only
 * field names are returned, which keeps the tests free of translated messages.
 */
const errorsOf = (isHotel: boolean, changes: Partial<ProductForm>) => [
  ...findErrors(
    { ...productForm(room), ...changes },
    productRules(isHotel) as unknown as RulesByPath<ProductForm>,
  ).keys(),
];

// The first row proves that the unchanged form is valid, which the others rely on. In the last one
// the nightly list is empty too, but RENT_ONLY does not ask for it, so only the hourly field is
// reported.
test.each<[string, Partial<ProductForm>, string[]]>([
  ['nothing is wrong', {}, []],
  ['a name with a sign that labels cannot have', { name: 'Room #3' }, ['name']],
  ['a name of blanks', { name: '  ' }, ['name']],
  ['no opening hours', { working_time: ' ' }, ['working_time']],
  ['fewer people than the price includes', { capacity: 1 }, ['capacity']],
  ['no type', { type: '' }, ['type']],
  ['no category', { category_ids: [] }, ['category_ids']],
  ['no price of a night', { price_per_day_settings: [] }, ['price_per_day_settings']],
  ['by the hour without such a price', { type: 'RENT_ONLY', price_per_day_settings: [] }, ['price_per_hour_settings']],
])('a room: %s', (_, changes, fields) => {
  expect(errorsOf(true, changes)).toEqual(fields);
});

test('a table needs neither a category nor prices, but room for as many as are usual', () => {
  const table = { type: 'ALLOW_BOOKING', category_ids: [], price_per_day_settings: [] };
  expect(errorsOf(false, table)).toEqual([]);
  // The price includes 2 people by the sample, so a capacity of 3 passes and 1 fails.
  expect(errorsOf(false, { ...table, capacity: 1 })).toEqual(['capacity']);
});

test('an old product keeps its own hours and prices', () => {
  const form = productForm({ ...room, categories: [] });
  expect(form.working_time).toBe('manual_time');
  // The stored nightly price of 90,000 wins over the 120,000 of the category. The hourly list was
  // empty, so it takes the category's 20,000.
  const filled = withFirstCategory(form, { id: 'double', price_per_day: 120_000, price_per_hour: 20_000 });
  expect(filled.price_per_day_settings).toEqual(room.price_per_day_settings);
  expect(filled.price_per_hour_settings).toEqual(sameEveryDay(20_000));
});

test('another category brings its own prices', () => {
  // The category names no hourly price, and still a row for the whole week comes out, at 0.
  expect(withCategory(['suite'], { id: 'suite', price_per_day: 300_000 })).toEqual({
    category_ids: ['suite'],
    price_per_day_settings: [{ price: 300_000, days_of_week: [0, 1, 2, 3, 4, 5, 6] }],
    price_per_hour_settings: [{ price: 0, days_of_week: [0, 1, 2, 3, 4, 5, 6] }],
  });
});

test('a copy does not share the printed codes of its original', () => {
  const { id: _, ...copy } = room;
  // Dropping the id is all that turns a product into a copy.
  expect([undefined, room, copy].map(getScreenType)).toEqual(['CREATE', 'UPDATE', 'DUPLICATE']);
  expect(productForm(room).dynamic_links).toEqual(room.dynamic_links);
  expect(productForm(copy).dynamic_links).toEqual([null, null, null, null]);
});

test('an update sends texts and numbers only if they have changed, and an emptied text as such', () => {
  // The blank description is trimmed to an empty text, which differs from 'Quiet' and is therefore
  // sent. Leaving it out would keep the old text.
  const form = { ...productForm(room), description: ' ', capacity: 5 };
  const request = getUpdateRequest(form, room, 'hotel');
  expect(request).toMatchObject({
    business_id: 'hotel',
    product_id: 'room',
    description: '',
    capacity: 5,
    images: room.images,
    utilities: ['water'],
    category_ids: ['double'],
  });
  // These fields equal the stored ones, so their keys must be absent, not merely undefined.
  for (const field of ['name', 'working_time', 'start_time', 'type']) expect(request).not.toHaveProperty(field);
});

test('a new product is sent whole', () => {
  const request = getCreateRequest({ ...productForm(), name: ' Table 8 ' }, 'cafe');
  expect(request).toMatchObject({ name: 'Table 8', business_id: 'cafe', working_time: 'business_time', capacity: 4 });
});
