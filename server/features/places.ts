import type { PlaceDetail, PlaceSuggestion } from '@/core/network/answers/addresses';
import { readPlaces, type PlaceRow } from '@/core/platform/map/ground/places';
import ground from '@/core/platform/map/ground/places.json' with { type: 'json' };
import { haversineDistanceKm } from '@/core/utils/distance';
import { getProvinceListData } from '@/core/utils/regions';
import type { District, Province } from '@/core/utils/regionTree';
import { searchForm } from '@/core/utils/text';
import { forGuests, type Call, type Routes } from '../kernel/calls';
import type { Feature } from '../kernel/feature';
import { optionalText, place as readPlace, text } from '../kernel/reading';
import { badRequest, notFound } from '../kernel/refusal';

const MOST_SUGGESTIONS = 20;
/** Further from any known place, the sea or the desert has no name here. */
const FURTHEST_KM = 60;
/** Countries with a tree of regions. The ids are the server's. */
const COUNTRY_IDS: Record<string, number> = { KR: 1, VN: 2, AU: 3 };

interface Regions {
  province?: Province;
  district?: District;
}

/** Saigon's districts have numbers in one list, and words in the other. */
const NUMBERS = ['', 'mot', 'hai', 'ba', 'bon', 'nam', 'sau', 'bay', 'tam', 'chin', 'muoi', 'muoi mot', 'muoi hai'];
const withDigits = (name: string) => (NUMBERS.indexOf(name) > 0 ? String(NUMBERS.indexOf(name)) : name);

/** "Thành phố Biên Hòa", "Suwon-si" and "Sydney" as they are searched: "bien hoa", "suwon", "sydney". */
const plainName = (name: string) =>
  withDigits(
    searchForm(name)
      .replace(/^(thanh pho|thi xa|quan|huyen dao|huyen) /, '')
      .replace(/-(si|gun|do)$/, ''),
  );

/** Finds for each place the province and district that bear its region's and its own name. */
function createRegionFinder(places: readonly PlaceRow[]) {
  const provinceOf = new Map<string, Province>();
  for (const country of Object.keys(COUNTRY_IDS)) {
    const byName = new Map<string, Province[]>();
    for (const province of getProvinceListData(country))
      for (const { en } of [province, ...province.children])
        byName.set(plainName(en), [...(byName.get(plainName(en)) ?? []), province]);

    // Region codes and trees share no ids, but the places of a region tell which province it is.
    const votes = new Map<string, Map<Province, number>>();
    for (const { country: where, region = '', name, localName } of places) {
      if (where !== country) continue;
      const ofRegion = votes.get(region) ?? new Map<Province, number>();
      const candidates = byName.get(plainName(localName ?? name)) ?? byName.get(plainName(name)) ?? [];
      for (const province of candidates) ofRegion.set(province, (ofRegion.get(province) ?? 0) + 1 / candidates.length);
      votes.set(region, ofRegion);
    }
    for (const [region, ofRegion] of votes) {
      const [winner] = [...ofRegion].sort((a, b) => b[1] - a[1]);
      if (winner) provinceOf.set(`${country} ${region}`, winner[0]);
    }
  }

  return ({ country, region = '', name, localName }: PlaceRow): Regions => {
    const province = provinceOf.get(`${country} ${region}`);
    const names = new Set([plainName(name), plainName(localName ?? name)]);
    return { province, district: province?.children.find(({ en }) => names.has(plainName(en))) };
  };
}

function createDirectory() {
  const places = readPlaces(ground.places).filter(({ kind }) => kind !== 'country');
  return {
    places: places.map((row, id) => ({
      ...row,
      id: String(id),
      words: searchForm(`${row.name} ${row.localName ?? ''}`),
    })),
    regionsOf: createRegionFinder(places),
  };
}

let directory: ReturnType<typeof createDirectory> | undefined;
/** Made at the first search, since most back-ends never see one. */
const openDirectory = () => (directory ??= createDirectory());

/** The address line, in the caller's language where the place has a name in it. */
function describe(row: PlaceRow, { language }: Pick<Call, 'language'>) {
  const isLocal = language === (row.country === 'KR' ? 'ko' : 'vi');
  const { province } = openDirectory().regionsOf(row);
  const country = new Intl.DisplayNames([isLocal ? language : 'en'], { type: 'region' }).of(row.country);
  const name = isLocal ? (row.localName ?? row.name) : row.name;
  const region = isLocal ? province?.ko : province?.en;
  const parts = [name, region && plainName(region) !== plainName(name) ? region : undefined, country].filter(Boolean);
  return isLocal && language === 'ko' ? parts.toReversed().join(' ') : parts.join(', ');
}

function detailOf(row: PlaceRow, call: Call): PlaceDetail {
  const { province, district } = openDirectory().regionsOf(row);
  return {
    name: describe(row, call),
    latitude: row.latitude,
    longitude: row.longitude,
    country_id: COUNTRY_IDS[row.country] ?? null,
    province_id: province?.id ?? null,
    district_id: district?.id ?? null,
    ward_id: null,
  };
}

export function searchPlaces(keyword: string, call: Call): PlaceSuggestion[] {
  const wanted = searchForm(keyword).trim();
  if (!wanted) return [];
  const words = wanted.split(/\s+/);
  const found = openDirectory().places.filter(place => words.every(word => place.words.includes(word)));
  // The list starts with the largest places, and sorting keeps that order.
  return found
    .toSorted((a, b) => Number(b.words.startsWith(wanted)) - Number(a.words.startsWith(wanted)))
    .slice(0, MOST_SUGGESTIONS)
    .map(place => ({ place_id: place.id, description: describe(place, call) }));
}

function nearest(latitude: number, longitude: number) {
  let best: PlaceRow | undefined;
  let shortest = FURTHEST_KM;
  for (const place of openDirectory().places) {
    if (Math.abs(place.latitude - latitude) > 1) continue;
    const distance = haversineDistanceKm(latitude, longitude, place.latitude, place.longitude);
    if (distance < shortest) [best, shortest] = [place, distance];
  }
  return best;
}

/** What the pictures of a place are collected under. */
export function townAt(latitude: number, longitude: number, language: string): string {
  const town = nearest(latitude, longitude);
  if (!town) return `${latitude.toFixed(1)}, ${longitude.toFixed(1)}`;
  const isLocal = language === (town.country === 'KR' ? 'ko' : 'vi');
  return (isLocal && town.localName) || town.name;
}

const businessRoutes: Routes = {
  'owner/address/autocomplete-place': forGuests(({ keyword }, call): PlaceSuggestion[] =>
    searchPlaces(optionalText(keyword, 254) ?? '', call),
  ),

  'owner/address/place-detail': forGuests(({ place_id: id }, call): PlaceDetail => {
    const found = openDirectory().places.find(place => place.id === text(id));
    if (!found) throw notFound();
    return detailOf(found, call);
  }),
};

const socialRoutes: Routes = {
  'address/reverse-geocode': forGuests(({ latitude, longitude }, call): PlaceDetail => {
    const at = readPlace(latitude, longitude);
    if (!at) throw badRequest();
    const found = nearest(at.latitude, at.longitude);
    return found ? { ...detailOf(found, call), ...at } : at;
  }),
};

export const placesFeature: Feature = { routes: { social: socialRoutes, business: businessRoutes } };
