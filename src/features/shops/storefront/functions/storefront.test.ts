/*
 * Tests the functions behind the shop search, the reviews and the home page by calling them
 * directly, with nothing rendered. The district and area cases use the app's own region tree, and
 * the expected texts are the English ones, so a change to either can break them.
 */
import { expect, test } from 'vitest';
import i18n from '@/core/i18n/i18n';
import { SelectAddressData } from '@/core/utils/regions';
import { FilterSearchType } from '../constants/filterSearch';
import { makeCategoryList } from './categoryList';
import { findChoice, toggleAll, toggleDistrict } from './districtSelection';
import { countFilters, getDesFilterItem, isFilterEmptyItem } from './filterSearch';
import { getCity } from './homeArea';
import { renderTextLikeAction, withMyLike } from './reviews';
import { renderNumberStar, roundRating } from './shopTexts';

const category = (type: string) => ({ type, name: `Name of ${type}` });

// The chats are inserted before the last entry, so a lone '999' still ends the list. An empty list
// stays empty and doesn't offer the chats alone.
test.each([
  [
    ['001', '002', '999'],
    ['001', '002', 'COMMUNITY', '999'],
  ],
  [['999'], ['COMMUNITY', '999']],
  [[], []],
])('the open chats stand before the last category: %j', (types, keys) => {
  expect(makeCategoryList(types.map(category), 'Community').map(({ key }) => key)).toEqual(keys);
});

/**
 * Looked up while the file loads, so a tree without a province of id 9 fails the whole file and
 * not a single test.
 */
const seoul = SelectAddressData.find(({ id }) => id === 9)!;
const [first, second, third] = [seoul.children[0]!, seoul.children[1]!, seoul.children[2]!];

test('a filter is described by what it holds, in the order of the list and not of the choice', () => {
  // '002' stands before '001', and 'gone' matches no category: names must follow the list of
  // categories, and unknown codes drop out.
  const option = {
    districts: { id: 9, en: 'Seoul', ko: '서울', children: [second, first] },
    business_areas: ['002', '001', 'gone'],
    number_of_stars: [4, 5],
    time_areas: [{ from_time: '08:00', to_time: '12:00' }],
  };
  const describe = (type: FilterSearchType) => getDesFilterItem(type, option, [category('001'), category('002')]);
  expect(describe(FilterSearchType.CATEGORY)).toBe('Name of 001, Name of 002');
  // Districts, unlike categories, keep the order of the option, because it holds the nodes
  // themselves and no list is consulted.
  expect(describe(FilterSearchType.AREA)).toBe(`${second.en}, ${first.en}`);
  expect(describe(FilterSearchType.STAR)).toBe('Stars: 4, 5');
  expect(describe(FilterSearchType.TIME)).toBe('1 selected');
  expect(getDesFilterItem(FilterSearchType.AREA, { districts: { ...option.districts, children: [] } })).toBe('All');
  expect(isFilterEmptyItem(FilterSearchType.STAR)).toBe(true);
  // Districts, categories, stars and times make 4. The area and the distance are left out by name,
  // and the empty utilities don't count.
  expect(countFilters({ ...option, area: 1, distance_from_me: 2, utilities: [] })).toBe(4);
});

test('districts are ticked one by one, in their order, or all together', () => {
  const ids = (list: readonly { id: number }[]) => list.map(({ id }) => id);
  // The new tick is appended and then sorted by `order`, which puts the first district ahead of
  // the third.
  expect(ids(toggleDistrict([third], first, false))).toEqual(ids([first, third]));
  expect(ids(toggleDistrict([third], first, true))).toEqual([first.id]);
  expect(toggleDistrict([first], first, true)).toEqual([]);
  const all = toggleAll({ province: seoul, districts: [first] });
  expect(all).toHaveLength(seoul.children.length);
  expect(toggleAll({ province: seoul, districts: all })).toEqual([]);
});

test('a stored area is found again by its ids', () => {
  const find = (id: number, ...districts: number[]) =>
    findChoice(SelectAddressData, { province: { id }, district: districts.map(district => ({ id: district })) });
  expect(find(9, second.id)).toEqual({ province: seoul, districts: [second] });
  // An unknown district still gives its province, with nothing ticked, while an unknown province
  // gives undefined.
  expect(find(9, -1)).toEqual({ province: seoul, districts: [] });
  expect(find(-1, second.id)).toBeUndefined();
});

// Someone signed out gets the plain count, even if the record says the like is theirs.
test.each([
  [0, true, true, 'No likes yet'],
  [1, true, true, 'You like this'],
  [1, true, false, 'Likes: 1'],
  [3, true, true, 'You and 2 more'],
  [3, false, true, 'Likes: 3'],
])('%i likes, signed in %s, mine %s: %s', (count, isSignedIn, isLikedByMe, text) => {
  expect(renderTextLikeAction({ count, isSignedIn, isLikedByMe }, i18n.t)).toBe(text);
});

test('a like can be taken back, and leaves the record as it was', () => {
  // Frozen on both levels, so a write to the record would throw here and not pass unnoticed.
  const review = Object.freeze({ id: 'review', like_data: Object.freeze({ like: 2, include_my_like: false }) });
  const liked = withMyLike(review, true);
  expect(liked.like_data).toEqual({ like: 3, include_my_like: true });
  expect(withMyLike(liked, false)).toEqual(review);
});

test('numbers of stars', () => {
  expect([5, 4.5, 3.75].map(renderNumberStar)).toEqual(['5.0', '4.5', '3.75']);
  // 4.25 becomes 42.5, rounds up to 43 and gives 4.3; 3.96 becomes 39.6, rounds to 40 and gives 4.
  expect([4, 4.25, 3.96, undefined].map(roundRating)).toEqual([4, 4.3, 4, 0]);
});

test('the area of the home page names two provinces at most', () => {
  const [one, two] = [SelectAddressData[0]!, SelectAddressData[1]!];
  expect(getCity([], 'KR')).toBe('Korea');
  expect(getCity([seoul], 'KR')).toBe('Seoul');
  expect(getCity([one, two, seoul], 'KR')).toBe(`${one.en}, ${two.en},...`);
});
