/*
 * Builds province trees for two countries from compact rows, in the shape of `Province`. The ids
 * are the server's, while the display order is derived: from a row's place in the list for
 * provinces, from the id for districts.
 */
import type { Province } from './regions';

/**
 * Incomplete: only the regions whose server ids are known, because a guessed id would search the wrong place. Names are
 * the same in every language.
 */
type Row = [id: number, name: string, firstDistrictId: number, districts?: Record<number, string>];

/**
 * A district's order is its distance from the first id, so gaps stay: in Hà Nội, 262 - 251 gives
 * 11.
 */
const toProvince = ([id, name, firstDistrictId, districts = {}]: Row, order: number): Province => ({
  id,
  order,
  en: name,
  ko: name,
  vi: name,
  children: Object.entries(districts).map(([districtId, district]) => ({
    id: Number(districtId),
    order: Number(districtId) - firstDistrictId,
    en: district,
    ko: district,
    vi: district,
    latitude: null,
    longitude: null,
  })),
});

/**
 * `map` passes the index as `order`, so moving a row changes where its province is shown.
 */
const treeOf = (rows: Row[]): readonly Province[] => rows.map(toProvince);

/**
 * Hồ Chí Minh's districts are computed: ids 281 to 292 become Quận 1 to Quận 12.
 */
export const VietnamAddressData = treeOf([
  [
    18,
    'Hà Nội',
    251,
    { 251: 'Quận Hà Đông', 252: 'Quận Bắc Từ Liêm', 253: 'Quận Ba Đình', 262: 'Huyện Mê Linh', 267: 'Thị xã Sơn Tây' },
  ],
  [19, 'Hồ Chí Minh', 281, Object.fromEntries(Array.from({ length: 12 }, (_, i) => [281 + i, `Quận ${i + 1}`]))],
  [20, 'Đà Nẵng', 305],
  [21, 'Đồng Nai', 313, { 313: 'Thành phố Biên Hòa' }],
  [22, 'Bình Dương', 324],
  [23, 'Bà Rịa - Vũng Tàu', 333, { 334: 'TT Phú Mỹ - cũ', 335: 'Thị Xã Phú Mỹ', 341: 'Huyện đảo Côn Đảo' }],
  [24, 'Gia Lai', 342],
  [25, 'Khánh Hòa', 359],
  [26, 'Lâm Đồng', 368],
  [27, 'Đắk Lắk', 380],
  [28, 'Long An', 395],
]);

export const AustraliaAddressData = treeOf([
  [
    81,
    'New South Wales',
    966,
    {
      966: 'Abbotsbury',
      967: 'Abbotsford',
      968: 'Abercrombie',
      1150: 'Barragga Bay',
      1151: 'Barren Grounds',
      1152: 'Barrengarry',
    },
  ],
]);
