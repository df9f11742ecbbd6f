import { expect, test } from 'vitest';
import { DefaultSelectAddress, getProvinceListData, LanguageTranslatorList, SelectAddressData } from './regions';
import type { Province } from './regionTree';

const korea = getProvinceListData('KR');
const vietnam = getProvinceListData('VN');
const australia = getProvinceListData('AU');
const trees = { korea, vietnam, australia };

const find = (tree: readonly Province[], id: number) => tree.find(province => province.id === id);
const districtsOf = (tree: readonly Province[]) => tree.flatMap(province => province.children);
const district = (id: number) =>
  Object.values(trees)
    .flatMap(districtsOf)
    .find(node => node.id === id);
const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, i) => from + i);

// --- The server's ids, names and counts ---

test.each([
  [9, 1, 'Seoul', '서울특별시', 142, 166, 1],
  [8, 2, 'Busan', '부산광역시', 126, 141, 26],
  [6, 3, 'Daegu', '대구광역시', 113, 120, 42],
  [12, 4, 'Incheon', '인천광역시', 172, 181, 50],
  [5, 5, 'Gwangju', '광주광역시', 108, 112, 60],
  [7, 6, 'Daejeon', '대전광역시', 121, 125, 65],
  [11, 7, 'Ulsan', '울산광역시', 167, 171, 70],
  [2, 9, 'Gyeonggi-do', '경기도', 19, 60, 75],
  [1, 10, 'Gangwon-do', '강원도', 1, 18, 117],
  [17, 11, 'Chungcheongbuk-do', '충청북도', 237, 250, 135],
  [16, 12, 'Chungcheongnam-do', '충청남도', 221, 236, 149],
  [14, 13, 'Jeollabuk-do', '전라북도', 204, 218, 165],
  [13, 14, 'Jeollanam-do', '전라남도', 182, 203, 180],
  [4, 15, 'Gyeongsangbuk-do', '경상북도', 83, 107, 202],
  [3, 16, 'Gyeongsangnam-do', '경상남도', 61, 82, 227],
  [15, 17, 'Jeju-do', '제주특별자치도', 219, 220, 249],
])('Korean province %i has its place, names and districts', (id, order, en, ko, firstId, lastId, firstOrder) => {
  const province = find(korea, id)!;
  expect(province).toMatchObject({ order, en, ko });
  expect(province.children.map(node => node.id).sort((a, b) => a - b)).toEqual(range(firstId, lastId));
  expect(province.children.map(node => node.order)).toEqual(range(firstOrder, firstOrder + lastId - firstId));
});

test.each([
  [18, 0, 'Hà Nội', 251, 280],
  [19, 1, 'Hồ Chí Minh', 281, 304],
  [20, 2, 'Đà Nẵng', 305, 312],
  [21, 3, 'Đồng Nai', 313, 323],
  [22, 4, 'Bình Dương', 324, 332],
  [23, 5, 'Bà Rịa - Vũng Tàu', 333, 341],
  [24, 6, 'Gia Lai', 342, 358],
  [25, 7, 'Khánh Hòa', 359, 367],
  [26, 8, 'Lâm Đồng', 368, 379],
  [27, 9, 'Đắk Lắk', 380, 394],
  [28, 10, 'Long An', 395, 409],
])('Vietnamese province %i has its place, name and districts', (id, order, name, firstId, lastId) => {
  const province = find(vietnam, id)!;
  expect(province).toMatchObject({ order, en: name, ko: name, vi: name });
  expect(province.children.map(node => node.id)).toEqual(range(firstId, lastId));
});

test.each([
  [148, 1, 'Gangnam-gu', '강남구'],
  [155, 24, 'Jung-gu', '중구'],
  [176, 59, 'Jung-gu', '중구'],
  [24, 76, 'Deogyang-gu, Goyang-si', '고양시 덕양구'],
  [92, 206, 'Gunwi-gun', '군위군'],
  [97, 224, 'Pohang-si', '포항시'],
  [9, 126, 'Inje-gun', '인제군'],
  [251, 0, 'Quận Hà Đông'],
  [252, 1, 'Quận Bắc Từ Liêm'],
  [253, 2, 'Quận Ba Đình'],
  [262, 11, 'Huyện Mê Linh'],
  [267, 16, 'Thị xã Sơn Tây'],
  [281, 0, 'Quận 1'],
  [292, 11, 'Quận 12'],
  [313, 0, 'Thành phố Biên Hòa'],
  [334, 1, 'TT Phú Mỹ - cũ'],
  [335, 2, 'Thị Xã Phú Mỹ'],
  [341, 8, 'Huyện đảo Côn Đảo'],
  [966, 0, 'Abbotsbury'],
  [967, 1, 'Abbotsford'],
  [968, 2, 'Abercrombie'],
  [1150, 184, 'Barragga Bay'],
  [1151, 185, 'Barren Grounds'],
  [1152, 186, 'Barrengarry'],
  [16891, 0, 'Acton'],
])('district %i has its place and names', (id, order, en, ko = en) => {
  expect(district(id)).toMatchObject({ order, en, ko });
});

test.each([
  ['Gangnam-gu', 37.5177, 127.0473],
  ['Paldal-gu, Suwon-si', 37.27499405, 127.01614184],
  ['Ulleung-gun', 37.4839732, 130.9028503],
  ['Jeju-si', 33.4930566, 126.5130589],
])('%s lies where it should', (en, latitude, longitude) => {
  expect(districtsOf(korea).find(node => node.en === en)).toMatchObject({ latitude, longitude });
});

// --- What holds for every row ---

test.each([
  ['korea', 1, 17, 1, 250],
  ['vietnam', 18, 80, 251, 965],
  ['australia', 81, Infinity, 966, Infinity],
] as const)('%s keeps to its own ids, each used once, and to its order', (country, first, last, firstId, lastId) => {
  const tree = trees[country];
  for (const [nodes, from, to] of [
    [tree, first, last],
    [districtsOf(tree), firstId, lastId],
  ] as const) {
    const ids = nodes.map(node => node.id);
    expect(new Set(ids).size).toBe(ids.length);
    expect(Math.min(...ids.slice(0, 1000))).toBeGreaterThanOrEqual(from);
    expect(ids.every(id => id >= from && id <= to)).toBe(true);
  }
  for (const nodes of [tree, ...tree.map(province => province.children)]) {
    expect(nodes.length).toBeGreaterThan(0);
    expect(nodes.every((node, i) => i === 0 || node.order > nodes[i - 1]!.order)).toBe(true);
  }
});

test('Korea: 250 districts by their Korean names, each with a position of its own inside the country', () => {
  const districts = districtsOf(korea);
  expect([korea.length, districts.length]).toEqual([16, 250]);
  for (const { children } of korea) {
    const names = children.map(node => node.ko);
    expect(names).toEqual([...names].sort());
  }
  const endings = ['-gu', '-si', '-gun'].map(end =>
    districts.filter(({ en }) => en.endsWith(end) && !en.includes(',')),
  );
  expect(endings.map(found => found.length)).toEqual([69, 67, 82]);
  expect(new Set(districts.map(({ latitude, longitude }) => `${latitude} ${longitude}`)).size).toBe(250);
  expect(districts.every(({ latitude: n, longitude: e }) => n! > 33 && n! < 38.7 && e! > 125 && e! < 131)).toBe(true);
});

test('Vietnam and Australia: one text for all languages, no positions, and ids that count through', () => {
  for (const tree of [vietnam, australia]) {
    const districts = districtsOf(tree);
    const isSound = ({ en, ko, vi, latitude, longitude }: (typeof districts)[number]) =>
      /^\S+( \S+)*$/.test(en) &&
      en === ko &&
      en === vi &&
      en === en.normalize('NFC') &&
      latitude === null &&
      longitude === null;
    expect(districts.filter(node => !isSound(node))).toEqual([]);
    const ids = districts.map(node => node.id).sort((a, b) => a - b);
    expect(ids).toEqual(range(ids[0]!, ids[0]! + ids.length - 1));
  }
  expect(vietnam).toHaveLength(63);
  const kinds = /^(Quận|Huyện|Huyện đảo|Thị xã|Thành phố) /;
  expect(districtsOf(vietnam).flatMap(({ en }) => (kinds.test(en) ? [] : [en]))).toEqual([
    'TT Phú Mỹ - cũ',
    'Thị Xã Phú Mỹ',
  ]);
  for (const { children } of australia) {
    const names = children.map(node => node.en);
    expect(names.every((name, i) => /^[A-Za-z]+( [A-Za-z]+)*$/.test(name) && (i === 0 || names[i - 1]! < name))).toBe(
      true,
    );
  }
});

test('Australia has the towns that people look for', () => {
  const names = new Map(australia.map(({ en, children }) => [en, children.map(node => node.en)]));
  expect(names.get('Northern Territory')).toEqual(
    expect.arrayContaining(['Alice Springs', 'Darwin', 'Katherine', 'Nhulunbuy', 'Palmerston', 'Tennant Creek']),
  );
  expect(names.get('Western Australia')).toContain('Wembley');
});

// --- Which tree is shown ---

test('Vietnam and Australia have trees of their own, which are built once; all others see Korea', () => {
  expect([undefined, null, 'KR', 'US', 'JP'].map(getProvinceListData)).toEqual(Array(5).fill(SelectAddressData));
  expect(australia[0]).toMatchObject({ id: 81, order: 0, en: 'New South Wales' });
  expect(getProvinceListData('AU')).toBe(australia);
  expect(DefaultSelectAddress).toBe(find(korea, 9));
  expect(LanguageTranslatorList.map(({ code, dial_code }) => code + dial_code)).toEqual(['KR+82', 'US+1']);
});
