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

type Row = [name: string, districts: string, later?: string];

const namesIn = (list = '') => list.trim().split(/,\s+/).filter(Boolean);

/**
 * For countries whose names are the same in every language. Ids count on from one province to the next, and `order` is
 * the place in its list. Names that joined `later` stand among the others by the alphabet, and their ids come after all
 * of them: an id that somebody has chosen before must keep its meaning.
 */
export function regionTree(firstIds: { province: number; district: number }, rows: Row[]) {
  let nextId = firstIds.district;
  const numbered = (names: string[]) => names.map(name => ({ id: nextId++, name }));
  const first = rows.map(([, districts]) => numbered(namesIn(districts)));
  const toDistrict = ({ id, name }: { id: number; name: string }, order: number): District => ({
    id,
    order,
    en: name,
    ko: name,
    vi: name,
    latitude: null,
    longitude: null,
  });
  return rows.map(([name, , later], order): Province => {
    const districts = first[order]!;
    const all = later
      ? [...districts, ...numbered(namesIn(later))].sort((a, b) => (a.name < b.name ? -1 : 1))
      : districts;
    return {
      id: firstIds.province + order,
      order,
      en: name,
      ko: name,
      vi: name,
      children: all.map(toDistrict),
    };
  });
}
