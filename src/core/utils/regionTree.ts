export interface District {
  id: number;
  order: number;
  en: string;
  ko: string;
  vi?: string;
  latitude: number | null;
  longitude: number | null;
}

export interface Province {
  id: number;
  order: number;
  en: string;
  ko: string;
  vi?: string;
  children: readonly District[];
}

/**
 * For countries whose names are the same in every language. Ids count on from one province to the next, and `order` is
 * the place in its list.
 */
export function regionTree(
  firstIds: { province: number; district: number },
  rows: [name: string, districts: string][],
) {
  let nextId = firstIds.district;
  const toDistrict = (name: string, order: number): District => ({
    id: nextId++,
    order,
    en: name,
    ko: name,
    vi: name,
    latitude: null,
    longitude: null,
  });
  return rows.map(([name, districts], order): Province => ({
    id: firstIds.province + order,
    order,
    en: name,
    ko: name,
    vi: name,
    children: districts.trim().split(/,\s+/).map(toDistrict),
  }));
}
