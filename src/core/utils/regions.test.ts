import { expect, test } from 'vitest';
import { DefaultSelectAddress, getProvinceListData, SelectAddressData } from './regions';

test('every Korean district has a unique id and is ordered by name', () => {
  const districts = SelectAddressData.flatMap(province => province.children);
  expect(new Set(districts.map(district => district.id)).size).toBe(250);
  expect(districts.map(district => district.order)).toEqual(districts.map((_, index) => index + 1));
  for (const { children } of SelectAddressData) {
    const names = children.map(district => district.ko);
    expect(names).toEqual([...names].sort());
  }
});

test('a picker without a province starts with Seoul, and a country without a table shows Korea', () => {
  expect(DefaultSelectAddress).toMatchObject({ en: 'Seoul', ko: '서울특별시' });
  expect([undefined, 'KR', 'JP'].map(getProvinceListData)).toEqual(Array(3).fill(SelectAddressData));
  expect(['VN', 'AU'].map(code => getProvinceListData(code)[0])).toMatchObject([
    { id: 18, order: 0, ko: 'Hà Nội' },
    { id: 81, order: 0, ko: 'New South Wales' },
  ]);
  expect(getProvinceListData('AU')[0]!.children.at(-1)).toMatchObject({ id: 1152, order: 186, en: 'Barrengarry' });
});
