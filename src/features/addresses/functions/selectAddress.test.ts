/*
 * Checks how regions are named, found by id or by text, and matched with the names that geocoders
 * write. Many expectations rest on the real region data, such as province 9 with its districts 154
 * and 155. Names also depend on the language setting, which the tests share.
 */
import { beforeEach, expect, test } from 'vitest';
import { saveLanguage } from '@/core/storage/settings';
import { getProvinceListData, SelectAddressData } from '@/core/utils/regions';
import {
  convertGeoApiToAddressSelected,
  editDistance,
  getGeoAddressDisplay,
  getPosTabOpen,
  getResultAddressSearch,
  getSelectAddress,
  getSelectAddressDisplay,
  getSelectAddressModelByInput,
  getSelectAddressRaw,
  SelectAddressTab,
  similarity,
  standardized,
  type RegionNode,
} from './selectAddress';

const { PROVINCE, DISTRICT, WARD } = SelectAddressTab;
const seoul: RegionNode = SelectAddressData.find(({ id }) => id === 9)!;
const names = (nodes: readonly RegionNode[]) => nodes.map(({ en }) => en);
const node = (en: string, children?: RegionNode[]): RegionNode => ({ id: 1, order: 1, en, ko: `${en} ko`, children });

// The first test ends in Korean; without this reset, later tests would compare Korean names with
// English ones.
beforeEach(() => saveLanguage('en'));

test('a region is called by its name in Korean, and by the English one in every other language', () => {
  const [hanoi] = getProvinceListData('VN');
  expect([seoul, hanoi, undefined].map(getSelectAddressDisplay)).toEqual(['Seoul', 'Hà Nội', undefined]);
  saveLanguage('vi');
  expect(getSelectAddressDisplay(seoul)).toBe('Seoul');
  saveLanguage('ko');
  expect(getSelectAddressDisplay(seoul)).toBe('서울특별시');
});

test('a region with a single child is called by the child, but not once it is chosen', () => {
  const only = node('Island', [node('Harbour')]);
  expect(getSelectAddressDisplay(only)).toBe('Harbour');
  // The raw copy has no children, so the rule for a single child no longer applies.
  expect(getSelectAddressDisplay(getSelectAddressRaw(only) as RegionNode)).toBe('Island');
  expect(only.children).toHaveLength(1);
  expect(getSelectAddressRaw(undefined)).toEqual([]);
});

// In the last row Seoul also stands in as the district, because only the presence of a level is
// checked.
test.each([
  [{}, WARD, PROVINCE],
  [{ province: seoul }, WARD, DISTRICT],
  [{ province: seoul }, DISTRICT, DISTRICT],
  [{ province: seoul, district: seoul }, WARD, WARD],
])('%# a selector opens no deeper than what is chosen', (selection, wanted, opened) => {
  expect(getPosTabOpen(selection, wanted)).toBe(opened);
});

// District 176 is searched for among the children of province 9 alone, so it's left out although
// the province is found.
test.each([
  ['a district of the province', { province: 9, district: 155 }, { province: 'Seoul', district: 'Jung-gu' }],
  ['as texts', { province: '9', district: '155' }, { province: 'Seoul', district: 'Jung-gu' }],
  ['a district of another province', { province: 9, district: 176 }, { province: 'Seoul' }],
  ['no such province', { province: 10, district: 155 }, {}],
  ['no province', { province: 0, district: 155 }, {}],
])('stored ids: %s', (_, ids, expected) => {
  const found = getSelectAddress(ids)!;
  expect(Object.fromEntries(Object.entries(found).map(([level, { en }]) => [level, en]))).toEqual(expected);
  // The fallback object lets the rows without a province pass this check.
  expect(found.province ?? {}).not.toHaveProperty('children');
});

test('a search ignores capitals, but not blanks', () => {
  const gang = ['Gangnam-gu', 'Gangdong-gu', 'Gangbuk-gu', 'Gangseo-gu'];
  expect(names(getResultAddressSearch(SelectAddressData, 'SEO'))).toEqual(['Seoul']);
  expect(names(getResultAddressSearch(seoul.children!, 'GANG'))).toEqual(gang);
  expect(names(getResultAddressSearch(seoul.children!, ' gang '))).toEqual(gang);
  expect(getResultAddressSearch(seoul.children!, '')).toEqual(seoul.children);
});

// "-gu" is removed before "-gun" has its turn, so "Gijang-gun" keeps an "n". "-dong" comes before
// "-do", otherwise "Sinsa-dong" would become "Sinsang". Capitals matter here: "the province" stays
// whole.
test.each([
  ['Gyeonggi Province', 'Gyeonggi'],
  ['Gyeonggi-do', 'Gyeonggi'],
  ['Deogyang-gu, Goyang-si', 'Deogyang, Goyang'],
  ['Gijang-gun', 'Gijangn'],
  ['Sinsa-dong', 'Sinsa'],
  ['고양시 덕양구', '고양 덕양구'],
  ['서울특별시', '서울특별'],
  ['종로구', '종구'],
  ['the province', 'the province'],
  [undefined, ''],
])('%s is compared as "%s"', (name, expected) => expect(standardized(name)).toBe(expected));

test('similarity', () => {
  expect(editDistance('kitten', 'sitting')).toBe(3);
  // One replaced letter in six gives 5/6. "Jongro" to "Jung" takes one replacement and two
  // deletions, so (6 - 3) / 6 = 0.5. Two empty texts count as equal, which avoids a division by
  // zero.
  expect([similarity('Jongro', 'jongno'), similarity('Jongro', 'Jung'), similarity('', '')]).toEqual([5 / 6, 0.5, 1]);
});

test('the name that is most alike is found, an equal one before all', () => {
  const find = (name: string, nodes: readonly RegionNode[]) => getSelectAddressModelByInput(name, nodes)?.en;
  expect(find('Jongro', seoul.children!)).toBe('Jongno-gu');
  // "SEO" scores 1 because similarity ignores capitals, but only an exactly equal name ends the
  // loop, so the later "Seo" still wins.
  expect(find('Seo', [node('SEO'), node('Seo')])).toBe('Seo');
  // Both score 0.5, and a later node must score higher to replace the best one.
  expect(find('ab', [node('ax'), node('ay')])).toBe('ax');
  // "Province" is stripped to an empty text, which scores 0 against each district, and a score of
  // 0 is never taken.
  expect(find('Province', seoul.children!)).toBeUndefined();
});

test('only Korean places are looked up', () => {
  const place = { province: 'Seoul', district: 'Jongro', ward: 'Sinsa' };
  expect(convertGeoApiToAddressSelected(place)).toMatchObject({ province: { id: 9 }, district: { id: 154 }, ward: [] });
  // With only the province wanted, the node itself comes back with its children, not a raw copy.
  expect(convertGeoApiToAddressSelected({ ...place, country: 1 }, true)).toEqual({ province: seoul });
  // Just two names and the id 1 are taken for Korea; a country code such as "KR" isn't one of
  // them.
  for (const country of ['KR', 'Vietnam', 84]) {
    expect(convertGeoApiToAddressSelected({ ...place, country })).toBeUndefined();
  }
});

test('one line for a geocoded place', () => {
  const place = { ward: '', district: 'Gangnam-gu', province: 'Seoul' };
  expect(getGeoAddressDisplay(place)).toBe('Gangnam-gu, Seoul');
  // An empty display name is still used, since only a null or undefined one falls back to the
  // parts.
  expect(getGeoAddressDisplay({ ...place, displayName: '' })).toBe('');
});
